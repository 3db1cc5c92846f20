#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>
#include <utility>

#include "engine/Files.h"
#include "engine/SecureStore.h"

// An empty user folder for as long as it lives, so that no test or benchmark touches a player's files.
class ScratchFolder {
public:
    ScratchFolder() : m_Outer(std::exchange(s_Innermost, this)) {
        if (!mkdtemp(m_Path.data())) std::abort();
        UserFolder::Open(m_Path);
        SecureStore::Instance().KeepInMemoryOnly();
    }

    ~ScratchFolder() {
        std::filesystem::remove_all(m_Path);
        s_Innermost = m_Outer;
        if (m_Outer) UserFolder::Open(m_Outer->m_Path);
    }

    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

private:
    static inline ScratchFolder* s_Innermost = nullptr;

    ScratchFolder* m_Outer;
    std::string m_Path = (std::filesystem::temp_directory_path() / "hexcrown-XXXXXX").string();
};
