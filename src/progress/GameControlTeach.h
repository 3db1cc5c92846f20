#pragma once

#include <optional>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"

ENUM_IN("Count.Teach", TEACH_ACTION, PurchaseHero, GoNextTurn, UnitAttack, PurchaseUnit, UnitUseSpell, CaptureCity,
        UseMagic, GetItem, EquipItem, UpgradeKnowledge, UpgradeHammer, UnitItem, PurchaseBuilding, UpgradeHero,
        UpgradePalace, PurchaseHeroSecond, UpgradeKnowledgeSecond, PopulationReachFirst, HaveThreeBuilding,
        CaptureCastle, KillHero, UpgradePalaceSecond, PurchaseHeroThird, SelectGodMagic, UpgradeHammerMax,
        UpgradeKnowledgeThird, PopulationReachSecond, WinGame);

struct TeachDataVariable {
    OrderedMap<TEACH_ACTION, bool> DicTeach;

    RECORD("Count.Teach.TeachDataVariable", DicTeach)
};

// Which goals of the tutorial the player has reached.
class GameControlTeach {
public:
    void Initial(const std::optional<TeachDataVariable>& data);
    // Empty outside the tutorial.
    std::optional<TeachDataVariable> TeachData() const;

    void CompleteTeach(TEACH_ACTION action);
    bool GetTeachComplete(TEACH_ACTION action) const;

private:
    TeachDataVariable m_DataVariable;
};
