#pragma once

#include "engine/base/Enum.h"

// The ids of all spells. Saves and maps store the numbers; tables, texts and icons go by the names. Neither may change.

// clang-format off
ENUM_IN("Spell.Active", SPELL_ACTIVE,
    // Commands
    Attack = 1002, Heal = 1003, Stay = 1004, Move = 1005, Capture = 1006, Transport = 1007, Garrison = 1008,
    // Mercenaries
    PowerHit = 1501, ArmorBreak = 1511, FootBreak = 1521, StunBash = 1531, AngelHit = 1541, RageHit = 1551,
    BrigandHit = 1561, AxeManHit = 1571, CannonFire = 1581,
    // Ocean
    Sink = 1601, CopySpell = 1611, ConchAttack = 1621, TearWounds = 1631, MermaidSong = 1641, SeigeGun = 1651,
    WhaleAttack = 1661, ChinchouHit = 1662, SeahorseHit = 1663, AssassinHit = 1664, QueenStun = 1665, Lightning = 1666,
    StoneCurse = 1667, ThiefRun = 1668,
    // Bosses
    DemonHit = 1701, LightHit = 1702, RecruitMinor = 1703, SinkAll = 1704, Swirl = 1705,
    // Dragons
    DragonEat = 1801, DragonFlame = 1811, DragonRoar = 1812, DragonThreeHit = 1821, TimeControl = 1831,
    DragonLight = 1832,
    // Dwarf
    DwarfSmallHit = 1901, DwarfStunHit = 1902, DwarfRepair = 1903, DwarfReinforce = 1904, DwarfPowerShoot = 1905,
    DwarfCleanHeal = 1906, AxeThrow = 1907, OpenShield = 1908, CloseShield = 1909, DwarfKnightHit = 1910,
    DwarfSniperHit = 1911, GeneralHit = 1921, GriffinAttack = 1931, GriffinChange = 1932, BishopHeal = 1941,
    DwarfHole = 1951, BigGunBomb = 1961, OpenFort = 1962, CloseFort = 1963,
    // Human
    ShieldBash = 2011, ShieldUp = 2012, Reorganize = 2013, AimShoot = 2021, KillShoot = 2022, Swipe = 2031,
    Assassinate = 2041, SneakAttack = 2042, Subvert = 2043, Coerce = 2044, JusticeHammer = 2051, BlessMove = 2052,
    BlessKing = 2053, HolyHeal = 2054, FireBomb = 2061, FlareBomb = 2062, DeadFireBomb = 2063, Freeze = 2081,
    MagicControl = 2082, FreezeBreak = 2083, Charge = 2091, Hamstring = 2092, Meteorite = 2101, Blink = 2102,
    IceZone = 2103, QuickStab = 2111, Thump = 2112, MarkTarget = 2121, Encourage = 2122, ArmyCharge = 2123,
    KingHit = 2131, KingStun = 2132,
    // Undead
    SkeletonHit = 3011, SteadyShot = 3021, ScareAttack = 3031, PlagueDrug = 3041, DopeDrug = 3042,
    RiseSkeletonWarrior = 3051, TombPlague = 3052, VampireKiss = 3061, ZombieHit = 3071, GhostCome = 3081,
    GhostCurse = 3082, TakeOver = 3083, Harvest = 3091, JumpHit = 3101, BigSwipe = 3102, PlagueStrike = 3111,
    PlagueDevour = 3112, BoneHand = 3121, RiseSkeletonArcher = 3122, GhostAssassinHit = 3131, GhostInvisible = 3132,
    // Steam
    Repair = 4001, SuperRepair = 4002, SwipePush = 4003, PierceHit = 4004, DrillCharge = 4011, SpiderHit = 4021,
    PushBomb = 4031, BoxHit = 4041, LineFire = 4051, WindDraw = 4061, SuperJumpHit = 4071, TankHit = 4081,
    LoadShellSingle = 4091, LoadShellAoe = 4092, FireShellSingle = 4093, FireShellAoe = 4094, IceGrenade = 4101,
    PierceGrenade = 4102, CreateStandGun = 4103, BrutalCharge = 4111, GroundStrike = 4112, Reload = 4121,
    BigBomb = 4131, DestoryBomb = 4132, BurningBomb = 4133,
    // Wild
    TimeTrick = 5051, CopyBuff = 5091, TigerHit = 5101, RhinocerosCharge = 5111, CowHeal = 5121, PierceSpear = 5131,
    // Neutral heroes
    PowerShoot = 10011, MoveShoot = 10021, SilenceShoot = 10022, PirateHit = 10031, PirateGreed = 10032,
    OldManHit = 10041, PriestAttackBlessing = 10051, HeartAttack = 10052, BlackBigHit = 10061, BlackDeathblow = 10062,
    LightBomb = 10071, LightCharge = 10072, ElementAttackVoid = 10081, ElementVoidFire = 10082,
    ElementVoidWater = 10083, ElementVoidEarth = 10084, ElementVoidAir = 10085, LightBeam = 10091,
    RevolverSingle = 10101, RevolverAoe = 10102, RevolverReload = 10103, DemonHealthHit = 10111,
    SacrificeFriend = 10112, PaladinExp = 10121, PaladinSign = 10122, CreateUnit = 10131, UnitBomb = 10132,
    GiveUnitSpell = 10133,
    // Custom heroes
    MartialHit = 11011,
    // Elements
    ElementMix = 12001, ElementAttackFire = 12011, ElementAttackWater = 12021, ElementAttackEarth = 12031,
    ElementAttackAir = 12041);

