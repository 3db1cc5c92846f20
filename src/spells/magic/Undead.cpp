// The magics of the Undead.

#include "core/NormalFunction.h"
#include "game/GameManagerAnimation.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/framework/Summon.h"
#include "spells/magic/PlainMagic.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace magic {
namespace {

using enum SPELL_TARGET_TYPE;

// BigTomb buries this unit type, and BigRise raises it whatever the tomb holds. RiseUndead looks
// it up in ConfigUnit, so it must stay a type known there, of race "Undead" and no hero, or the
// tombs of BigTomb could not be raised one by one.
constexpr const char* SKELETON = "SkeletonWarrior";
// BigTomb writes the unit type under this key and GetBuried reads it back. A tomb whose data lacks
// the key counts as unknown for RiseUndead but still serves BigRise.
constexpr const char* BURIED_UNIT = "UNIT";  // the key in a tomb's data

// ---- Curses ----

struct UndeadCurse final : PlainMagic {
    UndeadCurse() : PlainMagic(Row(SPELL_MAGIC::UndeadCurse, UnitEnemy, RESULT::Damage, {.Mana = 20, .CoolDown = 2})) {
        m_Number = {Scaled(80)};
        m_WordBuff = BUFF_TYPE::UndeadCurse;
        // The two indices below point into this list: entry 0, Scaled(20), belongs to the amount
        // and entry 1, the plain 1, to the cooldown. Whoever reorders the list must change the
        // indices with it.
        m_NumberUpgrade = {Scaled(20), 1};
        m_AmountUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Undead/UndeadCurse", {0, -10}).Lasting(1)};
        m_SpellAudio = {"Undead/Sound_Undead_UndeadCurse"};
    }
};

struct Frighten final : PlainMagic {
    Frighten()
        : PlainMagic(Row(SPELL_MAGIC::Frighten, UnitEnemy, RESULT::Damage, {.Mana = 25, .CoolDown = 4, .Unlock = 1})) {
        m_Number = {Scaled(20)};
        m_WordBuff = BUFF_TYPE::Frighten;
        m_NumberUpgrade = {1};
        m_CoolDownUpgradeIndex = 0;
        m_Animation = {MagicEffect("Undead/Frighten", {0, -10}).Lasting(1)};
        m_SpellAudio = {"Undead/Sound_Undead_Frighten"};
    }
};

struct CityCurse final : PlainMagic {
    CityCurse()
        : PlainMagic(
              Row(SPELL_MAGIC::CityCurse, CityEnemyHealth, RESULT::Damage, {.Mana = 40, .CoolDown = 3, .Unlock = 2})) {
        m_Number = {Scaled(200)};
        m_WordBuff = BUFF_TYPE::CityCurse;
        m_NumberUpgrade = {Scaled(200)};
        m_AmountUpgradeIndex = 0;
        m_Animation = {MagicEffect("Undead/CityCurse", {0, -10}).Lasting(1.5f)};
        m_SpellAudio = {"Undead/Sound_Undead_CityCurse"};
    }
};

// ---- Plague ----

struct CorpseBomb final : PlainMagic {
    CorpseBomb()
        : PlainMagic(Row(SPELL_MAGIC::CorpseBomb, UnitEnemy, RESULT::Damage,
                         {.Mana = 30, .Range = 1, .CoolDown = 3, .Unlock = 1})) {
        m_Number = {Scaled(50), 5};
        // This names the plain plague. Which plague a cast brings is decided in GetBuff, for the
        // player who casts.
        m_WordBuff = BUFF_TYPE::UndeadPlague;
        m_NumberUpgrade = {3};
        m_StackUpgradeIndex = 0;
        m_Animation = {MagicEffect("Undead/CorpseBomb", {0, -25}).Lasting(0.8f)};
        m_SpellAudio = {"Undead/Sound_Undead_CorpseBomb"};
    }

