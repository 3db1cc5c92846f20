#include "objects/ObjectValidator.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "buffs/ManagerBuff.h"
#include "core/ConfigRace.h"
#include "engine/base/Log.h"
#include "game/GameSetting.h"
#include "game/GameValidator.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigElement.h"
#include "objects/ConfigItem.h"
#include "objects/Lists.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

// Far beyond any real game, and far enough from the end of an int for the formulas that use them.
constexpr int MAX_AMOUNT = 100'000'000;
// Building an object takes time by the square of some of its lists.
constexpr std::size_t MAX_SPELLS = 1000;

void Limit(int& value, int least = 0, int most = MAX_AMOUNT) { value = std::clamp(value, least, most); }

template <class Id>
bool IsKnown(Id id) {
    if (!IsNamed(id)) Log::Warning("unknown {0} {1} dropped", DescribeEnum(id).StoredName(), EnumName(id));
    return IsNamed(id);
}

template <class Spell>
void RepairSpells(std::vector<Spell>& spells) {
    std::erase_if(spells, [](const Spell& spell) { return !IsKnown(spell.SpellType); });
    if (spells.size() > MAX_SPELLS) spells.resize(MAX_SPELLS);
    for (Spell& spell : spells) {
        if constexpr (requires { spell.CoolDown; })
            Limit(spell.CoolDown);
        else if constexpr (requires { *spell.Level; })
            spell.Level =
                spell.Level ? std::optional(std::clamp(*spell.Level, 0, GameValidator::MAX_LEVEL)) : std::nullopt;
        else if constexpr (requires { spell.Level; })
            Limit(spell.Level, 0, GameValidator::MAX_LEVEL);
    }
}

// For a unit's record and for a player's record of a hero alike.
void RepairCareer(auto& career) {
    Limit(career.Level, 0, GameValidator::MAX_LEVEL);
    Limit(career.Exp);
    Limit(career.AdditionalUpgradePoint);
}

bool HasWholeBoard(const auto& career) {
    return career.UpgradeHeroPoint.size() == HERO_BOARD_SLOTS && career.UpgradeHeroSelect.size() == HERO_BOARD_SLOTS &&
           std::ranges::all_of(career.UpgradeHeroPoint, IsNamed<UPGRADE_HERO_POINT>);
}

void RepairGod(UpgradeGodDataVariable& service) {
    service.Select.resize(UpgradeGodDataVariable::SLOT_COUNT);
    Limit(service.Turn);
    if (service.God && IsKnown(*service.God) && ListContains(service.Select, true)) return;
    service.God.reset();
    service.Select.assign(UpgradeGodDataVariable::SLOT_COUNT, false);
}

// Gold, knowledge and hammer each have an entry, and can only be turned into one another.
void RepairTransfers(PlayerObjectDataVariable& player) {
    constexpr std::array INCOMES{GAME_RESOURCE::Gold, GAME_RESOURCE::Knowledge, GAME_RESOURCE::Hammer};
    const auto stored = std::exchange(player.DicResourceTransfer, {});
    for (const GAME_RESOURCE from : INCOMES) {
        const std::optional<GAME_RESOURCE> to = stored.GetOr(from);
        player.DicResourceTransfer.Set(from, ListContains(INCOMES, to) ? to : std::nullopt);
    }
}

}  // namespace

using Refusal = ObjectValidator::Refusal;

// ---- Units ----

Refusal ObjectValidator::Check(UnitDataMapCreate& unit) const {
    if (!IsNamed(unit.Color)) return Format("the unit \"{0}\" has no colour", unit.UnitType);
    if (!IsKnown(unit.AIState)) unit.AIState = UNIT_AI_STATE::None;
    if (unit.Level) Limit(*unit.Level, 0, m_Setting.AdvanceSet.MaxLevel);
    RepairBuffs(unit.ListBuff);
    if (unit.ArrayItem.size() > UNIT_ITEM_SLOTS) unit.ArrayItem.resize(UNIT_ITEM_SLOTS);
    for (std::string& item : unit.ArrayItem) RepairItem(item);
    return {};
}

Refusal ObjectValidator::Check(UnitDataVariable& unit) const {
    if (!IsNamed(unit.Color)) return Format("the unit \"{0}\" has no colour", unit.UnitType);
    const bool hasNoBoard = unit.UpgradeHeroPoint.empty() && unit.UpgradeHeroSelect.empty();
    if (!hasNoBoard && !HasWholeBoard(unit)) return Format("the board of the hero \"{0}\" is damaged", unit.UnitType);

    if (!IsKnown(unit.AIState)) unit.AIState = UNIT_AI_STATE::None;
    RepairCareer(unit);
    Limit(unit.Health, 1);
    Limit(unit.Morale);
    Limit(unit.UsedAttackTime, -MAX_AMOUNT);  // some spells give points back
    Limit(unit.NonAttackTurn, -1);
    if (!(std::abs(unit.UsedMovePoint) <= MAX_AMOUNT)) unit.UsedMovePoint = 0;

    RepairSpells(unit.SpellActiveList);
    RepairSpells(unit.SpellAttributeList);
    RepairSpells(unit.SpellPassiveList);
    RepairSpells(unit.SpellAuraList);
    RepairBuffs(unit.BuffList);
    std::erase_if(unit.UpgradeSpeList, [](UPGRADE_UNIT_SPE speciality) {
        return !IsKnown(speciality) || !ConfigUpgradeUnitSpe::HasUpgrade(speciality);
    });
    for (std::optional<UnitGameItem>& item : unit.ItemArray) {
        if (item) RepairItem(item->ItemType);
        if (item && item->ItemType.empty()) item.reset();
    }
    return {};
}

// ---- Cities and elements ----

