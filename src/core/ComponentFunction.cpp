#include "core/ComponentFunction.h"

#include "editor/ConfigEditorMap.h"
#include "editor/MapFile.h"
#include "engine/Files.h"
#include "engine/base/Log.h"

std::string ComponentFunction::ReadTextForFile(std::string_view file) {
    std::optional<std::string> text = Package::Read(file);
    if (!text) throw std::runtime_error(Format("the packaged file \"{0}\" is missing; build the game again", file));
    return std::move(*text);
}

bool ComponentFunction::CopyMap() {
    Log::Info("CopyMap");
    bool isComplete = true;
    const std::string folder = ConfigEditorMap::GetFolder(MAP_LOCATION::Official);
    UserFolder::CreateFolder(folder);
    for (const UserFolder::Entry& old : UserFolder::List(folder, MapFile::EXTENSION))
        UserFolder::Delete(folder + "/" + old.Name);
    for (const std::string& path : Package::List(folder.substr(1))) {  // they lie there under the same path
        const std::optional<std::string> bytes = Package::Read(path);
        if (bytes && UserFolder::Write("/" + path, *bytes)) continue;
        Log::Warning("official map \"{0}\" could not be installed and is left out until the next start", path);
        isComplete = false;
    }
    return isComplete;
}
