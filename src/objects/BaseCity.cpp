#include "objects/BaseCity.h"

#include <algorithm>
#include <utility>

#include "core/HelperWord.h"
#include "engine/base/Log.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/Experience.h"
#include "objects/HelperBuilding.h"
#include "objects/HelperCity.h"
#include "objects/Lists.h"
#include "objects/ManagerBuilding.h"
#include "objects/ManagerCityData.h"
#include "objects/PlayerObjectData.h"
#include "progress/ManagerCount.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "upgrades/ManagerUpgradeGod.h"

namespace {

// The quiet turns after which a town goes over to the castle in whose area it lies.
constexpr int AUTO_CAPTURE_TURNS = 3;

// Something that a castle collects from its area. Its attribute `Bonus` comes on top for each city of `BonusTypes`.
struct AreaYield {
    GAME_ATTRIBUTE Attribute;
    std::optional<GAME_ATTRIBUTE> Bonus{};
    std::array<std::string_view, 2> BonusTypes{};
};

constexpr auto AREA_YIELDS = [] {
    using enum GAME_ATTRIBUTE;
    return std::to_array<AreaYield>({
        {Population, CastlePopulationAddCity, {"Town", "OceanTown"}},
        {Gold, CastleGoldAddCity, {"Gold"}},
        {Knowledge, CastleKnowledgeAddCity, {"Knowledge"}},
        {Hammer, CastleHammerAddCity, {"Hammer"}},
        {CastleExpTurn, CastleExpAddCity, {"Town", "OceanTown"}},
        {Mana},
        {ManaReg},
        {MagicLevel},
    });
}();

int GetValuePerLevel(GAME_ATTRIBUTE attribute) {
    if (attribute == GAME_ATTRIBUTE::Health) return ConfigCity::HEALTH_PER_LEVEL;
    return attribute == GAME_ATTRIBUTE::Regenaration ? ConfigCity::REG_PER_LEVEL : 0;
}

void QueueChangeOfOwner(const BaseCity& city) {
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    const CityGameInfo& info = city.Info();
    if (info.IsSingleArea) {
        queue.AddNoSkip([cell = city.GetRowCol()] { MapGame::Current().CastleArea().UpdateSingleCastle(cell); });
    }
    if (info.IsRecruit) queue.AddNoSkip([] { CurrentGame().CheckWin(WIN_CHECK::CityCaptured); });
}

}  // namespace

BaseCity::BaseCity(RowCol cell, CityDataVariable saved, const CityDataCreate& create, bool isFirst)
    : BaseMapObject(MAP_OBJECT_TYPE::City, cell) {
    m_InInit = true;
    LoadData(std::move(saved), create, isFirst);
    m_InInit = false;
}

void BaseCity::LoadData(CityDataVariable saved, const CityDataCreate& create, bool isFirst) {
    m_DataVariable = std::move(saved);
    m_Info = create.Info;
    m_Attribute = create.DicAttribute;
    m_DicAttributeChange = create.DicAttributeChange;

    const GameControlPlayer& players = CurrentGame().Player;
    if (m_DataVariable.Race == "None" || !players.IsNaturePlayer(PlayerIndex())) {
        m_DataVariable.Race = players.GetPlayerData(PlayerIndex()).Race;
    }
    for (const std::optional<CityGameBuilding>& building : m_DataVariable.ArrayBuilding) {
        if (!building) continue;
        if (isFirst)
            ManagerBuilding::Instance().OnAdd(*building, *this);
        else
            ManagerBuilding::Instance().OnInitial(*building, *this);
    }
    ReapplyBuffs();
    if (m_DataVariable.Name.empty()) m_DataVariable.Name = HelperWord::GetNameCity(m_Info.CityType);
}

// ---- Changing hands ----

void BaseCity::OnCapture(int playerIndex) {
    m_DataVariable.Exp /= 3;
    m_DataVariable.Level = ConfigGame::Instance().GetLevelForExp(m_DataVariable.Exp, false);
    SackBuildings();
    if (!HelperMap::CheckPlayerCapital(playerIndex)) m_DataVariable.ArrayBuilding[0] = {"Palace", 0};
    HandOver({.CityType = m_Info.CityType, .Color = CurrentGame().Player.GetColorForPlayerIndex(playerIndex)});
}

void BaseCity::SackBuildings() {
    CityBuildingSlots& slots = m_DataVariable.ArrayBuilding;
    if (slots[0] && slots[0]->BuildingType == "Palace") slots[0].reset();

    // A building that falls counts once more for each of its levels, so good ones save their neighbours.
    int excess = HelperBuilding::GetCurrentBuildingNumber(*this) - HelperBuilding::GetCanBuildingNumber(*this);
    for (int slot = MAX_BUILDING - 1; slot >= 0; --slot) {
        if (!slots[slot]) continue;
        if (excess > 0) {
            excess -= 1 + slots[slot]->Level;
            slots[slot].reset();
        } else {
            slots[slot]->Level = 0;
        }
    }
}

void BaseCity::ChangeColor(PLAYER_COLOR color) {
    HandOver({.CityType = m_Info.CityType,
              .Color = color,
              .Name = m_DataVariable.Name,
              .NeedDisplayName = m_DataVariable.NeedDisplayName});
}

