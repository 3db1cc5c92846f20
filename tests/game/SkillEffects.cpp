// What skills and passives do, worked out by hand from their descriptions. In the Arena a plain blow deals 60, and all
// have 200 health.

#include <doctest/doctest.h>

#include "Effects.h"
#include "engine/base/Strings.h"
#include "objects/BaseElement.h"
#include "objects/ConfigItem.h"

using enum GAME_ATTRIBUTE;

constexpr auto MODIFIER = ATTRIBUTE_CHANNEL::Modifier;

TEST_CASE("A skill does what its description says") {
    using enum SPELL_ACTIVE;
    using F = Field&;
    const struct {
        SPELL_ACTIVE Skill;
        std::string Effect;
        std::function<void(Field&)> Prepare = {};
    } rows[] = {
        // Creatures
        {RageHit, "unusable", [](F f) { f.Unit.SetHealth(140); }},
        {RageHit, "health -120", [](F f) { f.Unit.SetHealth(139); }},
        {Sink, "unusable"},
        {Sink, "health -69, Sink 1", &Field::Flood},
        {SinkAll, "health -104, behind health -104, SinkAll 1, behind SinkAll 1", &Field::Flood},
        {ConchAttack, "health -48, self ConchAttack 1"},
        {TearWounds, "unusable"},
        {TearWounds, "health -84, TearWounds 1", Against(Buff::WildBleed)},
        {SeigeGun, "unusable"},
        {SeahorseHit, "health -66, behind health -66"},
        {AssassinHit, "health -131, crit 100"},
        {Lightning, "health -90"},
        {Lightning, "health -53", Against(Buff::StoneCurse)},  // 200 % against 65 defence and 25 % resistance
        {StoneCurse,
         "beside health -6, health -6, behind health -6, beside StoneCurse 1, StoneCurse 1, behind StoneCurse 1"},
        {DragonFlame, "health -72, behind health -72, DragonFlame 1, behind DragonFlame 1"},
        {DragonThreeHit, "health -72, beside health -72, behind health -72"},
        {DragonLight, "beside health -18, health -18, behind health -18"},
        {BigBomb, "health -36, beside health -36, behind health -36"},        // a third of 180 % each
        {MartialHit, "health -120, beside health -120, behind health -120"},  // a third of 600 %
        {TigerHit, "health -108, crit 100"},
        // Dwarves
        {DwarfSmallHit, "health -66"},
        {DwarfSmallHit, "health -87", [](F f) { f.PlaceCity("Town", THERE, 1); }},
        {DwarfRepair, "unusable"},
        {DwarfRepair, "friend health 300", [](F f) { f.Friend.AddSpell(SPELL_PASSIVE::DwarfBuilding); }},
        {DwarfReinforce, "unusable"},
        {DwarfReinforce, "friend DwarfReinforce 1", [](F f) { f.Friend.AddSpell(SPELL_PASSIVE::DwarfBuilding); }},
        {OpenShield, "self DwarfShield 1"},
        {OpenShield, "unusable", Carrying(Buff::DwarfShield)},
        {CloseShield, "unusable"},
        {CloseShield, "self DwarfShield -1", Carrying(Buff::DwarfShield)},
        {GeneralHit, "health -66, beside health -66"},
        {DwarfSniperHit, "health -117, crit 100"},
        {GriffinAttack, "health -144, self GriffinHit -4", Carrying(Buff::GriffinHit, 4)},  // 100 % and 4 x 35
        {GriffinChange, "unusable"},
        {GriffinChange, "self GriffinHit -3, self GriffinAttack 3", Carrying(Buff::GriffinHit, 3)},
        {BishopHeal, "friend health 20", [](F f) { f.Unit.AddAttribute(GAME_ATTRIBUTE::Heal, 50, MODIFIER); }},
        {BigGunBomb, "health -90, beside health -45, behind health -45"},
        // Human
        {KillShoot, "unusable", [](F f) { f.Target.SetHealth(62); }},
        {KillShoot, "health -180", [](F f) { f.Target.SetHealth(60); }},
        {SneakAttack, "unusable"},
        {SneakAttack, "health -110", &Field::LeaveTargetAlone},
        {Subvert, "unusable"},
        {Coerce, "health -48, morale 60"},
        {HolyHeal, "unusable"},
        {HolyHeal, "friend health 150, friend morale 50", [](F f) { f.Friend.SetHealth(100); }},
        {MagicControl, "health -24, MagicControl 1", [](F f) { f.Target.AddAttribute(RateResistMagic, 50, MODIFIER); }},
        {FreezeBreak, "unusable"},
        {FreezeBreak, "health -120", Against(Buff::Freeze)},
        {ArmyCharge, "friend ArmyCharge 1"},
        {KingStun, "health -48, KingStun 1", Carrying(Buff::KingGrowUp, 9)},
        {KingStun, "health -48, KingStunUp 1", Carrying(Buff::KingGrowUp, 10)},
        {KingStun, "health -48, behind health -48, KingStunUp 1, behind KingStunUp 1", Carrying(Buff::KingGrowUp, 50)},
        // Undead
        {SteadyShot, "health -87"},
        {SteadyShot, "unusable", [](F f) { f.Unit.UseMovePoint(1); }},
        {TombPlague, "unusable"},
        {TombPlague, "health -84, UndeadPlague 5", [](F f) { f.Bury(BEHIND); }},
        {VampireKiss, "unusable"},
        {VampireKiss, "health -105", Against(Buff::VampireAttack)},
        {Harvest, "unusable", [](F f) { f.Target.SetHealth(121); }},
        {Harvest, "health -999", [](F f) { f.Target.SetHealth(120); }},
        {JumpHit, "health -90, behind health -90"},
        {BigSwipe, "health -42, beside health -42, BigSwipe 1, beside BigSwipe 1"},
        {PlagueDevour, "unusable"},
        {PlagueDevour, "health -21, self health 60, self morale 20",
         Against(Buff::UndeadPlague, 4)},  // the sick lose 4 % more
        {BoneHand, "unusable"},
        {BoneHand, "health -108",
         [](F f) {
             for (const RowCol cell : {THERE, BEHIND}) f.Bury(cell);
         }},
        {GhostAssassinHit, "unusable"},
        {GhostAssassinHit, "health -90", Carrying(Buff::GhostInvisible)},
        // Steam
        {SuperRepair, "self health 110, self morale 25"},
        {SuperRepair, "self health 55, self morale 12", [](F f) { f.Unit.UseMovePoint(1); }},
        {SwipePush,
         "health -80, beside health -30, behind health -50"},  // the target crashes into who stands behind it
        {DrillCharge, "health -100, behind health -40"},
        {GroundStrike, "beside health -48, health -168, behind health -120"},
        {LineFire, "health -90, behind health -90"},
        {IceGrenade,
         "health -45, beside health -45, behind health -45, IceGrenade 1, beside IceGrenade 1, behind IceGrenade 1"},
        {LoadShellSingle, "self ShellSingle 1, self ShellAoe -1", Carrying(Buff::ShellAoe)},
        {FireShellSingle, "unusable"},
        {FireShellSingle, "health -132, self ShellSingle -1", Carrying(Buff::ShellSingle)},
        // Heroes of no race
        {MoveShoot, "unusable"},
        {MoveShoot, "health -60", [](F f) { f.Unit.AddAttribute(MovePoint, 2, MODIFIER); }},
        {PirateHit, "health -90"},
        {PirateHit, "health -135, crit 100", Against(Buff::WildBleed)},
        {PirateGreed, "self PirateGreed 1"},
        {PirateGreed, "unusable",
         [](F f) { f.Player(0).AddResource(GAME_RESOURCE::Gold, 49 - f.Player(0).GetResource(GAME_RESOURCE::Gold)); }},
        {OldManHit, "unusable"},
        {OldManHit, "health -78, self health 100", [](F f) { f.Target.AddMorale(-1); }},
        {HeartAttack, "HeartAttack 1"},
        {BlackBigHit, "health -131, behind health -42",
         Against(Buff::BlackRobotDamage, 3)},                                 // 150 %, and 45 % more is taken
        {BlackDeathblow, "health -164", Against(Buff::BlackRobotDamage, 2)},  // 210 % and 30
        {LightBomb, "health -42, beside health -42, behind health -42"},      // 50 % and 2 x 10
        {LightCharge, "health -90"},                                          // 70 % and 4 x 20
        {ElementAttackVoid, "health -72, ElementAttackAir 1", [](F f) { f.Unit.AddSpell(SPELL_PASSIVE::ElementAir); }},
        {RevolverSingle, "health -106, self CowboyBullet -2",
         Carrying(Buff::CowboyBullet, 2)},                                   // 160 %, and 10 % more is dealt
        {DemonHealthHit, "health -83", [](F f) { f.Unit.SetHealth(100); }},  // 130 % and 5
        {SacrificeFriend, "friend health -9999, self DemonHealth 200"},
        {PaladinSign, "friend PaladinSign 1, self PaladinSign -1", Carrying(Buff::PaladinSign)},
        {UnitBomb, "unusable", Carrying(Buff::MageCreatorSoul, 3)},
        {UnitBomb, "far health -38, friend health -10299, self MageCreatorSoul -3",  // each soul adds 1 % to all damage
         [](F f) {
             f.Place("Warrior", {7, 3}, 1);
             f.Friend.AddSpell(SPELL_PASSIVE::VirtualUnit);
             f.GiveBuff(f.Unit, Buff::MageCreatorSoul, 3);
         }},
        {CowHeal, "friend AncientPower 1, friend WildAmbush 1"},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Skill));
        Field field;
        if (row.Prepare) row.Prepare(field);
        GameControlAction::Refresh();
        const BaseSpellActive& spell = field.Spell(row.Skill);
        const Aim aim = AimOf(field.Unit, row.Skill);
        const bool isUsable = spell.GetSpellCanBeUse(field.Unit) && (!aim || spell.GetTargetSingle(field.Unit, aim));
        CHECK(row.Effect == (isUsable ? Join(EffectsOf(field.Unit, row.Skill), ", ") : "unusable"));
    }
}