    // The upgrade belongs to the plague as a whole and has its own key, apart from m_NumberUpgrade
    // here. It is looked up at each call, so the stronger plague applies as soon as the player has
    // unlocked it. The result always holds a buff.
    std::optional<BUFF_TYPE> GetBuff(int playerIndex) const override {
        const bool isVirulent = ManagerUpgradeKnowledge::Instance().CheckUpgradeUnlock(playerIndex, "UndeadPlagueUp");
        return isVirulent ? BUFF_TYPE::UndeadPlagueUp : BUFF_TYPE::UndeadPlague;
    }
};

struct PoisonFog final : ElementMagic {
    PoisonFog()
        : ElementMagic(SPELL_MAGIC::PoisonFog, ELEMENT_TYPE::PoisonFog,
                       {.Mana = 40, .Range = 1, .CoolDown = 4, .Unlock = 1}, {Scaled(50), Scaled(5), 3}) {
        // Both upgrades concern the terms of the cast: the 5 goes to the mana and the 1 to the
        // cooldown. The three numbers given to the constructor have no upgrade index here.
        m_NumberUpgrade = {5, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_SpellAudio = {"Undead/Sound_Undead_PoisonFog"};
    }
};

struct DeathPool final : PlainMagic {
    DeathPool()
        : PlainMagic(Row(SPELL_MAGIC::DeathPool, UnitEnemy, RESULT::Damage,
                         {.Mana = 80, .Range = 1, .CoolDown = 3, .Unlock = 3})) {
        m_Number = {Scaled(150), Scaled(8)};
        // No upgrade index is set for this entry, because it changes the damage per stack and not
        // the whole amount. GetAmount reads it directly as upgrade 0.
        m_NumberUpgrade = {Scaled(4)};
        m_Animation = {MagicEffect("Undead/DeathPool", {0, 60}).Lasting(1)};
        m_SpellAudio = {"Undead/Sound_Undead_DeathPool"};
    }

    // The damage is number 0 plus a share for the plague on the target. Leaving scaling aside, 3
    // stacks give 150 + 8 * 3 = 174, and with the upgrade 150 + (8 + 4) * 3 = 186. A target
    // without plague takes number 0 alone. The upgrade is that of the caster's player, while the
    // stacks are read from the target.
    int GetAmount(const MagicHit& hit) const override {
        const int perStack = GetNumber(1, hit.Level) + GetNumberUpgrade(hit.Caster.PlayerIndex(), 0, hit.Level);
        return GetNumber(0, hit.Level) + perStack * PlagueOn(hit.Target);
    }
};

// ---- Tombs ----

struct BigTomb final : BaseSpellMagic {
    BigTomb()
        : BaseSpellMagic(Row(SPELL_MAGIC::BigTomb, TileAll, RESULT::Nothing,
                             {.Mana = 20, .Range = 3, .CoolDown = 4, .Unlock = 2})) {
        // Here the number is a count of tombs and not damage. SpellStageUse adds the upgrade to
        // it.
        m_Number = {Scaled(14)};
        m_NumberUpgrade = {Scaled(8)};
        m_Animation = {MagicEffect("Undead/BigTomb").Lasting(0.5f)};
        m_SpellAudio = {"Undead/Sound_Undead_BigTomb"};
    }

    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        const int level = GetSpellLevel(playerIndex);
        const int count = GetNumber(0, level) + GetNumberUpgrade(playerIndex, 0, level);
        std::vector<RowCol> free = Ring(cell, m_Info.Range);
        // Cells with a tomb are dropped before the draw, so that no cell gets a second one and no
        // part of the count is lost on them.
        std::erase_if(free, HasTomb);
        // One set of data serves all the tombs of this cast, since they share the owner's colour
        // and the buried unit.
        ElementDataMapCreate data{ELEMENT_TYPE::Tomb, ColorOf(playerIndex)};
        data.DicData[BURIED_UNIT] = SKELETON;

        GameManagerAnimation& queue = GameManagerAnimation::Instance();
        // The cast effect is queued before the animations of the tombs, so that it comes ahead of
        // them.
        if (inVision) QueueCastDisplay(playerIndex, cell);
        // The draw gives up to count cells, so a crowded area yields fewer tombs. The list is
        // moved into the call and must not be read afterwards.
        for (const RowCol place : NormalFunction::GetRandomNumberFromList(std::move(free), count)) {
            BaseElement& tomb = MapGame::Current().InitElement(place, data);
            // The tomb is on the map already, and just its start animation waits in the queue. The
            // lambda holds a reference, so the tomb must still exist when the queue reaches it.
            queue.AddAnimation([&tomb] { tomb.OnAnimationStart({}, true); });
        }
        if (inVision) queue.AddInterval(RESULT_STEP_TIME);
    }
};

// Turns tombs into units.
struct Rising : UnitMagic {
    using UnitMagic::UnitMagic;

    // The targets are found by walking the map's elements instead of by target type, so the type
    // passed in is ignored. A tomb is offered if the team sees its cell and the derived magic's
    // CanRise agrees.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const override {
        const MapGame& map = MapGame::Current();
        const int team = TeamOf(playerIndex);
        std::vector<RowCol> cells;
        for (const BaseElement* element : map.AllElement()) {
            const RowCol cell = element->GetRowCol();
            if (element->Info().ElementType != ELEMENT_TYPE::Tomb) continue;
            if (map.Vision().IsTileInVision(team, cell) && CanRise(cell, team)) cells.push_back(cell);
        }
        return cells;
    }

