#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "objects/BaseMapObject.h"
#include "objects/TileTables.h"
#include "objects/UnitData.h"

struct GameHeroData;

enum class ACTIVE_SPELL_VIEW {
    All = 1,
    ActionBar = 2,   // what the unit's own player is offered
    Skills = 3,      // what others see: no common commands
    ReadyToUse = 4,  // what a computer player may use now, moving and waiting aside
};

enum class PASSIVE_SPELL_VIEW { All = 1, Working = 2 };

// A unit on the map. All its state is in its saved record; attributes and terrain tables follow from that record.
// BaseUnit.cpp has its state and turns, BaseUnitSpells.cpp spells, items and heroes, BaseUnitDisplay.cpp its figure.
class BaseUnit : public BaseMapObject {
public:
    BaseUnit(RowCol cell, UnitDataVariable saved, const UnitDataCreate& create);

    const UnitGameInfo& Info() const { return m_Info; }
    const UnitDataVariable& DataVariable() const { return m_DataVariable; }
    int PlayerIndex() const final { return m_Info.PlayerIndex; }
    int Team() const final { return m_Info.Team; }
    int Id() const final { return m_DataVariable.Id; }
    const std::string& ObjectName() const { return m_DataVariable.Name; }
    void SetObjectName(std::string name) { m_DataVariable.Name = std::move(name); }

    // Hands the unit to another player, whose upgrades replace the old owner's. It keeps level, health, buffs, items
    // and its hero board.
    void ChangeColor(PLAYER_COLOR color, bool turnOver);

    // ---- Attributes ----

