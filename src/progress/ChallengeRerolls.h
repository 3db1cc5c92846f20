#pragma once

#include <array>

#include "core/LocalData.h"

// How often a pick of a challenge may be drawn anew in one run, by the level of the upgrade that the player has bought.
using RerollsByLevel = std::array<int, 4>;

inline const OrderedMap<CHALLENGE_HERO_UPGRADE, RerollsByLevel> DIC_HERO_UPGRADE{
    {CHALLENGE_HERO_UPGRADE::HeroChange, {0, 2, 4, 6}},      {CHALLENGE_HERO_UPGRADE::SpellChange, {0, 2, 4, 6}},
    {CHALLENGE_HERO_UPGRADE::EquipmentChange, {0, 3, 6, 9}}, {CHALLENGE_HERO_UPGRADE::MagicChange, {0, 2, 4, 6}},
    {CHALLENGE_HERO_UPGRADE::KnowledgeChange, {0, 3, 6, 9}},
};

inline const OrderedMap<CHALLENGE_UNIT_UPGRADE, RerollsByLevel> DIC_UNIT_UPGRADE{
    {CHALLENGE_UNIT_UPGRADE::UnitChange, {0, 3, 6, 9}},        {CHALLENGE_UNIT_UPGRADE::SpellChange, {0, 3, 6, 9}},
    {CHALLENGE_UNIT_UPGRADE::EquipmentChange, {0, 5, 10, 15}}, {CHALLENGE_UNIT_UPGRADE::MagicChange, {0, 2, 4, 6}},
    {CHALLENGE_UNIT_UPGRADE::KnowledgeChange, {0, 3, 6, 9}},
};
