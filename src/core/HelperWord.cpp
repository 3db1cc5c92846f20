// The texts that stand in the table as they are. Those that are put together are in HelperWordDescriptions.cpp.

#include "core/HelperWord.h"

#include <algorithm>

#include "core/EncyclopediaSections.h"
#include "core/ManagerLocalData.h"
#include "core/TextKey.h"
#include "editor/TriggerInfo.h"
#include "engine/base/Random.h"
#include "events/GameControlGameEvent.h"
#include "game/GameSetting.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "progress/ChallengeRerolls.h"
#include "progress/ConfigAchievement.h"
#include "progress/GameControlStatistic.h"
#include "progress/GameControlTeach.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/UpgradeData.h"

namespace {

template <class... Parts>
std::string Text(std::string_view keyPattern, const Parts&... parts) {
    return ConfigWord::Instance().GetWord(TextKey(keyPattern, parts...));
}

int NextRerolls(const RerollsByLevel& rerolls, int level) {
    return rerolls[std::min<size_t>(level + 1, rerolls.size() - 1)];
}

}  // namespace

bool HelperWord::IsChinese() { return ManagerLocalData::Instance().IsChinese(); }

std::string_view HelperWord::GetLettering() {
    switch (ManagerLocalData::Instance().GetLocalSetting().Language) {
        case GAME_LANGUAGE::ChineseSimple: return "cn";
        case GAME_LANGUAGE::ChineseTradition: return "tw";
        case GAME_LANGUAGE::French: return "fr";
        default: return "en";
    }
}

std::string HelperWord::GetRandomGameTip() {
    constexpr std::string_view TIP = "UI_WORD_GAMETIP_{0}";
    int end = 1;
    while (ConfigWord::Instance().CheckWord(TextKey(TIP, end))) ++end;
    return Text(TIP, Random::Current().Range(1, end));
}

std::string HelperWord::GetNumber(float value) { return ReplaceAll(ToText(value), ".", Word("COMMON_POINT")); }

std::string HelperWord::GetNameAttribute(GAME_ATTRIBUTE attribute) { return Text("ATTRIBUTE_NAME_{0}", attribute); }

std::string HelperWord::GetInfoAttribute(GAME_ATTRIBUTE attribute) {
    const std::string key = TextKey("ATTRIBUTE_INFO_{0}", attribute);
    return ConfigWord::Instance().CheckWord(key) ? Word(key) : GetNameAttribute(attribute);
}

std::string HelperWord::GetNameResource(GAME_RESOURCE resource) { return Text("COMMON_RESOURCE_{0}", resource); }
std::string HelperWord::GetNameDamageType(DAMAGE_TYPE type) { return Text("COMMON_DAMAGE_TYPE_{0}", type); }
std::string HelperWord::GetNameColor(PLAYER_COLOR color) { return Text("COMMON_COLOR_{0}", color); }
std::string HelperWord::GetNameUnitKind(UNIT_KIND kind) { return Text("COMMON_UNIT_KIND_{0}", kind); }
std::string HelperWord::GetInfoUnitKind(UNIT_KIND kind) { return Text("COMMON_UNIT_KIND_{0}_INFO", kind); }
std::string HelperWord::GetInfoBattleState(BATTLE_STATE state) {
    return state == BATTLE_STATE::Nothing ? "" : Text("UNIT_BASIC_STATE_{0}", state);
}
std::string HelperWord::GetNameAttackType(UNIT_ATTACK_TYPE type) { return Text("COMMON_ATTACK_TYPE_{0}", type); }
std::string HelperWord::GetNameDifficulty(GAME_DIFFICULTY difficulty) {
    return Text("COMMON_DIFFICULTY_{0}", difficulty);
}
std::string HelperWord::GetNameGod(GOD_TYPE god) { return Text("COMMON_GOD_{0}", god); }
std::string HelperWord::GetNameMapType(GAME_MAP_TYPE type) { return Text("COMMON_MAPTYPE_{0}", type); }
std::string HelperWord::GetNameTile(TILE_TYPE type) { return Text("TILE_NAME_{0}", type); }

