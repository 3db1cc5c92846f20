#pragma once

#include "engine/base/Enum.h"

ENUM(GAME_TYPE, Normal, HeroChallenge, UnitChallenge);

// What a player must keep to stay in the game.
ENUM(WIN_CONDITION, AllCastle, AllUnit, Capital, None);

ENUM(GAME_DIFFICULTY, Casual, Easy, Normal, Hard, Hell, Heaven);

ENUM_IN("Map", GAME_MAP_SIZE, Teach, Small, Middle, Big, Large, XLarge, Custom);

ENUM_IN("Map", GAME_MAP_TYPE, Pangaea, Land, Hill, Lake, Island, Continent, Custom, River, CenterIsland, XRiver, HLand,
        BigRiver);

// Default is the nature player's colour.
ENUM(PLAYER_COLOR, Default, Blue, Red, Green, Purple, Orange, Cyan);

// Every object gets Start and End; the passive checks follow them, for units only.
ENUM(GAME_TURN_CHECK, Start, StartPassive, End, EndPassive);

ENUM_IN("Campaign", CAMPAIGN_LINE, Human, Undead, Steam, Wild, Final);
