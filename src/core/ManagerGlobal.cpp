#include "core/ManagerGlobal.h"

#include <algorithm>

#include "engine/base/Log.h"

void ManagerGlobal::AddUpdate(const std::string& name, std::function<void(float)> action, OwnerHandle owner) {
    m_Updates.Add(name, std::move(action), std::move(owner));
}

void ManagerGlobal::AddFixedUpdate(const std::string& name, std::function<void()> action, OwnerHandle owner) {
    m_FixedUpdates.Add(name, [action = std::move(action)](float) { action(); }, std::move(owner));
}

void ManagerGlobal::Callbacks::Add(const std::string& name, std::function<void(float)> action, OwnerHandle owner) {
    const auto known = std::ranges::find(m_Entries, name, &Entry::Name);
    Entry& entry = known != m_Entries.end() ? **known : *m_Entries.emplace_back(std::make_shared<Entry>());
    entry = {name, std::move(action), std::move(owner)};
}

void ManagerGlobal::Callbacks::Remove(const std::string& name) {
    const auto known = std::ranges::find(m_Entries, name, &Entry::Name);
    if (known == m_Entries.end()) return;
    (*known)->Action = {};
    m_Entries.erase(known);
}

void ManagerGlobal::Callbacks::Run(float dt) {
    std::erase_if(m_Entries, [](const auto& entry) { return entry->Holder.HasLapsed(); });
    for (const auto& entry : std::vector(m_Entries)) {
        const auto action = entry->Action;  // it may replace or remove itself
        if (action && !entry->Holder.HasLapsed() && !RunLogged(entry->Name, [&] { action(dt); })) return;
    }
}
