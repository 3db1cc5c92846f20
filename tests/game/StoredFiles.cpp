// The files in tests/files are those of a player of today. Whatever changes, they have to load with all that they hold.

#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "core/ManagerLocalData.h"
#include "editor/ConfigEditorMap.h"
#include "engine/records/RecordFile.h"
#include "engine/records/RecordStream.h"
#include "engine/records/RecordType.h"
#include "game/SaveGame.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"

namespace {

constexpr const char* FILES = "tests/files";

struct PlayersFolder : ScratchFolder {
    PlayersFolder() {
        std::filesystem::copy(FILES, UserFolder::FullPath("/"), std::filesystem::copy_options::recursive);
    }
};

// All records and enums that files may hold.
class StoredTypes {
public:
    StoredTypes() {
        Add(RecordTypeOf<GameDataVariable>());
        Add(RecordTypeOf<EditorDataVariable>());
        Add(RecordTypeOf<PlayerLocalData>());
        Add(RecordTypeOf<LocalGameSetting>());
        Add(RecordTypeOf<LocalAchievementData>());
        Add(RecordTypeOf<LocalCampaignData>());
        Add(RecordTypeOf<LocalChallengeData>());
    }

    std::map<std::string, const RecordType*> Records;
    std::map<std::string, const EnumInfo*> Enums;  // without their namespace

private:
    void Add(const RecordType& type) {
        if (type.Enum) Enums.emplace(type.Name.substr(type.Name.rfind('.') + 1), type.Enum);
        if (type.Kind == RecordType::KIND::Record && !Records.emplace(type.Name, &type).second) return;
        if (type.Element) Add(*type.Element);
        for (const RecordType::Member& member : type.Members) Add(*member.Type);
    }
};

}  // namespace

TEST_CASE_FIXTURE(PlayersFolder, "A game saved long ago goes on") {
    const TestGame game;
    REQUIRE(game.Load("Ford"));
    CHECK(game.Control().Turn() == 3);
    CHECK(CurrentSetting().CampaignLine == CAMPAIGN_LINE::Wild);
    CHECK(game.Control().Trigger.TriggerData.DicNumber.GetOr("Boats") == 7);

    const BaseUnit& wounded = *game.Map().GetUnitInRowCol({2, 1});
    CHECK(wounded.Info().UnitType == "Warrior");
    const BaseUnit& hero = *game.Map().GetUnitInRowCol({1, 2});
    CHECK((hero.Info().IsHero && hero.ObjectName() == "Ada"));
    CHECK(hero.ItemArray()[0].value().ItemType == "Sword1");
    CHECK(game.Castle(0).DataVariable().ArrayBuilding[1] == CityGameBuilding{"Market", 0});
    CHECK((wounded.GetCurrentHealth() == 33 && wounded.GetBuffStackForBuff(BUFF_TYPE::GivePower) == 1));
    CHECK((hero.DataVariable().Level == 2 && hero.DataVariable().Exp == 40));
    CHECK(game.Player(0).GetResource(GAME_RESOURCE::Gold) == 5355);
    CHECK(game.Player(0).DataVariable().UpgradeKnowledge[0][0] == "PalaceAddGold");
}

