#include <doctest/doctest.h>

#include "core/HelperWord.h"
#include "game/Arena.h"
#include "spells/ManagerSpellAttribute.h"

TEST_CASE("A trait works on the ground that its description names, and on no other") {
    const struct Place {
        const char* Word;
        TILE_TYPE Tile;
        const char* City = nullptr;
    } places[] = {{"plains", TILE_TYPE::Land},       {"orest", TILE_TYPE::Forest},
                  {"hill", TILE_TYPE::Hill},         {"reef", TILE_TYPE::Reef},
                  {"town", TILE_TYPE::Road, "Town"}, {"castle", TILE_TYPE::Road, "Castle"}};
    const auto getChange = [](SPELL_ATTRIBUTE trait, const Place& place) {
        constexpr RowCol HERE{5, 5};
        EditorDataVariable map = TestGame::Plain();
        map.DataMap[HERE].Tile.TileType = place.Tile;
        const Arena game(map);
        if (place.City) game.PlaceCity(place.City, HERE);
        BaseUnit& unit = game.Place("Archer", HERE);
        const auto look = [&] {
            std::vector<int> facts{static_cast<int>(4 * unit.TileMoveCostTable()[place.Tile])};
            for (const auto attribute : EnumValues<GAME_ATTRIBUTE>()) facts.push_back(unit.GetAttribute(attribute));
            return facts;
        };
        const std::vector<int> before = look();
        unit.AddSpell(trait);
        std::vector<int> change = look();
        std::ranges::transform(change, before, change.begin(), std::minus());
        return change;
    };
    for (const SPELL_ATTRIBUTE trait : EnumValues<SPELL_ATTRIBUTE>()) {
        if (!ManagerSpellAttribute::Instance().Has(trait)) continue;
        const std::string text = HelperWord::GetInfoSpell(trait, 0);
        const std::vector<int> anywhere = getChange(trait, {"", TILE_TYPE::Road});
        for (const Place& place : places) {
            INFO(EnumName(trait), ": ", text, " -- in the ", place.Word);
            CHECK((getChange(trait, place) != anywhere) == (text.find(place.Word) != text.npos));
        }
    }
}
