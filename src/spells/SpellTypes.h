#pragma once

#include "engine/base/Enum.h"

// The kind of a spell; its name in capitals is part of the spell's text keys.
ENUM(SPELL_STLYE, Active, Attribute, Passive, Aura, Magic, PassiveGlobal, PassiveCity);

// What a unit's spell or a player's magic is aimed at. With `Spe` the class decides.
ENUM(SPELL_TARGET_TYPE, Nothing, Self, TileAll, TileEmpty, UnitAll, UnitEnemy, UnitFriend, UnitFriendInjury, CityAll,
     CityFriendHealth, CityEnemy, CityEnemyHealth, AllEnemy, Spe);

// What it does to its targets. `Nothing` bypasses combat altogether; only `Damage` can be countered.
ENUM(SPELL_RESULT_TYPE, Nothing, Damage, Heal, Buff, Spe);
