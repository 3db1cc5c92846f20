#include "objects/ConfigUnit.h"

#include "core/TableRows.h"
#include "engine/base/Log.h"
#include "game/GameSetting.h"
#include "map/HelperMap.h"

namespace {

constexpr const char* FALLBACK_UNIT = "Warrior";

struct UnitDataJson {
    std::string UnitType, Race, DisplayMode, SoundAttack, ItemDrop;
    std::optional<UNIT_KIND> UnitKind;
    std::optional<UNIT_ATTACK_TYPE> AttackType;
    std::optional<DAMAGE_TYPE> DamageType;
    std::optional<UNIT_ANIMATION_HURT> AnimationHurt;
    std::optional<ITEM_DROP_TYPE> ItemDropType;
    std::optional<UPGRADE_HERO_UNIT_TYPE> UpgradeHeroType;
    int Encyclopedia, IsHero, IsAncient, CanCapture, UnlockLevel;
    float Scale, SoundAttackDelay;
    int AbilityDamage, AbilityHeal, AbilityDefend, AbilitySupport;
    int Price, Population, Vision, Health, Regenaration, Attack, Heal, DefendMelee, DefendRange, RateResistPhysic,
        RateResistMagic, RateResistSeige, MovePoint, AttackTime, AttackRangeMin, AttackRangeMax, BoolAttackMove,
        BoolMoveAttack, BoolAttackFly, BoolIgnoreZoc, BoolIgnoreMorale, BoolUnstoppable, BoolNoHeal, BoolNoHpReg,
        BoolNoMove, RateResistIgnore, RateCrit, RateCritDamage, CoolDownReduce;
    std::optional<SPELL_ACTIVE> Active1, Active2, Active3, Active4, Active5;
    std::optional<SPELL_PASSIVE> Passive1, Passive2, Passive3, Passive4;
    std::optional<SPELL_ATTRIBUTE> Attribute1, Attribute2;
    std::optional<SPELL_AURA> Aura1;

