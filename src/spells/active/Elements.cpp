// The skills of the elementals, and of the hero who takes the elements in.

#include "spells/framework/Elements.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperBuilding.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/Summon.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;
using enum UPGRADE_UNIT_SPE;

// ---- Elementals ----

struct ElementAttackFire final : Strike {
    ElementAttackFire() : Strike(SPELL_ACTIVE::ElementAttackFire, 2, Spe1, {Scaled(120)}) {
        // The rate is built from number 0 plus the share of the damage upgrade, so changing the
        // number in the constructor call moves the base for upgraded and plain casters alike.
        m_DamageRate = Number(0) + Upgrade(ElementFire_ElementAttackFire_Damage);
        // The upgrade holds a positive saving; the minus sign turns it into a shorter wait.
        m_CoolDownBonus = -Upgrade(ElementFire_ElementAttackFire_CoolDown);
        Gives(BUFF_TYPE::ElementAttackFire);
        m_Buff.ByUpgrade = {{ElementFire_ElementAttackFire_Buff, BUFF_TYPE::ElementAttackFire2}};
    }
};

struct ElementAttackWater final : Strike {
    ElementAttackWater() : Strike(SPELL_ACTIVE::ElementAttackWater, 2, Spe1, {Scaled(90)}) {
        m_DamageRate = Number(0) + Upgrade(ElementWater_ElementAttackWater_Damage);
        m_CoolDownBonus = -Upgrade(ElementWater_ElementAttackWater_CoolDown);
        Gives(BUFF_TYPE::ElementAttackWater);
        // This pair names the buff for a caster who has learned the upgrade. The buff given one
        // line above serves the others.
        m_Buff.ByUpgrade = {{ElementWater_ElementAttackWater_Turn, BUFF_TYPE::ElementAttackWater2}};
    }
};

struct ElementAttackEarth final : Strike {
    ElementAttackEarth() : Strike(SPELL_ACTIVE::ElementAttackEarth, 5, Spe1, {Scaled(70)}) {
        m_DamageRate = Number(0) + Upgrade(ElementEarth_ElementAttackEarth_Damage);
        m_CoolDownBonus = -Upgrade(ElementEarth_ElementAttackEarth_CoolDown);
        Gives(BUFF_TYPE::ElementAttackEarth);
        m_Buff.ByUpgrade = {{ElementEarth_ElementAttackEarth_Turn, BUFF_TYPE::ElementAttackEarth2}};
    }
};

struct ElementAttackAir final : Strike {
    ElementAttackAir() : Strike(SPELL_ACTIVE::ElementAttackAir, 1, Spe1, {Scaled(80)}) {
        // Air has no damage upgrade. Its first upgrade goes into the morale part of the blow, so
        // the rate is left as the base class sets it.
        m_MoraleConstant = Upgrade(ElementAir_ElementAttackAir_Morale);
        m_CoolDownBonus = -Upgrade(ElementAir_ElementAttackAir_CoolDown);
        Gives(BUFF_TYPE::ElementAttackAir);
        m_Buff.ByUpgrade = {{ElementAir_ElementAttackAir_BuffMove, BUFF_TYPE::ElementAttackAir2}};
    }
};

// For number 0 gold and with a palace of level number 1, two different elementals become one on the caster's cell.
struct ElementMix final : Vanishing {
    static inline const std::string PREFIX = "Element";

    ElementMix()
        : Vanishing({.SpellType = SPELL_ACTIVE::ElementMix,
                     .TargetType = UnitFriend,
                     .CoolDown = 1,
                     .NeedAttackTime = true,
                     .Animation = UNIT_ANIMATION::Attack},
                    {50, 2}) {}

    // Builds the unit type by walking ELEMENTS, so the names are joined in table order and it
    // makes no difference which of the two casts. Two units of the same element match in a single
    // round, the count stays at 1 and the result is empty. A unit whose type is not the prefix
    // plus one element name, such as one already fused, adds nothing to the count.
    static std::optional<std::string> GetFusedType(const BaseUnit& first, const BaseUnit& second) {
        std::string fused = PREFIX;
        int count = 0;
        for (const Element& element : ELEMENTS) {
            const std::string type = PREFIX + std::string(element.Name);
            if (first.Info().UnitType != type && second.Info().UnitType != type) continue;
            fused += element.Name;
            ++count;
        }
        return count == 2 ? std::optional(fused) : std::nullopt;
    }

