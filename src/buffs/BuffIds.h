/*
 * Gives the buff rules their shared vocabulary: the kind of a buff, the stages of its effect, the
 * markers it can put on a unit, and the id of each buff. Markers and ids are separate number
 * spaces that overlap: 1006 is Stun as a BUFF_TYPE but DwarfShield as a BUFF_EFFECT, which counts
 * on from ShellSingle = 1001. Names overlap too, as with Freeze or OpenFort, so the enum's name
 * has to tell them apart. To read a race's id, take 12041, DopeDrug: race 12, unit 04, variant 1;
 * in 11901, GivePower, the 90 stands for the magic of race 11. A new buff needs an unused number,
 * and existing ones must stay, or older saves would name other buffs.
 */
#pragma once

#include "engine/base/Enum.h"

// clang-format off
// Cleansing takes only Negative buffs off.
ENUM(BUFF_KIND, Positive, Negative);

// The entries carry no numbers of their own, so each one's value is its place: Add 0, Update 1,
// Turn 2, Remove 3. A new stage put between them would shift all that come after it, which matters
// wherever the number itself is kept or used as an index; one added at the end leaves the others
// as they are. The same goes for BUFF_KIND above and for the first run of BUFF_EFFECT, where
// Invisible is 0 and Poison 11. That run has room up to 100 before it would meet AttackUp at 101.
ENUM(BUFF_EFFECT_STAGE, Add, Update, Turn, Remove);

// Markers that buffs and auras put on a unit, for other rules to test and for the icons over its head.
ENUM(BUFF_EFFECT,
    Invisible, SilenceActive, SilencePassive, Stun, Freeze, Fire, Bleed, Plague, Vampire, Taunt, NoInvisible, Poison,
    // In no buff's row: shown according to the signs of a unit's attribute changes
    AttackUp = 101, AttackDown, DefendUp, DefendDown, MoveUp, MoveDown,
    // States of single spells
    ShellSingle = 1001, ShellAoe, DragonTimeAttack, AncientPower, WildAmbush, DwarfShield, OpenFort, PaladinSign);

