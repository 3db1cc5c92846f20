// The skills of the hero who makes units out of the souls of the slain, and uses them up again.

#include <variant>

#include "core/NormalFunction.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "objects/ManagerUnitData.h"
#include "progress/ConfigChallenge.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/active/Skill.h"
#include "spells/framework/Summon.h"
#include "upgrades/ConfigUpgradeHero.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;

// The stack of this buff on the caster is the store of souls. The skills below compare the stack
// with their price before they can be used or aimed, and take the price off with a buff attempt of
// negative stack on the caster itself.
constexpr BUFF_TYPE SOUL = BUFF_TYPE::MageCreatorSoul;

// The row is looked up by unit type alone, so two units of one type have the same population here
// and cost the same number of souls.
const UnitDataConstant& RowOf(const BaseUnit& unit) {
    return ConfigUnit::Instance().GetUnitConstantData(unit.Info().UnitType);
}
int PopulationOf(const BaseUnit& unit) { return RowOf(unit).GetAttribute(GAME_ATTRIBUTE::Population); }
// CreateUnit sets this mark on what it makes; UnitBomb and GiveUnitSpell look for it when they
// choose what to use up.
bool IsConjured(const BaseUnit& unit) { return unit.CheckSpell(SPELL_PASSIVE::VirtualUnit); }

// Spends no attack, and makes nothing but its own attempt.
struct Conjuring : Skill {
    // The numbers go on to Skill and are read back with GetNumber(index, level). The skills here
    // read their soul prices at level 0, so a price does not change with the level of the caster.
    Conjuring(SPELL_ACTIVE id, SPELL_TARGET_TYPE target, SpellNumbers numbers)
        : Skill({.SpellType = id, .TargetType = target, .CoolDown = 1, .Animation = Spe1}, std::move(numbers)) {
        m_AnimationHurt = {MagicEffect("Undead/RiseUndead", {0, -35}).Lasting(1)};
        m_SpellAudio = {"Undead/Sound_Undead_RiseUndead"};
    }
};

// A random unit that can stand on the cell, for number 0 souls.
struct CreateUnit final : Conjuring {
    static constexpr int FOR_GOOD = 999;  // turns

    CreateUnit() : Conjuring(SPELL_ACTIVE::CreateUnit, TileEmpty, {6}) {}

    // Walks through the whole unit table and keeps the types that could be placed on this cell for
    // this team. The ground is tested for each row because the answer depends on the kind of unit.
    // The list can be empty, and the caller has to deal with that.
    static std::vector<std::string> GetCandidates(RowCol cell, int team) {
        std::vector<std::string> types;
        for (const auto& [type, row] : ConfigUnit::Instance().GetDicUnit()) {
            if (row.IsAncient || row.IsHero || type == "DeathKnightPhantom" || type == "CorvinPhantom") continue;
            // A type of population 0 would add nothing to the rate of UnitBomb, and GetSourceUnit
            // would pass it over.
            if (row.GetAttribute(GAME_ATTRIBUTE::Population) != 0 && IsFreeGround(cell, team, row.UnitKind))
                types.push_back(type);
        }
        return types;
    }

    // With number 0 at 6, a caster with 5 souls is refused and one with 6 goes on to the common
    // checks.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        return unit.GetBuffStackForBuff(SOUL) >= GetNumber(0, 0) && Conjuring::GetSpellCanBeUse(unit);
    }

    // Judges the cell only in general. Whether a certain kind of unit can stand there is left to
    // GetCandidates.
    bool CheckSpellTargetTile(const BaseUnit& unit, RowCol cell) const override {
        return MapGame::Current().GetTileType(cell) != TILE_TYPE::Mountain &&
               !HelperMap::IsCityBlock(cell, unit.Team());
    }

    // Tells only of the price, -6 souls on the caster. The new unit is not part of the attempt,
    // since its type is not drawn before SpellStageUse.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim) const override {
        return GetAttemptBuff(unit, unit, 0, SOUL, -GetNumber(0, 0));
    }

    // The cell must be set. The unit has to be on the map before it can get its mark and its buff,
    // so InitUnit comes first and the effects are queued last.
    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        const std::vector<std::string> types = GetCandidates(*cell, unit.Team());
        // Without a candidate nothing is made, and the stage of the base class is left out as
        // well.
        if (types.empty()) return;
        UnitDataMapCreate data = ServantOf(unit, NormalFunction::GetRandomFromList(types));
        data.ArrayItem = CopySummonItems(unit);

        BaseUnit& conjured = MapGame::Current().InitUnit(*cell, data);
        conjured.AddSpell(SPELL_PASSIVE::VirtualUnit);
        conjured.AddBuff({.BuffType = BUFF_TYPE::MageCreatorNoHeal,
                          .PlayerIndex = unit.PlayerIndex(),
                          .Turn = FOR_GOOD,
                          .Stack = 1});
        // The effect belongs to the aimed cell, while the base class below is given the caster's
        // own cell.
        if (inVision) QueueEffect(unit, {*cell});
        QueueAppearance(conjured);
        Conjuring::SpellStageUse(unit, unit.GetRowCol(), inVision);
    }
};

