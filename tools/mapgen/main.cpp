// Compiles the sources under data/maps into the map files of the package.

#include <filesystem>
#include <iostream>
#include <stdexcept>

#include "MapCompiler.h"
#include "editor/MapFile.h"
#include "engine/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/records/RecordFile.h"

namespace {

namespace fs = std::filesystem;

Translations ReadTranslations(const std::string& path) {
    Translations lines;
    const std::string text = ReadFile(path).value();
    for (const std::string_view line : Split(text, '\n')) {
        const std::vector<std::string_view> cells = Split(line, '\t');
        lines.emplace(cells.front(), cells.back());
    }
    return lines;
}

void Write(const fs::path& target, const EditorDataVariable& map) {
    const std::string bytes = WriteRecords(map);
    if (ReadFile(target) == bytes) return;
    if (!MapFile::Parse(bytes)) throw std::runtime_error(target.string() + ": the game would refuse it");
    fs::create_directories(target.parent_path());
    if (!WriteFile(target, bytes)) throw std::runtime_error(target.string() + ": cannot be written");
}

void CompileAll(const fs::path& sources, const Translations& translations, const fs::path& package) {
    for (const fs::path& source : fs::directory_iterator(sources / "campaign")) {
        for (const int difficulty : {0, 1}) {
            const MAP_PURPOSE purpose = difficulty == 0 ? MAP_PURPOSE::NormalBattle : MAP_PURPOSE::HardBattle;
            Write(package / Format("Campaign/{0}_{1}.map", source.stem().string(), difficulty),
                  CompileMap(source, purpose, translations));
        }
    }
    for (const fs::path& source : fs::directory_iterator(sources / "official")) {
        EditorDataVariable map = CompileMap(source, MAP_PURPOSE::Skirmish, translations);
        map.DataSetting.MapName = source.stem();
        Write(package / Format("Map/A/{0}.map", map.DataSetting.MapName), map);
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::cerr << "usage: mapgen SOURCES TRANSLATIONS PACKAGE\n";
        return 2;
    }
    try {
        CompileAll(argv[1], ReadTranslations(argv[2]), argv[3]);
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
