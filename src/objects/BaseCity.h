#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "objects/BaseMapObject.h"
#include "objects/CityData.h"

// Whatever stands fixed on a cell and can be owned: castles, towns, mines, camps, altars. A city is never destroyed,
// it only changes hands.
class BaseCity final : public BaseMapObject {
public:
    // `isFirst`: the city is new, so its record does not hold the spells of its buildings yet.
    BaseCity(RowCol cell, CityDataVariable saved, const CityDataCreate& create, bool isFirst);

    const CityGameInfo& Info() const { return m_Info; }
    const CityDataVariable& DataVariable() const { return m_DataVariable; }
    int PlayerIndex() const override { return m_Info.PlayerIndex; }
    int Team() const override { return m_Info.Team; }
    int Id() const override { return m_DataVariable.Id; }
    const std::string& ObjectName() const { return m_DataVariable.Name; }
    void SetObjectName(std::string name) {
        m_DataVariable.Name = std::move(name);
        UpdateDisplayImage();
    }

    // A conquest: the city loses two thirds of its experience, its palace and the levels of its buildings.
    void OnCapture(int playerIndex);
    // A gift: the city keeps all of that.
    void ChangeColor(PLAYER_COLOR color);

    // The current yields of a castle include those of its owner's cities in its area.
    int GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ read = ATTRIBUTE_READ::Current) const override;
    void AddAttribute(GAME_ATTRIBUTE attribute, int value, ATTRIBUTE_CHANNEL channel) override;
    // What the city lends to its owner's unit on its cell.
    const AttributeArray<int>& DicAttributeChange() const { return m_DicAttributeChange; }
    int Vision() const override { return GetAttribute(GAME_ATTRIBUTE::Vision); }

    int GetCurrentHealth() const { return m_DataVariable.Health; }
    void AddHealth(int value);
    // Gains one level at most, and says whether it did.
    bool AddExp(int value);

    void TurnCheck(GAME_TURN_CHECK check, int playerIndex) override;
    void OnMapObjectEvent(GAME_MAP_OBJECT_EVENT event, const MapObjectEventParams& params = {}) override;
    void AddRecruitNumber() { ++m_DataVariable.RecruitNumber; }
    bool IsInBattle() const { return m_DataVariable.NonAttackTurn < 1; }
    // A computer player's city sleeps as long as the unit on it does.
    bool IsInAlert() const;

    // ---- Buildings. Limits and prices are the caller's question. ----

    bool CheckBuilding(std::string_view buildingType) const { return GetBuildingIndex(buildingType).has_value(); }
    std::optional<int> GetBuildingIndex(std::string_view buildingType) const;
    int GetBuildingLevel(std::string_view buildingType) const;
    void OnAddBuilding(const std::string& buildingType, int slot);
    void OnRemoveBuilding(int slot);
    void OnUpgradeBuilding(int slot);

    // ---- Spells ----

    // A copy, safe to walk while hooks change the city.
    std::vector<GameSpellPassiveCity> GetSpellPassiveCityList() const { return m_DataVariable.SpellPassiveCityList; }
    std::span<const GameSpellAura> GetSpellAuraList() const override { return m_DataVariable.SpellAuraList; }
    void AddSpell(SPELL_PASSIVE_CITY spell, int level);
    void AddSpell(SPELL_AURA spell, std::optional<int> level);
    void RemoveSpell(SPELL_PASSIVE_CITY spell);
    void RemoveSpell(SPELL_AURA spell);

    // ---- Display ----

    std::optional<MapObjectDisplayInfo> GetDisplayInfo() const override;
    void UpdateDisplay(const std::optional<MapObjectDisplayInfo>& info = {}) override;
    void UpdateDisplayImage();
    // What is left out is read anew.
    void UpdateDisplayState(std::optional<Gauge> health = {}, std::optional<BATTLE_STATE> state = {});
    void SetCityInMist(bool inMist);

private:
    const std::vector<UnitGameBuff>* SavedBuffs() const override { return &m_DataVariable.ListBuff; }

    void LoadData(CityDataVariable saved, const CityDataCreate& create, bool isFirst);
    int GetAreaSum(GAME_ATTRIBUTE attribute) const;
    void StartOwnTurn();
    void CheckAutoCapture();
    void SackBuildings();
    void HandOver(const CityDataMapCreate& place);

    CityDataVariable m_DataVariable;
    CityGameInfo m_Info;
    AttributeArray<int> m_DicAttributeChange;
};