// Blows up a conjured friend. Each point of its population costs a soul and adds number 1 to the rate.
struct UnitBomb final : Strike {
    UnitBomb() : Strike(SPELL_ACTIVE::UnitBomb, 1, Spe2, {Scaled(30), Scaled(10)}) {
        m_Info.TargetType = UnitFriend;
        m_TargetTest = IsConjured;
        m_AnimationHurt = {ActiveEffect("Nature/LightBomb", {0, -60}).After(0.3f)};
        m_SpellAudio = {"Steam/Sound_Steam_FireShellSingle", 0.3f};
    }

    // Price and damage both rest on this, so the bomb must still stand on its cell when they are
    // worked out. Without a cell or a unit the size is 0.
    static int GetSize(Aim cell) {
        const BaseUnit* bomb = cell ? MapGame::Current().GetUnitInRowCol(*cell) : nullptr;
        return bomb ? PopulationOf(*bomb) : 0;
    }
    // The other targets come from the ring around the aimed cell, so the cell is enough to tell
    // the bomb from its victims.
    static bool IsBomb(const SpellHit& hit) { return hit.Target.GetRowCol() == hit.Cell; }

    // The price depends on the unit aimed at, so it is tested here and not in GetSpellCanBeUse: 4
    // souls are enough for a population of 4, but not for 5.
    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        return consumer.Team() == producer.Team() && Strike::GetSpellCanAttack(producer, consumer) &&
               producer.GetBuffStackForBuff(SOUL) >= PopulationOf(consumer);
    }

    // The bomb has to be among the targets, or the lethal damage of GetDamageConstant would have
    // nobody to fall on. It goes in last, after the enemies around it.
    ObjectList GetTargetAll(const BaseUnit& unit, Aim cell) const override {
        if (!cell) return {};
        ObjectList targets = EnemiesOn(Ring(*cell), unit.Team());
        if (const BaseMapObject* bomb = GetTargetSingle(unit, cell)) targets.push_back(bomb);
        return targets;
    }

    // If the two numbers stand at 30 and 10, a bomb of population 3 gives each enemy a rate of 30
    // + 3 * 10 = 60. The bomb gets rate 0 and dies by the constant alone.
    int GetDamageRate(const SpellHit& hit) const override {
        return IsBomb(hit) ? 0 : GetNumber(0, hit.Level) + GetSize(hit.Cell) * GetNumber(1, hit.Level);
    }
    int GetDamageConstant(const SpellHit& hit) const override { return IsBomb(hit) ? LETHAL_DAMAGE : 0; }

    // The price is added once for the whole blast, however many enemies it hits.
    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        ActionAttempt attempt = Strike::GetAttempt(unit, cell);
        attempt.Add(GetAttemptBuff(unit, unit, 0, SOUL, -GetSize(cell)));
        return attempt;
    }
};