TEST_CASE_FIXTURE(PlayersFolder, "A map drawn long ago opens with its triggers and its own tables") {
    const std::optional<EditorDataVariable> map =
        MapFile::Read(ConfigEditorMap::GetMapLocaltion("Ford", MAP_LOCATION::Own));
    REQUIRE(map);
    CHECK(map->DataControl.MapInfo == "Two castles, one ford.");
    CHECK(map->DataMap[{2, 3}].Tile.TileType == TILE_TYPE::WaterShallow);
    CHECK(map->DataMap[{4, 3}].City.value().Name == "Fordham");
    const UnitDataMapCreate& hero = map->DataMap[{1, 1}].Unit.value();
    CHECK((hero.AlertNumber == 4 && hero.Level == 3 && hero.ArrayItem.front() == "Sword1"));

    const GameSetting& setting = map->DataSetting;
    CHECK(setting.ListPlayerSetting[0].Gold == 321);
    CHECK(setting.UnitTable.value().at("Warrior").GetAttribute(GAME_ATTRIBUTE::Health) == 77);
    CHECK(setting.RaceTable.value().at("Human").ListUnit == std::vector<std::string>{"Warrior", "Archer"});
    CHECK(setting.CityTable.value().at("Town").DicAttribute.at(GAME_ATTRIBUTE::Gold) == 11);
    const TriggerInfo& trigger = setting.ListTrigger.at(0);
    CHECK(std::get<TriggerConditionMoveUnit>(trigger.ListCondition.at(5)).ListTile == TriggerCells{{2, 2}, {2, 3}});
    CHECK(std::get<TriggerEffectDialog>(trigger.ListEffect.at(0)).DicWord.at(GAME_LANGUAGE::French) == "Passez ici.");
    CHECK(std::get<TriggerEffectChangeSpell>(trigger.ListEffect.at(13)).SpellActive == SPELL_ACTIVE::Heal);
}

TEST_CASE_FIXTURE(PlayersFolder, "Settings and progress of long ago are still there") {
    ManagerLocalData& data = ManagerLocalData::Instance();
    data.Init();
    const LocalSetting setting = data.GetLocalSetting();
    CHECK((setting.Language == GAME_LANGUAGE::French && setting.Muisc == 0.25f && !setting.NextTurn));
    CHECK((setting.Account == "ada" && setting.PassShop));
    CHECK(data.GetGameSetting().ListPlayer[1].Race == "Dwarf");
    CHECK(data.AchievementData().DicAchievement.at(ACHIEVEMENT::UnitKill).Value == 345);
    CHECK(data.CampaignData().DicCampaign.at(CAMPAIGN_LINE::Human).ListDifficulty[0] == 1);
    CHECK(data.CampaignData().DicCampaign.at(CAMPAIGN_LINE::Undead).Unlock);
    CHECK(data.HeroChallengeData().DicUpgrade.at(CHALLENGE_HERO_UPGRADE::SpellChange) == 1);
    CHECK(data.UnitChallengeData().Exp == 1);
}

TEST_CASE("A save tells the nature player, who can own no items, from a player who has none yet") {
    const TestGame game;
    const std::string bytes = WriteRecords(game.Manager().GetDataVariable());
    const RecordStream stream(bytes);
    std::vector<bool> hasItems;
    for (const RecordStream::Object& object : stream.Objects) {
        const RecordStream::Class& type = stream.Classes[object.Class];
        if (type.Name != PlayerObjectDataVariable::RECORD_NAME) continue;
        const auto member = std::ranges::find(type.MemberNames, "ListItem") - type.MemberNames.begin();
        hasItems.push_back(stream.Values[object.FirstValue + member].Kind != RecordStream::Value::KIND::Null);
    }
    CHECK(hasItems == std::vector{true, true, false});
}

TEST_CASE("Every name that is stored in a file keeps its meaning") {
    const StoredTypes types;
    for (const auto& file : std::filesystem::recursive_directory_iterator(FILES)) {
        if (!file.is_regular_file() || file.path().filename() == "numbers") continue;
        const std::string bytes = ReadFile(file.path()).value();
        const RecordStream stream(bytes);
        for (const RecordStream::Class& stored : stream.Classes) {
            const auto known = types.Records.find(std::string(stored.Name));
            if (known == types.Records.end()) continue;  // an enum or a container; a foreign record would not load
            for (const std::string_view member : stored.MemberNames) {
                CHECK_MESSAGE(std::ranges::count(known->second->Members, member, &RecordType::Member::Name) == 1,
                              stored.Name, ".", member);
            }
        }
    }

    // A new member gets a new number, and may be added to the list.
    std::istringstream numbers(ReadFile(std::string(FILES) + "/numbers").value());
    int number = 0;
    for (std::string type, member; numbers >> type >> member >> number;) {
        CAPTURE(type);
        REQUIRE(types.Enums.contains(type));
        const EnumInfo::Member* known = types.Enums.at(type)->Find(member);
        CHECK_MESSAGE((known && known->Value == number), member, " is no longer ", number);
    }
}
