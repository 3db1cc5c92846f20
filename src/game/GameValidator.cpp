/*
 * Checks a loaded save, map or draft before it is used, and repairs it in place where that is
 * enough. Each public check runs its steps inside FaultOf; a step that cannot accept a value
 * throws a Refusal, whose text becomes the result, while an empty result means acceptance. Unknown
 * ids are dropped and oversized numbers clamped, whereas broken structure is refused. The order
 * matters: the setting and its slots come first, because the checks of players, turns, events and
 * the map are measured against them.
 */
#include "game/GameValidator.h"

#include <algorithm>
#include <set>
#include <span>
#include <stdexcept>

#include "editor/MapFile.h"
#include "engine/base/Log.h"
#include "engine/draw/Utf8.h"
#include "engine/records/RecordCheck.h"
#include "game/SaveGame.h"
#include "map/MapValidator.h"
#include "objects/ObjectValidator.h"
#include "progress/ConfigCampaign.h"
#include "progress/ConfigChallenge.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

// Far beyond any real game, and far enough from the end of an int for the formulas that use them.
constexpr int MAX_TURN = 1'000'000;
// Ids and the counters that hand them out stay below this, which leaves room to count on from a
// loaded save.
constexpr int MAX_ID = 1'000'000'000;
// Every event of a game walks the triggers, and every effect may touch every unit.
constexpr std::size_t MAX_TRIGGER_PARTS = 3'000;
constexpr std::size_t MAX_TRIGGER_CELLS = 100'000;
constexpr std::size_t MAX_ROW_SPELLS = 25;  // of each kind

// A type of its own, so that FaultOf turns only deliberate refusals into a message.
struct Refusal : std::runtime_error {
    using runtime_error::runtime_error;
};

void Require(bool holds, const char* otherwise) {
    if (!holds) throw Refusal(otherwise);
}

void RequireNo(const std::optional<std::string>& fault) {
    if (fault) throw Refusal(*fault);
}

// True from 0 to size - 1: with a size of 5, 4 passes and 5 does not. A size of 0 accepts nothing.
// It also serves as a plain range check, with a limit such as MAX_TURN for the size.
bool IsIndex(int index, size_t size) { return index >= 0 && static_cast<size_t>(index) < size; }

// `getId` finds the enum value within an entry; by default the entry is the value itself. The
// remaining entries keep their order.
template <class Entry, class GetId = std::identity>
void DropUnknown(std::vector<Entry>& list, GetId getId = {}) {
    std::erase_if(list, [&](const Entry& entry) {
        const auto id = std::invoke(getId, entry);
        if (!IsNamed(id)) Log::Warning("unknown {0} {1} dropped", DescribeEnum(id).StoredName(), EnumName(id));
        return !IsNamed(id);
    });
}

// Works on any number of optional ids at once: a known one stays, an unknown one is emptied
// without a log line, and an empty one stays empty.
template <class... Id>
void DropUnknown(std::optional<Id>&... ids) {
    ((ids = ids && IsNamed(*ids) ? ids : std::nullopt), ...);
}

// ---- The setting ----

bool IsKnownRace(const std::string& race, const GameSetting& setting) {
    // A map may bring races of its own, so either table will do.
    return ConfigRace::Instance().GetDicRace().contains(race) ||
           (setting.RaceTable && setting.RaceTable->contains(race));
}

void CheckSlots(const GameSetting& setting) {
    const std::vector<PlayerObjectDataMapCreate>& slots = setting.ListPlayerSetting;
    // At least one player besides nature. The size is tested first, as back() needs a slot.
    Require(slots.size() >= 2 && slots.back().IsAI, "it has no players");

    std::set<PLAYER_COLOR> colors;
    for (const PlayerObjectDataMapCreate& slot : slots) {
        const bool isNature = &slot == &slots.back();
        // The comparison covers both faults: a last slot that is not Nature, and a Nature slot
        // further ahead.
        Require(isNature == (slot.Race == "Nature"), "the nature player is not the last, or not the only one");
        Require(colors.insert(slot.Color).second, "two players have the same colour");
        Require(IsKnownRace(slot.Race, setting), "a player has an unknown race");
    }
}

