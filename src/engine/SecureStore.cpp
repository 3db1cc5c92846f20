#include "engine/SecureStore.h"

#include <libsecret/secret.h>

#include "engine/base/Log.h"

namespace {

const SecretSchema SCHEMA = {"game.hexcrown.Account",
                             SECRET_SCHEMA_NONE,
                             {{"account", SECRET_SCHEMA_ATTRIBUTE_STRING}, {"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

void Report(GError* error) {
    if (!error) return;
    Log::Warning("the keyring cannot be used ({0}); the login lasts only until the game ends", error->message);
    g_error_free(error);
}

}  // namespace

std::optional<std::string> SecureStore::Get(const std::string& account, const std::string& name) {
    const auto [known, isNew] = m_Known.try_emplace({account, name});
    if (isNew && m_UsesKeyring) {
        GError* error = nullptr;
        if (gchar* value = secret_password_lookup_sync(&SCHEMA, nullptr, &error, "account", account.c_str(), "name",
                                                       name.c_str(), nullptr)) {
            known->second = value;
            secret_password_free(value);
        }
        Report(error);
    }
    return known->second;
}

void SecureStore::Set(const std::string& account, const std::string& name, const std::optional<std::string>& value) {
    if (Get(account, name) == value) return;
    m_Known[{account, name}] = value;
    if (!m_UsesKeyring) return;

    GError* error = nullptr;
    if (value)
        secret_password_store_sync(&SCHEMA, SECRET_COLLECTION_DEFAULT, Format("{0} of {1}", name, account).c_str(),
                                   value->c_str(), nullptr, &error, "account", account.c_str(), "name", name.c_str(),
                                   nullptr);
    else
        secret_password_clear_sync(&SCHEMA, nullptr, &error, "account", account.c_str(), "name", name.c_str(), nullptr);
    Report(error);
}