// The city is placed anew, so that the old owner's knowledge goes and the new owner's comes.
void BaseCity::HandOver(const CityDataMapCreate& place) {
    const int oldOwner = PlayerIndex();
    CityDataVariable saved = ManagerCityData::Instance().GetVariableData(Id(), place);
    saved.Health = m_DataVariable.Health;
    saved.Level = m_DataVariable.Level;
    saved.Exp = m_DataVariable.Exp;
    saved.ArrayBuilding = m_DataVariable.ArrayBuilding;
    saved.ListBuff = m_DataVariable.ListBuff;
    LoadData(saved, ManagerCityData::Instance().GetCreateData(saved), true);
    AddHealth(0);  // the maximum may have fallen with the level

    ManagerUpgradeGod::Instance().UpdateGodSelect(oldOwner);
    RecheckVision();
    RecheckAuras();
    GameManagerAnimation::Instance().AddAnimation([this] {
        if (!IsInCurrentVision()) return;
        UpdateDisplayImage();
        EffectSelect();  // it answers to its new owner
    });
    QueueChangeOfOwner(*this);
}

void BaseCity::CheckAutoCapture() {
    if (m_Info.IsSingleArea || m_Info.IsHealth) return;
    const MapGame& map = MapGame::Current();
    const std::optional<RowCol> castleCell = map.GetBelongTile(m_RowCol);
    const BaseCity* castle = castleCell ? map.GetCityInRowCol(*castleCell) : nullptr;
    if (!castle) return;

    const BaseUnit* occupier = map.GetUnitInRowCol(m_RowCol);
    if (occupier && occupier->Team() != castle->Team()) m_DataVariable.NonAttackTurn = -1;

    const int claimant = castle->PlayerIndex();
    if (claimant == PlayerIndex() || CurrentGame().Player.IsNaturePlayer(claimant)) return;
    if (m_DataVariable.NonAttackTurn >= AUTO_CAPTURE_TURNS) OnCapture(claimant);
}

// ---- Attributes, health, experience ----

int BaseCity::GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ read) const {
    const AttributeTriple& triple = m_Attribute[attribute];
    const int level = m_DataVariable.Level;
    const int lasting = triple.Base + triple.Lasting + level * GetValuePerLevel(attribute);
    if (read != ATTRIBUTE_READ::Current) return lasting + (attribute == GAME_ATTRIBUTE::Population ? level : 0);

    return lasting + triple.Modifier + ManagerSpellPassiveCity::Instance().OnTriggerGetAttribute(*this, attribute) +
           GetAreaSum(attribute);
}

int BaseCity::GetAreaSum(GAME_ATTRIBUTE attribute) const {
    if (!m_Info.IsSingleArea || !m_Info.IsBuilding) return 0;
    const auto yield = std::ranges::find(AREA_YIELDS, attribute, &AreaYield::Attribute);
    if (yield == AREA_YIELDS.end()) return 0;
    const MapGameCastleArea::CitiesByType* area = MapGame::Current().CastleArea().GetDicCity(m_RowCol);
    if (!area) return 0;

    int sum = 0;
    for (const auto& [cityType, cities] : *area) {
        const int bonus = yield->Bonus && ListContains(yield->BonusTypes, cityType) ? GetAttribute(*yield->Bonus) : 0;
        for (const BaseCity* city : cities) {
            if (!city->Info().IsSingleArea && city->PlayerIndex() == PlayerIndex()) {
                sum += city->GetAttribute(attribute) + bonus;
            }
        }
    }
    return sum;
}

void BaseCity::AddAttribute(GAME_ATTRIBUTE attribute, int value, ATTRIBUTE_CHANNEL channel) {
    BaseMapObject::AddAttribute(attribute, value, channel);
    if (attribute == GAME_ATTRIBUTE::Health && m_Info.IsHealth && !m_InInit) AddHealth(value);
}

void BaseCity::AddHealth(int value) {
    m_DataVariable.Health = std::max(std::min(m_DataVariable.Health + value, GetAttribute(GAME_ATTRIBUTE::Health)), 0);
}

bool BaseCity::AddExp(int value) {
    m_DataVariable.Exp += value;
    ManagerCount::Instance().AddSpeValue(PlayerIndex(), STATISTIC_TYPE::CastleExp, value);
    if (!ReachesNextLevel(m_DataVariable.Level, m_DataVariable.Exp, false)) return false;
    ++m_DataVariable.Level;
    return true;
}

// ---- The turn ----

void BaseCity::TurnCheck(GAME_TURN_CHECK check, int playerIndex) {
    if (check == GAME_TURN_CHECK::Start && playerIndex == PlayerIndex()) StartOwnTurn();
    BaseMapObject::TurnCheck(check, playerIndex);
}

