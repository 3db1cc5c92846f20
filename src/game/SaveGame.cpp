#include "game/SaveGame.h"

#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/records/RecordFile.h"
#include "game/GameValidator.h"

namespace {

// The reader's memory is limited. It takes thousands of units to go beyond that, so only a very large save is tried.
bool CanBeReadAgain(const std::string& bytes) {
    constexpr size_t SURELY_READABLE = 6 << 20;
    return bytes.size() <= SURELY_READABLE || ReadRecords<GameDataVariable>(bytes);
}

}  // namespace

bool SaveFile::Exists(const std::string& name) {
    return UserFolder::IsSafeName(name) && !UserFolder::IsMissing(PathOf(name));
}

std::optional<GameDataVariable> SaveFile::Read(const std::string& name) {
    const std::optional<std::string> bytes = Exists(name) ? UserFolder::Read(PathOf(name)) : std::nullopt;
    std::optional<GameDataVariable> data = bytes ? ReadRecords<GameDataVariable>(*bytes) : std::nullopt;
    const std::optional<std::string> fault = data ? GameValidator::Check(*data) : "it cannot be read";
    if (!fault) return data;

    Log::Warning("save \"{0}\" is refused: {1}", name, *fault);
    return {};
}

bool SaveFile::Write(const std::string& name, const GameDataVariable& data) {
    const std::string bytes = WriteRecords(data, OPTIONAL_FORM::Wrapped);
    const bool isWritten = UserFolder::IsSafeName(name) && CanBeReadAgain(bytes) && UserFolder::CreateFolder(FOLDER) &&
                           UserFolder::Write(PathOf(name), bytes);
    if (!isWritten) ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_SAVE_FAILED"));
    return isWritten;
}
