#pragma once

#include <string>

class Random;
struct GameDataVariable;

// Where two saves first differ, with both values.
std::string DescribeDifference(const GameDataVariable& expected, const GameDataVariable& actual);

// Puts something that no game writes in the place of one number, text or list. Every member of every record is as
// likely to be hit, however often the record occurs.
void InventValue(GameDataVariable& save, Random& random);
