// The magics of the Steam race.

#include "game/GameManagerAnimation.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/magic/PlainMagic.h"

namespace magic {
namespace {

using enum SPELL_TARGET_TYPE;

// The units of other teams in the caster's sight, hidden ones too.
std::vector<BaseUnit*> GetEnemiesInSight(int playerIndex) {
    // Works on a copy of the list, so the erasing leaves the map's units alone. The pointers still
    // refer to the map's units and are not owned here. Vision is tested for the cell and not for
    // the unit, which is how hidden units stay in.
    const MapGame& map = MapGame::Current();
    std::vector<BaseUnit*> units = map.AllUnit();
    std::erase_if(units, [&map, team = TeamOf(playerIndex)](const BaseUnit* unit) {
        return unit->Team() == team || !map.Vision().IsTileInVision(team, unit->GetRowCol());
    });
    return units;
}

// ---- Shells ----

struct Shell : PlainMagic {
    Shell(SPELL_MAGIC id, Terms terms, SpellNumber damage)
        : PlainMagic(Row(id, UnitEnemy, RESULT::Damage, terms), {damage}) {
        // Row has just set magic damage for the Damage result, so the type is replaced afterwards,
        // in the body.
        m_Info.DamageType = DAMAGE_TYPE::Seige;
    }
};

// Sets its whole area on fire.
struct FireShell : Shell {
    using Shell::Shell;

    // The hits come first and the fire after them. The fire goes to every cell of the disc,
    // whether or not a target stood there, and is laid for unseen casts too.
    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        Shell::SpellStageUse(playerIndex, cell, inVision);
        for (const RowCol place : DiscFromRim(cell, m_Info.Range))
            AddFireToPosition(playerIndex, place, GetSpellLevel(playerIndex));
    }
};

struct BurningShell final : FireShell {
    BurningShell() : FireShell(SPELL_MAGIC::BurningShell, {.Mana = 20, .CoolDown = 2}, Scaled(30)) {
        // Both upgrades lower down the list are tied to their use by index: 5 to mana, 1 to the
        // cooldown. The damage has no upgrade.
        m_NumberUpgrade = {5, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Steam/BurningShell", {0, -20}).Lasting(1.2f)};
        m_SpellAudio = {"Steam/Sound_Steam_BurningShell"};
    }
};

struct Bombardment final : FireShell {
    Bombardment()
        : FireShell(SPELL_MAGIC::Bombardment, {.Mana = 50, .Range = 1, .CoolDown = 3, .Unlock = 1}, Scaled(50)) {
        // No word buff is set, so the shell deals damage and lays fire, and gives this buff only
        // to casters with the upgrade.
        m_UpgradedBuff = BUFF_TYPE::Bombardment;
        m_NumberUpgrade = {25};
        m_Animation = {MagicEffect("Steam/Bombardment").Sized(0.75f).Lasting(2)};
        m_SpellAudio = {"Steam/Sound_Steam_Bombardment"};
    }
};

struct NuclearBomb final : Shell {
    // Built on Shell and not on FireShell, so the widest of the shells leaves no fire behind.
    NuclearBomb() : Shell(SPELL_MAGIC::NuclearBomb, {.Mana = 90, .Range = 2, .CoolDown = 3, .Unlock = 3}, Scaled(200)) {
        // Base and upgrade are both scaled, and the amount index adds them together for the
        // damage.
        m_NumberUpgrade = {Scaled(100)};
        m_AmountUpgradeIndex = 0;
        m_Animation = {MagicEffect("Steam/NuclearBomb", {0, -20}).Lasting(2).Unposed()};
        m_SpellAudio = {"Steam/Sound_Steam_NuclearBomb"};
    }
};

// ---- Light, fire and smoke ----

// Exposes the hidden enemies in its area, and leaves a flare that lights the place.
struct Flare final : BaseSpellMagic {
    Flare()
        : BaseSpellMagic(
              Row(SPELL_MAGIC::Flare, TileAll, RESULT::Buff, {.Mana = 15, .Range = 4, .CoolDown = 2, .Unlock = 1}),
              {4, 2}) {
        // The flare may be cast on any tile. This type and the AI's own list of cells below narrow
        // the choice for the AI alone.
        m_Info.TargetTypeAI = UnitEnemy;
        m_NumberUpgrade = {1};
        m_CoolDownUpgradeIndex = 0;
        m_SpellAudio = {"Human/Sound_Human_FlareBomb"};
    }