    RECORD("UnitDataJson", UnitType, Race, DisplayMode, SoundAttack, ItemDrop, UnitKind, AttackType, DamageType,
           AnimationHurt, ItemDropType, UpgradeHeroType, Encyclopedia, IsHero, IsAncient, CanCapture, UnlockLevel,
           Scale, SoundAttackDelay, AbilityDamage, AbilityHeal, AbilityDefend, AbilitySupport, Price, Population,
           Vision, Health, Regenaration, Attack, Heal, DefendMelee, DefendRange, RateResistPhysic, RateResistMagic,
           RateResistSeige, MovePoint, AttackTime, AttackRangeMin, AttackRangeMax, BoolAttackMove, BoolMoveAttack,
           BoolAttackFly, BoolIgnoreZoc, BoolIgnoreMorale, BoolUnstoppable, BoolNoHeal, BoolNoHpReg, BoolNoMove,
           RateResistIgnore, RateCrit, RateCritDamage, CoolDownReduce, Active1, Active2, Active3, Active4, Active5,
           Passive1, Passive2, Passive3, Passive4, Attribute1, Attribute2, Aura1)
};

UnitDataConstant ToUnitRow(const UnitDataJson& json) {
    UnitDataConstant row;
    row.UnitType = json.UnitType;
    row.UnitKind = Required(json.UnitKind);
    row.AttackType = Required(json.AttackType);
    row.DamageType = Required(json.DamageType);
    row.Race = json.Race;
    row.IsEncyclopedia = json.Encyclopedia == 1;
    row.IsHero = json.IsHero == 1;
    row.IsAncient = json.IsAncient == 1;
    row.CanCapture = json.CanCapture == 1;
    row.DisplayMode = json.DisplayMode.empty() ? json.UnitType : json.DisplayMode;
    row.UnlockLevel = json.UnlockLevel;
    row.Scale = json.Scale;
    row.AnimationHurt = json.AnimationHurt;
    if (!json.SoundAttack.empty()) row.AudioAttack = SpellAudio{json.SoundAttack, json.SoundAttackDelay};
    row.ItemDropType = Required(json.ItemDropType);
    row.ItemDrop = json.ItemDrop;
    row.UpgradeHeroType = Required(json.UpgradeHeroType);
    row.AbilityDamage = json.AbilityDamage;
    row.AbilityHeal = json.AbilityHeal;
    row.AbilityDefend = json.AbilityDefend;
    row.AbilitySupport = json.AbilitySupport;
    row.DicAttribute = AttributeCells<int>(json);
    row.SpellActiveList = FilledCells({json.Active1, json.Active2, json.Active3, json.Active4, json.Active5});
    row.SpellAttributeList = FilledCells({json.Attribute1, json.Attribute2});
    row.SpellPassiveList = FilledCells({json.Passive1, json.Passive2, json.Passive3, json.Passive4});
    row.SpellAuraList = FilledCells({json.Aura1});
    return row;
}

const ConfigUnit::Table* FindMapTable() {
    const GameSetting* setting = ConfigGame::Instance().GetSetting();
    return setting && setting->UnitTable ? &*setting->UnitTable : nullptr;
}

constexpr float NO = HelperMap::IMPASSABLE;
constexpr float ALL = HelperMap::FULL_TURN;

// clang-format off
constexpr EnumTable<UNIT_KIND, TileMoveCosts, 5> TILE_MOVE_COST{{{
    // Default Land Forest Hill Mountain Swamp Shallow Deep Reef Road   City Bridge
    {{NO,      1,   2,     2,   NO,      3,    ALL,    NO,  3,   0.75f, 1,   1}},  // Land
    {{NO,      1,   3,     3,   NO,      4,    ALL,    NO,  4,   0.75f, 1,   1}},  // Heavy
    {{NO,      1,   1,     1,   1,       1,    1,      1,   1,   1,     1,   1}},  // Fly
    {{NO,      NO,  NO,    NO,  NO,      NO,   1,      2,   3,   NO,    1,   1}},  // Water
    {{NO,      2,   3,     3,   NO,      1,    1,      2,   3,   1.5f,  1,   1}},  // Amphibious
}}};
// clang-format on

// The unit deals this many percent more damage and takes as many less.
AttributeMap Advantage(int percent) {
    return {{GAME_ATTRIBUTE::RateDamageSend, percent}, {GAME_ATTRIBUTE::RateDamageGet, -percent}};
}

TileAttributes WithWater(AttributeMap shallow, AttributeMap deep, AttributeMap reef) {
    TileAttributes table;
    table[TILE_TYPE::Forest] = {{GAME_ATTRIBUTE::RateDamageGet, -15}};
    table[TILE_TYPE::Hill] = {{GAME_ATTRIBUTE::RateDamageSend, 15}};
    table[TILE_TYPE::Swamp] = Advantage(-15);
    table[TILE_TYPE::WaterShallow] = std::move(shallow);
    table[TILE_TYPE::WaterDeep] = std::move(deep);
    table[TILE_TYPE::Reef] = std::move(reef);
    return table;
}

SpellAnimationSkeleton Hurt(std::string name, const std::string& folder, float y, float z, float delay) {
    return {
        .Name = std::move(name), .Path = "Spell/Active/AttackHurt/" + folder, .Pos = Vector3{0, y, z}, .Delay = delay};
}

SpellAnimationSkeleton BombHurt(std::optional<float> scale) {
    SpellAnimationSkeleton effect = Hurt("Animation_Bomb", "Bomb", 0, ConfigMap::ZORDER_ANIMATION, 0.4f);
    effect.Scale = scale;
    return effect;
}

SpellAnimationSkeleton MagicHurt(int number, const std::string& folder, float y, std::optional<float> delayEach = {}) {
    SpellAnimationSkeleton effect =
        Hurt("Spell_Active_Attack_BigMage_" + std::to_string(number), folder, y, ConfigMap::ZORDER_ANIMATION, 0.5f);
    effect.DelaySeprate = delayEach;
    effect.IsSeprate = delayEach.has_value();
    return effect.Playing("animation");
}

SpellAnimationSkeleton DragonHurt(int number, const std::string& folder) {
    SpellAnimationSkeleton effect =
        Hurt("Spell_Active_Attack_Dragon_" + std::to_string(number), folder, 0, ConfigMap::ZORDER_UNIT, 0.7f);
    effect.NoAudioDelay = true;
    return effect.Lasting(0.7f).Unposed();
}

}  // namespace

