#pragma once

#include "engine/base/Enum.h"

ENUM_IN("MapObject.Unit", UNIT_KIND, Land, Heavy, Fly, Water, Amphibious);
ENUM_IN("MapObject.Unit", UNIT_ATTACK_TYPE, Melee, Range);

// The effect that a plain attack plays on its target.
ENUM_IN("MapObject.Unit", UNIT_ANIMATION_HURT, Bomb, MagicBlue, MagicRed, MagicYellow, MagicGreen, MagicPurple, Vampire,
        FlyRobot, DragonRed, DragonYellow, DragonBlue, DragonGreen, BombBig);

// The tint of a figure.
ENUM(MAIN_IMAGE_COLOR, Normal, Gray, Stun, Plague, Freeze, Fire, Bleed);

// How good a chest the unit leaves.
ENUM_IN("Item", ITEM_DROP_TYPE, Low, Mid, High, Boss, BossBig);

// Which points the hero board favours.
ENUM_IN("Upgrade.Hero", UPGRADE_HERO_UNIT_TYPE, Normal, Attack, AtkSpe, Defend, DefSpe);
