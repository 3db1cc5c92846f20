#pragma once

#include <string>

struct Sprite;
enum class PLAYER_COLOR : int;
enum class SPELL_ACTIVE : int;

// The pictures that several panels and popups find by the same rule.

const Sprite* GetSpellIcon(SPELL_ACTIVE spell);
const Sprite* GetUnitFace(const std::string& unitType);
const Sprite* GetUnitCard(const std::string& unitType);
// A small hexagon.
const Sprite* GetColorMark(PLAYER_COLOR color);
