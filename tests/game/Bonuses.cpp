// What specialities and the race bonuses of the hero challenge add to a unit and its skills, worked out by hand. In the
// Arena a plain blow deals 60.

#include <doctest/doctest.h>

#include "Effects.h"
#include "core/ConfigRace.h"
#include "engine/base/Strings.h"
#include "objects/ConfigItem.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"

using enum GAME_ATTRIBUTE;

namespace {

// What the skill would do from the unit's cell, and all that the unit is.
std::vector<std::string> Describe(const BaseUnit& unit, SPELL_ACTIVE id) {
    std::vector<std::string> facts = EffectsOf(unit, id);
    AddFact(facts, "cooldown", Arena::Spell(id).GetCoolDown(unit, AimOf(unit, id)));
    AddFact(facts, "range", Arena::Spell(id).GetSpellRange(unit).Max);
    for (const GAME_ATTRIBUTE attribute : EnumValues<GAME_ATTRIBUTE>())
        AddFact(facts, EnumName(attribute), unit.GetAttribute(attribute));
    return facts;
}

// What a description has and an earlier one had not, and what is gone from it.
std::string News(const std::vector<std::string>& before, const std::vector<std::string>& after) {
    const auto nameOf = [](const std::string& fact) { return fact.substr(0, fact.rfind(' ')); };
    std::vector<std::string> news;
    for (const std::string& fact : after)
        if (std::ranges::count(before, fact) == 0) news.push_back(fact);
    for (const std::string& fact : before)
        if (std::ranges::count(after, nameOf(fact), nameOf) == 0) news.push_back("no " + nameOf(fact));
    return Join(news, ", ");
}

}  // namespace

