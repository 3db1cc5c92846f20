#pragma once

#include "ai/BaseAI.h"
#include "core/ConfigGame.h"

// The nature player has nothing to spend, and no magic but that of a god who stands on the map.
class BaseAINature : public BaseAI {
public:
    using BaseAI::BaseAI;

protected:
    virtual std::optional<GOD_TYPE> GetGodInGame() const = 0;

private:
    void ItemStage() final {}
    void UpgradeStage() final {}
    void PurchaseStage() override {}
    Action MagicStage() final;

    size_t m_NextGodMagic = 0;
};

// In a normal game. Its creatures multiply and roam; they fight what comes into reach, but march on nothing.
class AINature final : public BaseAINature {
public:
    using BaseAINature::BaseAINature;

private:
    std::optional<GOD_TYPE> GetGodInGame() const override;
    void PurchaseStage() override;
    BaseUnit* GetNextUnit() const override;
    void SetUpUnitInfo(const BaseUnit& unit) override;
    std::vector<UnitOption> GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const override;
};

// In the two challenges, where its waves come for the player as a computer player's army would. They have nothing to
// lose: whoever can strike does, whatever it costs.
class AIHeroChallenge final : public BaseAINature {
public:
    using BaseAINature::BaseAINature;

private:
    std::optional<GOD_TYPE> GetGodInGame() const override;
    std::vector<UnitOption> GetUnitOption(const BaseUnit& unit, UnitFaker& faker) const override;
};