    // The AI aims straight at the cells of hidden enemies, so with none in its sight it gets no
    // target. A player may still light an empty place.
    std::vector<RowCol> GetSpellTargetTileForAI(int playerIndex) const override {
        std::vector<RowCol> cells;
        for (const BaseUnit* enemy : GetEnemiesInSight(playerIndex)) {
            if (enemy->IsInvisible()) cells.push_back(enemy->GetRowCol());
        }
        return cells;
    }

    // The target type is a tile, so the targets are looked up here: hidden enemies in the area.
    // Enemies in plain view are left out, as there is nothing to reveal.
    ObjectList GetTargetAll(int playerIndex, RowCol cell) const override {
        return HiddenEnemiesOn(GetArea(cell), TeamOf(playerIndex));
    }

    // Relies on GetTargetAll for its targets, which must be units. A Buff magic without a word
    // buff, it answers with a reveal instead.
    ActionAttempt GetSpellAttemptBuff(const MagicHit& hit) const override {
        return Reveal(ATTEMPT_CAST_TYPE::Magic, hit.Caster, *hit.Target.AsUnit(), hit.Level);
    }

    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        BaseSpellMagic::SpellStageUse(playerIndex, cell, inVision);
        // The flare is laid with level 0 and not with the caster's. It stays whether or not the
        // base stage found anybody to reveal.
        PlaceElement(ELEMENT_TYPE::FlareBomb, cell, ColorOf(playerIndex), 0);
        if (inVision) GameManagerAnimation::Instance().AddInterval(RESULT_STEP_TIME);
    }
};

// Makes big fires of the small ones in its area, whoever laid them.
struct Oil final : BaseSpellMagic {
    // Serves both the search for targets and the change itself, so a new pair needs an entry here
    // and nothing more. No big fire may also be listed as a small one further down, or a single
    // cast would take it two steps.
    static constexpr std::pair<ELEMENT_TYPE, ELEMENT_TYPE> SMALL_AND_BIG[] = {
        {ELEMENT_TYPE::Fire_1, ELEMENT_TYPE::Fire_2}, {ELEMENT_TYPE::Fire_3, ELEMENT_TYPE::Fire_4}};

    Oil()
        : BaseSpellMagic(
              Row(SPELL_MAGIC::Oil, Spe, RESULT::Nothing, {.Mana = 35, .Range = 2, .CoolDown = 3, .Unlock = 2})) {
        m_Number = {Scaled(100)};
        m_NumberUpgrade = {10, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Steam/Oil")};
        m_SpellAudio = {"Steam/Sound_Steam_Oil"};
    }

    // Any small fire in the team's vision is a target, with no look at its owner. Big fires are
    // not, though they may lie within the area.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const override {
        const MapGame& map = MapGame::Current();
        std::vector<RowCol> cells;
        for (const BaseElement* element : map.AllElement()) {
            const auto isIt = [element](const auto& fires) { return fires.first == element->Info().ElementType; };
            const RowCol cell = element->GetRowCol();
            if (std::ranges::any_of(SMALL_AND_BIG, isIt) && map.Vision().IsTileInVision(TeamOf(playerIndex), cell))
                cells.push_back(cell);
        }
        return cells;
    }

