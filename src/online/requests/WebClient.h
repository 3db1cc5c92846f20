#pragma once

#include <functional>
#include <list>
#include <optional>
#include <string>

#include "engine/base/Handle.h"
#include "online/ServiceSetting.h"

// Moves map files by HTTP, each packed and unpacked on a thread of its own. Callbacks run on the main thread.
// Destroying the client cancels its transfers.
class WebClient : public Owner {
public:
    using Callback = std::function<void(const std::optional<std::string>& bytes)>;

    explicit WebClient(ServiceSetting setting);
    ~WebClient();

    void UploadData(const std::string& url, std::string bytes, std::function<void(bool isUploaded)> onCompleted);
    void DownloadData(const std::string& url, Callback onCompleted);

    // For a value in an address.
    static std::string Escape(const std::string& text);

private:
    class Transfer;

    void Start(const std::string& url, std::optional<std::string> upload, Callback onCompleted);

    ServiceSetting m_Setting;
    std::list<Transfer> m_Transfers;
};
