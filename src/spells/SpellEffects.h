#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Vector.h"
#include "engine/records/Record.h"
#include "map/ConfigMap.h"

// A sound of a spell or of a unit's attack; saved with a map's own unit table.
struct SpellAudio {
    std::string Name;
    float Delay = 0;

    RECORD("Spell.SpellAudio", Name, Delay)
};

// One animated effect that a spell plays on a cell.
struct SpellAnimationSkeleton {
    std::string Name{};
    std::string Path{};            // the effect's folder
    std::optional<Vector3> Pos{};  // added to the cell's position
    std::optional<float> Scale{};
    std::optional<float> Time{};  // how long the animation queue waits, if this is the spell's first effect
    std::optional<float> Delay{};
    std::optional<float> DelaySeprate{};  // further delay for each target before this one
    bool NoAudioDelay = false;            // the attack's sound does not wait for `Delay`
    bool IsSeprate = false;               // plays on every target instead of on the cell aimed at
    bool DontPose = false;                // the first frame is not shown before it plays
    std::string Action = "eff";

    // Variations, for the spells' rows: ActiveEffect("Human/Meteorite", {0, -20}).After(0.3f).Playing("animation")
    SpellAnimationSkeleton Layer(int number) const;
    SpellAnimationSkeleton After(float seconds) const;
    SpellAnimationSkeleton Lasting(float seconds) const;
    SpellAnimationSkeleton Playing(std::string action) const;
    SpellAnimationSkeleton Sized(float scale) const;
    SpellAnimationSkeleton OnEachTarget() const;
    SpellAnimationSkeleton Rippling(float seconds) const;
    SpellAnimationSkeleton Unposed() const;
};

// "Human/Freeze" is the effect "Spell_Active_Freeze" in the folder "Spell/Active/Human/Freeze". It plays in front of
// everything that stands on the map, unless it names another depth.
SpellAnimationSkeleton ActiveEffect(std::string_view familyAndName, Vector2 offset = {},
                                    float depth = ConfigMap::ZORDER_ANIMATION);
// The same for those named "Animation_...": "Undead/Harvest" is "Animation_Harvest" in "Spell/Active/Undead/Harvest".
SpellAnimationSkeleton AnimationEffect(std::string_view familyAndName, Vector2 offset = {},
                                       float depth = ConfigMap::ZORDER_ANIMATION);
// "Human/Blizzard" is the effect "Spell_Magic_Blizzard" in the folder "Spell/Magic/Human/Blizzard".
SpellAnimationSkeleton MagicEffect(std::string_view familyAndName, Vector2 offset = {},
                                   float depth = ConfigMap::ZORDER_ANIMATION);