// The spells that a unit has by its type, its items, its owner's upgrades and picks, its hero board or its fate.
class OwnSpells {
public:
    // Gathers everything into one list. A spell can get in twice, which does not matter as the
    // list is only searched. Build it before any spell is taken from the unit, because the
    // challenge picks are recognised by a spell that the unit still has.
    explicit OwnSpells(const BaseUnit& unit) {
        AddLists(RowOf(unit));
        // What the player has added can be filed under the unit's own type or under ALL_UNIT, so
        // both are looked up; either may be absent.
        for (const std::string& type : {unit.Info().UnitType, ManagerUnitData::ALL_UNIT}) {
            if (const UnitDataGame* added = ManagerUnitData::Instance().FindUnitData(unit.PlayerIndex(), type))
                AddLists(*added);
        }
        for (const std::optional<UnitGameItem>& item : unit.ItemArray()) {
            if (!item) continue;
            const ItemConfig& row = ConfigItem::Instance().GetItemConfig(item->ItemType);
            AddIfSet(row.SpellPassive, row.SpellPassiveSet, row.SpellAura, row.SpellAuraSet);
        }
        for (const UPGRADE_HERO_POINT point : unit.DataVariable().GetChosenHeroPoints()) {
            const UpgradeUnitHeroPoint& row = ConfigUpgradeHero::Instance().GetUpgradePoint(point);
            AddIfSet(row.SpellPassive, row.SpellAttribute);
        }
        // Only a pick of the hero challenge gives the first of its spells, so that one tells of the others.
        for (const auto& [key, pick] : ConfigHeroChallenge::DIC_WAVE_PASSIVE) {
            // The spell list of a pick must not be empty, as front() is read without a test.
            if (unit.CheckSpell(pick.ListSpell.front()))
                std::ranges::copy(pick.ListSpell, std::back_inserter(m_Spells));
        }
    }

    // The variant also compares which enum the id comes from, so an active and a passive spell
    // with the same underlying number are not taken for each other.
    template <class Id>
    bool Contains(Id spell) const {
        return std::ranges::find(m_Spells, AnySpell(spell)) != m_Spells.end();
    }

private:
    using AnySpell = std::variant<SPELL_ACTIVE, SPELL_PASSIVE, SPELL_ATTRIBUTE, SPELL_AURA>;

    void AddLists(const auto& row) {
        const auto add = [this](const auto& list) { m_Spells.insert(m_Spells.end(), list.begin(), list.end()); };
        add(row.SpellActiveList);
        add(row.SpellPassiveList);
        add(row.SpellAttributeList);
        add(row.SpellAuraList);
    }

    // Takes values that can be tested and dereferenced, and leaves out those that are not set. The
    // void() gives both branches of the conditional the same type.
    void AddIfSet(const auto&... spell) { ((spell ? m_Spells.push_back(*spell) : void()), ...); }

    // These are in the list before the constructor adds to it, so they count as own for any unit.
    // VirtualUnit is among them, so a conjured receiver stays conjured.
    std::vector<AnySpell> m_Spells{SPELL_PASSIVE::ChosenOne,     SPELL_PASSIVE::PunishOne,
                                   SPELL_PASSIVE::ChosenOneUp,   SPELL_PASSIVE::PunishOneUp,
                                   SPELL_PASSIVE::ChaosContract, SPELL_PASSIVE::OrderContract,
                                   SPELL_PASSIVE::VampireElder,  SPELL_PASSIVE::VirtualUnit};
};

// A conjured unit next to the caster dies, and a unit farther away gets the spells of its type in place of all that are
// not its own. Each point of the receiver's population costs number 0 souls, or number 1 for a hero.
struct GiveUnitSpell final : Conjuring {
    GiveUnitSpell() : Conjuring(SPELL_ACTIVE::GiveUnitSpell, UnitFriend, {2, 6}) {}

    // A receiver of population 3 costs 3 * 2 = 6 souls, a hero of population 3 costs 3 * 6 = 18.
    int GetNeedStack(const BaseUnit& receiver) const {
        return PopulationOf(receiver) * GetNumber(IsHero(receiver) ? 1 : 0, 0);
    }

    // Takes the first match in the order of the ring. GetAttempt and SpellStageUse each call it,
    // and on an unchanged map both get the same unit, so the one that dies is the one whose spells
    // are passed on. Units of an allied player do not count.
    static const BaseUnit* GetSourceUnit(const BaseUnit& unit) {
        for (const BaseUnit* other : UnitsOn(Ring(unit.GetRowCol()))) {
            if (other->PlayerIndex() == unit.PlayerIndex() && IsConjured(*other) && PopulationOf(*other) > 0)
                return other;
        }
        return nullptr;
    }