const std::vector<std::string> ConfigUnit::LIST_IGNORE_HERO{
    "PaladinHero",     "MageHero",        "KnightHero",      "PharmacistHero", "GhostHero", "ReaperHero",
    "TankHero",        "FlyShipHero",     "BearHero",        "ElephantHero",   "AngelHero", "SamuraiHero",
    "DwarfPriestHero", "DwarfKnightHero", "DwarfSniperHero", "MermaidHero"};

const std::vector<std::string> ConfigUnit::LIST_HUMAN_CREATE_HIDE_UNIT{"ElementFireWater", "ElementFireEarth",
                                                                       "ElementFireAir",   "ElementWaterEarth",
                                                                       "ElementWaterAir",  "ElementEarthAir"};

const EnumTable<UNIT_ANIMATION_HURT, SpellAnimationSkeleton, 13> ConfigUnit::DIC_HURT_ANIMATION{{
    BombHurt({}),
    MagicHurt(1, "MagicBlue", 0),
    MagicHurt(2, "MagicRed", 0),
    MagicHurt(3, "MagicYellow", -40, 0.1f),
    MagicHurt(4, "MagicGreen", -40),
    MagicHurt(5, "MagicPurple", -40),
    Hurt("Animation_Vampire_Attack", "Vampire", -20, ConfigMap::ZORDER_ANIMATION, 0.6f).Lasting(1.6f),
    Hurt("Spell_Active_Attack_FlyRobot", "FlyRobot", -20, ConfigMap::ZORDER_UNIT, 1.1f).Lasting(1.1f).Unposed(),
    DragonHurt(1, "DragonRed"),
    DragonHurt(2, "DragonYellow"),
    DragonHurt(3, "DragonBlue"),
    DragonHurt(4, "DragonGreen"),
    BombHurt(1.5f),
}};

const EnumTable<MAIN_IMAGE_COLOR, ColorMatrix, 7> ConfigUnit::DIC_MAIN_IMAGE_COLOR{{{
    {{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}},                             // Normal
    {{{0.2f, 0.7f, 0.1f, 0}, {0.2f, 0.7f, 0.1f, 0}, {0.2f, 0.7f, 0.1f, 0}, {0, 0, 0, 1}}},  // Gray
    {{{0.8f, 0, 0, 0.09f}, {0, 0.8f, 0, 0}, {0, 0, 0.8f, 0.7f}, {0, 0, 0, 1}}},             // Stun
    {{{0.8f, 0, 0, 0.08f}, {0, 0.8f, 0, 0.2f}, {0, 0, 0.8f, 0}, {0, 0, 0, 1}}},             // Plague
    {{{0.8f, 0, 0, 0}, {0, 0.8f, 0, 0.2f}, {0, 0, 0.8f, 0.5f}, {0, 0, 0, 1}}},              // Freeze
    {{{0.8f, 0, 0, 0.2f}, {0, 0.8f, 0, 0}, {0, 0, 0.8f, 0}, {0, 0, 0, 1}}},                 // Fire
    {{{0.8f, 0, 0, 0.3f}, {0, 0.8f, 0, 0.05f}, {0, 0, 0.8f, 0}, {0, 0, 0, 1}}},             // Bleed
}}};

ConfigUnit::ConfigUnit() : m_UnitTable(CreateTable(ComponentFunction::ReadTextForFile("UnitData.json"))) {}

ConfigUnit::Table ConfigUnit::CreateTable(std::string_view json) {
    return BuildTable(json, &UnitDataJson::UnitType, ToUnitRow);
}

const TileMoveCosts& ConfigUnit::GetTileMoveCostTable(UNIT_KIND kind) { return TILE_MOVE_COST[kind]; }

const TileAttributes& ConfigUnit::GetTileAttributeTable(UNIT_KIND kind) {
    static const TileAttributes walker = WithWater(Advantage(-20), Advantage(-30), Advantage(-15));
    static const TileAttributes swimmer = WithWater({}, Advantage(10), Advantage(15));
    static const EnumTable<UNIT_KIND, TileAttributes, 5> TILE_ATTRIBUTE{
        {walker, walker, TileAttributes{}, swimmer, swimmer}};
    return TILE_ATTRIBUTE[kind];
}

