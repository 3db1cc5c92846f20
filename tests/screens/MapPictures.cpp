#include <doctest/doctest.h>

#include "engine/Files.h"
#include "engine/draw/Pictures.h"
#include "engine/figures/Figure.h"
#include "map/ConfigTile.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigElement.h"
#include "objects/ConfigUnit.h"
#include "ui/map/TerrainSprites.h"

namespace {

void CheckSprite(const std::string& sheet, const std::string& name) {
    CHECK_MESSAGE(Pictures::Instance().Find(sheet, name), sheet, ": ", name);
}

void CheckFigure(const std::string& path, std::initializer_list<std::string_view> animations) {
    Node& node = Node::Create("Figure");
    const Figure& figure = node.Add<Figure>(path);
    for (const std::string_view name : animations) {
        if (!name.empty()) CHECK_MESSAGE(figure.GetDuration(name) > 0, path, ": ", std::string(name));
    }
    node.Destroy();
}

std::vector<std::string> NamesIn(TERRAIN_LAYER layer, TILE_TYPE type, TILE_TYPE left, TILE_TYPE others) {
    std::array<TileDataVariable, 6> neighbours;
    neighbours.fill({others});
    neighbours[static_cast<size_t>(DIRECTION::Left)] = {left};
    std::vector<std::string> names;
    for (const TerrainSprite& sprite : GetTerrainSprites({}, {type}, neighbours)) {
        if (sprite.Layer == layer) names.push_back(sprite.Name);
    }
    return names;
}

}  // namespace

TEST_CASE("Every unit has its figure and its portraits") {
    const ConfigUnit& units = ConfigUnit::Instance();
    for (const auto& [type, row] : units.GetDicUnitBase()) {
        CheckFigure(units.GetImagePath(type, PLAYER_COLOR::Cyan),
                    {"stand", "run", "attack", "hurt", "death", "skill1", "skill2", "skill3"});
        CheckSprite(units.GetImagePathNormal(type), units.GetImageName(type) + "_Face");
        CheckSprite(units.GetImagePathNormal(type), units.GetImageName(type) + "_Card");
        CHECK_MESSAGE(Package::Locate("Image/UnitDialog/" + units.GetImageName(type) + "_Talk.png"), type);
    }
}

TEST_CASE("Every city has its pictures for every race and colour") {
    const ConfigCity& cities = ConfigCity::Instance();
    for (const auto& [type, row] : cities.GetDicCity()) {
        for (const char* race : {"", "Nature", "Human", "Undead", "Steam", "Wild", "Dwarf", "CustomF"}) {
            for (const char* ending : {"_0", "_1", "_2", "_3", "_4", "_5", "_6", "_Card"}) {
                CheckSprite(cities.GetImagePath(type), cities.GetImageName(type, race) + ending);
            }
        }
    }
}

TEST_CASE("Every element has the animations that its row names") {
    const ConfigElement& elements = ConfigElement::Instance();
    for (const ELEMENT_TYPE type : EnumValues<ELEMENT_TYPE>()) {
        if (!elements.Contains(type)) continue;
        const ElementDataConstant& row = elements.GetElementConstantData(type);
        CheckFigure(elements.GetImagePath(type),
                    {row.AnimationStart, row.AnimationLoop, row.AnimationRemove, row.PoseName});
    }
}

TEST_CASE("Every tile has its sprites, whatever lies around it") {
    constexpr int LAST_ROAD_PIECE = 21;
    for (const TILE_STYLE style : EnumValues<TILE_STYLE>()) {
        const std::array<TileDataVariable, 6> neighbours{{{TILE_TYPE::Forest, style},
                                                          {TILE_TYPE::Hill, style},
                                                          {TILE_TYPE::WaterDeep, style},
                                                          {TILE_TYPE::Swamp, style},
                                                          {TILE_TYPE::Mountain, style},
                                                          {TILE_TYPE::Land, style}}};
        for (const TILE_TYPE type : EnumValues<TILE_TYPE>()) {
            for (int index = 1; index <= LAST_ROAD_PIECE; ++index) {
                const TileDataVariable tile{type, style, index};
                if (type == TILE_TYPE::City || !ConfigTile::HasPicture(tile)) continue;
                for (const TerrainSprite& sprite : GetTerrainSprites({index, 0}, tile, neighbours)) {
                    CheckSprite(sprite.Sheet, sprite.Name);
                }
            }
        }
    }
}

TEST_CASE("Grounds blend one way, and only coasts have foam") {
    using enum TILE_TYPE;
    using Names = std::vector<std::string>;
    CHECK(NamesIn(TERRAIN_LAYER::Blend, Land, Forest, Road) == Names{"Blend_Forest_Left"});
    CHECK(NamesIn(TERRAIN_LAYER::Blend, Forest, Land, Reef).empty());
    CHECK(NamesIn(TERRAIN_LAYER::Shallows, WaterDeep, Forest, WaterDeep) == Names{"Blend_Shallow_Left"});
    CHECK(NamesIn(TERRAIN_LAYER::Foam, Land, Bridge, Land).size() == 1);
    CHECK(NamesIn(TERRAIN_LAYER::Foam, Land, Default, Hill).empty());
}

TEST_CASE("A bridge turns to the roads and bridges beside it") {
    using enum DIRECTION;
    struct Case {
        int Index;
        std::vector<DIRECTION> Ways;
        std::array<DIRECTION, 2> Ends;
    };
    for (const Case& bridge :
         {Case{1, {}, {Left, Right}}, Case{1, {Left, Right, TopRight}, {Left, Right}},
          Case{1, {Left, BottomRight}, {Left, BottomRight}}, Case{5, {TopLeft}, {TopLeft, BottomRight}},
          Case{4, {TopLeft, BottomLeft}, {TopLeft, BottomLeft}}}) {
        std::array<TileDataVariable, 6> neighbours;
        neighbours.fill({TILE_TYPE::WaterShallow});
        for (const DIRECTION way : bridge.Ways) neighbours[static_cast<size_t>(way)] = {TILE_TYPE::Road};
        const TileDataVariable tile{TILE_TYPE::Bridge, TILE_STYLE::Normal, bridge.Index};
        CHECK(FindBridgeEnds(tile, neighbours) == bridge.Ends);
        for (const TerrainSprite& sprite : GetTerrainSprites({}, tile, neighbours))
            CheckSprite(sprite.Sheet, sprite.Name);
    }
}