std::string HelperWord::GetNameWave(int small) {
    return small < 3 ? Word("UI_WORD_HERECHALLENGE_TITLE_WAVE_SMALL_1") + (small == 1 ? " I" : " II")
                     : Word("UI_WORD_HERECHALLENGE_TITLE_WAVE_SMALL_2");
}

std::string HelperWord::GetNameRace(const std::string& race) { return Text("COMMON_RACE_{0}", race); }
std::string HelperWord::GetInfoRace(const std::string& race) { return Text("COMMON_RACE_{0}_INFO", race); }
std::string HelperWord::GetNameCity(const std::string& cityType) { return Text("CITY_NAME_{0}", cityType); }
std::string HelperWord::GetNameBuilding(const std::string& buildingType) {
    return Text("BUILDING_NAME_{0}", buildingType);
}

std::string HelperWord::GetNameUnit(const std::string& unitType) {
    // In the campaign the heroes go by their own names.
    if (const GameSetting* setting = ConfigGame::Instance().GetSetting(); setting && setting->CampaignLine) {
        const std::string key = TextKey("LEVEL_CAST_{0}", unitType);
        if (ConfigWord::Instance().CheckWord(key)) return Word(key);
    }
    return NameOfRow(ConfigUnit::Instance().GetUnitConstantData(unitType).DisplayName, "UNIT_NAME_{0}", unitType);
}

std::string HelperWord::GetInfoUnit(const std::string& unitType) {
    const std::string& own = ConfigUnit::Instance().GetUnitConstantData(unitType).DisplayInfo;
    return own.empty() && !ConfigUnit::IsCustomUnit(unitType) ? Text("UNIT_INFO_{0}", unitType) : own;
}

std::string HelperWord::GetNameItem(const std::string& itemType) {
    return NameOfRow(ConfigItem::Instance().GetItemConfig(itemType).DisplayName, "ITEM_NAME_{0}", itemType);
}

std::string HelperWord::GetNameSpell(SPELL_ACTIVE spell) { return Text("SPELL_ACTIVE_{0}_NAME", spell); }
std::string HelperWord::GetNameSpell(SPELL_PASSIVE spell) { return Text("SPELL_PASSIVE_{0}_NAME", spell); }
std::string HelperWord::GetNameSpell(SPELL_ATTRIBUTE spell) { return Text("SPELL_ATTRIBUTE_{0}_NAME", spell); }
std::string HelperWord::GetNameSpell(SPELL_AURA spell) { return Text("SPELL_AURA_{0}_NAME", spell); }
std::string HelperWord::GetNameSpell(SPELL_MAGIC spell) { return Text("SPELL_MAGIC_{0}_NAME", spell); }

std::string HelperWord::WithLevel(const std::string& name, int level) {
    return ConfigWord::Instance().CheckWordSpaceForChinese(Word("COMMON_WITH_LEVEL", name, level));
}

std::string HelperWord::GetNameUpgradeUnitHammer(const std::string& unitType, HammerSelect choice) {
    const auto& node = ConfigUpgradeUnitHammer::Instance().GetUpgrade(unitType, choice.Level, choice.Choice);
    if (node.SpellActive) return GetNameSpell(*node.SpellActive);
    if (node.SpellAttribute) return GetNameSpell(*node.SpellAttribute);
    if (node.SpellPassive) return GetNameSpell(*node.SpellPassive);
    if (node.SpellAura) return GetNameSpell(*node.SpellAura);
    if (node.UpgradeUnitSpe) {
        const UpgradeUnitSpeNode& special = ConfigUpgradeUnitSpe::Instance().GetUpgrade(*node.UpgradeUnitSpe);
        if (special.SpellActive) return GetNameSpell(*special.SpellActive);
        if (special.SpellAttribute) return GetNameSpell(*special.SpellAttribute);
        if (special.SpellPassive) return GetNameSpell(*special.SpellPassive);
    }
    return Text("UNIT_UPGRADE_HAMMER_NAME_{0}_{1}", unitType, choice.Choice + 1);
}