TEST_CASE("A speciality changes its skill as it promises") {
    using enum UPGRADE_UNIT_SPE;
    const struct {
        std::vector<UPGRADE_UNIT_SPE> Upgrades;
        const char* News;
    } rows[] = {
        // Mercenaries, sea folk and elements
        {{Bandit_PowerHit_Damage}, "health -99"},         // 130 % and 34
        {{Brigand_BrigandHit_DamageAdd}, "health -136"},  // 120 %, 60 for the weak side, and 46
        {{Angel_AngelHit_Heal}, "self health 111"},
        {{Whale_WhaleAttack_Range}, "range 3"},
        {{Mermaid_MermaidSong_Crit}, "friend health 50, friend morale 50"},
        {{Penguin_CopySpell_DamageUp, Penguin_CopySpell_DamageDown}, "CopySpellDamageDown 1, self CopySpellDamageUp 1"},
        {{ElementAir_ElementAttackAir_Morale}, "morale 15"},
        // Dwarves
        {{DwarfGunner_DwarfPowerShoot_DamageAround}, "beside health -27, behind health -27"},  // 35 % and 10
        {{DwarfPriest_DwarfCleanHeal_MoraleHeal}, "friend morale 30"},
        {{DwarfShieldMan_ShieldWall_Reg}, "Regenaration 60"},
        {{DwarfShieldMan_ShieldWall_Melee}, "RateResistMelee 30"},
        {{DwarfShieldMan_ShieldWall_Range}, "RateResistRange 30"},
        // Dragons
        {{DragonFat_DragonEat_Buff}, "self DragonFat 12"},
        {{DragonNormal_DragonRoar_Range}, "behind health -84, behind DragonRoar 1, cooldown 4"},
        {{DragonTime_TimeControl_Health}, "self health 50"},
        {{DragonTime_TimeControl_Damage}, "self DragonTimeControlAdd 1, no self DragonTimeControl"},
        // Human
        {{Warrior_ShieldBash_Morale}, "morale 24"},
        {{Archer_AimShoot_Crit}, "crit 36"},
        {{Barbarian_Swipe_Health}, "self health 60"},  // 30 for each enemy
        {{Barbarian_Swipe_Morale}, "self morale 32"},
        {{Assassin_Assassinate_Reg, Assassin_Assassinate_Move}, "self AssassinateMove 1, no self Assassinate"},
        {{Balloon_FireBomb_Double}, "FireBomb 2, no health"},
        {{Paladin_Justice_Stun}, "JusticeHammerUp 1, no JusticeHammer"},
        // Undead
        {{SkeletonWarrior_SkeletonHit_Plague, Undead_Plague_Up}, "UndeadPlagueUp 4"},
        {{Pharmacist_DopeDrug_Up, Pharmacist_DopeDrug_Reg}, "friend DopeDrugReg 1, no friend DopeDrug"},
        {{Vampire_VampireAttack_Double, Vampire_VampireAttack_Heal}, "self health 50, VampireAttack 2"},
        {{Ghost_GhostCome_SelfDamage}, "self GhostComeSelf 1"},
        {{Ghost_GhostCome_Plague}, "beside UndeadPlague 3, behind UndeadPlague 3"},
        // Steam
        {{Steam_Repair_Heal}, "self health 110, self morale 25"},  // half its health, and what it recovers in a turn
        {{DefendRobot_BoxHit_PushDamage}, "health -228, behind health -150"},
        {{DefendRobot_BoxHit_Move, DefendRobot_BoxHit_Stun}, "BoxHitStun 1"},
        {{BigRobot_SuperJumpHit_Double}, "behind health -90"},
        {{Tank_TankHit_Range}, "range 3"},
        {{Tank_TankGun_Attack}, "health -96, Attack 136"},
        // Wild, in ambush and with ancient power
        {{Wild_WildAmbush_Up}, "health -90, RateDamageSend 50, RateHealSend 50"},
        {{Wild_WildAmbush_CritDamage}, "RateCritDamage 130"},
        {{Wild_WildAmbush_Aoe}, "beside health -78"},
        {{Wild_WildAmbush_Stun, Wild_WildAmbush_ReduceMove}, "WildAmbushReduceMove 1, WildAmbushStun 1"},
        {{Wild_AncientPower_Heal}, "self health 120"},
        {{Wolf_AncientWolf_Single, Wolf_AncientWolf_Team}, "health -95"},  // 30 % and 27
        {{Elephant_AncientElephant_Up}, "health -105"},                    // 25 % for each of three blessings
        {{Elephant_CopyBuff_All, Elephant_CopyBuff_Steal}, "BlessMove -1, self HitedRun 1, HitedRun -1"},
        {{Hamster_AncientHamster_Up}, "HitedRun -1"},
        {{Owl_TimeTrick_Ancient, Wild_AncientPower_Up}, "friend AncientPowerUp 1"},
        {{Owl_TimeTrick_Damage}, "friend TimeTrickDamage 1"},
    };
    Arena game;
    BaseUnit& target = game.Place("Warrior", THERE, 1);
    target.AddAttribute(DefendRange, 1, ATTRIBUTE_CHANNEL::Lasting);
    for (const BUFF_TYPE buff : {BUFF_TYPE::BlessMove, BUFF_TYPE::HitedRun, BUFF_TYPE::DragonTimeAttack})
        game.GiveBuff(target, buff);
    for (const RowCol cell : {BESIDE, BEHIND}) game.Place("Warrior", cell, 1);
    game.Place("Warrior", FRIEND);

    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Upgrades.front()));
        const UpgradeUnitSpeNode& node = ConfigUpgradeUnitSpe::Instance().GetUpgrade(row.Upgrades.front());
        const SPELL_ACTIVE skill = node.SpellActive.value_or(SPELL_ACTIVE::Attack);
        BaseUnit& unit = game.Place("Warrior", HERE);
        for (const BUFF_TYPE buff : {BUFF_TYPE::AncientPower, BUFF_TYPE::WildAmbush, BUFF_TYPE::DwarfShield})
            game.GiveBuff(unit, buff);
        if (node.SpellPassive) unit.AddSpell(*node.SpellPassive);
        const std::vector<std::string> before = Describe(unit, skill);
        for (const UPGRADE_UNIT_SPE upgrade : row.Upgrades) unit.AddUpgradeSpe(upgrade);
        CHECK(News(before, Describe(unit, skill)) == row.News);
        game.Map().RemoveUnit(unit);
    }
}

