/*
 * Builds the descriptions of animated effects from a short "family/name" text and derives
 * variations from them. The three free functions choose folder and name prefix and leave the rest
 * to Effect. The member functions go through With, which changes one field of a copy, so a chain
 * of calls leaves the effect it started from untouched.
 */
#include "spells/SpellEffects.h"

namespace {

SpellAnimationSkeleton Effect(const std::string& kind, const std::string& prefix, std::string_view familyAndName,
                              Vector2 offset, float depth) {
    const std::string path(familyAndName);
    // For "Human/Meteorite" the slash is at 5, so the name takes what follows from 6, "Meteorite",
    // while the path keeps the family. Without a slash, find gives npos, npos + 1 wraps to 0 and
    // the whole text is used.
    return {.Name = prefix + path.substr(path.find('/') + 1),
            .Path = "Spell/" + kind + "/" + path,
            .Pos = Vector3{offset.x, offset.y, depth}};
}

// Value is deduced apart from Field, so a plain float can fill an optional field.
template <class Field, class Value>
SpellAnimationSkeleton With(SpellAnimationSkeleton effect, Field SpellAnimationSkeleton::* field, Value value) {
    effect.*field = std::move(value);
    return effect;
}

}  // namespace

SpellAnimationSkeleton SpellAnimationSkeleton::Layer(int number) const {
    // Only the name changes, so layers share one folder. A second call adds another suffix, where
    // the other variations overwrite.
    return With(*this, &SpellAnimationSkeleton::Name, Name + "_" + std::to_string(number));
}

SpellAnimationSkeleton SpellAnimationSkeleton::After(float seconds) const {
    return With(*this, &SpellAnimationSkeleton::Delay, seconds);
}

SpellAnimationSkeleton SpellAnimationSkeleton::Lasting(float seconds) const {
    return With(*this, &SpellAnimationSkeleton::Time, seconds);
}

SpellAnimationSkeleton SpellAnimationSkeleton::Playing(std::string action) const {
    return With(*this, &SpellAnimationSkeleton::Action, std::move(action));
}

SpellAnimationSkeleton SpellAnimationSkeleton::Sized(float scale) const {
    return With(*this, &SpellAnimationSkeleton::Scale, scale);
}

SpellAnimationSkeleton SpellAnimationSkeleton::Rippling(float seconds) const {
    // Sets the delay alone; playing on every target is a separate flag, set by OnEachTarget.
    return With(*this, &SpellAnimationSkeleton::DelaySeprate, seconds);
}

SpellAnimationSkeleton SpellAnimationSkeleton::OnEachTarget() const {
    return With(*this, &SpellAnimationSkeleton::IsSeprate, true);
}

SpellAnimationSkeleton SpellAnimationSkeleton::Unposed() const {
    return With(*this, &SpellAnimationSkeleton::DontPose, true);
}

SpellAnimationSkeleton ActiveEffect(std::string_view familyAndName, Vector2 offset, float depth) {
    return Effect("Active", "Spell_Active_", familyAndName, offset, depth);
}

SpellAnimationSkeleton AnimationEffect(std::string_view familyAndName, Vector2 offset, float depth) {
    return Effect("Active", "Animation_", familyAndName, offset, depth);
}

SpellAnimationSkeleton MagicEffect(std::string_view familyAndName, Vector2 offset, float depth) {
    return Effect("Magic", "Spell_Magic_", familyAndName, offset, depth);
}