void RepairPresets(GameSetting& setting) {
    for (PlayerObjectDataMapCreate& slot : setting.ListPlayerSetting) {
        if (!slot.UpgradeKnowledge.empty()) ManagerUpgradeKnowledge::Instance().Repair(slot.UpgradeKnowledge);
        // Brings each preset to the full number of places; a short one is filled with default
        // values, a long one loses its end.
        for (auto& [unitType, preset] : slot.UpgradeUnitItem) preset.resize(ITEM_PRESET_SIZE);
    }
}

void CheckRow(const std::string&, RaceDataConstant& row) { DropUnknown(row.ListMagic); }

template <class Spell>
void RepairRowSpells(std::vector<Spell>& spells) {
    // Unknown spells go first, so that they take no places from known ones: of 30 spells with 6
    // unknown, all 24 known ones stay.
    DropUnknown(spells);
    if (spells.size() > MAX_ROW_SPELLS) spells.resize(MAX_ROW_SPELLS);
}

void CheckRow(const std::string& key, UnitDataConstant& row) {
    // The row repeats its key, and the two must agree. UnlockLevel has to be a valid index into
    // the promotion table.
    Require(row.UnitType == key && IsIndex(row.UnlockLevel, ConfigUnit::ARRAY_PROMOTEHERO_ATTRIBUTE_CHANGE.size()),
            "a row of its unit table is faulty");
    RepairRowSpells(row.SpellActiveList);
    RepairRowSpells(row.SpellAttributeList);
    RepairRowSpells(row.SpellPassiveList);
    RepairRowSpells(row.SpellAuraList);
}

void CheckRow(const std::string& key, CityDataConstant& row) {
    Require(row.CityType == key, "a row of its city table is faulty");
    DropUnknown(row.SpellAura);
}

void CheckRow(const std::string& key, ItemConfig& row) {
    // Level has to be a valid index into ITEM_PRICE.
    Require(row.ItemType == key && IsIndex(row.Level, ConfigItem::ITEM_PRICE.size()),
            "a row of its item table is faulty");
    DropUnknown(row.SpellPassive, row.SpellAura, row.SpellPassiveSet, row.SpellAuraSet);
}

// The type of the row picks the CheckRow overload. A new overload has to stand above this
// template: lookup through the argument's type would not search this unnamed namespace.
template <class Table>
void CheckTable(std::optional<Table>& table) {
    if (!table) return;
    for (auto& [key, row] : *table) CheckRow(key, row);
}

// The editor takes any number. A game plays it as no larger than its formulas and its searches of the map can bear.
void LimitAttributes(AttributeMap& values) {
    using enum GAME_ATTRIBUTE;
    // These get the tightest limit, since the last matching rule below wins. A Vision of 5000
    // becomes 1000, and one of -5000 becomes -1000.
    constexpr AttributeSet COUNTS{Vision,     MovePoint,  AttackTime,     AttackRangeMin, AttackRangeMax,
                                  SpellLevel, MagicLevel, CoolDownReduce, RecruitNumber,  PopulationHero};
    for (auto& [attribute, value] : values) {
        int most = attribute == Health ? 1'000'000 : 100'000;
        if (ConfigAttribute::ALL_RATE.Contains(attribute)) most = 10'000;
        if (COUNTS.Contains(attribute)) most = 1000;
        value = std::clamp(value, -most, most);
    }
}

// Hundreds may bear it, and every save holds it for each of them.
void LimitName(std::string& name) {
    constexpr std::size_t MAX_LETTERS = 200;
    // size() counts bytes but the cut counts letters, so no letter is split. A name of 150 letters
    // with three bytes each has 450 bytes, enters this branch and keeps all its letters.
    if (name.size() > MAX_LETTERS) name = EncodeUtf8(DecodeUtf8(name).substr(0, MAX_LETTERS));
}

