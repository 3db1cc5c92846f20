#include "online/DownloadedMap.h"

#include "editor/ConfigEditorMap.h"
#include "editor/MapFile.h"
#include "engine/Files.h"
#include "engine/base/Format.h"
#include "online/Utils.h"
#include "online/messages/Messages.h"

bool DownloadedMap::Store(const std::string& name, int shortId, const std::string& bytes) {
    if (!MapFile::Parse(bytes)) return false;

    // Strangers' maps also do without what other systems forbid.
    const std::string label =
        UserFolder::WithoutForbidden(Utils::FirstLetters(name, ServiceLimits::MAX_MAP_NAME), ".:*?\"<>|");
    const std::string folder = ConfigEditorMap::GetFolder(MAP_LOCATION::Downloaded);
    return UserFolder::Write(Format("{0}/{1}-{2}{3}", folder, label, shortId, MapFile::EXTENSION), bytes);
}
