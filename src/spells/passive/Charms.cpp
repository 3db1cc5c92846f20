// The passives of items that guard their wearer, act turn by turn, or answer what happens to it.

#include "core/NormalFunction.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/ConfigUnit.h"
#include "progress/ManagerAchievement.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/Summon.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

// ---- When attacked ----

struct ShieldTurtle final : AttackedBuff {
    ShieldTurtle() : AttackedBuff(SPELL_PASSIVE::ShieldTurtle, BUFF_TYPE::ShieldTurtle, Always) {}
};

struct RevengeArmor final : AttackedBuff {
    // The gate makes this armor react to harmful spells, while ShieldTurtle reacts without any
    // condition.
    RevengeArmor() : AttackedBuff(SPELL_PASSIVE::RevengeArmor, BUFF_TYPE::RevengeArmor, WithHarmfulSpell) {}
};

struct IceArmor final : AnswerBuff {
    IceArmor() : AnswerBuff(SPELL_PASSIVE::IceArmor, BUFF_TYPE::IceArmor, WithHarmfulSpell) {}
};

struct FireArmor final : AnswerBuff {
    FireArmor() : AnswerBuff(SPELL_PASSIVE::FireArmor, BUFF_TYPE::FireArmor, WithHarmfulSpell) {}
};

struct PlagueMask final : AnswerBuff {
    PlagueMask() : AnswerBuff(SPELL_PASSIVE::PlagueMask, BUFF_TYPE::KnifePlague, WithHarmfulSpell) {}
};

struct BladeMail final : BaseSpellPassive {
    BladeMail() : BaseSpellPassive(SPELL_PASSIVE::BladeMail, {25}) {}

    ActionAttempt OnTriggerAttemptAttacked(int level, const Params& params) const override {
        // While a unit is being attacked, the producer is the attacker and the consumer the
        // wearer. The attacker must strike in melee and belong to another player; otherwise
        // nothing is sent back.
        if (!IsMelee(params.Producer) || !OnAnotherPlayer(params)) return {};
        // The roles are swapped here: the wearer becomes the source and the attacker the target.
        return Harm(*params.Consumer, params.Producer, DAMAGE_TYPE::Physic, GetNumber(0, level));
    }
};

struct RobePride final : TakesLess {
    // The wearer takes 60 percent less damage as long as it is unhurt. The condition looks at the
    // consumer, because the wearer is the one being hit.
    RobePride() : TakesLess(SPELL_PASSIVE::RobePride, 60, OfConsumer(IsUnhurt)) {}
};

struct EmperorClothes final : BaseSpellPassive {
    EmperorClothes() : BaseSpellPassive(SPELL_PASSIVE::EmperorClothes) {}

    // The value is a constant and not an entry of m_Number, so the level of the passive does not
    // change it.
    static constexpr int NUMBER = 50;

    // The wearer's own attacks gain 50 on their critical rate. The handler below works the other
    // way round and takes 100 from the rate of attacks against the wearer.
    Fix OnTriggerCritFixRateProducer(int, const ActionAttemptHealth&) const override { return NUMBER; }
    Fix OnTriggerCritFixRateConsumer(int, const ActionAttemptHealth&) const override { return -100; }
};

// ---- At death ----

struct CurseDoll final : DyingCurse {
    CurseDoll() : DyingCurse(SPELL_PASSIVE::CurseDoll, BUFF_TYPE::CurseDoll) {}
};

// Hurts friend and foe around it, unless its own side killed it.
struct DeadBomb final : BaseSpellPassive {
    DeadBomb() : BaseSpellPassive(SPELL_PASSIVE::DeadBomb, {80}) {}

    // The delay concerns the picture and the sound of the explosion. The damage comes from
    // OnTriggerAttemptKilled and does not wait for it.
    static constexpr float FUSE_TIME = 1;

