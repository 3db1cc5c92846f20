#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Handle.h"

// One HTTP transfer of a map file, packed and unpacked on a thread of its own. The callback runs on the main thread;
// if the owner goes first, the transfer is cancelled. `certificate` is as in `ServiceSetting`.
struct WebClient {
    static void UploadData(OwnerHandle owner, const std::string& url, const std::string& certificate, std::string bytes,
                           std::function<void(bool isUploaded)> onCompleted);
    static void DownloadData(OwnerHandle owner, const std::string& url, const std::string& certificate,
                             std::function<void(const std::optional<std::string>& bytes)> onCompleted);

    // For a value in an address.
    static std::string Escape(const std::string& text);
};
