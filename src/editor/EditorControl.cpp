#include "editor/EditorControl.h"

#include <algorithm>

#include "editor/ManagerTrigger.h"
#include "editor/MapEditor.h"
#include "editor/MyEditorManager.h"
#include "online/Identity.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr int NEW_MAP_GOLD = 300;
constexpr int NEW_MAP_KNOWLEDGE = 100;

template <class Table>
void AddMissingRows(std::optional<Table>& table, const Table& packaged) {
    if (!table) return;
    for (const auto& [key, row] : packaged)
        if (!table->contains(key)) table->Set(key, row);
}

}  // namespace

void EditorControl::Initial() {
    ::GameSetting setting = MyEditorManager::GetDefaultGameSetting();
    for (int i = 0; i < ::GameSetting::MAX_PLAYERS; ++i) {
        setting.ListPlayerSetting.push_back(
            {i, i > 0, static_cast<PLAYER_COLOR>(i + 1), "Human", NEW_MAP_GOLD, NEW_MAP_KNOWLEDGE, 0, 0});
    }
    Initial({.MapInfo = "", .AuthorId = ConfigPurchase::GetMyId()}, std::move(setting));
}

void EditorControl::Initial(EditorControlDataVariable data, ::GameSetting setting) {
    m_DataVariable = std::move(data);
    m_Setting = std::move(setting);
    UpdateCurrentData();
}

// The item table stays as it is: authors take items out of it on purpose.
void EditorControl::UpdateCurrentData() {
    for (PlayerObjectDataMapCreate& slot : m_Setting.ListPlayerSetting) {
        if (slot.UpgradeKnowledge.empty())
            slot.UpgradeKnowledge = ManagerUpgradeKnowledge::Instance().GetUpgradeDictionary();
    }
    AddMissingRows(m_Setting.RaceTable, ConfigRace::Instance().GetDicRace());
    AddMissingRows(m_Setting.CityTable, ConfigCity::Instance().GetDicCity());
    AddMissingRows(m_Setting.UnitTable, ConfigUnit::Instance().GetDicUnitBase());
    for (int index = 0; TriggerInfo & trigger : m_Setting.ListTrigger) ManagerTrigger::UpdateTrigger(index++, trigger);
}

// ---- The setting ----

void EditorControl::SetPlayerData(std::vector<PlayerObjectDataMapCreate> slots) {
    m_Setting.ListPlayerSetting = std::move(slots);
    m_Map.UpdateAllCityRace(*this);
}

void EditorControl::SetUnitData(std::optional<ConfigUnit::Table> table) {
    m_Setting.UnitTable = std::move(table);
    m_Map.MarkObjectsChanged();
}

void EditorControl::SetCityData(std::optional<ConfigCity::Table> table) {
    m_Setting.CityTable = std::move(table);
    m_Map.MarkObjectsChanged();
}

// ---- Player slots ----

const PlayerObjectDataMapCreate* EditorControl::FindSlot(PLAYER_COLOR color) const {
    const auto found = std::ranges::find(m_Setting.ListPlayerSetting, color, &PlayerObjectDataMapCreate::Color);
    return found == m_Setting.ListPlayerSetting.end() ? nullptr : &*found;
}

std::string EditorControl::GetRaceForColor(PLAYER_COLOR color) const {
    const PlayerObjectDataMapCreate* slot = FindSlot(color);
    return slot ? slot->Race : "Human";
}

const KnowledgeGrid& EditorControl::GetPlayerKnowledgeData(int index) const {
    return m_Setting.ListPlayerSetting[index].UpgradeKnowledge;
}

void EditorControl::SetPlayerKnowledgeData(int index, KnowledgeCell select, const std::string& knowledge) {
    m_Setting.ListPlayerSetting[index].UpgradeKnowledge[select.Row][select.Column] = knowledge;
}

Array<int> EditorControl::GetPlayerUpgradeUnitHammer(int index, const std::string& unitType) const {
    Array<int> choices = m_Setting.ListPlayerSetting[index].UpgradeHammer.GetOr(unitType);
    choices.resize(ConfigUpgradeUnitHammer::UNIT_MAX_LEVEL, -1);
    return choices;
}

void EditorControl::SetPlayerUpgradeUnitHammer(int index, const std::string& unitType, HammerSelect select) {
    Array<int> choices = GetPlayerUpgradeUnitHammer(index, unitType);
    choices[select.Level] = select.Choice;
    m_Setting.ListPlayerSetting[index].UpgradeHammer.Set(unitType, std::move(choices));
}

ItemPreset EditorControl::GetPlayerUnitItem(int index, const std::string& unitType) const {
    ItemPreset items = m_Setting.ListPlayerSetting[index].UpgradeUnitItem.GetOr(unitType);
    items.resize(ITEM_PRESET_SIZE);
    return items;
}

void EditorControl::SetPlayerUnitItem(int index, const std::string& unitType, int slot, const std::string& item) {
    ItemPreset items = GetPlayerUnitItem(index, unitType);
    items[slot] = item;
    m_Setting.ListPlayerSetting[index].UpgradeUnitItem.Set(unitType, std::move(items));
}
