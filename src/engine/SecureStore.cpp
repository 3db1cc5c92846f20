#include "engine/SecureStore.h"

#include <libsecret/secret.h>

#include "engine/base/Log.h"

namespace {

const SecretSchema SCHEMA = {"game.hexcrown.Account",
                             SECRET_SCHEMA_NONE,
                             {{"account", SECRET_SCHEMA_ATTRIBUTE_STRING}, {"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

// True if there was no error.
bool Report(GError* error) {
    if (!error) return true;
    Log::Warning("the keyring cannot be used ({0}); the login lasts only until the game ends", error->message);
    g_error_free(error);
    return false;
}

}  // namespace

std::optional<std::string> SecureStore::Get(const std::string& account, const std::string& name) {
    const auto [known, isNew] = m_Known.try_emplace({account, name});
    if (isNew && m_UsesKeyring) {
        GError* error = nullptr;
        if (gchar* value = secret_password_lookup_sync(&SCHEMA, nullptr, &error, "account", account.c_str(), "name",
                                                       name.c_str(), nullptr)) {
            known->second = {value, true};
            secret_password_free(value);
        }
        Report(error);
    }
    return known->second.Value;
}

bool SecureStore::Set(const std::string& account, const std::string& name, const std::optional<std::string>& value) {
    const bool isNew = Get(account, name) != value;
    Secret& secret = m_Known[{account, name}];
    if (isNew) secret = {value, m_UsesKeyring && Write(account, name, value)};
    return !value || secret.IsKept;
}

bool SecureStore::Write(const std::string& account, const std::string& name, const std::optional<std::string>& value) {
    GError* error = nullptr;
    if (value)
        secret_password_store_sync(&SCHEMA, SECRET_COLLECTION_DEFAULT, Format("{0} of {1}", name, account).c_str(),
                                   value->c_str(), nullptr, &error, "account", account.c_str(), "name", name.c_str(),
                                   nullptr);
    else
        secret_password_clear_sync(&SCHEMA, nullptr, &error, "account", account.c_str(), "name", name.c_str(), nullptr);
    return Report(error);
}