ENUM_IN("Spell.Passive", SPELL_PASSIVE,
    // Healers and phantoms
    HealWithReg = 1101, HealWithMorale = 1102, HealWithSelf = 1103, VirtualUnit = 1104,
    // Neutral creatures
    SkyLord = 2001, Bushido = 2002, BloodThirsty = 2003, MermaidTear = 2004, MermaidDie = 2006, TurtleMove = 2007,
    LightAttract = 2008, FishQueenInvisible = 2009, StoneArmor = 2010, MedusaPower = 2011, ThiefRun = 2012,
    AxeManSwipe = 2013, CannonAoe = 2014,
    // Dwarf
    DwarfTough = 2101, DwarfToughHero = 2102, WeaponMaster = 2103, ArmorMaster = 2104, SpecialMaster = 2105,
    DwarfBuilding = 2106, DwarfMagicSpecial = 2107, DwarfMagicArmor = 2108, DwarfMagicWeapon = 2109, ShieldWall = 2111,
    SniperStand = 2112, GeneralPower = 2121, GriffinHit = 2131, BishopPower = 2132, DwarfGold = 2151,
    DwarfHammer = 2152, DwarfMortar = 2153, CannonMoveAttack = 2161, CannonStayAttack = 2162,
    // Elements
    ElementFire = 2201, ElementWater = 2202, ElementEarth = 2203, ElementAir = 2204,
    // Bosses
    DeadRage = 2511, KillRage = 2512, PoisonSkin = 2521, AngelRevenge = 2531, AttackStun = 2541, StunDamage = 2542,
    KrakenPower = 2551,
    // Human
    AttackReduceMorale = 3001, Formation = 3011, CounterShieldBash = 3012, ArcherPrideShooter = 3021,
    BarbarianSpeTileMove = 3031, AssassinateKill = 3041, ReduceAssassinate = 3042, CounterFireBomb = 3061,
    BalloonStayVision = 3062, CannonPrideCrit = 3071, CannonAttackPlain = 3072, CannonNoBattleCrit = 3073,
    CannonStayDamage = 3074, MagicShield = 3081, MageFreezeDamage = 3082, MageFreezeCrit = 3083,
    MageFreezeShield = 3084, KnightResist = 3091, KnightAttackInjury = 3092, KnightAttackAndRun = 3093,
    MagicMaster = 3101, CounterCrit = 3111, FightWill = 3112, MoiraAngry = 3121, KingGrowUp = 3131, KingPower = 3132,
    KingGrowUpBig = 3133,
    // Undead
    AttackPlague = 4001, DefendPlague = 4002, AttackAddPlague = 4003, CritPlague = 4004, KillGold = 4005,
    DeadKnowledge = 4006, SkeletonRage = 4011, Crossbow = 4021, SpectreInvisible = 4031, SpectreSilence = 4032,
    VampireAttack = 4061, DecayBody = 4071, ZombieReg = 4072, ReaperKill = 4091, PlagueKnight = 4111, PlagueLife = 4112,
    UndeadArmy = 4121, BoneShield = 4122, GhostReset = 4131, GhostSingleAttack = 4132,
    // Steam
    AttackTileFire = 5001, PierceDamage = 5002, AtkRedPhysicSeige = 5003, DeadGold = 5004, PierceCrit = 5005,
    FireControl = 5051, KillWill = 5071, TankGun = 5081, OverKill = 5111, MoveCastle = 5121,
    // Wild creatures
    AncientHamster = 6011, AncientRabbit = 6021, AmbushRabbitRange = 6022, AmbushRabbitHit = 6023,
    AmbushRabbitVision = 6024, AncientBoar = 6031, AncientCat = 6041, AmbushCat = 6042, Hawkeye = 6051,
    AncientWolf = 6061, WolfTeam = 6062, AncientPanda = 6071, PandaKongFu = 6072, PandaHit = 6073, AncientBear = 6081,
    AncientElephant = 6091, AncientTiger = 6101, AmbushTiger = 6102, AncientRhinoceros = 6111, AmbushRhinoceros = 6112,
    AncientCow = 6121, AmbushCow = 6122, AncientPangolin = 6131, AmbushPangolin = 6132,
    // All of the Wild
    AncientPower = 6901, WildAmbush = 6902, AncientBleed = 6903, AmbushBleed = 6904, DefendBleed = 6905,
    InstinctRun = 6906, InstinctSurvive = 6907, AncientDie = 6908, WildBleedHeal = 6909, AirCreature = 6910,
    CaptureAddGold = 6911, NatureProducer = 6912, NatureConsumer = 6913,
    // Dragons
    DragonFatSkin = 9001, DragonReduceMagic = 9011, ThreeHead = 9021, ThreeHeadAttack = 9022, DragonTimeAttack = 9031,
    // Items
    SwordFire = 11001, DeadSickle = 11002, AxeBig = 11003, ShieldTurtle = 11004, DoubleBladeLeft = 11005,
    DoubleBladeRight = 11006, BladeMail = 11007, RobePride = 11008, VampireCloak = 11009, IceArmor = 11010,
    FireArmor = 11011, StoneMagic = 11012, EmperorClothes = 11013, StaffStar = 11014, BowSun = 11015,
    StealGlove = 11016, StonePower = 11017, AngelStaff = 11018, SwordSamurai = 11019, KnifeIce = 11020,
    KnifeFire = 11021, KnifeCurse = 11022, PlunderBlade = 11023, BloodAxe = 11024, InvisibleCloak = 11025,
    HammerOrder = 11026, KnifeSilence = 11027, SwordRapid = 11028, VampireCup = 11029, VampireRing = 11030,
    VampireSet = 11031, Hourglass = 11032, ElementHeart = 11033, FlameStaff = 11034, FatArmor = 11035,
    DragonVictory = 11036, SwordBandit = 11037, SwordBigFire = 11038, SwordBigIce = 11039, SwordBigPlague = 11040,
    Flower = 11041, GeneralLancer = 11042, PlagueCrystal = 11043, CommanderSword = 11044, KnifePlague = 11045,
    PlagueMask = 11046, PlagueBottle = 11047, PlagueSet = 11048, SteamSpanner = 11049, DeathKnightHelmet = 11050,
    KnifeNoHeal = 11051, DemonEye = 11052, LightHelmet = 11053, Boomerang = 11054, Spear = 11055, CleanStaff = 11056,
    StaffCreator = 11057, TigerNecklace = 11058, RhinocerosHorn = 11059, CowRing = 11060, SkeletonWand = 11061,
    DeadBomb = 11062, MoonSword = 11063, CurseDoll = 11064, RevengeArmor = 11065,
    // Hero board, defence
    Tenacity = 12001, Despair = 12002, Resurgence = 12003, HoldPosition = 12004, WaitCharge = 12005, Kite = 12006,
    PrideResist = 12007, PrideDamageGet = 12008, HitedRun = 12009, Agile = 12010,
    // Hero board, attack
    KillRun = 13001, KillReg = 13002, AttackReg = 13003, Ballistics = 13004, AtkRedDmg = 13005, AtkRedMove = 13006,
    Cluster = 13007, AtkRedReg = 13008, AtkRedHealGet = 13009, AtkRedResist = 13010, AtkRedDef = 13011,
    AtkRedAtk = 13012, AtkBleed = 13013, LowHealthDmg = 13014, LowHealthCrit = 13015, AttackHero = 13016,
    AttackAncient = 13017,
    // Neutral heroes
    FullCrit = 19011, PierceShoot = 19012, ShootAddMove = 19021, ShootMinusDefend = 19022, PirateBlood = 19031,
    PirateGold = 19032, MoraleHit = 19041, MoraleDefend = 19042, PriestMorale = 19051, BlackRobotDamage = 19061,
    AngelPower = 19071, AngelNoHeal = 19072, ElementVoid = 19081, ElementAbsorb = 19082, AngelTargetSpread = 19091,
    AngelAddAttack = 19092, AngelSlow = 19093, CowboyBullet = 19101, KillRecruit = 19111, HealthEquipment = 19112,
    SuperPaladin = 19121, PaladinSignRange = 19122, MageCreatorSoul = 19131,
    // Event rewards
    ChosenOne = 21001, PunishOne = 21002, ChosenOneUp = 21003, PunishOneUp = 21004, ChaosContract = 21005,
    OrderContract = 21006, VampireElder = 21007,
    // Map editor
    AntiHeavy = 31001, AntiLand = 31002, AntiRange = 31003, AntiAir = 31004,
    // Hero challenge
    HeroChallengeEnemy = 32001, HeroHumanMoraleDef = 32011, HeroHumanMoraleCrit = 32012, HeroHumanReduceDef = 32013,
    HeroUndeadPlague = 32021, HeroUndeadPlagueHeal = 32022, HeroUndeadRiseUnit = 32023, HeroSteamResistIgnore = 32031,
    HeroSteamAttackRange = 32032, HeroSteamFire = 32033, HeroWildAncient = 32041, HeroWildAmbush = 32042,
    HeroWildBleed = 32043, HeroMercenaryStun = 32051, HeroMercenaryUnstoppable = 32052, HeroOceanHeal = 32061,
    HeroDwarfWeapon = 32071, HeroDwarfArmor = 32072, HeroDwarfSpecial = 32073,
    // Custom heroes
    MartialFast = 40011, MartialBlood = 40012, MartialItem = 40013);