TEST_CASE("Specialities show after a kill, in the enemy's turn and in the next own one") {
    using enum UPGRADE_UNIT_SPE;
    const struct {
        UPGRADE_UNIT_SPE Upgrade;
        BUFF_TYPE Buff;
        int TurnsLater;
    } rows[] = {
        {Assassin_AssassinateKill_Move, BUFF_TYPE::AssassinateKillMove, 0},
        {BigRobot_KillWill_Crit, BUFF_TYPE::KillWillCrit, 0},
        {Wild_AncientPower_Up, BUFF_TYPE::AncientPowerUp, 0},
        {DragonFat_DragonFatSkin_Buff, BUFF_TYPE::DragonFat, 1},
        {Spectre_SpectreInvisible_TurnEnd, BUFF_TYPE::SpectreInvisible, 1},
        {Spectre_SpectreInvisible_Reg, BUFF_TYPE::SpectreInvisibleReg, 2},
        {Wild_WildAmbush_Invisible, BUFF_TYPE::WildAmbushInvisible, 2},
        {Owl_Hawkeye_Damage, BUFF_TYPE::HawkeyeDamage, 2},  // on whom it finds
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Upgrade));
        Arena game;
        BaseUnit& unit = game.Place("Warrior", HERE);
        unit.AddSpell(*ConfigUpgradeUnitSpe::Instance().GetUpgrade(row.Upgrade).SpellPassive);
        unit.AddUpgradeSpe(row.Upgrade);
        BaseUnit& hidden = game.Place("Warrior", {5, 7}, 1);
        game.GiveBuff(hidden, BUFF_TYPE::Assassinate);
        if (row.TurnsLater == 0) {
            game.Place("Warrior", THERE, 1).SetHealth(1);
            game.Order(unit, SPELL_ACTIVE::Attack, THERE);
        }
        for (int turn = 0; turn < row.TurnsLater; ++turn) game.EndTurn();
        CHECK((unit.CheckBuff(row.Buff) || hidden.CheckBuff(row.Buff)));
    }
}

TEST_CASE("A necromancer's specialities raise a skeleton that is stronger, protected and can act at once") {
    using enum UPGRADE_UNIT_SPE;
    Arena game;
    BaseUnit& necromancer = game.Place("Necromancer", HERE);
    for (const auto upgrade : {Necromancer_RiseSkeletonWarrior_Level, Necromancer_RiseSkeletonWarrior_Buff,
                               Necromancer_RiseSkeletonWarrior_Action})
        necromancer.AddUpgradeSpe(upgrade);
    game.Map().InitElement(THERE, {ELEMENT_TYPE::Tomb, PLAYER_COLOR::Red, {{"UNIT", "Warrior"}}});
    game.Order(necromancer, SPELL_ACTIVE::RiseSkeletonWarrior, THERE);
    const BaseUnit* skeleton = game.Map().GetUnitInRowCol(THERE);
    REQUIRE(skeleton);
    CHECK(skeleton->DataVariable().Level == 5);
    CHECK(skeleton->GetAttribute(RateDamageGet) == -30);
    CHECK(skeleton->CanUse());
}