std::string HelperWord::GetNameUpgradeKnowledge(const std::string& knowledge) {
    const UpgradeKnowledgeNode& node = ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge);
    if (node.Target == UPGRADE_KNOWLEDGE_EFFECT_TARGET::Magic && node.SpellMagic) return GetNameSpell(*node.SpellMagic);
    return Text("UPGRADE_KNOWLEDGE_NAME_{0}", knowledge);
}

std::string HelperWord::GetNameUpgradeHero(const UpgradeUnitHeroPoint& point) {
    if (point.SpellPassive) return GetNameSpell(*point.SpellPassive);
    if (point.SpellAttribute) return GetNameSpell(*point.SpellAttribute);
    return GetNameAttribute(point.DicAttribute.begin()->first);
}

std::string HelperWord::GetEventKey(GAME_EVENT event) { return TextKey("EVENT_{0}", event); }

std::string HelperWord::GetNameTeach(TEACH_ACTION action) { return Text("TEACH_{0}_NAME", action); }
std::string HelperWord::GetInfoTeach(TEACH_ACTION action, int index) {
    return Text("TEACH_{0}_INFO_{1}", action, index);
}
std::string HelperWord::GetNameStatistic(STATISTIC_TYPE type) { return Text("UI_WORD_STATISTIC_TYPE_{0}", type); }
std::string HelperWord::GetNameAchievementType(ACHIEVEMENT_TYPE type) { return Text("ACHIEVEMENT_TYPE_{0}", type); }
std::string HelperWord::GetNameAchievement(ACHIEVEMENT achievement) {
    return Text("ACHIEVEMENT_NAME_{0}", achievement);
}
std::string HelperWord::GetNameCampaignLine(CAMPAIGN_LINE line) { return Text("CAMPAIGN_LINE_{0}", line); }
std::string HelperWord::GetInfoCampaignStory(std::string_view page) { return Word(Format("STORY_{0}", page)); }

std::string HelperWord::GetInfoCampaignBattleIntro(CAMPAIGN_LINE line, int index) {
    return Text("LEVEL_{0}_INTRO_{1}", line, index + 1);
}

std::string HelperWord::GetInfoCampaignBattleTarget(CAMPAIGN_LINE line, int index, int target) {
    return Text("LEVEL_{0}_TARGET_{1}_{2}", line, index + 1, target + 1);
}

std::string HelperWord::GetInfoHeroChallengeUpgrade(CHALLENGE_HERO_UPGRADE upgrade, int level) {
    return Word(TextKey("UI_WORD_HERECHALLENGE_UPGRADE_{0}", upgrade),
                NextRerolls(DIC_HERO_UPGRADE.at(upgrade), level));
}

std::string HelperWord::GetInfoUnitChallengeUpgrade(CHALLENGE_UNIT_UPGRADE upgrade, int level) {
    return Word(TextKey("UI_WORD_UNITCHALLENGE_UPGRADE_{0}", upgrade),
                NextRerolls(DIC_UNIT_UPGRADE.at(upgrade), level));
}

std::string HelperWord::GetNameEncyclopediaSection(ENCYC_SECTION_BIG section) {
    return Text("ENCYCKLOPEDIA_SECTION_BIG_NAME_{0}", section);
}

std::string HelperWord::GetNameEncyclopediaSection(ENCYC_SECTION_SMALL section) {
    return Text("ENCYCKLOPEDIA_SECTION_SMALL_NAME_{0}", section);
}

std::string HelperWord::GetNameEncyclopediaSpeConcept(ENCYC_SPE_CONCEPT topic) {
    return Text("ENCYCKLOPEDIA_SPE_CONCEPT_NAME_{0}", topic);
}

std::string HelperWord::GetInfoEncyclopediaSpeConcept(ENCYC_SPE_CONCEPT topic) {
    return Text("ENCYCKLOPEDIA_SPE_CONCEPT_INFO_{0}", topic);
}

std::string HelperWord::GetNameTriggerCondition(TRIGGER_CONDITION condition) {
    return Text("UI_WORD_EDITORSCENE_TRIGGER_CONDITION_{0}", condition);
}

std::string HelperWord::GetNameTriggerEffect(TRIGGER_EFFECT effect) {
    return Text("UI_WORD_EDITORSCENE_TRIGGER_EFFECT_{0}", effect);
}