    ActionAttempt OnTriggerAttemptKilled(int level, const Params& params) const override {
        // At a death the producer is the killer and the consumer the dying wearer. Without this
        // test a player could set off the bomb by killing a unit of their own.
        if (!OnAnotherPlayer(params)) return {};
        ActionAttempt attempt;
        for (const BaseUnit* neighbour : UnitsOn(Ring(params.Consumer->GetRowCol()))) {
            // The dead wearer is the source of the damage, not its killer. The neighbours' teams
            // are not looked at, so friends are hit too. Without neighbours the attempt stays
            // empty.
            attempt.Add(Harm(*params.Consumer, *neighbour, DAMAGE_TYPE::Magic, GetNumber(0, level)));
        }
        return attempt;
    }

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        if (event != EVENT::Dead || !IsSeen(unit.GetRowCol())) return;
        // The lambda takes a copy of the cell, because the dead unit may be gone when the delay is
        // over. Whether the cell is seen has been decided at the moment of death.
        QueueDelayed(FUSE_TIME, [cell = unit.GetRowCol()] {
            PlaySkeletonAnimation(cell, AnimationEffect("AttackHurt/Bomb").Sized(1));
            PlayAudio(SpellAudio{"Common/Sound_Common_Hit2"});
        });
    }
};

// ---- Each turn ----

struct InvisibleCloak final : TurnStartBuff {
    InvisibleCloak() : TurnStartBuff(SPELL_PASSIVE::InvisibleCloak, BUFF_TYPE::InvisibleCloak, CanHide) {}
};

struct PlagueBottle final : Miasma {
    PlagueBottle() : Miasma(SPELL_PASSIVE::PlagueBottle, BUFF_TYPE::KnifePlague) {}
};

// Number 0 percent of its regeneration once more at the turn's start, and again at its end.
struct LightHelmet final : BaseSpellPassive {
    LightHelmet() : BaseSpellPassive(SPELL_PASSIVE::LightHelmet, {100}) {}

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        const BaseUnit& unit = params.Producer;
        // The multiplication stands before the division, so that a percentage below 100 does not
        // become 0. With a regeneration of 30 and number 0 at 100 the wearer gets 30 * 100 / 100 =
        // 30. It is both source and target of the healing.
        return Healing(unit, unit, unit.GetAttribute(Regenaration) * GetNumber(0, level) / 100);
    }
    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        // The end of the turn uses the same calculation, so a change to the start changes both.
        return OnTriggerAttemptTurnStart(level, params);
    }
};

// Repairs the team's machines within number 0 cells: number 1 of health, number 2 of morale.
struct SteamSpanner final : BaseSpellPassive {
    SteamSpanner() : BaseSpellPassive(SPELL_PASSIVE::SteamSpanner, {3, 100, 30}) {}

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        const BaseUnit& wearer = params.Producer;
        ActionAttempt attempt;
        // The radius is read at level 0 and stays the same at any level of the passive, while the
        // health and morale below are read at the passive's own level.
        for (const BaseUnit* unit : UnitsOn(Ring(wearer.GetRowCol(), GetNumber(0, 0)))) {
            // The team is compared and not the player, so the machines of allies are repaired as
            // well.
            if (unit->Team() != wearer.Team()) continue;
            // A machine is recognised by the race of its unit type. Units of other races get
            // nothing, whoever owns them.
            if (ConfigUnit::Instance().GetUnitConstantData(unit->Info().UnitType).Race != "Steam") continue;
            attempt.Add(Healing(wearer, *unit, GetNumber(1, level), GetNumber(2, level)));
        }
        return attempt;
    }
};

// Strikes up to number 1 of the enemies within number 0 cells, drawn by lot.
struct Hourglass final : BaseSpellPassive {
    Hourglass() : BaseSpellPassive(SPELL_PASSIVE::Hourglass, {3, 4}) { m_WordBuff = BUFF_TYPE::DragonTimeAttack; }

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        const BaseUnit& wearer = params.Producer;
        // A wandering unit is not in a fight, and its hourglass must not start one.
        if (wearer.AIState() == UNIT_AI_STATE::Wander) return {};
        const ObjectList enemies = EnemiesOn(Ring(wearer.GetRowCol(), GetNumber(0, 0)), wearer.Team());
        ActionAttempt attempt;
        // The draw gives up to four enemies, and fewer if fewer are near. The count is read at
        // level 0, while the passive's level is passed on to the buff.
        for (const BaseMapObject* enemy : NormalFunction::GetRandomNumberFromList(enemies, GetNumber(1, 0))) {
            attempt.Add(GetAttemptBuff(wearer, *enemy, level, BUFF_TYPE::DragonTimeAttack));
        }
        return attempt;
    }
};

// Whoever still wears it when their turn starts has won, and their allies with them.
struct DragonVictory final : BaseSpellPassive {
    DragonVictory() : BaseSpellPassive(SPELL_PASSIVE::DragonVictory) {}

