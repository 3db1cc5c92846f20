/*
 * Holds the saved state of a run in two flat records, one for each challenge, which StoreRun fills
 * and RestoreRun reads back. HeroNum or UnitNum and the other Num fields count the picks already
 * made, the Current lists hold what is on offer, and DicUpgradeNumber holds the rerolls left for
 * each kind of pick. The lists of what the player has taken are copied separately by the two
 * modes.
 */
#pragma once

#include <string>
#include <vector>

#include "core/LocalData.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "spells/SpellIds.h"

// What a save game keeps of a challenge: the wave, the picks that are left and the offers that are open.

struct HeroChallengeDataVariable {
    bool IsWaveStart = false;
    int CurrentWaveTurn = 0;
    int BigIndex = 0;
    int SmallIndex = 0;
    int HeroNum = 0;
    int MagicNum = 0;
    int ItemNum = 0;
    int KnowledgeNum = 0;
    int PassiveNum = 0;
    // Holds keys of DIC_WAVE_PASSIVE such as "WILD_1", not spell ids, so one entry may stand for
    // two spells.
    std::vector<std::string> ListPassive;
    std::vector<std::string> CurrentHero;
    std::vector<std::string> CurrentItem;
    std::vector<SPELL_MAGIC> CurrentMagic;
    std::vector<std::string> CurrentKnowledge;
    std::vector<std::string> CurrentPassive;
    OrderedMap<CHALLENGE_HERO_UPGRADE, int> DicUpgradeNumber;

    RECORD("Game.HeroChallengeDataVariable", IsWaveStart, CurrentWaveTurn, BigIndex, SmallIndex, HeroNum, MagicNum,
           ItemNum, KnowledgeNum, PassiveNum, ListPassive, CurrentHero OR_NULL, CurrentItem OR_NULL,
           CurrentMagic OR_NULL, CurrentKnowledge OR_NULL, CurrentPassive OR_NULL, DicUpgradeNumber)
};

struct DataUnitSingle {
    std::string UnitType;
    std::vector<std::string> ListItem;

    RECORD("Game.DataUnitSingle", UnitType, ListItem)
};

struct UnitChallengeDataVariable {
    bool IsWaveStart = false;
    int CurrentWaveTurn = 0;
    int BigIndex = 0;
    int SmallIndex = 0;
    int UnitNum = 0;
    int MagicNum = 0;
    int ItemNum = 0;
    int KnowledgeNum = 0;
    int PassiveNum = 0;
    // The last entry is the troop that new equipment goes to, so the order has to survive saving.
    std::vector<DataUnitSingle> ListUnit;
    std::vector<SPELL_PASSIVE> ListPassive;
    std::vector<std::string> CurrentUnit;
    std::vector<std::string> CurrentItem;
    std::vector<SPELL_MAGIC> CurrentMagic;
    std::vector<std::string> CurrentKnowledge;
    std::vector<SPELL_PASSIVE> CurrentPassive;
    OrderedMap<CHALLENGE_UNIT_UPGRADE, int> DicUpgradeNumber;

    RECORD("Game.UnitChallengeDataVariable", IsWaveStart, CurrentWaveTurn, BigIndex, SmallIndex, UnitNum, MagicNum,
           ItemNum, KnowledgeNum, PassiveNum, ListUnit, ListPassive, CurrentUnit OR_NULL, CurrentItem OR_NULL,
           CurrentMagic OR_NULL, CurrentKnowledge OR_NULL, CurrentPassive OR_NULL, DicUpgradeNumber)
};
