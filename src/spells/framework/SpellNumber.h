#pragma once

#include <array>
#include <optional>
#include <vector>

// What `value` has grown to at a spell level: 5 % a level, in single precision and cut. 100 at level 1 is 104.
int GetSpellValueForLevel(int level, int value);

// One number of a spell. A plain int is the same at every level; the functions below make those that grow.
struct SpellNumber {
    int Number = 0;
    bool IsLevel = false;
    std::vector<int> NumberArray;
    std::optional<std::array<int, 2>> NumberVect;  // at level 0, and more for each level
    std::optional<int> MaxLevel;
    bool IsCappedByGame = false;

    SpellNumber(int number) : Number(number) {}

    int At(int level) const { return IsLevel ? Grown(level) : Number; }

    // Higher levels count as this one.
    SpellNumber UpToLevel(int level) const;
    // The same with the highest level of whichever game is running when the number is read.
    SpellNumber UpToMaxLevelOfGame() const;

private:
    int Grown(int level) const;
};

// Grows by 5 % a level.
SpellNumber Scaled(int number);
// One entry for each level from 0; the last one holds for all levels above.
SpellNumber ByLevel(std::vector<int> numbers);
SpellNumber Linear(int start, int perLevel);