TEST_CASE("Who has not moved yet calls helpers of its own level") {
    const struct {
        SPELL_ACTIVE Skill;
        const char* Summoner;
        int Helpers;
    } rows[] = {{SPELL_ACTIVE::RecruitMinor, "BossGodDark", 6},
                {SPELL_ACTIVE::CreateStandGun, "Warrior", 1},
                {SPELL_ACTIVE::RiseSkeletonArcher, "Warrior", 1}};
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Skill));
        const Arena game;
        BaseUnit& summoner = game.Place(row.Summoner, HERE);
        summoner.SetLevelExp(3, 0);
        game.Map().InitElement(THERE, {ELEMENT_TYPE::Tomb});
        REQUIRE(game.Spell(row.Skill).GetSpellCanBeUse(summoner));
        game.Order(summoner, row.Skill, THERE);
        CHECK(std::ssize(game.Map().Units()) == 1 + row.Helpers);
        for (const BaseUnit* unit : game.Map().GetPlayerUnitList(0)) CHECK(unit->DataVariable().Level == 3);

        game.PlayUntilTurnOf(0);
        summoner.SetAllSpellCoolDown(0);
        summoner.UseMovePoint(1);
        CHECK(game.Spell(row.Skill).GetSpellCanBeUse(summoner) == (row.Skill == SPELL_ACTIVE::RiseSkeletonArcher));
    }
}