TEST_CASE(
    "The race bonuses of the hero challenge begin with two or three heroes of the race, and some double with four") {
    using enum SPELL_PASSIVE;
    struct Row {
        SPELL_PASSIVE Bonus;
        const char* Unit;
        std::array<const char*, 3> News;  // with two, three and four heroes
    };
    const Row rows[] = {
        // The target's plague lets it lose 1 % more.
        {HeroHumanMoraleDef, "Warrior", {"health -55", "health -55", "health -49"}},
        {HeroHumanMoraleCrit, "Warrior", {"crit 10, RateCrit 10", "crit 10, RateCrit 10", "crit 20, RateCrit 20"}},
        {HeroHumanReduceDef, "Warrior", {"", "HeroHumanReduceDef 1", "HeroHumanReduceDef 1"}},
        {HeroUndeadPlague, "Warrior", {"UndeadPlague 2", "UndeadPlague 2", "UndeadPlague 4"}},
        {HeroUndeadPlagueHeal, "Warrior", {"self health 100", "self health 100", "self health 200"}},
        {HeroSteamResistIgnore, "Warrior", {"RateResistIgnore 25", "RateResistIgnore 25", "RateResistIgnore 50"}},
        {HeroSteamAttackRange, "Warrior", {"RateHealGet 75", "RateHealGet 75", "RateHealGet 150"}},
        {HeroSteamAttackRange,
         "Archer",
         {"range 3, AttackRangeMax 3", "range 3, AttackRangeMax 3", "range 4, AttackRangeMax 4"}},
        {HeroWildAncient,
         "Warrior",
         {"DefendMelee 60, DefendRange 60", "DefendMelee 60, DefendRange 60", "DefendMelee 80, DefendRange 80"}},
        {HeroWildAmbush, "Warrior", {"health -91, Attack 130", "health -91, Attack 130", "health -122, Attack 160"}},
        {HeroWildBleed, "Warrior", {"", "HeroWildBleed 1", "HeroWildBleed 1"}},
        {HeroMercenaryStun, "Warrior", {"", "Stun 1", "Stun 1"}},
        {HeroOceanHeal, "Paladin", {"", "friend Freeze -1", "friend Freeze -1"}},
    };
    for (int heroes = 1; heroes <= 4; ++heroes) {
        CAPTURE(heroes);
        Arena game;
        for (const char* race : {"Human", "Undead", "Steam", "Wild", "Dwarf", "Mercenary", "Ocean"}) {
            for (int hero = 0; hero < heroes; ++hero) {
                BaseUnit& soldier = game.Place(ConfigRace::Instance().GetUnitList(race)[hero], HERE);
                game.Control().Action.UpgradeUnitToHero(soldier);
                game.Map().RemoveUnit(soldier);  // the fallen count too
            }
        }
        BaseUnit& target = game.Place("Warrior", THERE, 1);
        game.GiveBuff(target, BUFF_TYPE::UndeadPlague);
        BaseUnit& patient = game.Place("Warrior", FRIEND);
        patient.SetHealth(100);
        game.GiveBuff(patient, BUFF_TYPE::Freeze);

        for (const Row& row : rows) {
            CAPTURE(EnumName(row.Bonus));
            BaseUnit& unit = game.Place(row.Unit, HERE);
            for (const BUFF_TYPE buff : {BUFF_TYPE::AncientPower, BUFF_TYPE::WildAmbush}) game.GiveBuff(unit, buff);
            const SPELL_ACTIVE skill = row.Bonus == HeroOceanHeal ? SPELL_ACTIVE::Heal : SPELL_ACTIVE::Attack;
            const std::vector<std::string> before = Describe(unit, skill);
            for (BaseUnit* bearer : {&unit, &target}) bearer->AddSpell(row.Bonus);
            CHECK(News(before, Describe(unit, skill)) == std::string(heroes == 1 ? "" : row.News[heroes - 2]));
            target.RemoveSpell(row.Bonus);
            game.Map().RemoveUnit(unit);
        }

        BaseUnit& dwarf = game.Place("Warrior", HERE);
        for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
            const int level = 2 + slot % 2;  // the better item of each kind counts
            dwarf.SetItem(slot, ConfigItem::Instance().GetItemList(level, static_cast<EQUIP_POSITION>(slot / 2)).at(0));
        }
        for (const auto& [bonus, attribute, each] : {std::tuple{HeroDwarfWeapon, Attack, 6},
                                                     {HeroDwarfArmor, DefendMelee, 4},
                                                     {HeroDwarfArmor, DefendRange, 4},
                                                     {HeroDwarfSpecial, Health, 4},
                                                     {HeroDwarfSpecial, Regenaration, 2}}) {
            const int without = dwarf.GetAttribute(attribute);
            dwarf.AddSpell(bonus);
            CHECK(dwarf.GetAttribute(attribute) - without == 3 * each * (heroes / 2));
            dwarf.RemoveSpell(bonus);
        }
        game.Map().RemoveUnit(dwarf);

        BaseUnit& killer = game.Place("Warrior", HERE);
        for (const SPELL_PASSIVE bonus : {HeroSteamFire, HeroUndeadRiseUnit, HeroMercenaryUnstoppable})
            killer.AddSpell(bonus);
        target.SetHealth(1);
        game.Order(killer, SPELL_ACTIVE::Attack, THERE);
        game.EndTurn();
        CHECK((game.Map().GetUnitInRowCol(THERE) != nullptr) == (heroes >= 3));
        CHECK((game.Map().GetElementByType(THERE, ELEMENT_TYPE::Fire_1) != nullptr) == (heroes >= 3));
        CHECK(killer.CheckBuff(BUFF_TYPE::Unstoppable) == (heroes >= 3));
    }
}