void LimitTables(GameSetting& setting) {
    constexpr float MAX_SCALE = 10;
    // Limits DicAttribute, which the three kinds of row share, and leaves to `limit` what only one
    // kind has.
    const auto forEachRow = [](auto& table, auto limit) {
        if (!table) return;
        for (auto& [key, row] : *table) {
            LimitAttributes(row.DicAttribute);
            limit(row);
        }
    };
    forEachRow(setting.UnitTable, [](UnitDataConstant& row) {
        // std::min takes references, and binding one to MAX_SCALE would need a capture; float{}
        // makes a temporary instead.
        row.Scale = std::min(row.Scale, float{MAX_SCALE});
        LimitName(row.DisplayName);
    });
    // A city row has a second attribute map, as an item row has in DicAttributeSet; both need the
    // same limits.
    forEachRow(setting.CityTable, [](CityDataConstant& row) { LimitAttributes(row.DicAttributeChange); });
    forEachRow(setting.ItemTable, [](ItemConfig& row) { LimitAttributes(row.DicAttributeSet); });
}

// No cell can be a city by its terrain alone, and a save with one would be refused.
bool MakesImpossibleTerrain(const TriggerEffect& effect) {
    const auto* change = std::get_if<TriggerEffectChangeTile>(&effect);
    return change && change->TileType == TILE_TYPE::City;
}

// An effect does its work for each colour in its list.
void LimitColors(TriggerColors& colors) {
    // One place for each colour there is. An absent list stays absent.
    const std::size_t most = EnumValues<PLAYER_COLOR>().size();
    if (colors && colors->size() > most) colors->resize(most);
}

void CheckTrigger(TriggerInfo& trigger) {
    if (std::erase_if(trigger.ListEffect, MakesImpossibleTerrain) > 0)
        Log::Warning("trigger \"{0}\": a change of terrain to City dropped", trigger.Name);
    for (TriggerEffect& effect : trigger.ListEffect) {
        if (auto* change = std::get_if<TriggerEffectChangeSpell>(&effect))
            DropUnknown(change->SpellActive, change->SpellPassive, change->SpellAura, change->SpellAttribute);
    }
}

void CheckTriggers(std::vector<TriggerInfo>& triggers) {
    // Triggers, conditions and effects count alike: 10 triggers with 2 conditions and 3 effects
    // each make 10 + 20 + 30 = 60 parts.
    std::size_t parts = triggers.size(), cells = 0;
    const auto measure = [&](auto& part) {
        ++parts;
        // Decided at compile time for each kind of condition or effect, so a kind without cells or
        // colours simply skips the line.
        if constexpr (requires { part.ListTile; }) cells += part.ListTile.size();
        if constexpr (requires { part.ListColor; }) LimitColors(part.ListColor);
    };
    for (TriggerInfo& trigger : triggers) {
        // Comes before the count, so dropped effects do not weigh in.
        CheckTrigger(trigger);
        for (TriggerCondition& condition : trigger.ListCondition) std::visit(measure, condition);
        for (TriggerEffect& effect : trigger.ListEffect) std::visit(measure, effect);
    }
    Require(parts <= MAX_TRIGGER_PARTS && cells <= MAX_TRIGGER_CELLS, "its triggers are too many");
}

void CheckSetting(GameSetting& setting) {
    CheckTable(setting.RaceTable);
    CheckTable(setting.UnitTable);
    CheckTable(setting.CityTable);
    CheckTable(setting.ItemTable);
    CheckTriggers(setting.ListTrigger);
    // Has to follow the steps above, which have already removed unknown spells that could be
    // dropped without harm.
    RequireNo(FindSenselessValue(setting));
    RepairPresets(setting);

    const AdvanceSet& advance = setting.AdvanceSet;
    for (float rate : {advance.RateMapBase, advance.RateExpUnit, advance.RateExpCity, advance.RateKnowledge,
                       advance.RateHammer, advance.RateExpGod}) {
        // A rate that is not a number fails as well, because each comparison with it is false.
        Require(rate >= 0 && rate <= GameValidator::MAX_RATE, "one of its rates is out of range");
    }
    Require(advance.MaxLevel >= 0 && advance.MaxLevel <= GameValidator::MAX_LEVEL, "its highest level is out of range");
    // CampaignIndex has a meaning only together with a line; without one it is not looked at.
    if (setting.CampaignLine) {
        Require(IsIndex(setting.CampaignIndex, ConfigCampaign::Instance().GetBattleNumber(*setting.CampaignLine)),
                "it names an unknown campaign battle");
    }
}