TEST_CASE("Who holds the creator's staff arms its servants with its first weapon, armour and trinket") {
    for (const bool hasStaff : {false, true}) {
        const Arena game;
        BaseUnit& god = game.Place("BossGodDark", HERE);
        for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot)
            god.SetItem(slot,
                        ConfigItem::Instance().GetItemList(1, static_cast<EQUIP_POSITION>(slot / 2)).at(slot % 2));
        if (hasStaff) god.AddSpell(SPELL_PASSIVE::StaffCreator);
        game.Order(god, SPELL_ACTIVE::RecruitMinor);
        for (const BaseUnit* servant : game.Map().GetPlayerUnitList(0)) {
            if (servant == &god) continue;
            for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
                REQUIRE(servant->ItemArray()[slot].has_value() == (hasStaff && slot % 2 == 0));
                if (servant->ItemArray()[slot])
                    CHECK(servant->ItemArray()[slot]->ItemType == god.ItemArray()[slot]->ItemType);
            }
        }
    }
}

TEST_CASE("A thief who has panicked may leave the map, and never before") {
    for (const int panic : {0, 5}) {
        int escaped = 0;
        for (int attempt = 0; attempt < 40; ++attempt) {
            const Arena game;
            Random::Current() = Random(attempt);
            BaseUnit& thief = game.Place("Thief", HERE);
            if (panic > 0) game.GiveBuff(thief, BUFF_TYPE::ThiefRun, panic);
            game.Order(thief, SPELL_ACTIVE::ThiefRun);
            escaped += game.Map().Units().empty();
        }
        CHECK(std::abs(escaped - 40 * panic / 10) <= 2 * panic);
    }
}

TEST_CASE("An element that a hero takes in heals its ailments, and the next one has to wait for five levels") {
    const Arena game;
    BaseUnit& hero = game.Place("Warrior", HERE);
    hero.AddSpell(SPELL_PASSIVE::ElementAbsorb);
    game.GiveBuff(hero, BUFF_TYPE::DragonFlame);
    game.PlayUntilTurnOf(0);
    REQUIRE(hero.CheckSpell(SPELL_ACTIVE::ElementVoidAir));
    game.Order(hero, SPELL_ACTIVE::ElementVoidFire);
    CHECK(hero.CheckSpell(SPELL_PASSIVE::ElementFire));
    CHECK_FALSE(hero.CheckBuff(BUFF_TYPE::DragonFlame));
    for (const int level : {4, 5}) {
        hero.SetLevelExp(level, 0);
        CHECK(game.Spell(SPELL_ACTIVE::ElementVoidAir).GetSpellCanBeUse(hero) == (level == 5));
    }

    game.PlayUntilTurnOf(0);
    CHECK_FALSE(hero.CheckSpell(SPELL_ACTIVE::ElementVoidFire));
    CHECK(hero.CheckSpell(SPELL_ACTIVE::ElementVoidAir));
}

TEST_CASE("A reloader makes the skills of its friends within two cells ready") {
    const Arena game;
    BaseUnit& reloader = game.Place("Warrior", HERE);
    for (const RowCol cell : {FRIEND, RowCol{5, 7}}) {
        BaseUnit& unit = game.Place("Warrior", cell);
        unit.AddSpell(SPELL_ACTIVE::ShieldBash);
        unit.SetAllSpellCoolDown(3);
    }
    game.Order(reloader, SPELL_ACTIVE::Reload);
    CHECK(game.Map().GetUnitInRowCol(FRIEND)->GetSpellActive(SPELL_ACTIVE::ShieldBash)->CoolDown == 0);
    CHECK(game.Map().GetUnitInRowCol({5, 7})->GetSpellActive(SPELL_ACTIVE::ShieldBash)->CoolDown == 3);
}

TEST_CASE("Some skills and a passive leave the ground on fire") {
    for (const auto& [skill, cells] :
         {std::pair{SPELL_ACTIVE::BurningBomb, 7}, {SPELL_ACTIVE::LineFire, 3}, {SPELL_ACTIVE::Attack, 1}}) {
        Field field;
        if (skill == SPELL_ACTIVE::Attack) field.Unit.AddSpell(SPELL_PASSIVE::AttackTileFire);
        field.Order(field.Unit, skill, THERE);
        CHECK(std::ranges::count(field.Map().AllElement(), ELEMENT_TYPE::Fire_1, [](const BaseElement* element) {
                  return element->DataVariable().ElementType;
              }) == cells);
    }
}