    // The price and the palace level are read at level 0, so they do not grow with the caster.
    // Exactly 50 gold and palace level 2 are enough.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return PlayerOf(unit.PlayerIndex()).GetResource(GAME_RESOURCE::Gold) >= GetNumber(0, 0) &&
               HelperBuilding::GetPalaceLevel(unit.PlayerIndex()) >= GetNumber(1, 0) &&
               Vanishing::GetSpellCanBeUse(unit);
    }

    bool CheckSpellTargetTile(const BaseUnit& unit, RowCol cell) const override {
        const BaseUnit* partner = MapGame::Current().GetUnitInRowCol(cell);
        // The null test must come first, because the later terms dereference the partner. Passing
        // this check is what lets SpellStageUse dereference the unit on the cell and take the
        // value of the fused type without testing again.
        return partner && partner->PlayerIndex() == unit.PlayerIndex() && GetFusedType(unit, *partner);
    }

    // Takes one part out of play in a fixed order: off the map, onto the list of the dead, and
    // then the event. Whatever answers the event therefore finds the cell already vacated, and may
    // fill it, which is why FindRoom looks again.
    static void Dissolve(BaseUnit& part, BaseUnit& caster) {
        MapGame& map = MapGame::Current();
        if (!map.IsOnMap(part)) return;  // the first one's end may have taken the second along
        map.RemoveUnit(part);
        map.AddDeadObject(part);
        part.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead,
                              {.Producer = &caster, .Consumer = &part, .TargetPos = part.GetRowCol()});
    }

    // The caster's cell, unless its end has called somebody up there.
    static std::optional<RowCol> FindRoom(const BaseUnit& caster, RowCol partnersCell, const std::string& fused) {
        // The caster has left the map by now but still knows its cell. The search goes from there
        // to the partner's cell, and last to a random empty tile near the caster that suits the
        // fused type.
        const RowCol cell = caster.GetRowCol();
        if (!HelperMap::IsTileHaveUnit(cell, true)) return cell;
        // The kind is looked up for the fused type and not for either part, since it is the new
        // unit that has to stand on the ground.
        const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(fused).UnitKind;
        if (IsFreeGround(partnersCell, caster.Team(), kind)) return partnersCell;
        return HelperMap::GetRandomEmptyNearTileForUnit(caster.Team(), cell, fused);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        GameControlBase& game = CurrentGame();
        BaseUnit& partner = *MapGame::Current().GetUnitInRowCol(*cell);
        // The fused type is settled while both parts still stand on the map. Value throws on an
        // empty result, so the target must have passed CheckSpellTargetTile.
        const UnitDataMapCreate data = ServantOf(unit, GetFusedType(unit, partner).value());

        // Gold is paid by adding the negative of number 0, here 50, before the parts dissolve.
        game.Player.GetPlayerObject(unit.PlayerIndex()).AddResource(GAME_RESOURCE::Gold, -GetNumber(0, 0));
        Dissolve(unit, unit);
        Dissolve(partner, unit);
        if (unit.PlayerIndex() == game.Player.GetHumanPlayerIndex()) game.Stage.UnSelectTarget();
        if (inVision) QueueEffect(unit, {unit.GetRowCol(), *cell});
        // Both objects are still needed below and by the queued effect, so their removal waits in
        // the animation queue. The lambda holds references, and so neither unit may be destroyed
        // before it has run.
        GameManagerAnimation::Instance().AddAnimation([&unit, &partner] {
            unit.RemoveSelf();
            partner.RemoveSelf();
        });
        const std::optional<RowCol> room = FindRoom(unit, *cell, data.UnitType);
        // Without a cell no fused unit is created, and nothing further is queued.
        if (!room) return;

        BaseUnit& fused = MapGame::Current().InitUnit(*room, data);
        // The new unit's turn counts as over at once, so the fusion does not yield a fresh turn.
        fused.SetTurnOver(true);
        if (inVision) QueueFadeIn(fused);
        QueueAppearance(fused);
    }
};