// What finished maps and drafts have in common. The slots are left to the callers, as a draft may
// still have unfinished ones.
void CheckMap(EditorDataVariable& map) {
    Require(map.DataSetting.GameType == GAME_TYPE::Normal, "it claims to be a challenge");
    RequireNo(FindSenselessValue(map.DataControl));
    CheckSetting(map.DataSetting);
    RequireNo(MapValidator::Check(map.DataMap, map.DataSetting));
    RequireNo(FindSenselessValue(map.DataMap));
}

// ---- A game in progress ----

void CheckPlayers(std::vector<PlayerObjectDataVariable>& players, const GameSetting& setting) {
    RequireNo(ObjectValidator(setting).Check(players));
    // CheckSlots has already required two slots, so equal sizes make back() below valid, and also
    // the subtraction in CheckSomebodyPlays.
    Require(players.size() == setting.ListPlayerSetting.size(), "its players do not fit the setting");
    Require(players.back().Status && players.back().IsAI, "the nature player does not play");
}

// The rules judge a player at the moment of their defeat. Nobody would ever end a game that goes on without one.
void CheckSomebodyPlays(const GameControlDataVariable& control) {
    // A won game that nobody continues is over and needs no player.
    const bool isDecided = control.DataNormal.IsWin && !control.DataNormal.IsContinue;
    // Leaves out nature, the last player, which keeps no game going.
    const auto players = std::span(control.DataPlayer).first(control.DataPlayer.size() - 1);
    const bool hasPerson = !std::ranges::all_of(players, &PlayerObjectDataVariable::IsAI);
    // If a person takes part, a person must still be playing: one defeated person with two living
    // computer players is refused. Among computer players alone, one living is enough.
    const auto plays = [&](const PlayerObjectDataVariable& player) {
        return player.Status && !(hasPerson && player.IsAI);
    };
    Require(isDecided || std::ranges::any_of(players, plays), "nobody is left to play it");
}

void CheckEvents(GameEventDataVariable& events, size_t players) {
    for (std::vector<GameEventSingleData>* list : {&events.ListWork, &events.ListComplete}) {
        // Goes first, so that an event of an unknown kind is dropped and its other values cannot
        // get the save refused.
        DropUnknown(*list, &GameEventSingleData::GameEvent);
        for (const GameEventSingleData& entry : *list) {
            Require(IsIndex(entry.TriggerPlayerIndex, players) && IsIndex(entry.StartTurn, MAX_TURN),
                    "an event is faulty");
        }
    }
    std::set<int> runningIds;
    // Only running events need distinct ids, and none may be ahead of the counter. The list of
    // completed ones is not tested for this.
    for (const GameEventSingleData& entry : events.ListWork)
        Require(entry.EventId <= events.EventId && runningIds.insert(entry.EventId).second, "an event's id is taken");
    Require(IsIndex(events.EventId, MAX_ID), "its event counter is out of range");
}