ENUM_IN("Spell.Aura", SPELL_AURA,
    // Common
    Chest = 1002, Taunt = 1003, TauntRange = 1004,
    // Map elements; Swirl is reserved and has no aura
    Tornado = 1301, PoisonFog = 1302, HolyFountain = 1303, BlackWater = 1304, Fire_1 = 1305, Fire_2 = 1306,
    Fire_3 = 1307, Fire_4 = 1308, Smoke = 1309, Swirl = 1310,
    // Neutral creatures
    AuraAntiAttack = 1501, AuraNoHeal = 1502, AuraDragonFear = 1801, AuraWhaleMove = 1901, AuraFishQueen = 1902,
    // Human
    AuraLeader = 2001,
    // Undead
    AuraSkeleton = 3001, AuraZombieSend = 3002, AuraZombieGet = 3003,
    // Steam
    AuraRepair = 4001, AuraRangeAttack = 4002, AuraRedPhysicSeige = 4003, AuraWindRobot = 4004, AuraRadar = 4005,
    // Wild
    AuraReduceAttack = 5001, AuraHealTotem = 5002, AuraAncientTotem = 5003,
    // Dwarf
    AuraDwarfBuildingReg = 6001, AuraDwarfBishop = 6002, AuraDwarfCamp = 6003, AuraDwarfFlag = 6004,
    AuraDwarfWatchTower = 6005, AuraDwarfFort = 6006, AuraDwarfGeneral = 6007,
    // Items
    KingSword = 11001, KingCrown = 11002, KingRing = 11003, KingAura = 11004, Horn = 11005, WarDrum = 11006,
    ShieldBig = 11007, SilenceArmor = 11008, SkeletonKingCrown = 11009, CoolDownStone = 11010,
    // Buildings
    Hospital = 12001, CommandPost = 12002, Guerrilla = 12003,
    // Statues
    GeneralStatue = 13001, HeroStatue = 13002, SwordStatue = 13003, ShieldStatue = 13004, LavaStatue = 13005,
    // Neutral heroes
    AuraHealGet = 20001);

