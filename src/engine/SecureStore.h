#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/BaseSingleton.h"

// Secrets by account and name, in the desktop's keyring. What that refuses lasts until the program ends; no secret ever
// goes into a file of ours.
class SecureStore : public BaseSingleton<SecureStore> {
public:
    std::optional<std::string> Get(const std::string& account, const std::string& name);

    // No value removes the secret. False if there is one and it will be gone when the program ends. The keyring is not
    // asked again for a value that it has refused.
    bool Set(const std::string& account, const std::string& name, const std::optional<std::string>& value);

    // For tests and tools, which have no business in the keyring of whoever runs them.
    void KeepInMemoryOnly() { m_UsesKeyring = false; }

private:
    struct Secret {
        std::optional<std::string> Value;
        bool IsKept = false;
    };

    static bool Write(const std::string& account, const std::string& name, const std::optional<std::string>& value);

    bool m_UsesKeyring = true;
    std::map<std::pair<std::string, std::string>, Secret> m_Known;
};