// ---- The void ----

struct ElementAttackVoid final : Strike {
    ElementAttackVoid() : Strike(SPELL_ACTIVE::ElementAttackVoid, 3, Spe1, {Scaled(100), Scaled(20)}) {}

    // Taking the numbers as 100 and 20, a caster with three elements strikes at 100 + 3 * 20 =
    // 160, and one with none at 100.
    int GetDamageRate(const SpellHit& hit) const override {
        return GetNumber(0, hit.Level) + CountElements(hit.Caster) * GetNumber(1, hit.Level);
    }

    // The blow carries one ailment per element mark found on the caster, so several can land
    // together. A caster without marks gets an empty attempt.
    ActionAttempt GetSpellAttemptBuff(const SpellHit& hit) const override {
        ActionAttempt attempt;
        for (const Element& element : ELEMENTS) {
            if (hit.Caster.CheckSpell(element.Mark)) attempt.Add(BuffFor(hit, element.Ailment));
        }
        return attempt;
    }
};

// Takes in an element for good: one from the start and another every five levels. Nothing else stands in its way.
struct Absorbing : Vanishing {
    static constexpr int LEVELS_PER_ELEMENT = 5;

    Absorbing(SPELL_ACTIVE id, SPELL_PASSIVE mark, BUFF_TYPE buff)
        : Vanishing({.SpellType = id,
                     .TargetType = Self,
                     .ResultType = SPELL_RESULT_TYPE::Buff,
                     .CoolDown = 1,
                     .Animation = UNIT_ANIMATION::Attack}),
          m_Mark(mark) {
        Gives(buff);
    }

    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        // The division drops the remainder. At level 4 it gives 0, which allows a first element
        // but not a second; level 5 gives 1 and allows the second; the fourth needs level 15. The
        // base check is deliberately not called.
        return !unit.CheckSpell(m_Mark) && unit.DataVariable().Level / LEVELS_PER_ELEMENT >= CountElements(unit);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        // The old buffs go first, so that the one given by the base stage below is not swept away
        // with them.
        unit.CleanAllBuff();
        // From here on GetSpellCanBeUse refuses this element for the unit, and CountElements can
        // take the new mark into account.
        unit.AddSpell(m_Mark);
        Vanishing::SpellStageUse(unit, cell, inVision);
        if (!inVision) return;
        GameManagerAnimation::Instance().AddAnimation([this] { PlayAudio(m_SpellAudio); });
        QueueFadeIn(unit);
        QueueEffect(unit, {unit.GetRowCol()});
    }

    // Serves both as the lasting sign of the element and as the lock against taking it in twice.
    SPELL_PASSIVE m_Mark;
};

struct ElementVoidFire final : Absorbing {
    ElementVoidFire()
        : Absorbing(SPELL_ACTIVE::ElementVoidFire, SPELL_PASSIVE::ElementFire, BUFF_TYPE::ElementVoidFire) {}
};

struct ElementVoidWater final : Absorbing {
    ElementVoidWater()
        : Absorbing(SPELL_ACTIVE::ElementVoidWater, SPELL_PASSIVE::ElementWater, BUFF_TYPE::ElementVoidWater) {}
};

struct ElementVoidEarth final : Absorbing {
    ElementVoidEarth()
        : Absorbing(SPELL_ACTIVE::ElementVoidEarth, SPELL_PASSIVE::ElementEarth, BUFF_TYPE::ElementVoidEarth) {}
};

struct ElementVoidAir final : Absorbing {
    ElementVoidAir() : Absorbing(SPELL_ACTIVE::ElementVoidAir, SPELL_PASSIVE::ElementAir, BUFF_TYPE::ElementVoidAir) {}
};

}  // namespace

void RegisterElements(ManagerSpellActive& registry) {
    // The skill types are local to this file, so a new one stays out of reach until it is listed
    // here. Absorbing is left out, being a base that cannot be built without its arguments.
    registry.Add<ElementAttackFire, ElementAttackWater, ElementAttackEarth, ElementAttackAir, ElementMix,
                 ElementAttackVoid, ElementVoidFire, ElementVoidWater, ElementVoidEarth, ElementVoidAir>();
}

}  // namespace active