TEST_CASE("A passive adds to its bearer's blow or healing what its description says") {
    using enum SPELL_PASSIVE;
    using F = Field&;
    const auto weak = [](F f) { f.Target.SetHealth(1); };
    const auto wounded = [](F f) { f.Target.SetHealth(199); };
    const auto healer = [](F f) { f.Unit.AddAttribute(GAME_ATTRIBUTE::Heal, 100, MODIFIER); };
    const auto hasMoved = [](F f) { f.Unit.UseMovePoint(2); };
    const struct {
        SPELL_PASSIVE Passive;
        std::string Effect;
        std::function<void(Field&)> Prepare = {};
        SPELL_ACTIVE Skill = SPELL_ACTIVE::Attack;
    } rows[] = {
        // Whom it hits
        {AxeManSwipe, "health -45, beside health -45"},
        {CannonAoe, "health -39, beside health -39, behind health -39"},
        {DwarfMortar, "health -60, beside health -60, behind health -60"},
        {AmbushPangolin, "health -60, beside health -60, behind health -60", Carrying(Buff::WildAmbush)},
        {Boomerang, "health -30, beside health -30"},
        {Spear, "health -45, behind health -45"},
        {MoonSword, "health -60, beside health -60"},
        {AmbushCow, "friend health 100", healer, SPELL_ACTIVE::Heal},
        {AmbushCow, "friend health 100, far health 100",
         [=](F f) { Carrying(Buff::WildAmbush)(f), healer(f), f.Place("Warrior", {7, 3}).SetHealth(1); },
         SPELL_ACTIVE::Heal},
        {TigerNecklace, "health -66, beside health -60, WildBleed 1, beside WildBleed 1", Against(Buff::WildBleed, 2)},
        // How hard, by the state of its bearer
        {Bushido, "health -60", [](F f) { f.Unit.SetHealth(140); }},
        {Bushido, "health -75", [](F f) { f.Unit.SetHealth(139); }},
        {TurtleMove, "health -96"},  // 20 % for each of up to three points
        {TurtleMove, "health -84", [](F f) { f.Unit.UseMovePoint(3); }},
        {GeneralLancer, "health -72", hasMoved},
        {CannonMoveAttack, "health -72", hasMoved},
        {CannonMoveAttack, "health -75", [](F f) { f.GiveBuff(f.Unit, Buff::OpenFort), f.Unit.UseMovePoint(2); }},
        {CannonStayAttack, "health -60"},
        {CannonStayAttack, "health -81", Carrying(Buff::OpenFort)},  // 75 and 7 %
        {Cluster, "health -64", [](F f) { f.Place("Warrior", {5, 3}); }},
        {Ballistics, "health -63"},
        {PierceDamage, "health -81", [](F f) { f.Unit.AddAttribute(RateResistIgnore, 50, MODIFIER); }},  // 70 % of 50
        {PierceCrit, "health -60, crit 35", [](F f) { f.Unit.AddAttribute(RateResistIgnore, 50, MODIFIER); }},
        {AncientBear, "health -60, crit 50", Carrying(Buff::AncientPower)},
        // How hard, by the target
        {StunDamage, "health -60"},
        {StunDamage, "health -120", Against(Buff::Stun)},
        {MageFreezeDamage, "health -75", Against(Buff::Freeze)},
        {MageFreezeCrit, "health -60"},
        {MageFreezeCrit, "health -60, crit 29", Against(Buff::Freeze)},
        {FireControl, "health -75", Against(Buff::DragonFlame)},
        {KnightAttackInjury, "health -60"},
        {KnightAttackInjury, "health -82", wounded},
        {NatureConsumer, "health -77", wounded},
        {NatureConsumer, "health -93", [](F f) { f.Target.SetHealth(99); }},
        {DeadSickle, "health -60", [](F f) { f.Target.SetHealth(62); }},
        {DeadSickle, "health -120", [](F f) { f.Target.SetHealth(60); }},
        {SwordSamurai, "health -108"},
        {SwordSamurai, "health -60", wounded},
        {FullCrit, "health -90, crit 100"},
        {FullCrit, "health -60", wounded},
        {PierceShoot, "health -84"},
        {PierceShoot, "health -54", [](F f) { f.Target.AddAttribute(RateResistPhysic, 10, MODIFIER); }},
        {ElementHeart, "health -108", [](F f) { Against(Buff::Freeze)(f), Against(Buff::DragonFlame)(f); }},
        {SwordBigFire, "health -90, SwordBigFire 1", Against(Buff::DragonFlame)},
        {SwordBigPlague, "health -91, SwordBigPlague 1", Against(Buff::UndeadPlague)},  // and 1 % for the sick
        {PandaHit, "health -90, crit 100", Against(Buff::AncientPanda)},
        {AmbushCat, "health -60", Carrying(Buff::WildAmbush)},
        {AmbushCat, "health -113, crit 100", [](F f) { Carrying(Buff::WildAmbush)(f), Against(Buff::Stun)(f); }},
        {BloodThirsty, "health -60, BloodThirsty 1, crit 50", Against(Buff::WildBleed)},
        {GhostSingleAttack, "health -60"},
        {GhostSingleAttack, "health -90, crit 100", &Field::LeaveTargetAlone},
        // Five stacks of plague add 5 % to all damage taken.
        {AttackPlague, "health -70", Against(Buff::UndeadPlague, 5)},
        {PlagueKnight, "health -70", Against(Buff::UndeadPlague, 5)},
        {CritPlague, "health -63, crit 20", Against(Buff::UndeadPlague, 5)},
        // What else it does
        {SkeletonRage, "health -80, self health -20"},
        {AxeBig, "health -110, self health -30"},
        {VampireSet, "health -90, self health 30"},
        {VampireElder, "health -60, self health 8000"},
        {WildBleedHeal, "health -60"},
        {WildBleedHeal, "health -60, self health 100", Against(Buff::WildBleed)},
        {MoiraAngry, "health -60, self health 60"},
        {HealthEquipment, "health -60, self health 16, friend health 16"},
        {AngelRevenge, "health -180, self health 60, self AngelRevenge -2", Carrying(Buff::AngelRevenge, 2)},
        {SpectreSilence, "health -60, SpectreSilence 1"},
        {OrderContract, "health -60, OrderContract 1"},
        {AttackAddPlague, "health -60, UndeadPlague 2"},
        {PlagueLife, "health -60, UndeadPlague 6"},
        {PlagueLife, "health -61, UndeadPlague 3", Against(Buff::UndeadPlague)},
        {PlagueSet, "health -60, beside Freeze 1, behind Freeze 1", Against(Buff::Freeze)},
        {PlagueCrystal, "health -83, self health 50",
         Against(Buff::UndeadPlague, 2)},  // 60 and 20, and 2 % for the sick
        {ThreeHeadAttack, "health -60, ThreeHeadEnemyPoison 1"},
        {ThreeHeadAttack, "health -78, ThreeHeadEnemyFire 1", Carrying(Buff::ThreeHeadSelfFire)},
        {FlameStaff, "health -60, FlameStaff 1"},
        {FlameStaff,
         "health -36, beside health -36, behind health -36, FlameStaff 2, beside FlameStaff 2, behind FlameStaff 2",
         {},
         SPELL_ACTIVE::BigBomb},
        {EmperorClothes, "health -60, crit 50"},
        {GriffinHit, "health -60, self GriffinHit 1"},
        {GriffinHit, "health -18", Carrying(Buff::GriffinAttack)},
        {ShootMinusDefend, "health -60"},
        {ShootMinusDefend, "health -60, ShootMinusDefend 1",
         [](F f) { f.Target.AddAttribute(MovePoint, -1, MODIFIER); }},
        {ShootMinusDefend, "health -60, ShootMinusDefendUp 1",
         [](F f) { f.Target.AddAttribute(MovePoint, -3, MODIFIER); }},
        {AngelAddAttack, "health -60, self AngelAddAttackSpell 1"},
        {MagicMaster, "health -60, self MagicMaster 1"},
        {MagicShield, "health -60"},
        {OverKill, "health -60, self OverKill 1"},
        // After a kill
        {OverKill, "health -78, self OverKill -1",
         [](F f) { f.GiveBuff(f.Unit, Buff::OverKill), f.Target.SetHealth(1); }},
        {ReaperKill, "health -60, self health 100, self ReaperKill 1", weak},
        {MartialBlood, "health -60, self health 100", weak},
        {KillRage, "health -60, self KillRage 1", weak},
        {FatArmor, "health -60, self health 200, self Freeze -1",
         [](F f) { f.GiveBuff(f.Unit, Buff::Freeze), f.Target.SetHealth(1); }},
        {AngelPower, "health -60, self AngelPowerSpell 1", weak},
        // With a skill
        {MagicShield, "health -131, self MagicShield 1, crit 100", {}, SPELL_ACTIVE::AssassinHit},
        {StaffStar, "health -60"},
        {StaffStar, "health -131, crit 150", {}, SPELL_ACTIVE::AssassinHit},
        {DoubleBladeLeft, "health -60, crit 14"},
        {DoubleBladeLeft, "health -90", {}, SPELL_ACTIVE::PowerShoot},
        {DoubleBladeRight, "health -60"},
        {DoubleBladeRight, "health -90, crit 14", {}, SPELL_ACTIVE::PowerShoot},
        {AngelPower, "health -90, self AngelPowerAttack 1", weak, SPELL_ACTIVE::PowerShoot},
        {RhinocerosHorn, "health -60"},
        {RhinocerosHorn,
         "health -36, beside health -36, behind health -36, self RhinocerosHorn 1",
         {},
         SPELL_ACTIVE::BigBomb},
        // Healing
        {HealWithReg, "friend HealWithReg 1", {}, SPELL_ACTIVE::Heal},
        {HealWithSelf, "self health 40", {}, SPELL_ACTIVE::Heal},
        {BishopPower, "friend health 105", healer, SPELL_ACTIVE::Heal},
        {CowRing, "friend AncientPower 1, friend WildAmbush 1", {}, SPELL_ACTIVE::Heal},
        {CleanStaff, "friend Freeze -1", [](F f) { f.GiveBuff(f.Friend, Buff::Freeze); }, SPELL_ACTIVE::Heal},
        {SuperPaladin, "friend BlessMove 1", Carrying(Buff::BlessMove), SPELL_ACTIVE::Heal},
        {AncientCow, "", {}, SPELL_ACTIVE::Heal},
        {AncientCow, "friend AncientCow 1", Carrying(Buff::AncientPower), SPELL_ACTIVE::Heal},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field;
        field.Friend.SetHealth(100);
        if (row.Prepare) row.Prepare(field);
        field.Unit.AddSpell(row.Passive);
        CHECK(row.Effect == Join(EffectsOf(field.Unit, row.Skill), ", "));
    }
}

