#include "online/requests/WebClient.h"

#include <atomic>
#include <memory>
#include <thread>

#include "engine/Scheduler.h"
#include "engine/base/Log.h"
#include "online/Utils.h"
#include "online/transport/Curl.h"

namespace {

constexpr long HTTP_SECONDS = 300;  // in all
constexpr long HTTP_REDIRECTS = 5;
constexpr long HTTP_FIRST_REDIRECT = 300;

}  // namespace

class WebClient::Transfer {
public:
    using Result = std::optional<std::string>;

    // With `upload` it is a POST.
    Transfer(const std::string& url, const ServiceSetting& setting, std::optional<std::string> upload)
        : m_Upload(std::move(upload)), m_Curl(url, setting), m_Thread([this](const std::stop_token& stop) {
              RunLogged("a map's transfer", [&] { m_Result = Run(stop); });
              m_IsDone = true;
          }) {}

    bool IsDone() const { return m_IsDone; }
    Result TakeResult() { return std::move(m_Result); }

private:
    static std::size_t OnBytes(char* bytes, std::size_t, std::size_t count, void* target) {
        auto& body = *static_cast<std::string*>(target);
        if (body.size() + count > Utils::MAX_PACKED_BYTES) return 0;
        body.append(bytes, count);
        return count;
    }

    // The address is not logged: whoever knows it may use it.
    Result Run(const std::stop_token& stop) {
        m_Curl.Set(CURLOPT_WRITEFUNCTION, &OnBytes);
        m_Curl.Set(CURLOPT_WRITEDATA, &m_Body);
        m_Curl.Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        m_Curl.Set(CURLOPT_LOW_SPEED_TIME, long{Curl::PATIENCE_SECONDS});
        m_Curl.Set(CURLOPT_TIMEOUT, HTTP_SECONDS);
        m_Curl.Set(CURLOPT_FOLLOWLOCATION, 1L);
        m_Curl.Set(CURLOPT_MAXREDIRS, HTTP_REDIRECTS);
        // Libcurl would go on with a GET, whose success would say nothing about the map.
        m_Curl.Set(CURLOPT_POSTREDIR, CURL_REDIR_POST_301 | CURL_REDIR_POST_302);
        if (m_Upload) {
            m_Upload = Utils::Inflate(*m_Upload);
            m_Curl.Set(CURLOPT_POSTFIELDSIZE, static_cast<long>(m_Upload->size()));
            m_Curl.Set(CURLOPT_POSTFIELDS, m_Upload->data());
            m_Curl.Set(CURLOPT_HTTPHEADER, m_BinaryHeader.get());
        }
        const CURLcode code = m_Curl.Perform(stop);
        long status = 0;
        curl_easy_getinfo(m_Curl.Easy(), CURLINFO_RESPONSE_CODE, &status);
        if (code == CURLE_OK && status < HTTP_FIRST_REDIRECT) return m_Upload ? Result("") : Utils::Deflate(m_Body);

        Log::Info("a map's transfer failed: {0}", code == CURLE_OK ? ToText(status) : curl_easy_strerror(code));
        return {};
    }

    std::optional<std::string> m_Upload;
    std::string m_Body;
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> m_BinaryHeader{
        curl_slist_append(nullptr, "Content-Type: application/octet-stream"), curl_slist_free_all};
    Curl m_Curl;
    Result m_Result;
    std::atomic<bool> m_IsDone = false;
    std::jthread m_Thread;
};

WebClient::WebClient(ServiceSetting setting) : m_Setting(std::move(setting)) {}

WebClient::~WebClient() = default;

void WebClient::Start(const std::string& url, std::optional<std::string> upload, Callback onCompleted) {
    const auto transfer = m_Transfers.emplace(m_Transfers.end(), url, m_Setting, std::move(upload));
    const auto finish = [this, transfer, onCompleted = std::move(onCompleted)] {
        const Transfer::Result result = transfer->TakeResult();
        m_Transfers.erase(transfer);
        onCompleted(result);
    };
    Scheduler::Instance().While(this, [transfer] { return !transfer->IsDone(); }, finish);
}

void WebClient::UploadData(const std::string& url, std::string bytes, std::function<void(bool)> onCompleted) {
    Start(url, std::move(bytes), [onCompleted](const Transfer::Result& result) { onCompleted(result.has_value()); });
}

void WebClient::DownloadData(const std::string& url, Callback onCompleted) { Start(url, {}, std::move(onCompleted)); }

std::string WebClient::Escape(const std::string& text) {
    const std::unique_ptr<char, decltype(&curl_free)> escaped(
        curl_easy_escape(nullptr, text.c_str(), static_cast<int>(text.size())), curl_free);
    return escaped.get();
}
