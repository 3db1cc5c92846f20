#include "editor/MapFile.h"

#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "editor/ConfigEditorMap.h"
#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/records/RecordFile.h"
#include "game/GameValidator.h"

std::optional<EditorDataVariable> MapFile::Parse(std::string_view bytes) {
    std::optional<EditorDataVariable> data = ReadRecords<EditorDataVariable>(bytes);
    const std::optional<std::string> fault = data ? GameValidator::CheckDraft(*data) : "it cannot be read";
    if (!fault) return data;

    Log::Warning("a map is refused: {0}", *fault);
    return {};
}

std::optional<EditorDataVariable> MapFile::Read(const std::string& path) {
    const std::optional<std::string> bytes = UserFolder::Read(path);
    std::optional<EditorDataVariable> data = bytes ? Parse(*bytes) : std::nullopt;
    if (!data) Log::Warning("map \"{0}\" is not opened", path);
    return data;
}

// A map that could not be opened again must not take the place of one that can.
bool MapFile::Write(const std::string& name, const EditorDataVariable& data) {
    const std::string bytes = WriteRecords(data);
    const bool isWritten = UserFolder::IsSafeName(name) && Parse(bytes) && UserFolder::CreateFolder(FOLDER) &&
                           UserFolder::Write(ConfigEditorMap::GetMapLocaltion(name, MAP_LOCATION::Own), bytes);
    if (!isWritten) ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_MAP_SAVE_FAILED"));
    return isWritten;
}
