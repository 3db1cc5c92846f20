#include "ui/play/ConfigAdvisor.h"

const OrderedMap<std::string, ConfigAdvisor::Keys> ConfigAdvisor::DIC_RACE_KNOWLEDGE{
    // clang-format off
    {"Human", {"PalaceAddKnowledge", "PalaceAddGold", "PriceReduceTownHall", "GlobalRatePriceBuildingProduction",
        "CityLowDefendHighProduct", "CityNoAttackProduceUp", "BuildingAddKnowledge", "Guerrilla", "BuildingAddGold",
        "GlobalRateKnowledge_1", "GlobalRateKnowledge_2", "GlobalRateGold_1", "GlobalRateGold_2", "Mana_1",
        "UnitAttackDefend_1", "UnitAttackDefend_2", "UnitAttackDefend_3", "UnitExpTurn", "CityUnitExpInit",
        "UnitMorale", "UnitHealth_1", "UnitHealth_2", "UnitMeleeResistRange", "UnitRangeResistIgnore", "UnitSkill_1",
        "Mana_2", "MagicLevel_1", "MagicLevel_2", "MagicLevel_3", "MagicResistIgnore_1", "HolyLight", "GivePower",
        "Inspire", "Blizzard", "SwordFall", "HolyHeal"}},
    {"Undead", {"PalaceAddKnowledge", "PalaceAddGold", "CityExpTurn", "FreeRecruit", "DeadKnowledge",
        "BuildingMilitaryGold", "KillGold", "UnitGhostMove", "UnitSkeletonPopulation", "UndeadPlagueUp", "Mana_1",
        "CityPopulation", "GlobalRateUnitMaintenance", "GlobalRateGold_1", "GlobalRateGold_2", "GlobalRateGold_3",
        "UnitAttackDefend_1", "UnitAttackDefend_2", "UnitAttackDefend_3", "UnitDeadResistMelee", "CityUnitExpInit",
        "GlobalRateMaintenance", "UnitHealth_1", "UnitHealth_2", "UnitSkill_1", "Mana_2", "MagicLevel_1", "UndeadCurse",
        "MagicLevel_2", "MagicLevel_3", "MagicResistIgnore_1", "MagicResistIgnore_2", "DeathPool", "Frighten",
        "CorpseBomb", "RiseUndead"}},
    {"Steam", {"PalaceAddKnowledge", "PalaceAddGold", "ResourceTransferHammer", "CityExpTurn", "CityAddHammer",
        "FreeBuildingHammer", "BuildingAddHammer", "RepairBuff", "RepairHeal", "BurningShell", "Flare", "UnitExpTurn",
        "CityUnitExpInit", "SteamPushDamage", "UnitAttackDefend_1", "UnitAttackDefend_2", "FireSilence",
        "GlobalRateGold_1", "GlobalRateGold_2", "ProductionLine", "DeadGold", "CityBuildingNumber", "UnitHealth_1",
        "UnitResistIgnore", "UnitSkill_1", "SteamRangeCounter", "Mana_1", "Mana_2", "MagicLevel_1", "MagicLevel_2",
        "MagicLevel_3", "Scarecrow", "MagicResistIgnore_1", "MagicResistIgnore_2", "Radar", "NuclearBomb"}},
    {"Wild", {"PalaceAddKnowledge", "CaptureAddGold", "TownAddExp", "TownReduceBuildingPrice",
        "GlobalRatePriceBuildingProduction", "PalaceAddAll", "TownAddMana", "TownAddAll", "GlobalRateKnowledge_1",
        "UnitProducerReg", "UnitConsumerCrit", "UnitExpTurn", "AncientPowerUp", "WildAmbushUp", "NatureProducer",
        "NatureConsumer", "GlobalRateGold_1", "GlobalRateGold_2", "GlobalRatePriceUnitMelee", "UnitAttackDefend_1",
        "UnitAttackDefend_2", "UnitHealth_1", "UnitHealth_2", "UnitSkill_1", "GiveAmbush", "MagicLevel_1",
        "MagicLevel_2", "MagicLevel_3", "HealTotem", "ClawHit", "MagicCoolDownReduce", "WolfRoar", "AncientTotem",
        "PantherRoar", "BearRoar", "MagicResistIgnore_1"}},
    {"Dwarf", {"PalaceAddKnowledge", "PalaceDwarfAddAll", "TownAddExp", "DwarfBuildingNumber",
        "GlobalRatePriceBuildingProduction", "DwarfBuildingMaintain", "GlobalRateKnowledge_1", "GlobalRateKnowledge_2",
        "UnitHammerPrice", "UnitExpTurn", "Mana_1", "UnitAttackDefend_1", "Mana_2", "DwarfMagicSpecial",
        "DwarfMagicArmor", "DwarfMagicWeapon", "GoldHammerAdd", "Mana_3", "DwarfBuildingDefend", "CityUnitExpInit",
        "UnitHealth_1", "UnitAttackDefend_2", "UnitAttackDefend_3", "GlobalRateGold_1", "GlobalRateMaintenance",
        "UnitSkill_1", "DwarfBuildingVision", "MagicLevel_1", "MagicLevel_2", "MagicLevel_3", "DwarfGold",
        "DwarfHammer", "DwarfFlag", "DwarfCamp", "DwarfCannon", "DwarfHole"}},
    // clang-format on
};

const std::array<ConfigAdvisor::Keys, 6> ConfigAdvisor::LIST_BUILDING{{
    {"Palace", "TownHall", "Market", "Library", "MagicAcademy"},
    {"BigCity", "TownHall", "Market", "Library", "WorkShop", "MagicAcademy"},
    {"Bank", "TownHall", "Gold", "Market", "MagicAcademy"},
    {"University", "TownHall", "Knowledge", "Library", "Market", "MagicAcademy"},
    {"Factory", "TownHall", "Hammer", "WorkShop", "Market", "MagicAcademy"},
    {"MagicTower", "TownHall", "MagicAcademy", "Market"},
}};
