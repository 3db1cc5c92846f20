// The magics of the Humans.

#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/magic/PlainMagic.h"

namespace magic {
namespace {

using enum SPELL_TARGET_TYPE;

struct HolyLight final : PlainMagic {
    HolyLight() : PlainMagic(Row(SPELL_MAGIC::HolyLight, UnitFriendInjury, RESULT::Heal, {.Mana = 15, .CoolDown = 1})) {
        // Number 0 is the health and number 1 the morale. The upgrade of 50 is added to the health
        // alone and, unlike the two base numbers, is not scaled.
        m_Number = {Scaled(100), Scaled(30)};
        m_NumberUpgrade = {50};
        m_AmountUpgradeIndex = 0;
        m_Animation = {ActiveEffect("Common/Heal", {0, -30}, ConfigMap::ZORDER_UNIT).Lasting(1.1f)};
        m_SpellAudio = {"Common/Sound_Common_Heal1"};
    }
};

struct GivePower final : PlainMagic {
    GivePower()
        : PlainMagic(Row(SPELL_MAGIC::GivePower, UnitFriend, RESULT::Buff, {.Mana = 25, .CoolDown = 2, .Unlock = 1})) {
        m_WordBuff = BUFF_TYPE::GivePower;
        // The buff has no numbers of its own here; the one upgrade number belongs to the mana
        // cost.
        m_NumberUpgrade = {10};
        m_ManaUpgradeIndex = 0;
        m_Animation = {MagicEffect("Human/GivePower", {0, -20}, ConfigMap::ZORDER_UNIT).Lasting(1)};
        m_SpellAudio = {"Human/Sound_Human_GivePower"};
    }
};

// Gives a castle the experience of number 0 turns.
struct RepairCity final : BaseSpellMagic {
    // Built on BaseSpellMagic with the result Nothing, since the effect is neither health nor a
    // buff. All of it happens in the magic's own use stage.
    RepairCity()
        : BaseSpellMagic(Row(SPELL_MAGIC::RepairCity, CityFriendHealth, RESULT::Nothing,
                             {.Mana = 35, .CoolDown = 4, .Unlock = 1})) {
        m_Number = {4};
        m_NumberUpgrade = {2};
        m_Animation = {MagicEffect("Human/RepairCity", {}, ConfigMap::ZORDER_TOP).Lasting(1.6f)};
        m_SpellAudio = {"Human/Sound_Human_RepairCity"};
    }

    // Makes its own list from the castles and ignores the target type passed in. A castle
    // qualifies if it is the caster's, lies in its team's vision and can still gain experience.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const override {
        const MapGame& map = MapGame::Current();
        std::vector<RowCol> cells;
        for (const BaseCity* castle : map.AllCastle()) {
            const RowCol cell = castle->GetRowCol();
            if (castle->PlayerIndex() == playerIndex && map.Vision().IsTileInVision(castle->Team(), cell) &&
                CheckTargetSingle(playerIndex, *castle)) {
                cells.push_back(cell);
            }
        }
        return cells;
    }

    // Camps gather no experience, and a castle at the highest level has no use for it.
    bool CheckTargetSingle(int, const BaseMapObject& target) const override {
        // A gain of 0 per turn would make the whole cast worth 0, so such cities are refused. The
        // level must be below the maximum of the current setting, which is read at each check and
        // not stored.
        return target.GetAttribute(GAME_ATTRIBUTE::CastleExpTurn) > 0 &&
               target.AsCity()->DataVariable().Level < CurrentSetting().AdvanceSet.MaxLevel;
    }