    static constexpr float LOSE_DELAY = 1;
    static constexpr float WIN_DELAY = 2;

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        if (event != EVENT::TurnStart) return;
        GameManagerAnimation& queue = GameManagerAnimation::Instance();
        // A team without a person has won when it gets this far, and for the person playing that
        // is a defeat. Both outcomes wait in the queue and do not end the game in the middle of
        // the event.
        if (!CurrentGame().Player.IsTeamHaveHuman(unit.Team()))
            return queue.AddAftermath(LOSE_DELAY, [] { CurrentGame().GameLose(); });
        // A person who plays on has had the victory already.
        if (CurrentGame().GameData().IsWin.has_value()) return;
        // Whose turn it is gets stored now, because it may have changed when the delay is over.
        // The victory counts as the person's own deed if it is not the turn of an AI.
        queue.AddAftermath(WIN_DELAY, [isOwnDeed = !CurrentGame().IsAITurn()] { Win(isOwnDeed); });
    }

    static void Win(bool isOwnDeed) {
        // Two seconds pass between the order and this call, and the victory may have come by
        // another way in the meantime. The second test keeps the achievement and the victory from
        // being given twice.
        if (CurrentGame().GameData().IsWin.has_value()) return;
        if (isOwnDeed) ManagerAchievement::Instance().AddValue(ACHIEVEMENT::DragonWin, 1);
        CurrentGame().GameWin(false);
    }
};

// ---- Gold and cooldowns ----

struct PlunderBlade final : BaseSpellPassive {
    PlunderBlade() : BaseSpellPassive(SPELL_PASSIVE::PlunderBlade, {20}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        // GetUsedSpell returns an optional. For an event without a used spell it is empty, and an
        // empty one is not equal to Capture, so no separate test is needed.
        if (GetUsedSpell(event, params) == SPELL_ACTIVE::Capture) PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(0, 0));
    }
};

struct StealGlove final : BaseSpellPassive {
    StealGlove() : BaseSpellPassive(SPELL_PASSIVE::StealGlove, {25}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const std::optional<SPELL_ACTIVE> used = GetUsedSpell(event, params);
        // Here the value is read out on the next line, so the empty case must leave first.
        if (!used) return;
        const SpellInfoActive& row = ManagerSpellActive::Instance().GetInfo(*used);
        // Both marks are needed: the spell has to be an attack and has to use up attack time.
        // Attacks that cost no attack time bring no gold. The payment does not depend on the
        // damage or on the level.
        if (row.IsAttackSpell && row.NeedAttackTime) PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(0, 0));
    }
};

struct StoneMagic final : BaseSpellPassive {
    StoneMagic() : BaseSpellPassive(SPELL_PASSIVE::StoneMagic) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const std::optional<SPELL_ACTIVE> used = GetUsedSpell(event, params);
        // An empty optional matches neither spell, so other events pass by. After an attack or a
        // heal the cooldowns of all the unit's spells are set to 0.
        if (used == SPELL_ACTIVE::Attack || used == SPELL_ACTIVE::Heal) unit.SetAllSpellCoolDown(0);
    }
};

struct StonePower final : BaseSpellPassive {
    StonePower() : BaseSpellPassive(SPELL_PASSIVE::StonePower) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        // The reset comes at the start of the turn, whatever the unit did before. StoneMagic needs
        // an attack or a heal for the same result.
        if (event == EVENT::TurnStart) unit.SetAllSpellCoolDown(0);
    }
};

// ---- New units ----

// CopySummonItems looks for it.
struct StaffCreator final : BaseSpellPassive {
    // No trigger is overridden: wearing the item is the whole condition, and the work is done
    // where summoned units receive their items.
    StaffCreator() : BaseSpellPassive(SPELL_PASSIVE::StaffCreator) {}
};

struct SwordBandit final : BaseSpellPassive {
    SwordBandit() : BaseSpellPassive(SPELL_PASSIVE::SwordBandit) {}

    static constexpr float APPEAR_DELAY = 0.2f;

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const BaseUnit* victim = GetVictim(event, params);
        // A null victim means that the event is no kill. The cell must also be free for the
        // wearer's team, because something else may stand there by now.
        if (!victim || !IsFreeGround(victim->GetRowCol(), unit.Team())) return;
        UnitDataMapCreate data = ServantOf(unit, "Bandit");
        data.ArrayItem = CopySummonItems(unit);
        // The bandit is on the map as soon as InitUnit returns, and what waits for the delay is
        // its appearance. Code that runs in between already finds the cell taken.
        QueueAppearance(MapGame::Current().InitUnit(victim->GetRowCol(), data), APPEAR_DELAY);
    }
};