void CheckControl(GameControlDataVariable& control, const GameSetting& setting) {
    const size_t players = setting.ListPlayerSetting.size();
    const GameControlNormalDataVariable& turn = control.DataNormal;
    // The turn may run from 0 to 999,999, and Index must name one of the slots, nature included.
    Require(IsIndex(turn.Index, players) && IsIndex(turn.Turn, MAX_TURN) && IsIndex(turn.UniqueId, MAX_ID),
            "its turn is out of range");
    CheckPlayers(control.DataPlayer, setting);
    CheckSomebodyPlays(control);
    CheckEvents(control.DataEvent, players);
    // The plans are keyed by player index, so each key has to name an existing slot.
    for (const auto& [index, plan] : control.DataAI) Require(IsIndex(index, players), "a computer player is unknown");

    std::optional<ShopDataVariable>& shop = control.DataShop;
    // An offer that does not fill its slots is cleared rather than refused, as the game can do
    // without the old one. This precedes the last check, which then no longer sees it.
    if (shop && (shop->ArrayItem.size() != GameControlShop::SLOT_COUNT ||
                 shop->ArrayItemNext.size() != GameControlShop::SLOT_COUNT || shop->Turn < 1)) {
        Log::Warning("the shop's offer is incomplete, a new one is drawn");
        shop.reset();
    }
    RequireNo(FindSenselessValue(control));
}

// ---- A challenge ----

void RequireKnown(const std::vector<std::string>& keys, const auto& table) {
    for (const std::string& key : keys) Require(table.contains(key), "its challenge names something unknown");
}

// Serves both kinds of run, which share these fields. BigIndex may stand one past the last wave
// once the game is decided: with 10 waves it is 0 to 9 during play, and 10 is accepted only
// afterwards.
void CheckRun(const auto& run, const BaseConfigChallenge& waves, bool isDecided) {
    Require(IsIndex(run.BigIndex, waves.GetWaveNumber() + (isDecided ? 1 : 0)) &&
                IsIndex(run.SmallIndex, ConfigChallenge::WAVE_SMALL + 2) && IsIndex(run.CurrentWaveTurn, MAX_TURN),
            "its wave is out of range");
    // If the smallest of the four is not negative, none is.
    Require(std::min({run.MagicNum, run.ItemNum, run.KnowledgeNum, run.PassiveNum}) >= 0, "its picks are out of range");
    RequireKnown(run.CurrentItem, ConfigItem::Instance().GetDicItem());
    RequireKnown(run.CurrentKnowledge, ConfigUpgradeKnowledge::Instance().GetDicUpgrade());
}

void CheckHeroRun(const HeroChallengeDataVariable& run, bool isDecided) {
    CheckRun(run, ConfigHeroChallenge::Instance(), isDecided);
    Require(run.HeroNum >= 0, "its picks are out of range");
    RequireKnown(run.CurrentHero, ConfigUnit::Instance().GetDicUnitBase());
    RequireKnown(run.CurrentPassive, ConfigHeroChallenge::DIC_WAVE_PASSIVE);
    RequireKnown(run.ListPassive, ConfigHeroChallenge::DIC_WAVE_PASSIVE);
}

void CheckUnitRun(const UnitChallengeDataVariable& run, bool isDecided) {
    CheckRun(run, ConfigUnitChallenge::Instance(), isDecided);
    // Only here may the list of units be empty: in the first wave with no pick outstanding in
    // UnitNum. In any other state there must be at least one unit.
    const bool isBeforeFirstPick = run.BigIndex == 0 && run.UnitNum == 0;
    Require(run.UnitNum >= 0 && (isBeforeFirstPick || !run.ListUnit.empty()), "its picks are out of range");
    RequireKnown(run.CurrentUnit, ConfigUnit::Instance().GetDicUnitBase());
    for (const DataUnitSingle& pick : run.ListUnit) {
        // The braces make a list of one key, so that the same helper serves.
        RequireKnown({pick.UnitType}, ConfigUnit::Instance().GetDicUnitBase());
        RequireKnown(pick.ListItem, ConfigItem::Instance().GetDicItem());
    }
}