TEST_CASE("A passive protects its bearer from a blow as its description says") {
    using enum SPELL_PASSIVE;
    using F = Field&;
    const struct {
        SPELL_PASSIVE Passive;
        std::string Effect;
        std::function<void(Field&)> Prepare = {};
    } rows[] = {
        {Bushido, "health -45", [](F f) { f.Target.SetHealth(139); }},
        {TurtleMove, "health -42"},  // 10 % for each of up to three points
        {LightAttract, "health -45"},
        {MermaidTear, "health -60, self MermaidTear 1"},
        {AngelRevenge, "health -60, AngelRevenge 1"},
        {ShieldTurtle, "health -60, ShieldTurtle 1"},
        {DefendPlague, "health -52", Carrying(Buff::UndeadPlague, 5)},  // the sick also deal 5 % less
        {PlagueKnight, "health -52", Carrying(Buff::UndeadPlague, 5)},
        {MageFreezeShield, "health -60, self Freeze 1"},
        {MageFreezeShield, "health -39", Carrying(Buff::Freeze)},
        {FireControl, "health -46", Carrying(Buff::DragonFlame)},
        {DefendBleed, "health -60"},
        {DefendBleed, "health -46", Carrying(Buff::WildBleed)},
        {ElementHeart, "health -36", [](F f) { Carrying(Buff::Freeze)(f), Carrying(Buff::DragonFlame)(f); }},
        {NatureProducer, "health -60"},
        {NatureProducer, "health -44", [](F f) { f.Target.SetHealth(199); }},
        {NatureProducer, "health -28", [](F f) { f.Target.SetHealth(99); }},
        {RobePride, "health -24"},
        {RobePride, "health -60", [](F f) { f.Target.SetHealth(199); }},
        {PrideDamageGet, "health -39"},
        {PrideDamageGet, "health -60", [](F f) { f.Target.SetHealth(199); }},
        {AncientPangolin, "health -60"},
        {AncientPangolin, "health -42", [](F f) { f.GiveBuff(f.Target, Buff::AncientPower); }},
        {Tenacity, "health -45", [](F f) { f.Target.SetHealth(100); }},
        {Despair, "health -57"},
        {WaitCharge, "health -60"},
        {WaitCharge, "health -53", [](F f) { f.Unit.UseMovePoint(2); }},
        {Kite, "health -50"},  // 6 % for each of the three cells that are missing to four
        {CurseDoll, "health -60"},
        {CurseDoll, "health -60, self CurseDoll 1", [](F f) { f.Target.SetHealth(1); }},
        {MermaidDie, "health -60, self MermaidDie 1", [](F f) { f.Target.SetHealth(1); }},
        {MermaidDie, "health -1", Carrying(Buff::MermaidDie)},
        {AncientDie, "health -60, beside AncientPower 1, behind AncientPower 1",
         [](F f) {
             f.Target.SetHealth(1);
             for (BaseUnit* other : f.Others) other->AddSpell(AncientPower);
         }},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field;
        if (row.Prepare) row.Prepare(field);
        field.Target.AddSpell(row.Passive);
        CHECK(row.Effect == Join(EffectsOf(field.Unit, SPELL_ACTIVE::Attack), ", "));
    }
}