ENUM_IN("Spell.Attribute", SPELL_ATTRIBUTE,
    // Common
    FlyVision = 1002, Berserker = 1003, AttackMove = 1004, WalkOnWater = 1005, UnStop = 1006,
    // Neutral creatures
    CityDefender = 1501, Coral = 1502, SeaRanger = 1503,
    // Dwarf
    DwarfBlood = 1601, DwarfBloodHero = 1602, HillGoat = 1603,
    // Human
    LookOut = 2021, NatureSon = 2031, CannonWheel = 2071, CannonCity = 2072, CannonHill = 2073, CannonAttackCity = 2074,
    // Undead
    SkeletonReg = 3001, DeadBody = 3002, GhostBody = 3003, KingBody = 3101,
    // Steam
    AntiMagicArmor = 4001, AntiPhysicArmor = 4002, FireArmor = 4003, SpiderFoot = 4021,
    // Wild
    LandCreature = 5001, ForestCreature = 5002, HillCreature = 5003,
    // Dragons
    DragonSkin = 9001, DragonClaw = 9002, DragonBlood = 9003,
    // Hero board
    UpgradeTileGetNormal = 12001, UpgradeTileGetSpe = 12002, UpgradeTileGetCity = 12003, UpgradeTileSendNormal = 13001,
    UpgradeTileSendSpe = 13002, UpgradeTileSendCity = 13003,
    // Neutral heroes
    HillShoot = 19011, OldMorale = 19041);

