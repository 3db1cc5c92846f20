// The descriptions that are put together from texts and rows.

#include <algorithm>

#include "buffs/ConfigBuff.h"
#include "buffs/ManagerBuff.h"
#include "core/HelperWord.h"
#include "core/TextKey.h"
#include "game/ActionResult.h"
#include "game/ConfigDamage.h"
#include "game/ConfigPrice.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ManagerBuildingData.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/ManagerSpellPassiveGlobal.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/UpgradeData.h"

namespace {

using Texts = std::vector<std::string>;

// What the rows of buffs have for stacks and attacks where they mean no number
constexpr int NO_LIMIT = 99;
constexpr int NO_ATTACKS = -99;

// However much is taken off these, some of a blow or a heal gets through.
constexpr AttributeSet NEVER_WHOLLY_LOST{GAME_ATTRIBUTE::RateDamageSend, GAME_ATTRIBUTE::RateDamageGet,
                                         GAME_ATTRIBUTE::RateHealSend, GAME_ATTRIBUTE::RateHealGet};
constexpr int GREATEST_LOSS = static_cast<int>(100 * ConfigDamage::RATE_RESIST_MIN) - 100;  // percent

// To lose these hurts only those who have some.
constexpr AttributeSet RESISTANCES{GAME_ATTRIBUTE::RateResistPhysic, GAME_ATTRIBUTE::RateResistMagic,
                                   GAME_ATTRIBUTE::RateResistSeige};

std::string Spaced(std::string_view text) { return ConfigWord::Instance().CheckWordSpaceForChinese(text); }

// For texts that only some rows have.
std::string LineIfWritten(const std::string& key) {
    return ConfigWord::Instance().CheckWord(key) ? Word(key) + "\n" : "";
}

template <class Id>
std::string SpellLine(const std::optional<Id>& spell, int level = 0) {
    return spell ? HelperWord::GetInfoSpell(*spell, level) + "\n" : "";
}

template <class Values, class Function>
Texts Each(const Values& values, Function toText) {
    Texts texts;
    for (const auto& value : values) texts.push_back(toText(value));
    return texts;
}

std::string Bonus(GAME_ATTRIBUTE attribute, int value) {
    return HelperWord::GetNameAttribute(attribute) + HelperWord::GetValueAttribute(attribute, value, true);
}

std::string BuffBonus(GAME_ATTRIBUTE attribute, int value) {
    const bool cannotAttack = attribute == GAME_ATTRIBUTE::AttackTime && value <= NO_ATTACKS;
    return cannotAttack ? Word("BUFF_WORD_NOATTACK") : Bonus(attribute, value);
}

bool BeginsSentence(std::string_view text, size_t at) {
    return text[at] == '\n' || (text[at] == ' ' && text[at - 1] == '.') || text.substr(0, at).ends_with("。");
}

bool HasOnlyZeros(std::string_view sentence, const Texts& arguments) {
    bool hasNumber = false;
    for (size_t index = 0; index < arguments.size(); ++index) {
        if (sentence.find("{" + std::to_string(index) + "}") == sentence.npos) continue;
        if (arguments[index] != "0") return false;
        hasNumber = true;
    }
    return hasNumber;
}

// A sentence says nothing while all its numbers are 0: "It comes at your magic level: 0."
std::string WithoutZeros(std::string_view text, const Texts& arguments) {
    std::string rest;
    size_t start = 0;
    for (size_t at = 1; at <= text.size(); ++at) {
        if (at < text.size() && !BeginsSentence(text, at)) continue;
        const std::string_view sentence = text.substr(start, at - start);
        if (!HasOnlyZeros(sentence, arguments)) rest += sentence;
        start = at;
    }
    return rest;
}

// The buff, on a line of its own, is the argument after the numbers.
std::string Fill(const std::string& key, Texts arguments, std::optional<BUFF_TYPE> buff = {}, int level = 0) {
    if (buff) arguments.push_back("\n" + HelperWord::GetInfoBuff(*buff, level) + "\n");
    std::string text = FormatList(WithoutZeros(ConfigWord::Instance().GetWord(key), arguments), arguments);
    if (text.ends_with('\n')) text.pop_back();
    return Spaced(text);
}

template <class Registry, class Id>
std::string Describe(Id id, int level) {
    const BaseSpell& spell = Registry::Instance().GetSpell(id);
    return Fill(TextKey("SPELL_{0}_{1}_INFO", spell.GetSpellStlye(), id), spell.GetWordString(level),
                spell.GetWordBuffType(), level);
}

Texts GetTargets(const UpgradeKnowledgeNode& node) {
    using enum UPGRADE_KNOWLEDGE_EFFECT_TARGET;
    if (node.Target == Unit) return Each(node.ArrayUnit, HelperWord::GetNameUnit);
    if (node.Target == City) return Each(node.ArrayCity, HelperWord::GetNameCity);
    if (node.Target == Building) return Each(node.ArrayBuilding, HelperWord::GetNameBuilding);
    if (node.Target == Magic && node.SpellMagic) return {HelperWord::GetNameSpell(*node.SpellMagic)};
    return {};
}

std::string GetEffect(const UpgradeKnowledgeNode& node) {
    if (!node.DicAttribute.empty()) return HelperWord::GetDicWord(node.DicAttribute);
    if (node.SpellPassiveGlobal) return HelperWord::GetInfoSpell(*node.SpellPassiveGlobal);
    if (node.SpellPassiveCity) return HelperWord::GetInfoSpell(*node.SpellPassiveCity, 0);
    if (node.SpellAura) return HelperWord::GetInfoSpell(*node.SpellAura, 0);
    if (node.SpellMagic) return HelperWord::GetInfoMagicUpgrade(*node.SpellMagic, 0);
    if (node.SpellPassive) return HelperWord::GetInfoSpell(*node.SpellPassive, 0);
    if (node.SpellAttribute) return HelperWord::GetInfoSpell(*node.SpellAttribute, 0);
    if (node.UpgradeUnitSpe) return HelperWord::GetInfoUpgradeUnitSpe(*node.UpgradeUnitSpe, 0);
    return "";
}

}  // namespace

