#pragma once

#include "engine/base/Enum.h"

ENUM(ENCYC_SECTION_BIG, Basic, Race, Hero, Unit, Magic, Knowledge, Item, City, Building);

// The Common* sections stand under heroes, units and magic alike.
ENUM(ENCYC_SECTION_SMALL, CommonMercenary, CommonHuman, CommonUndead, CommonSteam, CommonWild, CommonOcean, CommonGod,
     CommonDragon, CommonDwarf, CommonElement, BasicUnitKind, BasicSpeConcept, RaceNormal, KnowledgeProduction_1,
     KnowledgeProduction_2, KnowledgeProduction_3, KnowledgeBattle_1, KnowledgeBattle_2, KnowledgeBattle_3,
     KnowledgeMagic_1, KnowledgeMagic_2, KnowledgeMagic_3, ItemWeapon_1, ItemWeapon_2, ItemWeapon_3, ItemWeapon_4,
     ItemWeapon_5, ItemArmor_1, ItemArmor_2, ItemArmor_3, ItemArmor_4, ItemArmor_5, ItemSpe_1, ItemSpe_2, ItemSpe_3,
     ItemSpe_4, ItemSpe_5, CityLandNormal, CityLandWonder, CityWaterNormal, CityWaterWonder, BuildingMain,
     BuildingProduction, BuildingMilitary);

// The rules that have a page of their own.
ENUM(ENCYC_SPE_CONCEPT, MovePoint, Unstoppable, FlyVision, Zoc, Morale);