TEST_CASE("Some passives count only against some kinds of units") {
    using enum SPELL_PASSIVE;
    const struct {
        SPELL_PASSIVE Passive;
        bool IsAttacked;
        std::string Kinds;
    } rows[] = {
        {AntiLand, false, "Warrior Archer King"},
        {AntiHeavy, false, "Knight"},
        {AntiAir, false, "Balloon"},
        {AttackHero, false, "King"},
        {GeneralPower, false, "Warrior Archer Knight Balloon"},
        {AirCreature, true, "Warrior Archer Knight King"},
        {SkyLord, true, "Balloon"},
        {AntiRange, true, "Archer"},  // a balloon's bombs are no missiles
        {StoneArmor, true, "Warrior Knight King"},
        {BladeMail, true, "Warrior Knight King"},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        std::vector<std::string> kinds;
        for (const char* type : {"Warrior", "Archer", "Knight", "Balloon", "King"}) {
            const Arena game;
            BaseUnit& unit = game.Place(row.IsAttacked ? type : "Warrior", HERE);
            BaseUnit& target = game.Place(row.IsAttacked ? "Warrior" : type, THERE, 1);
            const std::vector<std::string> before = EffectsOf(unit, SPELL_ACTIVE::Attack);
            (row.IsAttacked ? target : unit).AddSpell(row.Passive);
            if (EffectsOf(unit, SPELL_ACTIVE::Attack) != before) kinds.push_back(type);
        }
        CHECK(Join(kinds, " ") == row.Kinds);
    }
}

TEST_CASE("What a beast does in ambush or with ancient power, it does at no other time") {
    int passives = 0;
    for (const BaseSpellPassive* passive : ManagerSpellPassive::Instance().GetDicSpell()) {
        const std::string name = EnumName(passive->Id());
        if (!name.starts_with("Ambush") && !name.starts_with("Ancient")) continue;
        CAPTURE(name);
        Field field;
        const std::vector<std::string> before = EffectsOf(field.Unit, SPELL_ACTIVE::Attack);
        field.Unit.AddSpell(passive->Id());
        CHECK(EffectsOf(field.Unit, SPELL_ACTIVE::Attack) == before);
        for (const BUFF_TYPE buff : {Buff::AncientPower, Buff::WildAmbush}) field.GiveBuff(field.Unit, buff);
        passives += EffectsOf(field.Unit, SPELL_ACTIVE::Attack) != before;
    }
    CHECK(passives > 10);
}

TEST_CASE("Some passives take or give morale") {
    const struct {
        SPELL_PASSIVE Passive;
        SPELL_ACTIVE Skill;
        int Target, Self;  // a plain blow alone takes 22
    } rows[] = {{SPELL_PASSIVE::AttackReduceMorale, SPELL_ACTIVE::Attack, -47, 0},
                {SPELL_PASSIVE::MoraleHit, SPELL_ACTIVE::Attack, -42, 20},
                {SPELL_PASSIVE::HealWithMorale, SPELL_ACTIVE::Heal, 20, 0},
                {SPELL_PASSIVE::PriestMorale, SPELL_ACTIVE::Heal, 30, 0}};
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field;
        field.Friend.AddMorale(-50);
        field.Friend.SetHealth(100);
        field.Unit.AddSpell(row.Passive);
        int target = 0, self = 0;
        const ActionResult result = Arena::Forecast(field.Unit, row.Skill, AimOf(field.Unit, row.Skill)).at(0);
        for (const ActionResultHealth& part : result.ListHealth)
            (part.Object == &field.Unit ? self : target) += part.Morale.Change;
        CHECK(target == row.Target);
        CHECK(self == row.Self);
    }
}

TEST_CASE("A passive changes its bearer's values as its description says") {
    using enum SPELL_PASSIVE;
    using F = Field&;
    const auto hasMoved = [](F f) { f.Unit.UseMovePoint(1); };
    const auto isShaken = [](F f) { f.Unit.AddMorale(-1); };
    // Two weapons, armours and trinkets, the first of each epic and the others rare.
    const auto isArmed = [](F f) {
        for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
            const auto position = static_cast<EQUIP_POSITION>(slot / 2);
            f.Unit.SetItem(slot, ConfigItem::Instance().GetItemList(3 - slot % 2, position).at(0));
        }
    };
    const struct {
        SPELL_PASSIVE Passive;
        GAME_ATTRIBUTE Attribute;
        int More;
        std::function<void(Field&)> Prepare = {};
    } rows[] = {
        {ArcherPrideShooter, RateDamageSend, 24},
        {ArcherPrideShooter, RateDamageSend, 0, isShaken},
        {CannonPrideCrit, RateCritDamage, 24},
        {CannonPrideCrit, RateCritDamage, 0, isShaken},
        {CannonNoBattleCrit, RateCrit, 100},
        {CannonNoBattleCrit, RateCrit, 0, [](F f) { f.Unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Damaged); }},
        {Crossbow, AttackTime, 1},
        {Crossbow, AttackTime, 0, hasMoved},
        {MoraleDefend, DefendMelee, 10},
        {MoraleDefend, Regenaration, 9, isShaken},
        {MartialFast, RateResistIgnore, 50},
        {WolfTeam, Attack, 0},
        {WolfTeam, Attack, 4, [](F f) { f.Place("Wolf", {5, 2}); }},
        {AmbushRabbitRange, AttackRangeMax, 0},
        {AmbushRabbitRange, AttackRangeMax, 2, Carrying(Buff::WildAmbush)},
        {AmbushRabbitHit, AttackTime, 2, Carrying(Buff::WildAmbush)},
        {AmbushRabbitVision, Vision, 2, Carrying(Buff::WildAmbush)},
        {AmbushTiger, MovePoint, 2, Carrying(Buff::WildAmbush)},
        {Flower, AttackTime, 0, Carrying(Buff::Flower, 4)},
        {Flower, AttackTime, 1, Carrying(Buff::Flower, 5)},
        {WeaponMaster, Attack, 15, isArmed},
        {ArmorMaster, DefendRange, 15, isArmed},
        {SpecialMaster, Health, 60, isArmed},
        {DwarfMagicWeapon, Attack, 24, isArmed},
        {DwarfMagicArmor, DefendMelee, 15, isArmed},
        {DwarfMagicSpecial, Health, 30, isArmed},
        {DwarfMagicSpecial, Regenaration, 15, isArmed},
        {MartialItem, Attack, 60, isArmed},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field("Archer");
        if (row.Prepare) row.Prepare(field);
        const int without = field.Unit.GetAttribute(row.Attribute);
        field.Unit.AddSpell(row.Passive);
        CHECK(field.Unit.GetAttribute(row.Attribute) - without == row.More);
    }
}

