#include "objects/BasePlayerObject.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "core/ConfigRace.h"
#include "engine/base/Numbers.h"
#include "game/ConfigPrice.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/Experience.h"
#include "objects/HelperCity.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "progress/ManagerCount.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ManagerUpgradeHero.h"
#include "upgrades/ManagerUpgradeUnitHammer.h"

namespace {

// Whether some city offers the type to this race in any case.
bool IsOnOffer(const std::string& unitType, const std::string& race) {
    const ConfigRace& races = ConfigRace::Instance();
    const auto isUnitOf = [&](const std::string& people) { return ListContains(races.GetUnitList(people), unitType); };
    const auto isHeroOf = [&](const std::string& people) { return ListContains(races.GetHeroList(people), unitType); };
    if (isUnitOf(race) || isHeroOf(race) || isHeroOf("Mercenary")) return true;
    return std::ranges::any_of(ConfigCity::LIST_RECRUIT_CITY, [&](const RecruitCity& city) {
        return isUnitOf(city.Race) || (ConfigCity::IsCastle(city.CityType) && isHeroOf(city.Race));
    });
}

}  // namespace

BasePlayerObject::BasePlayerObject(PlayerObjectDataVariable saved, const PlayerObjectDataCreate& create)
    : BaseMapObject(MAP_OBJECT_TYPE::PlayerObject, {}), m_DataVariable(std::move(saved)) {
    m_InInit = true;
    m_Attribute = create.DicAttribute;
    if (!m_DataVariable.IsNature()) {
        ManagerUpgradeUnitHammer::Instance().UpdateUpgradeDictionary(m_DataVariable.Race, m_DataVariable.UpgradeHammer);
        ManagerItem::Instance().UpdateUpgradeDictionary(m_DataVariable.Race, m_DataVariable.UpgradeUnitItem);
    }
    ReapplyBuffs();
    m_InInit = false;
}

void BasePlayerObject::TurnCheck(GAME_TURN_CHECK check, int playerIndex) {
    if (check == GAME_TURN_CHECK::Start && playerIndex == PlayerIndex() && !m_DataVariable.IsNature()) StartOwnTurn();
    BaseMapObject::TurnCheck(check, playerIndex);
}

void BasePlayerObject::StartOwnTurn() {
    TurnAddResource();
    CountDown(m_DataVariable.ListHero);
    CountDown(m_DataVariable.ListSpellMagic);
    if (m_DataVariable.UpgradeGod && m_DataVariable.UpgradeGod->Turn > 0) --m_DataVariable.UpgradeGod->Turn;
}

int BasePlayerObject::GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ) const {
    int value = m_Attribute[attribute].Sum();
    if (attribute != GAME_ATTRIBUTE::Mana && attribute != GAME_ATTRIBUTE::MagicLevel) return value;
    for (const BaseCity* castle : MapGame::Current().AllCastle()) {
        if (castle->PlayerIndex() == PlayerIndex()) value += castle->GetAttribute(attribute);
    }
    return value;
}

PlayerPopulation BasePlayerObject::GetPopulation() const {
    PlayerPopulation population{
        .Units = {},
        .Heroes = {static_cast<int>(ListHero().size()), GetAttribute(GAME_ATTRIBUTE::GlobalPopulationHero)}};
    for (const BaseUnit* unit : MapGame::Current().Units()) {
        if (unit->PlayerIndex() != PlayerIndex()) continue;
        population.Units.Current +=
            ManagerUnitData::Instance().GetAttribute(GAME_ATTRIBUTE::Population, unit->Info().UnitType, PlayerIndex());
    }
    for (const BaseCity* castle : MapGame::Current().AllCastle()) {
        if (castle->PlayerIndex() != PlayerIndex()) continue;
        const CastlePopulation room = HelperCity::GetCastlePopulation(*castle);
        population.Units.Max += room.Population;
        population.Heroes.Max += room.PopulationHero;
    }
    population.Units.Max = std::min(population.Units.Max, ConfigGame::POPULATION_MAX);
    return population;
}

// ---- Resources ----

int BasePlayerObject::GetResource(GAME_RESOURCE resource) const {
    switch (resource) {
        case GAME_RESOURCE::Gold: return m_DataVariable.Gold;
        case GAME_RESOURCE::Knowledge: return m_DataVariable.Knowledge;
        case GAME_RESOURCE::Hammer: return m_DataVariable.Hammer;
        case GAME_RESOURCE::Mana: return m_DataVariable.Mana;
        default: return 0;
    }
}

