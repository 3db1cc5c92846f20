// The auras of the things that lie on the map.

#include "events/ManagerGameEvent.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigElement.h"
#include "objects/ManagerItem.h"
#include "progress/ManagerTeach.h"
#include "spells/ManagerSpellAura.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace aura {
namespace {

using enum ATTEMPT_HEALTH_TYPE;

// Derives from BaseSpellAura directly, without the side test of Influence. The range is an
// argument of its own, so number 0 is free to hold a damage, a heal or another amount.
struct ElementAura : BaseSpellAura {
    ElementAura(SPELL_AURA id, int range, SpellNumbers numbers = {})
        : BaseSpellAura({.SpellType = id, .Range = range, .ObjectType = SPELL_AURA_OBJECT_TYPE::Element},
                        std::move(numbers)) {}
};

// Opens for any player's unit that enters its cell, if only in passing.
struct Chest final : ElementAura {
    Chest() : ElementAura(SPELL_AURA::Chest, 0) {}

    // Every chest type is tried without stopping at the first hit, so a cell that holds chests of
    // two types opens both in one step. Units of the nature player leave chests shut.
    void OnTriggerUnitMove(BaseUnit& unit, int, int, RowCol cell) const override {
        if (CurrentGame().Player.IsNaturePlayer(unit.PlayerIndex())) return;
        for (const ELEMENT_TYPE type : ConfigElement::ARRAY_CHEST) {
            if (const BaseElement* chest = MapGame::Current().GetElementByType(cell, type)) Open(*chest, unit);
        }
    }

    // The type and the lock are read before the chest is taken off the map. The teaching step is
    // completed for locked and plain chests alike, even when a computer player then gets nothing
    // from the lock.
    static void Open(const BaseElement& chest, BaseUnit& unit) {
        const ELEMENT_TYPE type = chest.Info().ElementType;
        const bool isLocked = type == ELEMENT_TYPE::Chest_Lock;
        ManagerTeach::Instance().CompleteTeach(unit.PlayerIndex(), TEACH_ACTION::GetItem);
        if (IsSeen(chest.GetRowCol())) {
            const SpellAudio lid = isLocked ? SpellAudio{"Common/Sound_Common_OpenChest_2"}
                                            : SpellAudio{"Common/Sound_Common_OpenChest_1", 0.2f};
            // The sound is queued as an animation rather than played at once. The lambda holds its
            // own copy of lid, so it does not depend on this call's locals.
            GameManagerAnimation::Instance().AddAnimation([lid] { PlayAudio(lid); });
        }
        // Holds chest and unit by reference, and Loot still reads the chest's type, cell and data.
        // Both objects must therefore be alive when RemoveElementByType runs this.
        const auto whenOpen = [&chest, &unit, isLocked] { isLocked ? PickLock(unit) : Loot(chest, unit); };
        MapGame::Current().RemoveElementByType(chest.GetRowCol(), type, whenOpen, true);
    }

    // The lock is an event with choices, so a computer player gets nothing.
    static void PickLock(const BaseUnit& unit) {
        if (CurrentGame().Player.IsAIPlayer(unit.PlayerIndex())) return;
        // The event is placed at the unit's cell, whereas Loot reports the chest's cell.
        ManagerGameEvent::Instance().OnTrigger(GAME_EVENT::LockChest, unit.PlayerIndex(), unit.GetRowCol());
    }

    // The loot event fires first and the item comes after it, so the event goes off even when no
    // item is found.
    static void Loot(const BaseElement& chest, BaseUnit& unit) {
        const ELEMENT_TYPE type = chest.Info().ElementType;
        ManagerGameEvent::Instance().OnTriggerLoot(unit, type, chest.GetRowCol());
        const ManagerItem& items = ManagerItem::Instance();
        const std::string* packed = chest.DataVariable().DicData.Find("ITEM");
        // An item packed into this very chest wins, and the random pick is made only without one.
        // That pick may come back empty, in which case nothing is added.
        const std::optional<std::string> item = packed ? *packed : items.GetRandomItemForChest(type);
        if (item) items.AddItemToPlayer(unit.PlayerIndex(), *item);
    }
};

// ---- Weather and magic, which know no sides ----

struct Tornado final : ElementAura {
    // Number 0 is the damage at turn start and number 1 the extra move cost of 4. The cost looks
    // at neither the unit nor the tile.
    Tornado() : ElementAura(SPELL_AURA::Tornado, 1, {Scaled(70), 4}) {}

    std::optional<int> GetMoveCostChange(const BaseUnit&, int level, int, TILE_TYPE) const override {
        return GetNumber(1, level);
    }
    ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& unit, int level, int, RowCol) const override {
        return GetAttemptHealth(unit, Damage, DAMAGE_TYPE::Magic, GetNumber(0, level));
    }
};