TEST_CASE("A passive gives and takes buffs between the turns as its description says") {
    using enum SPELL_PASSIVE;
    using F = Field&;
    const auto hasMoved = [](F f) { f.Unit.UseMovePoint(3); };
    const auto isAlone = [](F f) {
        f.LeaveTargetAlone();
        f.Map().MoveUnit(f.Target, {9, 9});
    };
    const auto isSick = [](int health) {
        return [=](F f) {
            f.Unit.AddAttribute(Regenaration, -10, MODIFIER);
            f.Unit.SetHealth(health);
            f.GiveBuff(f.Unit, Buff::KnifeIce);
        };
    };
    const struct {
        SPELL_PASSIVE Passive;
        std::string AfterTurn, AtNextTurn;
        std::function<void(Field&)> Prepare = {};
    } rows[] = {
        {SniperStand, "self SniperStand 1", "self SniperStand 1"},
        {SniperStand, "", "", hasMoved},
        {BalloonStayVision, "self BalloonStayVision 1", "self BalloonStayVision 1"},
        {BalloonStayVision, "", "", hasMoved},
        {CannonStayDamage, "self CannonStayDamage 1", "self CannonStayDamage 1"},
        {CannonStayDamage, "", "", hasMoved},
        {HoldPosition, "self HoldPosition 1", "self HoldPosition 1"},
        {HoldPosition, "", "", hasMoved},
        {Agile, "", ""},
        {Agile, "self Agile 3", "", hasMoved},
        {DecayBody, "UndeadPlague 2, beside UndeadPlague 2", "UndeadPlague 2, beside UndeadPlague 2"},
        {PlagueBottle, "KnifePlague 1, beside KnifePlague 1", "KnifePlague 1, beside KnifePlague 1"},
        {KrakenPower, "KrakenPower 1, beside KrakenPower 1, behind KrakenPower 1",
         "KrakenPower 1, beside KrakenPower 1, behind KrakenPower 1"},
        {BoneShield, "self BoneShield 2", "",
         [](F f) {
             for (const RowCol cell : {HERE, BEHIND, RowCol{5, 8}}) f.Bury(cell);
         }},
        {FishQueenInvisible, "", ""},
        {FishQueenInvisible, "", "self FishQueenInvisible 1", isAlone},
        {InvisibleCloak, "", ""},
        {InvisibleCloak, "", "self InvisibleCloak 1", isAlone},
        {BarbarianSpeTileMove, "", ""},
        {BarbarianSpeTileMove, "", "self BarbarianSpeTileMove 1",
         [](F f) { f.Map().GetTileInRowCol(HERE).ChangeTile(TILE_TYPE::Forest); }},
        {CowboyBullet, "", "self CowboyBullet 1"},
        {Hourglass, "", "DragonTimeAttack 1, beside DragonTimeAttack 1, behind DragonTimeAttack 1"},
        {DwarfTough, "self KnifeIce 1", "self KnifeIce 1", isSick(100)},
        {DwarfTough, "self KnifeIce 1", "", isSick(99)},
        {DwarfToughHero, "self KnifeIce 1", "", isSick(149)},
        {MartialItem, "self KnifeIce 1", "", isSick(200)},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field;
        if (row.Prepare) row.Prepare(field);
        field.Unit.AddSpell(row.Passive);
        const auto buffs = [&] {
            std::vector<std::string> facts;
            for (const BaseUnit* unit : field.Map().Units()) {
                for (const UnitGameBuff& buff : unit->DataVariable().BuffList)
                    AddFact(facts, NameOf(*unit) + EnumName(buff.BuffType), buff.Stack);
            }
            return Join(facts, ", ");
        };
        field.EndTurn();
        CHECK(buffs() == row.AfterTurn);
        field.PlayUntilTurnOf(0);
        CHECK(buffs() == row.AtNextTurn);
    }
}

TEST_CASE("Some passives earn something with a kill, a capture or a death") {
    using enum SPELL_PASSIVE;
    using enum GAME_RESOURCE;
    const auto kill = [](Field& f) {
        f.Target.SetLevelExp(3, 0);
        f.Target.SetHealth(1);
        f.Order(f.Unit, SPELL_ACTIVE::Attack, THERE);
    };
    const auto take = [](const char* cityType) {
        return [=](Field& f) {
            f.PlaceCity(cityType, HERE);
            f.Order(f.Unit, SPELL_ACTIVE::Capture);
        };
    };
    const struct {
        SPELL_PASSIVE Passive;
        GAME_RESOURCE Resource;
        int Yield;
        std::function<void(Field&)> Deed;
    } rows[] = {
        {KillGold, Gold, 18, kill},
        {PirateGold, Gold, 25, kill},
        {PlunderBlade, Gold, 20, take("Town")},
        {CaptureAddGold, Gold, 20, take("Town")},
        {CaptureAddGold, Hammer, 40, take("Hammer")},
        {DeadKnowledge, Knowledge, 10, [](Field& f) { f.Control().Action.RemoveUnit(f.Unit); }},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field;
        field.Unit.AddSpell(row.Passive);
        const int before = field.Player(0).GetResource(row.Resource);
        row.Deed(field);
        CHECK(field.Player(0).GetResource(row.Resource) - before == row.Yield);
    }
}

