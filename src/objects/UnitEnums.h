#pragma once

#include "engine/base/Enum.h"

ENUM(UNIT_KIND, Land, Heavy, Fly, Water, Amphibious);
ENUM(UNIT_ATTACK_TYPE, Melee, Range);

// The effect that a plain attack plays on its target.
ENUM(UNIT_ANIMATION_HURT, Bomb, MagicBlue, MagicRed, MagicYellow, MagicGreen, MagicPurple, Vampire, FlyRobot, DragonRed,
     DragonYellow, DragonBlue, DragonGreen, BombBig);

// The tint of a figure.
ENUM(MAIN_IMAGE_COLOR, Normal, Gray, Stun, Plague, Freeze, Fire, Bleed);

// How good a chest the unit leaves.
ENUM(ITEM_DROP_TYPE, Low, Mid, High, Boss, BossBig);

// Which points the hero board favours.
ENUM(UPGRADE_HERO_UNIT_TYPE, Normal, Attack, AtkSpe, Defend, DefSpe);