void CheckChallenge(const GameDataVariable& save) {
    const GameControlDataVariable& control = save.DataControl;
    const GAME_TYPE type = save.DataSetting.GameType;
    if (type == GAME_TYPE::Normal) return;

    const std::vector<PlayerObjectDataVariable>& players = control.DataPlayer;
    // One person in blue and nature, the same line-up that GameSetting::Challenge builds, on the
    // square challenge map.
    Require(players.size() == 2 && !players[0].IsAI && players[0].Color == PLAYER_COLOR::Blue &&
                save.DataMap.Size() == RowCol{ConfigChallenge::MAP_SIZE, ConfigChallenge::MAP_SIZE},
            "its players or its map do not fit a challenge");
    const bool isDecided = control.DataNormal.IsWin && !control.DataNormal.IsContinue;
    if (type == GAME_TYPE::HeroChallenge && control.DataHeroChallenge) {
        return CheckHeroRun(*control.DataHeroChallenge, isDecided);
    }
    // A hero challenge without its data also ends up here and is refused, since its type does not
    // match.
    Require(type == GAME_TYPE::UnitChallenge && control.DataUnitChallenge, "its challenge is missing");
    CheckUnitRun(*control.DataUnitChallenge, isDecided);
}

// ---- The whole file ----

// A new object must not get the id of one that exists.
void RaiseIdCounter(GameDataVariable& save) {
    // A reference into the save, so raising it repairs the file: with a counter of 40 and objects
    // 12 and 57 it becomes 57. A counter that is already higher stays.
    int& counter = save.DataControl.DataNormal.UniqueId;
    const auto raise = [&counter](int id) { counter = std::max(counter, id); };
    for (const MapDataVariable& cell : save.DataMap) {
        if (cell.Unit) raise(cell.Unit->Id);
        if (cell.City) raise(cell.City->Id);
        if (!cell.ElementList) continue;
        for (const ElementDataVariable& element : *cell.ElementList) raise(element.Id);
    }
    // Heroes are counted from the players' lists too, as these carry ids of their own beside those
    // on the map.
    for (const PlayerObjectDataVariable& player : save.DataControl.DataPlayer) {
        for (const GameHeroData& hero : player.ListHero) raise(hero.Id);
    }
    // CheckControl tested the stored counter; this repeats the test after the objects' ids have
    // raised it.
    Require(counter < MAX_ID, "an object's id is out of range");
}

// The first refusal ends the run, but repairs made before it remain in the data. Exceptions of
// other types pass through to the caller.
template <class Checks>
std::optional<std::string> FaultOf(Checks checks) {
    try {
        checks();
        return {};
    } catch (const Refusal& refusal) {
        return refusal.what();
    }
}

}  // namespace

std::optional<std::string> GameValidator::Check(GameDataVariable& save) {
    return FaultOf([&save] {
        CheckSetting(save.DataSetting);
        CheckSlots(save.DataSetting);
        LimitTables(save.DataSetting);
        CheckControl(save.DataControl, save.DataSetting);
        RequireNo(MapValidator::Check(save.DataMap, save.DataSetting));
        RequireNo(FindSenselessValue(save.DataMap));
        CheckChallenge(save);
        // Comes last, since it walks cells and players that the steps before have checked.
        RaiseIdCounter(save);
    });
}

std::optional<std::string> GameValidator::Check(EditorDataVariable& map) {
    return FaultOf([&map] {
        CheckMap(map);
        // Unlike a draft, a map to be played needs complete slots, and its numbers are limited for
        // play.
        CheckSlots(map.DataSetting);
        LimitTables(map.DataSetting);
        for (MapDataMapCreate& cell : map.DataMap)
            if (cell.City) LimitName(cell.City->Name);
    });
}

// Leaves out CheckSlots and LimitTables: slots may be unfinished, and attributes keep the numbers
// typed into the editor.
std::optional<std::string> GameValidator::CheckDraft(EditorDataVariable& map) {
    return FaultOf([&map] {
        CheckMap(map);
        // CheckSlots does not run here, so the number of slots needs its own limit, one for each
        // colour.
        Require(map.DataSetting.ListPlayerSetting.size() <= EnumValues<PLAYER_COLOR>().size(),
                "it has too many players");
        for (PlayerObjectDataMapCreate& slot : map.DataSetting.ListPlayerSetting) {
            // "None" is kept in a draft; a race found in neither table is replaced instead of
            // refusing the whole map.
            if (slot.Race != "None" && !IsKnownRace(slot.Race, map.DataSetting)) slot.Race = "Human";
        }
    });
}