void BaseCity::StartOwnTurn() {
    m_DataVariable.RecruitNumber = 0;
    ++m_DataVariable.NonAttackTurn;
    if (m_DataVariable.Color != PLAYER_COLOR::Default) AddExp(GetAttribute(GAME_ATTRIBUTE::CastleExpTurn));
    if (!IsInBattle() || HasAttribute(GAME_ATTRIBUTE::BoolBattleRegCity)) {
        AddHealth(GetAttribute(GAME_ATTRIBUTE::Regenaration));
    }
    CheckAutoCapture();
    ManagerSpellPassiveCity::Instance().OnTriggerTurn(*this);
}

void BaseCity::OnMapObjectEvent(GAME_MAP_OBJECT_EVENT event, const MapObjectEventParams&) {
    if (event == GAME_MAP_OBJECT_EVENT::Damaged) m_DataVariable.NonAttackTurn = -1;
}

bool BaseCity::IsInAlert() const {
    const BaseUnit* guard = MapGame::Current().GetUnitInRowCol(m_RowCol);
    return guard && guard->AIState() == UNIT_AI_STATE::Alert && CurrentGame().Player.IsAIPlayer(PlayerIndex());
}

// ---- Buildings ----

std::optional<int> BaseCity::GetBuildingIndex(std::string_view buildingType) const {
    for (int slot = 0; slot < MAX_BUILDING; ++slot) {
        const std::optional<CityGameBuilding>& building = m_DataVariable.ArrayBuilding[slot];
        if (building && building->BuildingType == buildingType) return slot;
    }
    return {};
}

int BaseCity::GetBuildingLevel(std::string_view buildingType) const {
    const std::optional<int> slot = GetBuildingIndex(buildingType);
    return slot ? m_DataVariable.ArrayBuilding[*slot]->Level : 0;
}

void BaseCity::OnAddBuilding(const std::string& buildingType, int slot) {
    std::optional<CityGameBuilding>& building = m_DataVariable.ArrayBuilding.at(slot);
    if (building) {
        Log::Error("ADD DU BUILDING: \"{0}\" replaces \"{1}\" in slot {2}", buildingType, building->BuildingType, slot);
        ManagerBuilding::Instance().OnRemove(*building, *this);
    }
    building = {buildingType, 0};
    ManagerBuilding::Instance().OnAdd(*building, *this);
}

void BaseCity::OnRemoveBuilding(int slot) {
    std::optional<CityGameBuilding>& building = m_DataVariable.ArrayBuilding.at(slot);
    if (!building) return;
    ManagerBuilding::Instance().OnRemove(*building, *this);
    building.reset();
}

void BaseCity::OnUpgradeBuilding(int slot) {
    std::optional<CityGameBuilding>& building = m_DataVariable.ArrayBuilding.at(slot);
    if (!building) return;
    ManagerBuilding::Instance().OnRemove(*building, *this);
    ++building->Level;
    ManagerBuilding::Instance().OnAdd(*building, *this);
}

// ---- Spells ----

void BaseCity::AddSpell(SPELL_PASSIVE_CITY spell, int level) {
    m_DataVariable.SpellPassiveCityList.push_back({spell, level});
}

void BaseCity::AddSpell(SPELL_AURA spell, std::optional<int> level) {
    m_DataVariable.SpellAuraList.push_back({spell, level});
    RecheckAuras();
}

void BaseCity::RemoveSpell(SPELL_PASSIVE_CITY spell) { EraseSpell(m_DataVariable.SpellPassiveCityList, spell); }

void BaseCity::RemoveSpell(SPELL_AURA spell) {
    EraseSpell(m_DataVariable.SpellAuraList, spell);
    RecheckAuras();
}

// ---- Display ----

std::optional<MapObjectDisplayInfo> BaseCity::GetDisplayInfo() const {
    return MapObjectDisplayInfo{.Health = {m_DataVariable.Health, GetAttribute(GAME_ATTRIBUTE::Health)},
                                .BattleState = IsInBattle() ? BATTLE_STATE::Battle : BATTLE_STATE::Nothing};
}

void BaseCity::UpdateDisplay(const std::optional<MapObjectDisplayInfo>& info) {
    SetDisplayObject(MapGame::Current().Vision().IsTileExplore(m_RowCol));
    if (!IsShown()) return;

    SetCityInMist(!IsInCurrentVision());
    ResetPosition();
    UpdateDisplayImage();
    if (info)
        UpdateDisplayState(info->Health, info->BattleState);
    else
        UpdateDisplayState();
    if (!m_Info.IsBuilding) return;
    Screen().ShowUpgradeArrow(*this,
                              CurrentGame().Player.IsAtScreen(PlayerIndex()) && HelperCity::CanUpgradeCity(*this));
}

void BaseCity::UpdateDisplayImage() { Screen().UpdateCityImage(*this); }

void BaseCity::UpdateDisplayState(std::optional<Gauge> health, std::optional<BATTLE_STATE> state) {
    if (!m_Info.IsHealth) return;
    const MapObjectDisplayInfo now = *GetDisplayInfo();
    Screen().SetStateBar(*this, health.value_or(now.Health), {}, state.value_or(now.BattleState));
}

void BaseCity::SetCityInMist(bool inMist) {
    Screen().SetCityInMist(*this, inMist);
    if (m_Info.IsHealth) Screen().ShowStateBar(*this, !inMist);
}