    // Whether the tomb on the cell gives the team a unit.
    virtual bool CanRise(RowCol cell, int team) const = 0;

    // Raise checks nothing itself. Callers must know that the cell has a tomb and that the unit
    // may stand there. The tomb is removed first, so that the unit does not come to share the cell
    // with it.
    void Raise(int playerIndex, RowCol cell, const std::string& unitType) const {
        MapGame::Current().RemoveElementByType(cell, ELEMENT_TYPE::Tomb);
        PlaceUnit(playerIndex, cell, unitType);
    }
};

struct RiseUndead final : Rising {
    RiseUndead() : Rising(SPELL_MAGIC::RiseUndead, {.Mana = 75, .CoolDown = 3, .Unlock = 2}) {
        m_NumberUpgrade = {15};
        m_ManaUpgradeIndex = 0;
        m_Animation = {MagicEffect("Undead/RiseUndead", {0, -35}).Lasting(1)};
        m_SpellAudio = {"Undead/Sound_Undead_RiseUndead"};
    }

    // "" if nobody is known to lie there.
    static std::string GetBuried(RowCol cell) {
        // A cell may have no tomb at all. That case and a tomb without the key both end as an
        // empty name, so callers need a single test.
        const BaseElement* tomb = MapGame::Current().GetElementByType(cell, ELEMENT_TYPE::Tomb);
        return tomb ? tomb->DataVariable().DicData.GetOr(BURIED_UNIT) : "";
    }

    bool CanRise(RowCol cell, int team) const override {
        const std::string buried = GetBuried(cell);
        // The empty name has to leave here, before it is used for the lookup in ConfigUnit.
        if (buried.empty()) return false;
        const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(buried);
        // The ground is tested for the kind of the buried unit, as that is what will stand there.
        // Heroes and units of other races stay buried.
        return row.Race == "Undead" && !row.IsHero && IsFreeGround(cell, team, row.UnitKind);
    }

    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        // The name is a copy of its own. Raise removes the tomb that holds the original, so a
        // reference into the tomb's data would not last. Race and ground are not tested again
        // here; they were settled by CanRise when the targets were listed.
        const std::string buried = GetBuried(cell);
        if (buried.empty()) return;
        if (inVision) QueueCastDisplay(playerIndex, cell);
        Raise(playerIndex, cell, buried);
    }
};

struct BigRise final : Rising {
    BigRise() : Rising(SPELL_MAGIC::BigRise, {.Mana = 70, .Range = 1, .CoolDown = 3, .Unlock = 3}) {
        m_NumberUpgrade = {10, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Undead/BigRise").Lasting(1.8f)};
        m_SpellAudio = {"Undead/Sound_Undead_BigRise"};
    }

    // What lies in the tomb does not matter, since a skeleton rises in any case. A tomb without a
    // known unit is therefore good enough.
    bool CanRise(RowCol cell, int team) const override { return HasTomb(cell) && IsFreeGround(cell, team); }

    // These are the cells within range whose tombs can rise now. Erasing keeps the order of
    // DiscFromRim, and the tombs rise in that order.
    std::vector<RowCol> GetEffectTileList(int playerIndex, RowCol cell) const {
        std::vector<RowCol> cells = DiscFromRim(cell, m_Info.Range);
        std::erase_if(cells, [&](RowCol at) { return !CanRise(at, TeamOf(playerIndex)); });
        return cells;
    }

    // The cast counts as seen if one of the rising tombs is seen, even when the cell aimed at is
    // hidden. With no tomb to raise the answer is false.
    bool CheckSpellInVision(int playerIndex, RowCol cell) const override {
        return std::ranges::any_of(GetEffectTileList(playerIndex, cell), IsSeen);
    }

    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        if (inVision) QueueCastDisplay(playerIndex, cell);
        // The list is made once, before the first skeleton changes the map, which is why CanRise
        // is asked again inside the loop.
        for (const RowCol tomb : GetEffectTileList(playerIndex, cell)) {
            // The skeleton before may have opened a chest, and its guards may stand here now.
            if (CanRise(tomb, TeamOf(playerIndex))) Raise(playerIndex, tomb, SKELETON);
        }
    }
};

}  // namespace

// The list follows the Unlock terms, from the magic without one up to those with 3, and not the
// order of the structs above. The structs are local to this file, so a new one has to be added
// here to be usable elsewhere.
void RegisterUndead(ManagerSpellMagic& registry) {
    registry.Add<UndeadCurse, Frighten, CorpseBomb, PoisonFog, BigTomb, CityCurse, RiseUndead, DeathPool, BigRise>();
}

}  // namespace magic