std::string HelperWord::GetValueAttribute(GAME_ATTRIBUTE attribute, int value, bool needFactor) {
    if (ConfigAttribute::ALL_BOOL.Contains(attribute)) return "";
    if (NEVER_WHOLLY_LOST.Contains(attribute)) value = std::max(value, GREATEST_LOSS);
    return Spaced(Format(" {0}{1}{2}", needFactor && value > 0 ? "+" : "", value,
                         ConfigAttribute::ALL_RATE.Contains(attribute) ? Word("COMMON_PERCENT") : ""));
}

std::string HelperWord::GetDicWord(const AttributeMap& bonuses, std::span<const GAME_ATTRIBUTE> leaveOut) {
    std::string text;
    for (const auto& [attribute, value] : bonuses)
        if (value != 0 && std::ranges::count(leaveOut, attribute) == 0) text += Bonus(attribute, value) + "\n";
    return text;
}

std::string HelperWord::GetInfoBuff(BUFF_TYPE type, int level, std::optional<int> stack, std::optional<int> turns,
                                    bool needTurn, const BaseUnit* carrier) {
    const BuffConfig& buff = ConfigBuff::Instance().GetBuffConfig(type);
    const auto amount = [&](BuffAmount each) { return ManagerBuff::GetBuffValue(each, level, stack.value_or(1)); };

    Texts parts;
    // For buffs that only mark or count something
    const std::string ownText = TextKey("BUFF_INFO_{0}", type);
    if (ConfigWord::Instance().CheckWord(ownText)) parts.push_back(Word(ownText));
    if (buff.DamageConstant) {
        const int health = amount(*buff.DamageConstant);
        parts.push_back(buff.HealthType == ATTEMPT_HEALTH_TYPE::Heal
                            ? Word("BUFF_WORD_HEAL", health)
                            : Word(TextKey("BUFF_WORD_DAMAGE_{0}", *buff.DamageType), health));
    }
    const bool isUnstoppable = carrier && carrier->HasAttribute(GAME_ATTRIBUTE::BoolUnstoppable);
    bool lowersResistance = false;
    for (const auto& [attribute, each] : buff.DicChangeAttribute) {
        const int value = amount(each);
        if (isUnstoppable && attribute == GAME_ATTRIBUTE::MovePoint && value < 0) continue;
        parts.push_back(BuffBonus(attribute, value));
        lowersResistance |= value < 0 && RESISTANCES.Contains(attribute);
    }
    for (const BUFF_EFFECT effect : buff.ListBuffEffect) {
        if (!carrier || carrier->CheckBuffEffect(effect))
            parts.push_back(Word(TextKey("BUFF_WORD_EFFECT_{0}", effect)));
    }
    if (carrier && parts.empty()) parts.push_back(Word("BUFF_WORD_NOEFFECT"));
    if (needTurn)
        parts.push_back(buff.IsLasting() ? Word("BUFF_WORD_LASTING")
                                         : Word("BUFF_WORD_TURN", turns.value_or(buff.Turn)));
    if (buff.HasEffect(BUFF_EFFECT::Invisible)) parts.push_back(Word("BUFF_WORD_UNTILATTACK"));
    if (buff.Stack >= NO_LIMIT)
        parts.push_back(Word("BUFF_WORD_STACKS"));
    else if (buff.Stack > 1)
        parts.push_back(Word("BUFF_WORD_MAXSTACK", buff.Stack));
    if (buff.CantClean) parts.push_back(Word("BUFF_WORD_NOREMOVE"));
    if (lowersResistance) parts.push_back(Word("BUFF_WORD_NORESISTANCE"));
    return Spaced(Join(parts, Word("COMMON_COMMA")));
}