void BasePlayerObject::AddResource(GAME_RESOURCE resource, int value) {
    // A map's trigger may give any amount, again and again.
    const auto add = [value](int& amount, int most) {
        amount = static_cast<int>(std::clamp<long long>(static_cast<long long>(amount) + value, 0, std::max(most, 0)));
    };
    switch (resource) {
        case GAME_RESOURCE::Gold: add(m_DataVariable.Gold, RESOURCE_MAX); break;
        case GAME_RESOURCE::Knowledge: add(m_DataVariable.Knowledge, RESOURCE_MAX); break;
        case GAME_RESOURCE::Hammer: add(m_DataVariable.Hammer, RESOURCE_MAX); break;
        case GAME_RESOURCE::Mana: add(m_DataVariable.Mana, GetAttribute(GAME_ATTRIBUTE::Mana)); break;
        default: break;
    }
    if (m_DataVariable.IsAI) return;
    PlayScreen::Current().UpdateResourceValue();
    PlayScreen::Current().UpdateAdvisorValue();
}

void BasePlayerObject::TurnAddResource() {
    const Income income = ConfigPrice::Instance().GetIncomeTurn(PlayerIndex());
    AddResource(GAME_RESOURCE::Gold, TruncateToInt(income.Gold));
    AddResource(GAME_RESOURCE::Knowledge, TruncateToInt(income.Knowledge));
    AddResource(GAME_RESOURCE::Hammer, TruncateToInt(income.Hammer));
    AddResource(GAME_RESOURCE::Mana, TruncateToInt(income.Mana));
    ManagerCount::Instance().AddIncome(PlayerIndex(), income);
}

void BasePlayerObject::SetResourceTransfer(GAME_RESOURCE from, std::optional<GAME_RESOURCE> to) {
    m_DataVariable.DicResourceTransfer.Set(from, to);
}

// ---- Magic ----

void BasePlayerObject::AddSpell(SPELL_PASSIVE_GLOBAL spell) {
    m_DataVariable.ListSpellPassiveGlobal.push_back({spell});
}

std::vector<SPELL_MAGIC> BasePlayerObject::GetMyMagicList() const {
    if (CurrentSetting().GameType == GAME_TYPE::Normal) return ConfigRace::Instance().GetMagicList(m_DataVariable.Race);
    std::vector<SPELL_MAGIC> magics;
    for (const GameSpellMagic& magic : m_DataVariable.ListSpellMagic) magics.push_back(magic.SpellType);
    return magics;
}

int BasePlayerObject::GetMagicCoolDown(SPELL_MAGIC magic) const {
    const GameSpellMagic* record = FindSpell(m_DataVariable.ListSpellMagic, magic);
    return record ? record->CoolDown : 0;
}

void BasePlayerObject::AddMagicCoolDown(SPELL_MAGIC magic, int turns) {
    if (GameSpellMagic* record = FindSpell(m_DataVariable.ListSpellMagic, magic))
        record->CoolDown = turns;
    else
        m_DataVariable.ListSpellMagic.push_back({magic, turns});
}

bool BasePlayerObject::CheckMagicUpgrade(SPELL_MAGIC magic) const {
    return ListContains(m_DataVariable.ListUpgradeSpellMagic, magic);
}

void BasePlayerObject::AddMagicUpgrade(SPELL_MAGIC magic) { AppendOnce(m_DataVariable.ListUpgradeSpellMagic, magic); }

// ---- Items ----

void BasePlayerObject::AddItem(std::string itemType) {
    if (m_DataVariable.IsNature()) return;
    m_DataVariable.ListItem.push_back(std::move(itemType));
    if (m_DataVariable.IsAI) return;
    std::ranges::stable_sort(m_DataVariable.ListItem, std::greater(),
                             [](const std::string& item) { return ConfigItem::Instance().GetItemConfig(item).Level; });
}

void BasePlayerObject::RemoveItem(std::string_view itemType) { EraseFirst(m_DataVariable.ListItem, itemType); }

const ItemPreset* BasePlayerObject::GetUnitItemArray(const std::string& unitType) const {
    return m_DataVariable.UpgradeUnitItem.Find(unitType);
}

