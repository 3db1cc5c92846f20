#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/BaseSingleton.h"

// Secrets by account and name, in the desktop's keyring. Without a keyring they last until the program ends; they
// never go into a file of ours.
class SecureStore : public BaseSingleton<SecureStore> {
public:
    std::optional<std::string> Get(const std::string& account, const std::string& name);

    // No value removes the secret.
    void Set(const std::string& account, const std::string& name, const std::optional<std::string>& value);

    // For tests and tools, which have no business in the keyring of whoever runs them.
    void KeepInMemoryOnly() { m_UsesKeyring = false; }

private:
    bool m_UsesKeyring = true;
    std::map<std::pair<std::string, std::string>, std::optional<std::string>> m_Known;
};