    // Asks only about the neighbours. The souls have to wait for GetSpellCanAttack, where the
    // receiver is known.
    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        const auto isSource = [&](const BaseUnit* other) {
            return other->PlayerIndex() == unit.PlayerIndex() && IsConjured(*other);
        };
        return std::ranges::any_of(UnitsOn(Ring(unit.GetRowCol())), isSource) && Conjuring::GetSpellCanBeUse(unit);
    }

    // The distance of at least 2 keeps the receiver out of the ring in which the source is sought,
    // so a unit cannot be both.
    bool GetSpellCanAttack(const BaseUnit& producer, const BaseUnit& consumer) const override {
        return consumer.PlayerIndex() == producer.PlayerIndex() &&
               producer.GetBuffStackForBuff(SOUL) >= GetNeedStack(consumer) &&
               HelperMap::GetDistance(producer.GetRowCol(), consumer.GetRowCol()) >= 2 &&
               Conjuring::GetSpellCanAttack(producer, consumer);
    }

    ActionAttempt GetAttempt(const BaseUnit& unit, Aim cell) const override {
        const BaseUnit* source = GetSourceUnit(unit);
        const BaseMapObject* receiver = GetTargetSingle(unit, cell);
        if (!source || !receiver) return {};
        ActionAttempt attempt =
            GetAttemptHealth(unit, *source, ATTEMPT_HEALTH_TYPE::Damage, DAMAGE_TYPE::Holy, LETHAL_DAMAGE);
        attempt.Add(GetAttemptBuff(unit, unit, 0, SOUL, -GetNeedStack(*receiver->AsUnit())));
        return attempt;
    }

    // The list of own spells and the copy of the unit's data are both made first: RemoveSpell
    // changes the unit, and the loops must not walk over lists that shrink under them.
    static void CleanAllOtherSpell(BaseUnit& unit) {
        const OwnSpells own(unit);
        const UnitDataVariable before = unit.DataVariable();
        for (const GameSpellActive& record : before.SpellActiveList) {
            const SPELL_ACTIVE spell = record.SpellType;
            // Common active spells stay even if no list of the unit names them. The other three
            // kinds have no such exception.
            if (!own.Contains(spell) && !ManagerSpellActive::Instance().GetInfo(spell).IsCommonSpell)
                unit.RemoveSpell(spell);
        }
        const auto clean = [&](const auto& records) {
            for (const auto& record : records) {
                if (!own.Contains(record.SpellType)) unit.RemoveSpell(record.SpellType);
            }
        };
        clean(before.SpellPassiveList);
        clean(before.SpellAttributeList);
        clean(before.SpellAuraList);
    }

    // Takes the spells from the row of the type, so what the source had from items or upgrades is
    // not passed on. A spell that the receiver already has is not added again.
    static void Teach(BaseUnit& unit, const UnitDataConstant& row) {
        const auto teach = [&unit](const auto& spells) {
            for (const auto spell : spells) {
                if (!unit.CheckSpell(spell)) unit.AddSpell(spell);
            }
        };
        teach(row.SpellActiveList);
        teach(row.SpellAttributeList);
        teach(row.SpellPassiveList);
        teach(row.SpellAuraList);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        const BaseUnit* source = GetSourceUnit(unit);
        const BaseMapObject* target = GetTargetSingle(unit, cell);
        if (!source || !target) return;
        BaseUnit& receiver = ToChange(*target->AsUnit());
        // Cleaning must come before teaching; the other way round, the new spells would count as
        // foreign and be removed at once.
        CleanAllOtherSpell(receiver);
        Teach(receiver, RowOf(*source));
        if (inVision) QueueEffect(unit, {*cell, source->GetRowCol()});
        Conjuring::SpellStageUse(unit, cell, inVision);
    }
};

}  // namespace

void RegisterConjurer(ManagerSpellActive& registry) { registry.Add<CreateUnit, UnitBomb, GiveUnitSpell>(); }

}  // namespace active
