#pragma once

#include <string>
#include <vector>

#include "engine/base/Grid.h"
#include "progress/ConfigChallenge.h"
#include "upgrades/UpgradeData.h"

struct DataUnitSingle;
struct MapDataMapCreate;

// Draws the offers of a challenge and places its units. It keeps nothing; the run is `GameControlModeChallenge`'s.
// An offer has up to three choices, and none where there is nothing to offer. `big` counts the big waves from 0 and
// may, for an offer, lie beyond the last.
class BaseManagerChallenge {
public:
    using Keys = ConfigChallenge::Keys;

    explicit BaseManagerChallenge(const BaseConfigChallenge& waves) : Waves(waves) {}
    virtual ~BaseManagerChallenge() = default;

    static Grid<MapDataMapCreate> GetRandomMap(HERO_MAP_TYPE type);

    // These come from the first big wave from `big` on that has such a pick.
    std::vector<SPELL_MAGIC> GetSelectMagicList(int big, const std::vector<SPELL_MAGIC>& owned) const;
    Keys GetSelectKnowledgeList(int big, const KnowledgeGrid& learned, const std::vector<SPELL_MAGIC>& owned) const;

    int GetLevelNumer(int big) const;
    int GetBuffNumer(int big) const;

    // Places the enemies of one small wave, counted from 0. Those for whom there is no room stay away.
    virtual void AddWaveUnit(int big, int small) const = 0;

    const BaseConfigChallenge& Waves;
};

class ManagerHeroChallenge : public BaseManagerChallenge, public BaseSingleton<ManagerHeroChallenge> {
public:
    ManagerHeroChallenge() : BaseManagerChallenge(ConfigHeroChallenge::Instance()) {}

    static Keys GetSelectHeroList(int big, const Keys& heroes);
    static Keys GetSelectItemList(int big);
    // The more heroes of its race, the likelier a bonus is offered.
    static Keys GetSelectPassiveList(int big, const Keys& owned, const Keys& heroes);

    void AddWaveUnit(int big, int small) const override;
    // Each hero is as its record has it, and gets the spells of the race bonuses.
    static void AddHeroes(const Keys& heroes, const Keys& passives);
};

class ManagerUnitChallenge : public BaseManagerChallenge, public BaseSingleton<ManagerUnitChallenge> {
public:
    ManagerUnitChallenge() : BaseManagerChallenge(ConfigUnitChallenge::Instance()) {}

    static Keys GetSelectUnitList(int big);
    // Weapons for the index 0, armour for 1, else trinkets.
    static Keys GetSelectItemList(int big, int itemIndex);
    static std::vector<SPELL_PASSIVE> GetSelectPassiveList(int big, const std::vector<SPELL_PASSIVE>& owned);
    // Every type that may be offered comes fully forged, along one of the computer players' plans.
    static HammerChoices GetRandomUpgradeDictionaryForUnitChallenge();

    static int GetBossBuffNumber(int big);
    // How many units a pick of this type brings.
    static int GetReinforcementCount(const std::string& unitType);

    void AddWaveUnit(int big, int small) const override;
    static void AddPlayerList(const DataUnitSingle& pick, const std::vector<SPELL_PASSIVE>& passives);
};