std::string HelperWord::GetInfoSpell(SPELL_ACTIVE spell, int level, bool needCoolDown) {
    const auto& info = ManagerSpellActive::Instance().GetInfo(spell);
    std::string text = Describe<ManagerSpellActive>(spell, level);
    if (info.CantReduceCoolDown) text += "\n" + Word("SPELL_WORD_CANTREDUCECOOLDOWN");
    if (needCoolDown && info.CoolDown > 0) text += "\n\n" + Word("SPELL_WORD_COOLDOWN", info.CoolDown);
    return text;
}

std::string HelperWord::GetInfoSpell(SPELL_PASSIVE spell, int level) {
    return Describe<ManagerSpellPassive>(spell, level);
}
std::string HelperWord::GetInfoSpell(SPELL_ATTRIBUTE spell, int level) {
    return Describe<ManagerSpellAttribute>(spell, level);
}
std::string HelperWord::GetInfoSpell(SPELL_AURA spell, int level) { return Describe<ManagerSpellAura>(spell, level); }
std::string HelperWord::GetInfoSpell(SPELL_PASSIVE_GLOBAL spell) {
    return Describe<ManagerSpellPassiveGlobal>(spell, 0);
}
std::string HelperWord::GetInfoSpell(SPELL_PASSIVE_CITY spell, int level) {
    return Describe<ManagerSpellPassiveCity>(spell, level);
}

std::string HelperWord::GetInfoSpell(SPELL_MAGIC spell, int level, bool needCost) {
    std::string text = Describe<ManagerSpellMagic>(spell, level);
    if (!needCost) return text;

    const SpellInfoMagic& info = ManagerSpellMagic::Instance().GetInfo(spell);
    text += "\n\n" + Word("SPELL_WORD_COOLDOWN", info.CoolDown) + "\n" + Word("SPELL_WORD_MAGICCOST", info.ManaCost);
    if (info.Range > 0) text += "\n" + Word("SPELL_WORD_RANGE", info.Range);
    return text;
}

std::string HelperWord::GetInfoMagicUpgrade(SPELL_MAGIC spell, int level) {
    const BaseSpellMagic& magic = ManagerSpellMagic::Instance().GetSpell(spell);
    return Fill(TextKey("SPELL_MAGIC_{0}_UPGRADE", spell), Each(magic.GetWordNumberUpgrade(level), ToText<int>),
                magic.GetWordBuffTypeUpgrade(), level);
}

std::string HelperWord::GetInfoUpgradeUnitHammer(const std::string& unitType, HammerSelect choice) {
    const auto& node = ConfigUpgradeUnitHammer::Instance().GetUpgrade(unitType, choice.Level, choice.Choice);
    std::string text = SpellLine(node.SpellAttribute) + SpellLine(node.SpellPassive) + SpellLine(node.SpellAura);
    if (node.SpellActive) text += GetInfoSpell(*node.SpellActive, 0, true) + "\n";
    if (node.UpgradeUnitSpe) text += GetInfoUpgradeUnitSpe(*node.UpgradeUnitSpe, 0) + "\n";
    return text + GetDicWord(node.DicAttribute);
}