TEST_CASE("Some passives make skills ready sooner") {
    using enum SPELL_PASSIVE;
    const auto attack = [](Field& f) { f.Order(f.Unit, SPELL_ACTIVE::Attack, THERE); };
    const auto shoot = [](Field& f) { f.Order(f.Unit, SPELL_ACTIVE::PowerShoot, THERE); };
    const auto kill = [=](Field& f) { f.Target.SetHealth(1), attack(f); };
    const auto wait = [](Field& f) { f.PlayUntilTurnOf(0); };
    const struct {
        SPELL_PASSIVE Passive;
        SPELL_ACTIVE Skill;
        int CoolDown;  // of 3
        std::function<void(Field&)> Deed;
    } rows[] = {
        {GhostReset, SPELL_ACTIVE::JumpHit, 3, attack},
        {GhostReset, SPELL_ACTIVE::JumpHit, 0, kill},
        {StoneMagic, SPELL_ACTIVE::JumpHit, 0, attack},
        {StoneMagic, SPELL_ACTIVE::JumpHit, 3, shoot},
        {MedusaPower, SPELL_ACTIVE::Lightning, 2, attack},
        {MedusaPower, SPELL_ACTIVE::StoneCurse, 2, attack},
        {MedusaPower, SPELL_ACTIVE::StoneCurse, 3, shoot},
        {StonePower, SPELL_ACTIVE::JumpHit, 0, wait},
        {ReduceAssassinate, SPELL_ACTIVE::Assassinate, 2, attack},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Passive));
        Field field;
        field.Unit.AddSpell(row.Passive);
        field.Unit.AddSpell(row.Skill);
        field.Unit.SetAllSpellCoolDown(3);
        row.Deed(field);
        CHECK(field.Unit.GetSpellActive(row.Skill)->CoolDown == row.CoolDown);
    }
}

TEST_CASE("Some blows cannot be answered, not even by the unstoppable") {
    using enum SPELL_ACTIVE;
    for (const SPELL_ACTIVE skill :
         {Attack, StunBash, QueenStun, DwarfStunHit, Thump, BigSwipe, SpiderHit, DrillCharge}) {
        CAPTURE(EnumName(skill));
        Field field;
        field.Target.AddAttribute(BoolUnstoppable, 1, MODIFIER);
        CHECK(Arena::Forecast(field.Unit, skill, THERE).size() == (skill == Attack ? 2 : 1));
    }
}

TEST_CASE("A bow of the sun is at its best at the end of its range") {
    Field field("Archer");
    field.Unit.AddSpell(SPELL_PASSIVE::BowSun);
    CHECK(Arena::HealthChanges(field.Unit, SPELL_ACTIVE::Attack, THERE) == std::vector{-60});
    CHECK(Arena::HealthChanges(field.Unit, SPELL_ACTIVE::Attack, BEHIND) == std::vector{-117});
}

TEST_CASE("A death knight's phantoms return each turn as long as one of them stands") {
    Field field;
    field.Unit.AddSpell(SPELL_PASSIVE::DeathKnightHelmet);
    const auto phantoms = [&] {
        std::vector<BaseUnit*> units = field.Map().GetPlayerUnitList(0);
        std::erase_if(units, [](const BaseUnit* unit) { return unit->Info().UnitType != "DeathKnightPhantom"; });
        return units;
    };
    field.Unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::TurnStart);
    REQUIRE(phantoms().size() == 6);
    for (const int left : {1, 0}) {
        for (BaseUnit* phantom : phantoms())
            if (std::ssize(phantoms()) > left) field.Control().Action.RemoveUnit(*phantom);
        field.PlayUntilTurnOf(0);
        CHECK(std::ssize(phantoms()) == 6 * left);
    }
}

TEST_CASE("A bomb's bearer takes friend and foe along when an enemy kills it") {
    Field field;
    field.Target.AddSpell(SPELL_PASSIVE::DeadBomb);
    field.Target.SetHealth(1);
    field.Order(field.Unit, SPELL_ACTIVE::Attack, THERE);
    for (const BaseUnit* unit : {&field.Unit, field.Others[0], field.Others[1]}) {
        CHECK(unit->GetCurrentHealth() <= 200 - 72);
        CHECK(unit->GetCurrentHealth() >= 200 - 88);
    }
    CHECK(field.Friend.GetCurrentHealth() == 200);
}

TEST_CASE("Some passives heal between the turns, beyond the ten points that the living recover") {
    for (const auto& [passive, self, machine] :
         {std::tuple{SPELL_PASSIVE::LightHelmet, 130, 0}, {SPELL_PASSIVE::SteamSpanner, 110, 100}}) {
        CAPTURE(EnumName(passive));
        const Arena game;
        BaseUnit& unit = game.Place("Warrior", HERE);
        BaseUnit& fellow = game.Place("Warrior", {5, 3});
        BaseUnit& robot = game.Place("WheelRobot", FRIEND);
        for (BaseUnit* wounded : {&unit, &fellow, &robot}) wounded->SetHealth(100);
        unit.AddSpell(passive);
        game.PlayUntilTurnOf(0);
        CHECK(unit.GetCurrentHealth() == self);
        CHECK(fellow.GetCurrentHealth() == 110);
        CHECK(robot.GetCurrentHealth() == 100 + machine);  // it recovers nothing by itself
    }
}

TEST_CASE("Each wound from a computer player gives the punished one more attack, for one turn") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    map.DataSetting.AdvanceSet.NoMagic = true;
    const Arena game(map);
    BaseUnit& hero = game.Place("Warrior", HERE);
    hero.AddSpell(SPELL_PASSIVE::PunishOne);
    for (const RowCol cell : {THERE, BESIDE}) game.Place("Warrior", cell, 1);
    game.EndTurn();
    CHECK(hero.GetAttribute(AttackTime) == 3);
    for (BaseUnit* enemy : game.Map().GetPlayerUnitList(1)) game.Control().Action.RemoveUnit(*enemy);
    game.EndTurn();
    CHECK(hero.GetAttribute(AttackTime) == 1);
}