    int GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ read = ATTRIBUTE_READ::Current) const final;
    // Current health and morale follow a change of their maximum, but never below 1.
    void AddAttribute(GAME_ATTRIBUTE attribute, int value, ATTRIBUTE_CHANNEL channel) final;
    int Vision() const final { return GetAttribute(GAME_ATTRIBUTE::Vision); }
    bool IsFlyVision() const final;

    // The unit's own copies of its kind's terrain rows. Only attribute spells change them.
    const TileMoveCosts& TileMoveCostTable() const { return m_TileMoveCostTable; }
    const TileAttributes& TileAttributeTable() const { return m_TileAttributeTable; }
    TileMoveCosts& TileMoveCostTable() { return m_TileMoveCostTable; }
    TileAttributes& TileAttributeTable() { return m_TileAttributeTable; }
    void ResetTileTables();

    // ---- Health, morale, experience. Inside a forecast the getters answer what the PlanningContext predicts. ----

    bool IsExist() const final { return GetCurrentHealth() > 0; }
    int GetCurrentHealth() const;
    int GetCurrentHealthPercent() const;
    int GetCurrentMorale() const;
    void AddHealth(int value);
    void AddMorale(int value);
    void SetHealth(int value) { m_DataVariable.Health = value; }
    void SetToMaxHealth() { SetHealth(GetAttribute(GAME_ATTRIBUTE::Health)); }

    // Gains one level at most, and says whether it did.
    bool AddExp(int value);
    void SetLevelExp(int level, int exp);

    // ---- The turn ----

    void TurnCheck(GAME_TURN_CHECK check, int playerIndex) final;
    void OnMapObjectEvent(GAME_MAP_OBJECT_EVENT event, const MapObjectEventParams& params = {}) final;

    // A hero whose death loses the game.
    bool IsFateful() const;
    bool CanUse() const;
    // The key of the text that says why the unit has to wait. Null if it need not; structures have nothing to wait for.
    const char* GetIdleReason() const;
    void SetTurnOver(bool isOver) { m_DataVariable.IsTurnOver = isOver; }
    float GetCurrentMovePoint() const;
    void UseMovePoint(float points) { m_DataVariable.UsedMovePoint += points; }
    int GetCurrentAttackTime() const;
    void UseAttackPoint(int points) { m_DataVariable.UsedAttackTime += points; }

    bool IsInBattle() const { return m_DataVariable.NonAttackTurn < 1; }
    BATTLE_STATE BattleState() const;
    UNIT_AI_STATE AIState() const { return m_DataVariable.AIState; }
    void SetAIState(UNIT_AI_STATE state) { m_DataVariable.AIState = state; }

    // ---- Spells. A unit may hold one several times; whatever names a spell means its first record. ----

    bool CheckSpell(SPELL_ACTIVE spell) const;
    bool CheckSpell(SPELL_PASSIVE spell) const;
    bool CheckSpell(SPELL_ATTRIBUTE spell) const;
    bool CheckSpell(SPELL_AURA spell) const;
    void AddSpell(SPELL_ACTIVE spell);
    void AddSpell(SPELL_PASSIVE spell);
    void AddSpell(SPELL_ATTRIBUTE spell);
    void AddSpell(SPELL_AURA spell);
    void RemoveSpell(SPELL_ACTIVE spell);
    void RemoveSpell(SPELL_PASSIVE spell);
    void RemoveSpell(SPELL_ATTRIBUTE spell);
    void RemoveSpell(SPELL_AURA spell);

    // Copies, safe to walk while hooks change the unit. Questions walk the lists of DataVariable() instead.
    std::vector<GameSpellActive> GetSpellActiveList(ACTIVE_SPELL_VIEW view) const;
    std::vector<GameSpellPassive> GetSpellPassiveList(PASSIVE_SPELL_VIEW view) const;
    std::span<const GameSpellAttribute> GetSpellAttributeList() const { return m_DataVariable.SpellAttributeList; }
    std::span<const GameSpellAura> GetSpellAuraList() const final { return m_DataVariable.SpellAuraList; }
    std::optional<GameSpellActive> GetSpellActive(SPELL_ACTIVE spell) const;
    // The unit's main action if it can use it, else Stay.
    GameSpellActive GetDefaultSpell() const;

    void AddSpellCoolDown(SPELL_ACTIVE spell, int turns);
    void SetSpellCoolDown(SPELL_ACTIVE spell, int turns);
    // Spares the spells whose cooldown nothing may reduce.
    void SetAllSpellCoolDown(int turns);

    // ---- Items, specialities, heroes ----

    const UnitItemSlots& ItemArray() const { return m_DataVariable.ItemArray; }
    // "" empties the slot. What was in it is gone.
    void SetItem(int slot, const std::string& itemType);

    bool CheckUpgradeSpe(UPGRADE_UNIT_SPE speciality) const;
    void AddUpgradeSpe(UPGRADE_UNIT_SPE speciality);

    void AddAdditionalUpgradePoint(int points) { m_DataVariable.AdditionalUpgradePoint += points; }
    // Chooses a slot of the hero board; whether it may be chosen is the caller's question.
    void AddUpgradeHero(int slot);
    // Takes all choices back and draws a new board.
    void ResetHeroUpgrade();
    // The owner must already have a hero record of the unit's type. The unit's items are lost.
    void UpgradeToHero();
    // Writes a hero into its owner's record, as fallen.
    void StoreHeroData() const;

    // ---- Display ----

    std::optional<MapObjectDisplayInfo> GetDisplayInfo() const final;
    void UpdateDisplay(const std::optional<MapObjectDisplayInfo>& info = {}) final;
    void UpdateDisplayImage(bool canBeSeen, MAIN_IMAGE_COLOR color, bool isInvisible);
    // What is left out is read anew.
    void UpdateDisplayBuff(bool canBeSeen, const std::optional<std::vector<BUFF_EFFECT>>& effects = {});
    void UpdateDisplayState(bool canBeSeen, std::optional<Gauge> health = {}, std::optional<Gauge> morale = {},
                            std::optional<BATTLE_STATE> state = {});

    bool IsInvisible() const { return CheckBuffEffect(BUFF_EFFECT::Invisible); }
    // The person at the screen sees the invisible units of their own team only.
    bool CanBeSeen(std::optional<bool> isInvisible = {}) const;
    MAIN_IMAGE_COLOR GetMainImageColor() const;

    float BaseScale() const { return m_BaseScale; }
    // The figure follows when the animation queue gets there.
    void SetBaseScale(float scale);
    void SetLeftRight(LEFT_RIGHT facing);
    void PlayAnimation(UNIT_ANIMATION animation);
    // A figure that lacks a skill's animation plays its first skill, or else its attack.
    std::string_view GetAnimationName(UNIT_ANIMATION animation) const;
    // In seconds; 0 without a screen.
    float GetAnimationTime(UNIT_ANIMATION animation) const;
    void OnAnimationStart(bool needAnimation);
    void OnAnimationRemove();

protected:
    BaseUnit(const BaseUnit&) = default;

    UnitDataVariable m_DataVariable;

private:
    const std::vector<UnitGameBuff>* SavedBuffs() const final { return &m_DataVariable.BuffList; }

    // `isNewOwner`: the record does not hold the spells of its items.
    void LoadData(UnitDataVariable saved, const UnitDataCreate& create, bool isNewOwner);
    int GetModifier(GAME_ATTRIBUTE attribute) const;
    void StartOwnTurn();
    void TurnCheckSpellPassive(GAME_TURN_CHECK check);
    void OnDead();
    void TakeBoardOf(const GameHeroData& hero);

    UnitGameInfo m_Info;
    TileMoveCosts m_TileMoveCostTable;
    TileAttributes m_TileAttributeTable;
    float m_BaseScale = 1;
};

// A unit's double, on which a computer player tries out cells. It shares nothing with the unit and is never shown.
class UnitFaker final : public BaseUnit {
public:
    explicit UnitFaker(const BaseUnit& unit) : BaseUnit(unit) {}

    void SetUsedMovePoint(float points) { m_DataVariable.UsedMovePoint = points; }
};