std::string HelperWord::GetInfoUpgradeUnitSpe(UPGRADE_UNIT_SPE upgrade, int level) {
    return Fill(TextKey("UPGRADE_UNIT_SPE_INFO_{0}", upgrade),
                Each(ConfigUpgradeUnitSpe::Instance().GetUpgradeValue(upgrade, level), ToText<int>));
}

std::string HelperWord::GetInfoUpgradeKnowledge(const std::string& knowledge) {
    const UpgradeKnowledgeNode& node = ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge);
    std::string text = LineIfWritten(TextKey("UPGRADE_KNOWLEDGE_INFO_{0}", knowledge));
    if (const Texts targets = GetTargets(node); !targets.empty())
        text += Word("UPGRADE_KNOWLEDGE_WORD_TARGET", Join(targets, Word("COMMON_LIST"))) + "\n";
    text += GetEffect(node);
    if (!node.PreUpgrade.empty())
        text += "\n" + Word("UPGRADE_KNOWLEDGE_WORD_PREKNOWLEDGE", GetNameUpgradeKnowledge(node.PreUpgrade));
    return Spaced(text);
}

std::string HelperWord::GetInfoUpgradeHero(const UpgradeUnitHeroPoint& point) {
    if (point.SpellPassive) return GetInfoSpell(*point.SpellPassive, 0);
    if (point.SpellAttribute) return GetInfoSpell(*point.SpellAttribute, 0);
    return GetDicWord(point.DicAttribute);
}

std::string HelperWord::GetInfoBuilding(const std::string& buildingType, int level, std::optional<int> playerIndex) {
    const ConfigBuilding& buildings = ConfigBuilding::Instance();
    const BuildingDataConstant& building = buildings.GetBuildingConstantData(buildingType);

    std::string text = Word(TextKey("BUILDING_WORD_{0}", building.UseType)) + "\n";
    text += LineIfWritten(TextKey("BUILDING_INFO_{0}", buildingType));
    text +=
        GetDicWord(playerIndex ? ManagerBuildingData::Instance().GetDictionaryAttr(buildingType, *playerIndex, level)
                               : buildings.GetDictionaryAttr(buildingType, level),
                   std::array{GAME_ATTRIBUTE::Price});
    if (!building.DicAttributeChange.empty())
        text += Word("BUILDING_WORD_TILECHANGE") + Word("COMMON_COLON") +
                GetDicWord(buildings.GetDictionaryAttrChange(buildingType, level));
    text += SpellLine(building.SpellPassiveCity, level) + SpellLine(building.SpellAura, level);
    if (!building.NoMaintenance) text += Word("BUILDING_WORD_MAINTENANCE", ConfigPrice::MAINTENANCE_BUILDING[level]);
    if (building.NoUpgrade) text += Word("BUILDING_WORD_NOUPGRADE");
    return Spaced(text);
}

std::string HelperWord::GetInfoItem(const std::string& itemType) {
    const ItemConfig& item = ConfigItem::Instance().GetItemConfig(itemType);
    std::string text = LineIfWritten(TextKey("ITEM_INFO_{0}", itemType));
    if (!item.DisplayInfo.empty()) text += item.DisplayInfo + "\n";
    text += GetDicWord(item.DicAttribute) + SpellLine(item.SpellPassive) + SpellLine(item.SpellAura);
    if (!item.ListSet.empty()) {
        text += "\n" + Word("ITEM_WORD_SET_1") + Join(Each(item.ListSet, GetNameItem), Word("COMMON_LIST")) +
                Word("ITEM_WORD_SET_2");
        text +=
            "\n" + GetDicWord(item.DicAttributeSet) + SpellLine(item.SpellPassiveSet) + SpellLine(item.SpellAuraSet);
    }
    return Spaced(text);
}

std::optional<std::string> HelperWord::GetInfoCity(const std::string& cityType) {
    const std::string key = TextKey("CITY_INFO_{0}", cityType);
    const std::optional<SPELL_AURA> aura = ConfigCity::Instance().GetCityConstantData(cityType).SpellAura;
    const bool isWritten = ConfigWord::Instance().CheckWord(key);
    if (!isWritten && !aura) return {};
    return (isWritten ? Word(key) : "") + (aura ? GetInfoSpell(*aura, 0) : "");
}
