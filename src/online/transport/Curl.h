#pragma once

#include <curl/curl.h>

#include <stop_token>
#include <string>

struct ServiceSetting;

// One connection by libcurl, which finds the host, tries its addresses and does TLS. It goes to https addresses, and to
// http ones only if the service does without TLS itself. It uses no proxy, and accepts no certificate that fails the
// standard checks or names another host. Make it on the main thread; then one thread uses it, and any other may `Wake`
// that one.
class Curl {
public:
    // How long an attempt may take, and how long a service may be silent that has been asked.
    static constexpr int PATIENCE_SECONDS = 15;

    Curl(const std::string& url, const ServiceSetting& setting);
    Curl(const Curl&) = delete;
    Curl& operator=(const Curl&) = delete;
    ~Curl();

    CURL* Easy() const { return m_Easy; }
    void Set(CURLoption option, auto value) { curl_easy_setopt(m_Easy, option, value); }

    CURLcode Perform(const std::stop_token& stop);
    // After a `Perform` that only connected: until there is something to read, room to write, or a `Wake`.
    void Wait(bool wantsToWrite);
    void Wake() { curl_multi_wakeup(m_Multi); }

private:
    CURL* m_Easy;
    CURLM* m_Multi;
};
