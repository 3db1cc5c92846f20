#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "objects/BaseMapObject.h"
#include "objects/PlayerObjectData.h"

struct PlayerPopulation {
    Gauge Units;
    Gauge Heroes;  // fallen ones count
};

// A player: a map object without a cell or a figure, so that it can carry attributes and buffs and deal damage. It
// keeps what the player has and has chosen; prices and whether something is allowed are the caller's questions.
class BasePlayerObject final : public BaseMapObject {
public:
    BasePlayerObject(PlayerObjectDataVariable saved, const PlayerObjectDataCreate& create);

    const PlayerObjectDataVariable& DataVariable() const { return m_DataVariable; }
    int PlayerIndex() const override { return m_DataVariable.PlayerIndex; }
    int Team() const override { return m_DataVariable.Team; }
    void SetPlayerStatus(bool isInGame) { m_DataVariable.Status = isInGame; }

    void TurnCheck(GAME_TURN_CHECK check, int playerIndex) override;

    // Mana and MagicLevel include those of the player's castles.
    int GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ read = ATTRIBUTE_READ::Current) const override;
    PlayerPopulation GetPopulation() const;

    // ---- Resources ----

    int GetResource(GAME_RESOURCE resource) const;
    // Nothing falls below 0, and mana stays within the attribute Mana.
    void AddResource(GAME_RESOURCE resource, int value);
    void TurnAddResource();
    void SetResourceTransfer(GAME_RESOURCE from, std::optional<GAME_RESOURCE> to);

    // ---- Magic ----

    void AddSpell(SPELL_PASSIVE_GLOBAL spell);
    std::vector<SPELL_MAGIC> GetMyMagicList() const;
    int GetMagicCoolDown(SPELL_MAGIC magic) const;
    // Replaces the cooldown. In a challenge this is also how a player gains a magic.
    void AddMagicCoolDown(SPELL_MAGIC magic, int turns);
    bool CheckMagicUpgrade(SPELL_MAGIC magic) const;
    void AddMagicUpgrade(SPELL_MAGIC magic);

    // ---- Items ----

    const std::vector<std::string>& ListItem() const { return m_DataVariable.ListItem; }
    void AddItem(std::string itemType);
    void RemoveItem(std::string_view itemType);
    void RemoveAllItem() { m_DataVariable.ListItem.clear(); }

    // nullptr for a type without a preset.
    const ItemPreset* GetUnitItemArray(const std::string& unitType) const;
    // These move items between the stock and a type's preset.
    void UpgradeUnitItemAdd(const std::string& unitType, int position, std::string itemType);
    void UpgradeUnitItemRemove(const std::string& unitType, int position);
    void UpgradeUnitItemRemoveAll(const std::string& unitType);

    // ---- Heroes ----

    const std::vector<GameHeroData>& ListHero() const { return m_DataVariable.ListHero; }
    // nullptr if there is none. Good until the next CreateHeroData.
    const GameHeroData* GetHeroData(int id) const;
    const GameHeroData* GetHeroData(std::string_view unitType) const;
    void CreateHeroData(const std::string& unitType, int id, int level);
    void SetHeroData(std::string_view unitType, const GameHeroData& hero);
    std::vector<std::string> GetHeroList() const;
    // The hero types that the player's castles offer.
    std::vector<std::string> GetMyHeroCreateList() const;

    // ---- Upgrade choices ----

    bool CheckUpgradeHammer(const std::string& unitType, int row) const;
    void SetUpgradeHammer(const std::string& unitType, int row, int column);
    void SetUpgradeKnowledge(int row, int column, std::string knowledge);
    void SetUpgradeGod(GOD_TYPE god, int slot);
    void RemoveUpgradeGod(int slot);
    // `needTurn`: the player must then wait some turns before the next reset.
    void ResetUpgradeGod(bool needTurn);

private:
    const std::vector<UnitGameBuff>* SavedBuffs() const override { return &m_DataVariable.ListBuff; }

    void StartOwnTurn();

    PlayerObjectDataVariable m_DataVariable;
};