void BasePlayerObject::UpgradeUnitItemAdd(const std::string& unitType, int position, std::string itemType) {
    std::string& entry = m_DataVariable.UpgradeUnitItem.at(unitType).at(position);
    RemoveItem(itemType);
    entry = std::move(itemType);
}

void BasePlayerObject::UpgradeUnitItemRemove(const std::string& unitType, int position) {
    std::string& entry = m_DataVariable.UpgradeUnitItem.at(unitType).at(position);
    if (!entry.empty()) AddItem(std::exchange(entry, {}));
}

void BasePlayerObject::UpgradeUnitItemRemoveAll(const std::string& unitType) {
    if (!GetUnitItemArray(unitType)) return;
    for (int position = 0; position < ITEM_PRESET_SIZE; ++position) UpgradeUnitItemRemove(unitType, position);
}

// ---- Heroes ----

const GameHeroData* BasePlayerObject::GetHeroData(int id) const {
    const auto hero = std::ranges::find(ListHero(), id, &GameHeroData::Id);
    return hero == ListHero().end() ? nullptr : &*hero;
}

const GameHeroData* BasePlayerObject::GetHeroData(std::string_view unitType) const {
    const auto hero = std::ranges::find(ListHero(), unitType, &GameHeroData::UnitType);
    return hero == ListHero().end() ? nullptr : &*hero;
}

void BasePlayerObject::CreateHeroData(const std::string& unitType, int id, int level) {
    GameHeroData hero;
    hero.Id = id;
    hero.UnitType = unitType;
    hero.Level = GetStartLevel(level);
    hero.Exp = ConfigGame::Instance().GetUnitExpRequireForLevelAll(hero.Level, true);
    hero.UpgradeHeroPoint = ManagerUpgradeHero::Instance().GetRandomUpgradePointForUnit(unitType);
    hero.UpgradeHeroSelect.assign(HERO_BOARD_SLOTS, false);
    m_DataVariable.ListHero.push_back(std::move(hero));
}

void BasePlayerObject::SetHeroData(std::string_view unitType, const GameHeroData& hero) {
    for (GameHeroData& record : m_DataVariable.ListHero) {
        if (record.UnitType == unitType) record = hero;
    }
}

std::vector<std::string> BasePlayerObject::GetHeroList() const {
    std::vector<std::string> types;
    for (const GameHeroData& hero : ListHero()) types.push_back(hero.UnitType);
    return types;
}

std::vector<std::string> BasePlayerObject::GetMyHeroCreateList() const {
    std::vector<std::string> types = ConfigRace::Instance().GetHeroList(m_DataVariable.Race);
    if (m_DataVariable.IsAI) return types;
    // A person can also bring back the foreign heroes that a map gave them.
    for (const GameHeroData& hero : ListHero()) {
        if (!IsOnOffer(hero.UnitType, m_DataVariable.Race)) types.push_back(hero.UnitType);
    }
    return types;
}

// ---- Upgrade choices ----

bool BasePlayerObject::CheckUpgradeHammer(const std::string& unitType, int row) const {
    return m_DataVariable.UpgradeHammer.at(unitType).at(row) >= 0;
}

void BasePlayerObject::SetUpgradeHammer(const std::string& unitType, int row, int column) {
    m_DataVariable.UpgradeHammer.at(unitType).at(row) = column;
}

void BasePlayerObject::SetUpgradeKnowledge(int row, int column, std::string knowledge) {
    m_DataVariable.UpgradeKnowledge.at(row).at(column) = std::move(knowledge);
}

void BasePlayerObject::SetUpgradeGod(GOD_TYPE god, int slot) {
    UpgradeGodDataVariable& service = m_DataVariable.UpgradeGod.value();
    service.Select.at(slot) = true;
    service.God = god;
}

void BasePlayerObject::RemoveUpgradeGod(int slot) {
    UpgradeGodDataVariable& service = m_DataVariable.UpgradeGod.value();
    service.Select.at(slot) = false;
    if (!ListContains(service.Select, true)) service.God.reset();
}

void BasePlayerObject::ResetUpgradeGod(bool needTurn) {
    m_DataVariable.UpgradeGod = UpgradeGodDataVariable{};
    if (needTurn) m_DataVariable.UpgradeGod->Turn = ConfigUpgradeGod::RESET_TURN;
}
