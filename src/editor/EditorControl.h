#pragma once

#include <optional>
#include <string>
#include <vector>

#include "editor/EditorControlAction.h"
#include "editor/EditorControlStage.h"
#include "editor/MapFile.h"

// All of the edited map but its cells: the description, the setting, and the tools that work on the cells.
class EditorControl {
public:
    explicit EditorControl(MapEditor& map) : Action(*this, map), Stage(Action, map), m_Map(map) {}
    EditorControl(const EditorControl&) = delete;

    // A new map, with six players.
    void Initial();
    // A map that may be older than the game: its tables gain the rows that they lack.
    void Initial(EditorControlDataVariable data, ::GameSetting setting);

    const EditorControlDataVariable& DataVariable() const { return m_DataVariable; }
    void SetMapInfo(std::string text) { m_DataVariable.MapInfo = std::move(text); }

    // ---- The setting ----

    // The tables of the game read this very setting, so a change counts at once.
    ::GameSetting& GameSetting() { return m_Setting; }
    const ::GameSetting& GameSetting() const { return m_Setting; }
    std::vector<TriggerInfo>& GetTriggerData() { return m_Setting.ListTrigger; }

    // These also bring the cities and units on the map up to date. Without a table the packaged one applies.
    void SetPlayerData(std::vector<PlayerObjectDataMapCreate> slots);
    void SetUnitData(std::optional<ConfigUnit::Table> table);
    void SetCityData(std::optional<ConfigCity::Table> table);
    void SetRaceData(std::optional<ConfigRace::Table> table) { m_Setting.RaceTable = std::move(table); }
    void SetItemData(std::optional<ConfigItem::Table> table) { m_Setting.ItemTable = std::move(table); }

    // ---- Player slots, by their index or colour ----

    const std::string& GetRaceForPlayerIndex(int index) const { return m_Setting.ListPlayerSetting[index].Race; }
    // "Human" if no slot has that colour.
    std::string GetRaceForColor(PLAYER_COLOR color) const;

    // In all presets "" and the choice -1 stand for none.
    const KnowledgeGrid& GetPlayerKnowledgeData(int index) const;
    void SetPlayerKnowledgeData(int index, KnowledgeCell select, const std::string& knowledge);
    Array<int> GetPlayerUpgradeUnitHammer(int index, const std::string& unitType) const;
    void SetPlayerUpgradeUnitHammer(int index, const std::string& unitType, HammerSelect select);
    ItemPreset GetPlayerUnitItem(int index, const std::string& unitType) const;
    void SetPlayerUnitItem(int index, const std::string& unitType, int slot, const std::string& item);

    EditorControlAction Action;
    EditorControlStage Stage;

private:
    void UpdateCurrentData();
    const PlayerObjectDataMapCreate* FindSlot(PLAYER_COLOR color) const;

    MapEditor& m_Map;
    EditorControlDataVariable m_DataVariable;
    ::GameSetting m_Setting;
};