    // The chosen cell only sets the centre: small fires within range 2 of it change too, including
    // those the team does not see.
    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        MapGame& map = MapGame::Current();
        if (inVision) QueueCastDisplay(playerIndex, cell);
        for (const RowCol place : DiscFromRim(cell, m_Info.Range)) {
            for (const auto& [small, big] : SMALL_AND_BIG) {
                // Both pairs are tried on a cell, so two small fires of different kinds there
                // would both grow. Cells without fire are passed over and none is lit.
                if (!map.GetElementByType(place, small)) continue;
                // The small fire goes before the big one comes, so the two never share the cell.
                map.RemoveElementByType(place, small);
                // The big fire takes the default colour, not the caster's, but its level is that
                // of the caster.
                PlaceElement(big, place, PLAYER_COLOR::Default, GetSpellLevel(playerIndex));
            }
        }
    }
};

struct Smoke final : ElementMagic {
    Smoke()
        : ElementMagic(SPELL_MAGIC::Smoke, ELEMENT_TYPE::Smoke, {.Mana = 50, .Range = 1, .CoolDown = 3, .Unlock = 2},
                       {9, Scaled(50)}) {
        // The smoke itself may go on any tile; this makes the AI look for enemies to lay it on.
        m_Info.TargetTypeAI = UnitEnemy;
        m_NumberUpgrade = {10, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_SpellAudio = {"Steam/Sound_Steam_Smoke"};
    }
};

// ---- Machines ----

struct Airdrop : UnitMagic {
    // The machines share one effect and one sound, set here, so a change affects both. A machine
    // that needs its own can set them again in its constructor.
    Airdrop(SPELL_MAGIC id, Terms terms) : UnitMagic(id, terms) {
        m_Animation = {MagicEffect("Steam/Scarecrow").Lasting(1.6f)};
        m_SpellAudio = {"Steam/Sound_Steam_Scarecrow"};
    }
};

struct Scarecrow final : Airdrop {
    Scarecrow() : Airdrop(SPELL_MAGIC::Scarecrow, {.Mana = 35, .CoolDown = 3, .Unlock = 1}) {
        m_NumberUpgrade = {10, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
    }

    // Turns the usual rule round: the sites lie next to enemies, not next to the caster's units.
    // The caster's team must see both the enemy's cell and the site.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const override {
        return GetSitesAround(GetEnemiesInSight(playerIndex), TeamOf(playerIndex));
    }
};

struct Radar final : Airdrop {
    Radar() : Airdrop(SPELL_MAGIC::Radar, {.Mana = 65, .CoolDown = 4, .Unlock = 2}) {
        // Added at the end, so that number 0 stays the unit's level and these become numbers 1 to
        // 3.
        m_Number.insert(m_Number.end(), {2, 1, 20});  // those of its aura
        m_NumberUpgrade = {2};
        // Entry 0 of the upgrades belongs to the cooldown here, while for the scarecrow it belongs
        // to mana.
        m_CoolDownUpgradeIndex = 0;
    }
};

struct Overload final : PlainMagic {
    Overload()
        : PlainMagic(Row(SPELL_MAGIC::Overload, UnitFriend, RESULT::Buff, {.Mana = 60, .CoolDown = 3, .Unlock = 3})) {
        m_WordBuff = BUFF_TYPE::Overload;
        // Replaces the plain buff for a caster with the upgrade, so the friend gets one of the two
        // and not both.
        m_UpgradedBuff = BUFF_TYPE::OverloadUp;
        m_Animation = {MagicEffect("Steam/Overload", {-5, -20}).Lasting(1)};
        m_SpellAudio = {"Steam/Sound_Steam_Overload"};
    }
};

}  // namespace

// Shell, FireShell and Airdrop are bases and are not registered. A new magic of this race has to
// be added to the list.
void RegisterSteam(ManagerSpellMagic& registry) {
    registry.Add<BurningShell, Flare, Scarecrow, Bombardment, Oil, Smoke, Radar, Overload, NuclearBomb>();
}

}  // namespace magic
