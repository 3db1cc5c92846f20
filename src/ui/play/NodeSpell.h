#pragma once

#include <string>

#include "spells/SpellIds.h"
#include "ui/common/BaseViewObject.h"

class BaseUnit;
struct SpellInfoActive;
struct Sprite;
enum class DAMAGE_TYPE : int;

enum class SPELL_LAYOUT { Play = 1, Magic, Encyclopedia };

// Describes one spell: icon, name, text, and boxes for cooldown, range and damage type. The layout Magic has no icon
// and takes only a magic. With a unit, the text goes on to what its specialities add to the spell.
class NodeSpell : public BaseViewObject {
public:
    NodeSpell(SPELL_LAYOUT layout, Node& parent);

    void SetSpell(SPELL_ACTIVE spell, int level, const BaseUnit& unit);
    // `damageType` is that of the unit type, for a spell without one of its own.
    void SetSpell(SPELL_ACTIVE spell, int level, DAMAGE_TYPE damageType);
    void SetSpell(SPELL_ATTRIBUTE spell, int level, const BaseUnit* unit);
    void SetSpell(SPELL_PASSIVE spell, int level, const BaseUnit* unit);
    void SetSpell(SPELL_AURA spell, int level);
    void SetSpell(SPELL_MAGIC spell, int level, int playerIndex);

private:
    // A box without a text is hidden.
    struct Boxes {
        std::string CoolDown{};
        std::string Range{};
        std::string Damage{};
    };

    void SetSkill(const SpellInfoActive& info, int level, DAMAGE_TYPE damageType);
    void SetIcon(std::string_view frame, const Sprite* icon);
    void SetInfo(std::string text);
    void SetBoxes(const Boxes& boxes);
};