struct SkeletonWand final : BaseSpellPassive {
    SkeletonWand() : BaseSpellPassive(SPELL_PASSIVE::SkeletonWand) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        // A beaten player's units die too, and must leave nobody behind.
        if (event != EVENT::Dead || !CurrentGame().Player.CheckPlayerStatus(unit.PlayerIndex())) return;
        // The data comes from the dying unit, and the two lines below replace its state and its
        // level. They have to follow this call, or they would be overwritten.
        UnitDataMapCreate data = ServantOf(unit, "SkeletonWarrior");
        data.AIState = UNIT_AI_STATE::Search;
        data.Level = 0;
        RaiseUnit(unit, unit.GetRowCol(), data, RISE_AFTER_OWN_DEATH);
    }
};

// Number 1 phantoms appear in the first turn. While one is left, the wearer takes number 0 percent less damage and the
// troop is made up again each turn.
struct DeathKnightHelmet final : TakesLess {
    DeathKnightHelmet() : TakesLess(SPELL_PASSIVE::DeathKnightHelmet, 99, OfConsumer(IsGuarded)) {
        // TakesLess has stored the 99 as number 0 by now, so the appended 6 becomes number 1, the
        // size of the troop.
        m_Number.push_back(6);
    }

    // This is an index into ArrayItem, so UNIT_ITEM_SLOTS must be larger than 4.
    static constexpr int CRYSTAL_SLOT = 4;

    // The phantoms are counted over the whole map by owner, wherever they stand. Two wearers of
    // the same player therefore share one count. A new kind of phantom must be named here as well
    // as in CreatePhantom, or it would not protect the wearer.
    static int CountPhantoms(const BaseUnit& wearer) {
        return static_cast<int>(std::ranges::count_if(MapGame::Current().Units(), [&](const BaseUnit* unit) {
            const std::string& type = unit->Info().UnitType;
            return unit->PlayerIndex() == wearer.PlayerIndex() &&
                   (type == "DeathKnightPhantom" || type == "CorvinPhantom");
        }));
    }

    static bool IsGuarded(const BaseUnit& wearer) { return CountPhantoms(wearer) > 0; }

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        if (event != EVENT::TurnStart) return;
        // In turn 1 there are no phantoms to count yet, so the full troop of six comes without a
        // condition. Later the gap is filled: with two left, 6 - 2 = 4 appear. Once the last one
        // has fallen, this passive creates no more, and the protection ends with it.
        if (CurrentGame().Turn() == 1) {
            CreatePhantom(unit, GetNumber(1, 0));
        } else if (IsGuarded(unit)) {
            CreatePhantom(unit, GetNumber(1, 0) - CountPhantoms(unit));
        }
    }

    static void CreatePhantom(const BaseUnit& wearer, int count) {
        UnitDataMapCreate data =
            ServantOf(wearer, wearer.Info().UnitType == "CorvinKnight" ? "CorvinPhantom" : "DeathKnightPhantom");
        data.AIState = UNIT_AI_STATE::Search;
        // The list may be shorter than the slots of a unit. It is brought to full length first,
        // because writing to slot 4 of a shorter one would go out of bounds.
        data.ArrayItem.resize(UNIT_ITEM_SLOTS);
        data.ArrayItem[CRYSTAL_SLOT] = "PlagueCrystal";
        SummonAround(wearer.GetRowCol(), data, count);
    }
};

}  // namespace

void RegisterCharms(ManagerSpellPassive& registry) {
    registry.Add<CurseDoll>();  // it has an icon of its own
    // The other passives of this file go through AddItems, unlike CurseDoll above. A passive that
    // has its own icon belongs in the first call, one that is tied to an item in this one.
    registry.AddItems<ShieldTurtle, RevengeArmor, IceArmor, FireArmor, PlagueMask, BladeMail, RobePride, EmperorClothes,
                      DeadBomb, InvisibleCloak, PlagueBottle, LightHelmet, SteamSpanner, Hourglass, DragonVictory,
                      PlunderBlade, StealGlove, StoneMagic, StonePower, StaffCreator, SwordBandit, SkeletonWand,
                      DeathKnightHelmet>();
}

}  // namespace passive