const std::vector<GAME_ATTRIBUTE>& ConfigUnit::GetAllUnitAttribute() {
    using enum GAME_ATTRIBUTE;
    static const std::vector<GAME_ATTRIBUTE> shown{Vision,
                                                   Health,
                                                   Regenaration,
                                                   Morale,
                                                   MoraleReg,
                                                   Attack,
                                                   Heal,
                                                   DefendMelee,
                                                   DefendRange,
                                                   RateResistPhysic,
                                                   RateResistMagic,
                                                   RateResistSeige,
                                                   RateResistIgnore,
                                                   MovePoint,
                                                   AttackTime,
                                                   SpellLevel,
                                                   RateDamageCity,
                                                   RateDamageSend,
                                                   RateDamageGet,
                                                   RateHealSend,
                                                   RateHealGet,
                                                   RateCrit,
                                                   RateCritDamage,
                                                   RateResistMelee,
                                                   RateResistRange,
                                                   RateResistAttack,
                                                   RateResistSkill,
                                                   RateIncreaseAttack,
                                                   RateIncreaseSkill,
                                                   ExpTurn,
                                                   ExpAttack,
                                                   CoolDownReduce};
    return shown;
}

const UnitDataConstant& ConfigUnit::GetUnitConstantData(const std::string& unitType) const {
    const Table* mapTable = FindMapTable();
    const UnitDataConstant* row = mapTable ? mapTable->Find(unitType) : nullptr;
    if (!row) row = m_UnitTable.Find(unitType);
    return row ? *row : m_UnitTable.at(FALLBACK_UNIT);
}

const UnitDataConstant& ConfigUnit::GetUnitConstantDataBase(const std::string& unitType) const {
    return m_UnitTable.at(unitType);
}

const ConfigUnit::Table& ConfigUnit::GetDicUnit() const {
    const Table* mapTable = FindMapTable();
    return mapTable ? *mapTable : m_UnitTable;
}

UnitDataConstant ConfigUnit::CreateCustomUnitData(const std::string& unitType) const {
    const UnitDataConstant& model = m_UnitTable.at(FALLBACK_UNIT);
    UnitDataConstant row;
    row.UnitType = row.DisplayName = row.DisplayInfo = unitType;
    row.Race = "Human";
    row.IsHero = row.CanCapture = true;
    row.DisplayMode = model.UnitType;
    row.AnimationHurt = model.AnimationHurt;
    row.AudioAttack = model.AudioAttack;
    row.ItemDropType = ITEM_DROP_TYPE::High;

    using enum GAME_ATTRIBUTE;
    const AttributeMap values{{Price, 100},        {Population, 5},     {Vision, 5},         {Health, 100},
                              {Attack, 100},       {DefendMelee, 40},   {DefendRange, 40},   {MovePoint, 5},
                              {AttackTime, 1},     {AttackRangeMin, 1}, {AttackRangeMax, 1}, {BoolAttackMove, 1},
                              {BoolMoveAttack, 1}, {BoolAttackFly, 1},  {RateCrit, 10},      {RateCritDamage, 25}};
    for (const GAME_ATTRIBUTE attribute : model.DicAttribute.Keys())
        row.DicAttribute.Set(attribute, values.GetOr(attribute));
    return row;
}

std::vector<std::string> ConfigUnit::GetAllUniqueImage() const {
    std::vector<std::string> types;
    for (const auto& [type, row] : m_UnitTable)
        if (row.DisplayMode == type) types.push_back(type);
    return types;
}

const UnitDataConstant& ConfigUnit::GetLook(const std::string& unitType) const {
    const UnitDataConstant* look = m_UnitTable.Find(GetUnitConstantData(unitType).DisplayMode);
    return look ? *look : m_UnitTable.at(FALLBACK_UNIT);
}

std::string ConfigUnit::GetImageName(const std::string& unitType) const { return "Unit_" + GetLook(unitType).UnitType; }

std::string ConfigUnit::GetImagePath(const std::string& unitType, PLAYER_COLOR color) const {
    const UnitDataConstant& look = GetLook(unitType);
    return Format("Skeleton/Unit/{0}/{1}/{2}/Unit_{1}_{2}_SkeletonData", look.Race, look.UnitType,
                  static_cast<int>(color));
}

std::string ConfigUnit::GetImagePathNormal(const std::string& unitType) const {
    const std::string& look = GetUnitConstantData(unitType).DisplayMode;
    if (!m_UnitTable.contains(look)) Log::Info("unit \"{0}\" has the unknown look \"{1}\"", unitType, look);
    return "Unit/" + GetLook(unitType).Race;
}