// Saves store the numbers. A race's ids read race (11 to 14), unit (two digits, from 90 the race's magic), variant.
ENUM_IN("Buff", BUFF_TYPE,
    // Common
    Test = 1001, BossFixAdd = 1002, BossFixMinus = 1003, ShareVision = 1004, NoInvisible = 1005, Stun = 1006,
    Unstoppable = 1007,
    // Hero challenge
    HeroChallengeMagicMana = 1501, HeroChallengeMagicLevel = 1502, HeroChallengeEnemyRage = 1503,
    HeroHumanReduceDef = 1504, HeroWildBleed = 1505,
    // Events
    DarknessPower = 2001, DragonGold = 2002, DragonEgg = 2003, HeroAttribute_1 = 2004, HeroAttribute_2 = 2005,
    HeroAttribute_3 = 2006, HeroAttribute_4 = 2007, CraftsmanStrike_1 = 2101, CraftsmanStrike_2 = 2102,
    CraftsmanStrike_3 = 2103, WizardDie = 2201, WizardDrug_1 = 2203, WizardDrug_2 = 2204, WizardDrug_3 = 2205,
    WizardDrug_4 = 2206, WizardCurse_1 = 2207, WizardCurse_2 = 2208, WizardCurse_3 = 2209, NobeInflation = 2301,
    SageGold_1 = 2401, SageGold_2 = 2402, SageHammer_1 = 2403, SageHammer_2 = 2404, SageKnowledge_1 = 2405,
    SageKnowledge_2 = 2406, SageBetray = 2407, ChosenOne = 2901, EventPunishOne = 2902, PunishOne = 2903,
    ChosenOneUp = 2904, PunishOneUp = 2905, OrderContract = 2906,
    // Mercenaries
    PowerHitBleed = 3001, ArmorBreak = 3011, ArmorBreakBleed = 3012, FootBreak = 3021, FootBreakDmgSend = 3022,
    StunBash = 3031, SkyLordMove = 3041, RageHit = 3051, ThiefRun = 3061,
    // Ocean
    Sink = 3101, CopySpellDamageDown = 3111, CopySpellDamageUp = 3112, ConchAttack = 3121, TearWounds = 3131,
    TearWoundsUp = 3132, BloodThirsty = 3133, BloodThirstyUp = 3134, MermaidTear = 3141, MermaidTearUp = 3142,
    MermaidDie = 3143, WhaleAttack = 3161, WhaleAttackAdd = 3162, ChinchouHit = 3171, ChinchouHitUp = 3172,
    ChinchouHitTurn = 3173, QueenStun = 3181, FishQueenInvisible = 3182, StoneCurse = 3191,
    // Dwarf
    DwarfStunHit = 3201, DwarfStunHitUp = 3202, DwarfReinforce = 3203, DwarfReinforceUp = 3204, AxeThrow = 3205,
    AxeThrowUp = 3206, DwarfShield = 3207, DwarfKnightHit = 3208, DwarfKnightHitUp = 3209, SniperStand = 3210,
    GeneralPower = 3221, GriffinHit = 3231, GriffinAttack = 3232, OpenFort = 3241,
    // Elements
    ElementAttackFire = 3301, ElementAttackFire2 = 3302, ElementFire = 3303, ElementAttackWater = 3311,
    ElementAttackWater2 = 3312, ElementAttackEarth = 3321, ElementAttackEarth2 = 3322, ElementAttackAir = 3331,
    ElementAttackAir2 = 3332,
    // Bosses
    KillRage = 4011, PoisonSkin = 4021, AngelRevenge = 4031, AttackStun = 4041, SinkAll = 4051, KrakenPower = 4052,
    // Gods
    LightHit = 5101, Judgement = 5102, Corrupt = 5201, DevilCurse = 5202, FinalCrazy = 5203,
    // Items
    SwordFire = 6001, ShieldTurtle = 6002, IceArmor = 6003, FireArmor = 6004, AngelStaff = 6005, KnifeIce = 6006,
    KnifeFire = 6007, KnifeCurse = 6008, InvisibleCloak = 6009, HammerOrder = 6010, KnifeSilence = 6011,
    SwordRapid = 6012, FlameStaff = 6013, SwordBigFire = 6014, SwordBigIce = 6015, SwordBigPlague = 6016, Flower = 6017,
    KnifePlague = 6018, KnifeNoHeal = 6019, DemonEye = 6020, RhinocerosHorn = 6021, CurseDoll = 6022,
    RevengeArmor = 6023,
    // Hero board, defence
    Resurgence = 7001, HoldPosition = 7002, HitedRun = 7003, Agile = 7004,
    // Hero board, attack
    AtkRedDmg = 8001, AtkRedMove = 8002, AtkRedReg = 8003, AtkRedHealGet = 8004, AtkRedResist = 8005, AtkRedDef = 8006,
    AtkRedAtk = 8007, AtkBleed = 8008, KillRun = 8009,
    // Buildings
    RecruitCrit = 9001,
    // Human
    HealWithReg = 1101, ShieldBashMove = 11011, ShieldUp = 11012, AimShootDefend = 11021, SwipeDefend = 11031,
    BarbarianSpeTileMove = 11032, Assassinate = 11041, AssassinateMove = 11042, AssassinateReg = 11043,
    AssassinateDamage = 11044, AssassinateKill = 11045, AssassinateKillMove = 11046, AssassinateKillDefend = 11047,
    JusticeHammer = 11051, JusticeHammerUp = 11052, BlessMove = 11053, BlessKing = 11054, FireBomb = 11061,
    FireBombDmg = 11062, FireBombSil = 11063, BalloonStayVision = 11064, CannonStayDamage = 11071, Freeze = 11081,
    FreezeSil = 11082, MagicShield = 11083, MagicShieldUp = 11084, MagicControl = 11085, Hamstring = 11091,
    HamstringUp = 11092, KnightAttackAndRun = 11093, ChargeStun = 11094, IceZone = 11101, MagicMaster = 11102,
    Thump = 11111, MarkTarget = 11121, ArmyCharge = 11122, KingGrowUp = 11131, KingStun = 11132, KingStunUp = 11133,
    GivePower = 11901, Blizzard = 11902, GodBless = 11903, GodBlessUp = 11904,
    // Undead
    UndeadPlague = 12001, UndeadPlagueUp = 12002, ScareAttack = 12031, ScareAttackUp = 12032, SpectreInvisible = 12033,
    SpectreInvisibleReg = 12034, SpectreInvisibleVision = 12035, SpectreSilence = 12036, DopeDrug = 12041,
    DopeDrugUp = 12042, DopeDrugReg = 12043, RiseDefend = 12051, VampireAttack = 12061, VampireAttackDefend = 12062,
    ZombieHit = 12071, GhostCome = 12081, GhostComeSelf = 12082, GhostCurse = 12083, GhostCurseUp = 12084,
    ReaperKill = 12091, ReaperKillUp = 12092, BigSwipe = 12101, BoneShield = 12121, UndeadArmy = 12122,
    GhostInvisible = 12131, UndeadCurse = 12901, Frighten = 12902, CityCurse = 12903,
    // Steam
    SteamFire = 13001, AtkRedPhysicSeige = 13002, PierceHit = 13003, DrillChargeMove = 13011,
    DrillChargePushResist = 13012, SpiderHitMove = 13021, SpiderHitPushResist = 13022, PushBombMove = 13031,
    PushBombAttack = 13032, PushBombPushResist = 13033, BoxHitStun = 13041, BoxHitMove = 13042,
    BoxHitPushResist = 13043, LineFireMove = 13051, WindDrawStun = 13061, SuperJumpHitMove = 13071, KillWill = 13072,
    KillWillCrit = 13073, ShellSingle = 13091, ShellAoe = 13092, ShellAoeMove = 13093, IceGrenade = 13101,
    PierceGrenade = 13102, OverKill = 13111, MoveCastle = 13121, DestoryBomb = 13131, Bombardment = 13901,
    Overload = 13903, OverloadUp = 13904,
    // Wild
    WildBloodthirsty = 1906, WildBloodthirstyUp = 1907, AncientPower = 14001, AncientPowerUp = 14002,
    WildAmbush = 14003, WildBleed = 14005, InstinctRun = 14006, WildAmbushReduceMove = 14007, WildAmbushStun = 14008,
    WildAmbushInvisible = 14009, AncientRabbit = 14021, AncientRabbitUp = 14022, AncientBoar = 14031,
    AncientBoarUp = 14032, AncientCat = 14041, AncientCatUp = 14042, HawkeyeDamage = 14051, TimeTrickDamage = 14052,
    AncientPanda = 14071, AncientPandaMove = 14072, AncientPandaTurn = 14073, PandaKongFu = 14074,
    PandaKongFuUp = 14075, AncientRhinoceros = 14111, AmbushRhinoceros = 14112, AncientCow = 14121, PierceSpear = 14131,
    PantherRoar = 14901, WolfRoar = 14902, WolfRoarUp = 14903, BearRoar = 14904, BearRoarUp = 14905,
    // Dragons
    DragonFat = 19001, DragonFlame = 19011, DragonRoar = 19012, DragonReduceMagic = 19013, ThreeHeadSelfFire = 19021,
    ThreeHeadSelfIce = 19022, ThreeHeadSelfPoison = 19023, ThreeHeadSelfFireAdd = 19024, ThreeHeadSelfIceAdd = 19025,
    ThreeHeadSelfPoisonAdd = 19026, ThreeHeadEnemyFire = 19027, ThreeHeadEnemyIce = 19028, ThreeHeadEnemyPoison = 19029,
    ThreeHeadEnemyFireAdd = 19030, ThreeHeadEnemyIceAdd = 19031, ThreeHeadEnemyPoisonAdd = 19032,
    DragonTimeAttack = 19041, DragonTimeControl = 19042, DragonTimeControlAdd = 19043,
    // Neutral heroes
    ShootAddMove = 20021, ShootMinusDefend = 20022, ShootMinusDefendUp = 20023, SilenceShoot = 20024,
    PirateBlood = 20031, PirateGreed = 20032, PriestAttackBlessing = 20051, HeartAttack = 20052,
    BlackRobotDamage = 20061, AngelPowerAttack = 20071, AngelPowerSpell = 20072, AngelNoHeal = 20073,
    ElementVoidFire = 20081, ElementVoidWater = 20082, ElementVoidEarth = 20083, ElementVoidAir = 20084,
    AngelAddAttackAttack = 20091, AngelAddAttackSpell = 20092, AngelSlow = 20093, AngelTargetSpreadSpell = 20094,
    AngelTargetSpreadAttack = 20095, CowboyBullet = 20101, DemonHealth = 20111, PaladinExp = 20121, PaladinSign = 20122,
    MageCreatorSoul = 20131, MageCreatorNoHeal = 20132);
// clang-format on
