/*
 * Works out what a number of a spell is at a given level. Scaled, ByLevel and Linear set IsLevel,
 * without which At never gets to Grown. Grown first lowers the level to the caps, then uses the
 * table, the linear pair or the percentage, whichever it finds first.
 */
#include "spells/framework/SpellNumber.h"

#include <algorithm>

#include "game/ConfigDamage.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"

int GetSpellValueForLevel(int level, int value) {
    const float factor = static_cast<float>(level) * ConfigDamage::SPELL_LEVEL_INCREASE + 1.0f;
    return static_cast<int>(factor * static_cast<float>(value));
}

int SpellNumber::Grown(int level) const {
    if (MaxLevel) level = std::min(level, *MaxLevel);
    // Without a running game there is no setting to read, so this cap is skipped.
    if (IsCappedByGame && MyGameManager::Instance().HasGame()) {
        level = std::min(level, CurrentSetting().AdvanceSet.MaxLevel);
    }
    // With three entries, level 5 reads entry 2 and a negative level reads entry 0.
    if (!NumberArray.empty()) return NumberArray[std::clamp(level, 0, static_cast<int>(NumberArray.size()) - 1)];
    // A pair of 10 and 3 gives 10 + 4 * 3 = 22 at level 4.
    if (NumberVect) return (*NumberVect)[0] + level * (*NumberVect)[1];
    return GetSpellValueForLevel(level, Number);
}

SpellNumber SpellNumber::UpToLevel(int level) const {
    SpellNumber number = *this;
    number.MaxLevel = level;
    return number;
}

SpellNumber SpellNumber::UpToMaxLevelOfGame() const {
    SpellNumber number = *this;
    number.IsCappedByGame = true;
    return number;
}

SpellNumber Scaled(int number) {
    SpellNumber scaled(number);
    scaled.IsLevel = true;
    return scaled;
}

SpellNumber ByLevel(std::vector<int> numbers) {
    // The list must not be empty, and its first entry has to be read before the list is moved
    // away.
    SpellNumber number = Scaled(numbers.front());
    number.NumberArray = std::move(numbers);
    return number;
}

SpellNumber Linear(int start, int perLevel) {
    SpellNumber number = Scaled(start);
    number.NumberVect = {start, perLevel};
    return number;
}
