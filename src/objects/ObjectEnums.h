#pragma once

#include "engine/base/Enum.h"

ENUM(MAP_OBJECT_TYPE, Tile, City, Unit, Element, PlayerObject);

// What an object is told about. `Damage` and `Kill` go to who dealt it, `Damaged` and `Dead` to who took it. A heal
// is damage in this sense.
ENUM(GAME_MAP_OBJECT_EVENT, UseSpell, AfterSingleAttack, AfterUseSpell, Damage, Damaged, Kill, Dead, Create, TurnStart,
     TurnEnd, Attacked);

// The icon beside a health bar.
ENUM(BATTLE_STATE, Nothing, Battle, Search, Defend, Wander, Alert);

ENUM_IN("MapObject.Unit", UNIT_AI_STATE, None, Garrison, Search, SearchActive, Wander, WanderActive, Alert);

ENUM(UNIT_ANIMATION, Attack, Stand, Run, Hurt, Death, Spe1, Spe2, Spe3);

// `Chest_No` is the blank of the drop tables. Neither it nor `Swirl` ever lies on a map.
ENUM_IN("MapObject.Element", ELEMENT_TYPE, Tomb, FlareBomb, Chest_No, Chest_1, Chest_2, Chest_3, Chest_4, Chest_5,
        Chest_Lock, Tornado, PoisonFog, HolyFountain, BlackWater, Fire_1, Fire_2, Fire_3, Fire_4, Smoke, Swirl);