    // With the upgrade the castle gets 4 + 2 = 6 turns, so one that earns 50 a turn gains 300. The
    // cell must hold a city, which is so for the cells from GetSpellTargetTile.
    void SpellStageUse(int playerIndex, RowCol cell, bool inVision) const override {
        BaseCity& city = *MapGame::Current().GetCityInRowCol(cell);
        const int level = GetSpellLevel(playerIndex);
        const int turns = GetNumber(0, level) + GetNumberUpgrade(playerIndex, 0, level);
        const int exp = turns * city.GetAttribute(GAME_ATTRIBUTE::CastleExpTurn);
        // The experience is added before the vision test, so the state of the game is the same
        // whether or not the cast is seen. Moving it below the return would lose the gain for
        // unseen casts.
        city.AddExp(exp);
        if (!inVision) return;
        // The cast is queued before the label, so that the number follows the effect that explains
        // it.
        QueueCastDisplay(playerIndex, cell);
        QueueExpLabel(city, exp);
    }
};

struct Inspire final : PlainMagic {
    Inspire()
        : PlainMagic(Row(SPELL_MAGIC::Inspire, UnitFriend, RESULT::Heal,
                         {.Mana = 50, .Range = 2, .CoolDown = 2, .Unlock = 1})) {
        // Restores 80 health and 40 morale to the friends in range, the same at every level. The
        // upgrade raises the health to 130 and leaves the morale alone.
        m_Number = {80, 40};
        m_NumberUpgrade = {50};
        m_AmountUpgradeIndex = 0;
        m_Animation = {MagicEffect("Human/Inspire", {0, -40}, ConfigMap::ZORDER_UNIT).Lasting(1).OnEachTarget()};
        m_SpellAudio = {"Common/Sound_Common_Heal2"};
    }
};

struct Tornado final : ElementMagic {
    Tornado()
        : ElementMagic(SPELL_MAGIC::Tornado, ELEMENT_TYPE::Tornado,
                       {.Mana = 45, .Range = 1, .CoolDown = 3, .Unlock = 2}, {Scaled(70), 4, 3}) {
        // The tornado is laid on a tile, so the AI gets enemies as its aim through this separate
        // type.
        m_Info.TargetTypeAI = UnitEnemy;
        // Entry 0 is for mana and entry 1 for the cooldown, as the two indices below say. The
        // tornado's own numbers get no upgrade here.
        m_NumberUpgrade = {5, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_SpellAudio = {"Human/Sound_Human_Tornado"};
    }
};

struct Blizzard final : PlainMagic {
    Blizzard()
        : PlainMagic(Row(SPELL_MAGIC::Blizzard, UnitEnemy, RESULT::Damage,
                         {.Mana = 60, .Range = 1, .CoolDown = 3, .Unlock = 2})) {
        m_Number = {Scaled(100)};
        m_WordBuff = BUFF_TYPE::Blizzard;
        // The upgrade is scaled like the base damage, so the two grow by the same rule. The buff
        // comes on top of the damage, from the same hit.
        m_NumberUpgrade = {Scaled(40)};
        m_AmountUpgradeIndex = 0;
        m_Animation = {MagicEffect("Human/Blizzard", {0, -20}).Lasting(2.3f)};
        m_SpellAudio = {"Human/Sound_Human_Blizzard"};
    }
};

struct SwordFall final : PlainMagic {
    SwordFall()
        : PlainMagic(Row(SPELL_MAGIC::SwordFall, UnitEnemy, RESULT::Damage, {.Mana = 50, .CoolDown = 2, .Unlock = 2})) {
        m_Number = {Scaled(200)};
        // The three upgrades stand in the order damage, mana, cooldown, and the indices below must
        // match it. A swap would compile and, for example, add 5 to the damage in place of the
        // scaled 50.
        m_NumberUpgrade = {Scaled(50), 5, 1};
        m_AmountUpgradeIndex = 0;
        m_ManaUpgradeIndex = 1;
        m_CoolDownUpgradeIndex = 2;
        m_Animation = {MagicEffect("Human/SwordFall", {0, -20}).Lasting(0.7f)};
        m_SpellAudio = {"Human/Sound_Human_SwordFall"};
    }
};

struct HolyHeal final : BaseSpellMagic {
    // A fixed figure for both health and morale; it is not worked out from what the target lacks.
    static constexpr int IN_FULL = 999;

    HolyHeal()
        : BaseSpellMagic(
              Row(SPELL_MAGIC::HolyHeal, UnitFriendInjury, RESULT::Heal, {.Mana = 40, .CoolDown = 2, .Unlock = 3})) {
        m_NumberUpgrade = {10, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
        m_Animation = {MagicEffect("Human/HolyHeal", {0, -20}, ConfigMap::ZORDER_UNIT).Lasting(1)};
        m_SpellAudio = {"Human/Sound_Human_HolyHeal"};
    }

    // Passes the constant twice, once as health and once as morale. The magic has no numbers, so
    // the heal does not depend on the caster's level.
    std::optional<ActionAttemptHealth> GetSpellAttemptHealth(const MagicHit& hit) const override {
        return GetAttemptHealth(hit.Caster, hit.Target, ATTEMPT_HEALTH_TYPE::Heal, DAMAGE_TYPE::Holy, IN_FULL, IN_FULL);
    }
};

struct GodBless final : PlainMagic {
    GodBless()
        : PlainMagic(Row(SPELL_MAGIC::GodBless, UnitFriend, RESULT::Buff,
                         {.Mana = 90, .Range = 3, .CoolDown = 5, .Unlock = 3})) {
        m_WordBuff = BUFF_TYPE::GodBless;
        // With the upgrade this buff is given in place of the plain one, not in addition to it.
        // The choice is made by GetBuff when the hit is worked out.
        m_UpgradedBuff = BUFF_TYPE::GodBlessUp;
        m_NumberUpgrade = {1};
        m_Animation = {MagicEffect("Human/GodBless", {0, -40}, ConfigMap::ZORDER_UNIT).Lasting(1).OnEachTarget()};
        m_SpellAudio = {"Human/Sound_Human_GodBless"};
    }
};

}  // namespace

// The list mixes classes built on different bases, as registration needs just the final types.
// Each new Human magic must be named here.
void RegisterHuman(ManagerSpellMagic& registry) {
    registry.Add<HolyLight, GivePower, RepairCity, Inspire, Tornado, Blizzard, SwordFall, HolyHeal, GodBless>();
}

}  // namespace magic