ENUM_IN("Spell.Magic", SPELL_MAGIC,
    // Reserved, never cast
    Test = 1001,
    // Human
    HolyLight = 2001, GivePower = 2002, RepairCity = 2003, Inspire = 2004, Tornado = 2005, Blizzard = 2006,
    SwordFall = 2007, HolyHeal = 2008, GodBless = 2009,
    // Undead
    UndeadCurse = 3001, Frighten = 3002, CorpseBomb = 3003, PoisonFog = 3004, BigTomb = 3005, CityCurse = 3006,
    RiseUndead = 3007, DeathPool = 3008, BigRise = 3009,
    // Steam
    BurningShell = 4001, Flare = 4002, Scarecrow = 4003, Bombardment = 4004, Oil = 4005, Smoke = 4006, Radar = 4007,
    Overload = 4008, NuclearBomb = 4009,
    // Wild
    GiveAmbush = 5001, PantherRoar = 5002, HealTotem = 5003, WolfRoar = 5004, BearRoar = 5005, ClawHit = 5006,
    AncientTotem = 5007, BigBite = 5008, Bloodthirsty = 5009,
    // Dwarf
    DwarfCamp = 6001, DwarfFlag = 6002, DwarfGold = 6003, DwarfHammer = 6004, DwarfHole = 6005, DwarfCannon = 6006,
    DwarfWatchTower = 6007, DwarfFort = 6008, DwarfMortar = 6009,
    // God of light
    LightHit = 11001, Judgement = 11002, LightBomb = 11003, Disperse = 11004, Purify = 11005, HolyFountain = 11006,
    // God of darkness
    Corrupt = 12001, Devour = 12002, HeartAttack = 12003, DevilCurse = 12004, FinalCrazy = 12005, BlackWater = 12006);

ENUM_IN("Spell.PassiveCity", SPELL_PASSIVE_CITY,
    Test = 1000,
    // From buildings
    Bank = 1001, University = 1002, Factory = 1003, Fortress = 1004, Recruit = 1005, MagicTower = 1006, BigCity = 1007,
    ItemMaker = 1008, Palace = 1009,
    // From knowledge
    FreeFirstBuilding = 2001, DiscountEarlyBuilding = 3001, CityNoAttackProduceUp = 3002, BuildingAddKnowledge = 3003,
    BuildingAddGold = 3004, FreeRecruit = 4001, BuildingAddHammer = 4002, FreeBuildingHammer = 5001, TownAddMana = 6001,
    TownReduceBuildingPrice = 6002, ReducePriceItemMaker = 7001);

ENUM_IN("Spell.PassiveGlobal", SPELL_PASSIVE_GLOBAL,
    Test = 1000, PurchaseUnitAddKnowledge = 3001, ProductionLine = 4001, UnitHammerPrice = 5001);
// clang-format on
