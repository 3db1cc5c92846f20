#include "online/transport/Curl.h"

#include "online/ServiceSetting.h"

namespace {

constexpr int CURL_WAIT_MILLISECONDS = 1000;

}  // namespace

Curl::Curl(const std::string& url, const ServiceSetting& setting)
    : m_Easy(curl_easy_init()), m_Multi(curl_multi_init()) {
    Set(CURLOPT_URL, url.c_str());
    for (const CURLoption protocols : {CURLOPT_PROTOCOLS_STR, CURLOPT_REDIR_PROTOCOLS_STR})
        Set(protocols, setting.IsEncrypted() ? "https" : "http,https");
    Set(CURLOPT_PROXY, "");
    Set(CURLOPT_SSL_VERIFYPEER, 1L);
    Set(CURLOPT_SSL_VERIFYHOST, 2L);
    Set(CURLOPT_SSL_ENABLE_ALPN, 0L);
    Set(CURLOPT_CONNECTTIMEOUT, long{PATIENCE_SECONDS});
    Set(CURLOPT_TCP_KEEPALIVE, 1L);
    Set(CURLOPT_TCP_NODELAY, 1L);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L);  // closing does not wait for a name server
    if (!setting.Certificate.empty()) Set(CURLOPT_CAINFO, setting.Certificate.c_str());
}

Curl::~Curl() {
    curl_multi_remove_handle(m_Multi, m_Easy);
    curl_easy_cleanup(m_Easy);
    curl_multi_cleanup(m_Multi);
}

CURLcode Curl::Perform(const std::stop_token& stop) {
    const std::stop_callback wake(stop, [this] { Wake(); });
    curl_multi_add_handle(m_Multi, m_Easy);
    for (int count = 0; !stop.stop_requested() && curl_multi_perform(m_Multi, &count) == CURLM_OK;) {
        if (const CURLMsg* done = curl_multi_info_read(m_Multi, &count)) return done->data.result;
        curl_multi_poll(m_Multi, nullptr, 0, CURL_WAIT_MILLISECONDS, nullptr);
    }
    return CURLE_ABORTED_BY_CALLBACK;
}

void Curl::Wait(bool wantsToWrite) {
    curl_waitfd socket{.events = static_cast<short>(CURL_WAIT_POLLIN | (wantsToWrite ? CURL_WAIT_POLLOUT : 0))};
    curl_easy_getinfo(m_Easy, CURLINFO_ACTIVESOCKET, &socket.fd);
    curl_multi_poll(m_Multi, &socket, 1, CURL_WAIT_MILLISECONDS, nullptr);
}