struct PoisonFog final : ElementAura {
    PoisonFog() : ElementAura(SPELL_AURA::PoisonFog, 1, {Scaled(50), Scaled(5)}) {}

    ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& unit, int level, int, RowCol) const override {
        // Each point of PlagueOn adds number 1 to the base damage. If the numbers read 50 and 5 at
        // the level and PlagueOn gives 3, the damage is 50 + 3 * 5 = 65; with 0 it stays 50.
        return GetAttemptHealth(unit, Damage, DAMAGE_TYPE::Magic,
                                GetNumber(0, level) + PlagueOn(unit) * GetNumber(1, level));
    }
};

struct HolyFountain final : ElementAura {
    HolyFountain() : ElementAura(SPELL_AURA::HolyFountain, 2, {ByLevel({80, 120, 160, 200}), 25}) {}

    // Uses the same helper as the damaging elements, but with Heal and with number 1 as an
    // additional last argument that they leave out.
    ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& unit, int level, int, RowCol) const override {
        return GetAttemptHealth(unit, Heal, DAMAGE_TYPE::Holy, GetNumber(0, level), GetNumber(1, level));
    }
};

struct BlackWater final : ElementAura {
    BlackWater() : ElementAura(SPELL_AURA::BlackWater, 1, {ByLevel({60, 100, 140, 180})}) {
        // The effect goes straight into m_Info because the ElementAura constructor does not take
        // one. It comes on top of the damage at turn start.
        m_Info.ListEffect = {BUFF_EFFECT::SilenceActive};
    }

    ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& unit, int level, int, RowCol) const override {
        return GetAttemptHealth(unit, Damage, DAMAGE_TYPE::Magic, GetNumber(0, level));
    }
};

struct Smoke final : ElementAura {
    Smoke() : ElementAura(SPELL_AURA::Smoke, 1, {9, Scaled(50)}) {}

    // The numbers are stored positive and negated here, so GetWordString yields "9" while
    // AttackRangeMax changes by -9. Any other attribute returns empty, which means no change
    // rather than a change of 0.
    std::optional<int> GetAttritbuteChange(const BaseUnit&, int level, int, GAME_ATTRIBUTE attribute) const override {
        if (attribute == GAME_ATTRIBUTE::AttackRangeMax) return -GetNumber(0, level);
        if (attribute == GAME_ATTRIBUTE::RateDamageSend) return -GetNumber(1, level);
        return {};
    }
};

// ---- Fires ----

struct Fire : ElementAura {
    Fire(SPELL_AURA id, int damage) : ElementAura(id, 0, {Scaled(damage)}) {}

    // Only lasting protection counts: the full attribute would ask the auras again.
    bool IsWorkOnUnit(const BaseUnit& unit, int) const override {
        // A protection value of 1 or more keeps the fire off, and flying units are spared whatever
        // their protection. The team is ignored, so a fire works on friend and foe alike.
        return !IsFlying(unit) && unit.GetAttribute(GAME_ATTRIBUTE::BoolIgnoreFire, ATTRIBUTE_READ::Lasting) < 1;
    }

    ActionAttempt OnTriggerAttemptTurnStart(const BaseUnit& unit, int level, int, RowCol) const override {
        // The buff and the damage are gathered into one attempt, with the buff put in first. A
        // further consequence of standing in fire belongs in the same attempt.
        ActionAttempt attempt = GetAttemptBuff(unit, level, BUFF_TYPE::SteamFire);
        attempt.Add(GetAttemptHealth(unit, Damage, DAMAGE_TYPE::Seige, GetNumber(0, level)));
        return attempt;
    }
};

struct ChokingFire : Fire {
    // Adds silence and 1 extra move cost to what Fire does. The test of whom it works on and the
    // turn start attempt are inherited, so a change in Fire reaches these too.
    ChokingFire(SPELL_AURA id, int damage) : Fire(id, damage) { m_Info.ListEffect = {BUFF_EFFECT::SilenceActive}; }

    std::optional<int> GetMoveCostChange(const BaseUnit&, int, int, TILE_TYPE) const override { return 1; }
};

struct Fire_1 final : Fire {
    Fire_1() : Fire(SPELL_AURA::Fire_1, 50) {}
};

struct Fire_2 final : Fire {
    Fire_2() : Fire(SPELL_AURA::Fire_2, 150) {}
};

// The base damage is 25 above the plain fire it resembles: 75 here against 50 in Fire_1, and 175
// in Fire_4 against 150 in Fire_2.
struct Fire_3 final : ChokingFire {
    Fire_3() : ChokingFire(SPELL_AURA::Fire_3, 75) {}
};

struct Fire_4 final : ChokingFire {
    Fire_4() : ChokingFire(SPELL_AURA::Fire_4, 175) {}
};

}  // namespace

void RegisterElements(ManagerSpellAura& registry) {
    // Only the final structs are listed. ElementAura, Fire and ChokingFire need constructor
    // arguments and serve as bases.
    registry.Add<Chest, Tornado, PoisonFog, HolyFountain, BlackWater, Smoke, Fire_1, Fire_2, Fire_3, Fire_4>();
}

}  // namespace aura