Refusal ObjectValidator::Check(CityDataMapCreate& city) const {
    return CheckCity(city.CityType, city.Color, city.Race, city.ArrayBuilding);
}

Refusal ObjectValidator::Check(CityDataVariable& city) const {
    Limit(city.Health);
    Limit(city.Level, 0, GameValidator::MAX_LEVEL);
    Limit(city.Exp);
    Limit(city.RecruitNumber);
    Limit(city.NonAttackTurn, -1);
    RepairBuffs(city.ListBuff);
    RepairSpells(city.SpellPassiveCityList);
    RepairSpells(city.SpellAuraList);
    return CheckCity(city.CityType, city.Color, city.Race, city.ArrayBuilding);
}

Refusal ObjectValidator::CheckCity(const std::string& cityType, PLAYER_COLOR color, std::string& race,
                                   CityBuildingSlots& buildings) const {
    const ConfigCity::Table& types = m_Setting.CityTable ? *m_Setting.CityTable : ConfigCity::Instance().GetDicCity();
    if (!types.contains(cityType)) return Format("unknown city type \"{0}\"", cityType);
    if (!IsNamed(color)) return Format("the city \"{0}\" has no colour", cityType);
    if (!IsRace(race)) race = "None";

    std::set<std::string> built;
    for (std::optional<CityGameBuilding>& building : buildings) {
        if (!building) continue;
        Limit(building->Level, 0, ConfigBuilding::MAX_BUILDING_LEVEL);
        const bool isKnown = ConfigBuilding::Instance().GetDicBuilding().contains(building->BuildingType);
        if (isKnown && built.insert(building->BuildingType).second) continue;
        Log::Warning("{0} building \"{1}\" dropped", isKnown ? "repeated" : "unknown", building->BuildingType);
        building.reset();
    }
    return {};
}

Refusal ObjectValidator::Check(ElementDataVariable& element) const {
    if (!ConfigElement::Instance().Contains(element.ElementType)) {
        return Format("unknown element {0}", EnumName(element.ElementType));
    }
    if (!IsNamed(element.Color)) return Format("the element {0} has no colour", EnumName(element.ElementType));
    Limit(element.Turn, 1);
    RepairSpells(element.ListSpellAura);
    return {};
}

// ---- Players ----

Refusal ObjectValidator::Check(std::vector<PlayerObjectDataVariable>& players) const {
    for (int index = 0; index < std::ssize(players); ++index) {
        PlayerObjectDataVariable& player = players[index];
        const bool isInPlace = player.PlayerIndex == index && player.IsNature() == (&player == &players.back());
        if (const Refusal refusal = isInPlace ? CheckPlayer(player) : "out of order") {
            return Format("player {0}: {1}", index, *refusal);
        }
    }
    return {};
}

Refusal ObjectValidator::CheckPlayer(PlayerObjectDataVariable& player) const {
    if (!IsNamed(player.Color)) return "no colour";
    if (!IsRace(player.Race)) return Format("unknown race \"{0}\"", player.Race);
    for (GameHeroData& hero : player.ListHero) {
        if (!HasWholeBoard(hero)) return Format("the board of the hero \"{0}\" is damaged", hero.UnitType);
        RepairCareer(hero);
        Limit(hero.CoolDown);
        for (std::string& item : hero.ItemArray) RepairItem(item);
    }

    for (int* amount : {&player.Gold, &player.Knowledge, &player.Hammer, &player.Mana}) Limit(*amount, 0, RESOURCE_MAX);
    RepairBuffs(player.ListBuff);
    RepairSpells(player.ListSpellMagic);
    RepairSpells(player.ListSpellPassiveGlobal);
    std::erase_if(player.ListUpgradeSpellMagic, [](SPELL_MAGIC magic) { return !IsKnown(magic); });

    for (std::string& item : player.ListItem) RepairItem(item);
    std::erase(player.ListItem, "");
    for (auto& [unitType, preset] : player.UpgradeUnitItem) {
        preset.resize(ITEM_PRESET_SIZE);
        for (std::string& item : preset) RepairItem(item);
    }

    if (player.IsNature()) {
        player.UpgradeGod.reset();
        player.DicResourceTransfer.clear();
        player.UpgradeHammer.clear();
        player.UpgradeKnowledge.clear();
    } else {
        RepairGod(player.UpgradeGod ? *player.UpgradeGod : player.UpgradeGod.emplace());
        RepairTransfers(player);
        ManagerUpgradeKnowledge::Instance().Repair(player.UpgradeKnowledge);
    }
    return {};
}

// ---- What several records have ----

void ObjectValidator::RepairBuffs(std::vector<UnitGameBuff>& buffs) const {
    std::erase_if(buffs, [this](const UnitGameBuff& buff) {
        const bool hasCaster = buff.PlayerIndex >= 0 && buff.PlayerIndex < std::ssize(m_Setting.ListPlayerSetting);
        if (!hasCaster)
            Log::Warning("buff {0} of the unknown player {1} dropped", EnumName(buff.BuffType), buff.PlayerIndex);
        return !hasCaster;
    });
    ManagerBuff::Instance().Repair(buffs);
}

void ObjectValidator::RepairItem(std::string& itemType) const {
    if (itemType.empty() || ConfigItem::Instance().GetDicItem().contains(itemType)) return;
    if (m_Setting.ItemTable && m_Setting.ItemTable->contains(itemType)) return;
    Log::Warning("unknown item \"{0}\" dropped", itemType);
    itemType.clear();
}

bool ObjectValidator::IsRace(const std::string& race) const {
    return ConfigRace::Instance().GetDicRace().contains(race) ||
           (m_Setting.RaceTable && m_Setting.RaceTable->contains(race));
}
