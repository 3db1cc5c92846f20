#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "core/ConfigAttribute.h"
#include "core/ConfigWord.h"
#include "spells/SpellIds.h"

enum class ACHIEVEMENT : int;
enum class ACHIEVEMENT_TYPE : int;
enum class BATTLE_STATE : int;
enum class BUFF_TYPE : int;
enum class CAMPAIGN_LINE : int;
enum class CHALLENGE_HERO_UPGRADE : int;
enum class CHALLENGE_UNIT_UPGRADE : int;
enum class DAMAGE_TYPE : int;
enum class ENCYC_SECTION_BIG : int;
enum class ENCYC_SECTION_SMALL : int;
enum class ENCYC_SPE_CONCEPT : int;
enum class GAME_DIFFICULTY : int;
enum class GAME_EVENT : int;
enum class GAME_MAP_TYPE : int;
enum class GAME_RESOURCE : int;
enum class GOD_TYPE : int;
enum class PLAYER_COLOR : int;
enum class STATISTIC_TYPE : int;
enum class TEACH_ACTION : int;
enum class TILE_TYPE : int;
enum class TRIGGER_CONDITION : int;
enum class TRIGGER_EFFECT : int;
enum class UNIT_ATTACK_TYPE : int;
enum class UNIT_KIND : int;
enum class UPGRADE_UNIT_SPE : int;
class BaseUnit;
struct HammerSelect;
struct UpgradeUnitHeroPoint;

// The names and descriptions of the game's things, in the player's language. A name is one text of the table, found by
// the thing's key or enum member. A description is put together from texts and the thing's row, so that no number
// stands in two places; it may end in a line break.
struct HelperWord {
    static bool IsChinese();
    // How the names of lettered pictures end: "en", "cn", "tw" or "fr".
    static std::string_view GetLettering();
    static std::string GetRandomGameTip();

    // ---- Attributes and other terms ----

    // "2.5", or "2,5" in French.
    static std::string GetNumber(float value);
    static std::string GetNameAttribute(GAME_ATTRIBUTE attribute);
    // The name, if there is nothing more to say.
    static std::string GetInfoAttribute(GAME_ATTRIBUTE attribute);
    // What follows the name: " 5", " +5%", or nothing for a switch. `needFactor` asks for the plus sign.
    static std::string GetValueAttribute(GAME_ATTRIBUTE attribute, int value, bool needFactor);
    // A line for each bonus.
    static std::string GetDicWord(const AttributeMap& bonuses, std::span<const GAME_ATTRIBUTE> leaveOut = {});

    static std::string GetNameResource(GAME_RESOURCE resource);
    static std::string GetNameDamageType(DAMAGE_TYPE type);
    static std::string GetNameColor(PLAYER_COLOR color);
    static std::string GetNameUnitKind(UNIT_KIND kind);
    static std::string GetInfoUnitKind(UNIT_KIND kind);
    // What the badge beside its health says; empty without one.
    static std::string GetInfoBattleState(BATTLE_STATE state);
    static std::string GetNameAttackType(UNIT_ATTACK_TYPE type);
    static std::string GetNameDifficulty(GAME_DIFFICULTY difficulty);
    static std::string GetNameGod(GOD_TYPE god);
    static std::string GetNameMapType(GAME_MAP_TYPE type);
    static std::string GetNameTile(TILE_TYPE type);
    // Of a small wave in its stage of a challenge, counted from 1.
    static std::string GetNameWave(int small);

    // ---- The rows of the tables. A map's own name or description for a unit or an item wins. ----

    static std::string GetNameRace(const std::string& race);
    static std::string GetInfoRace(const std::string& race);
    static std::string GetNameUnit(const std::string& unitType);
    static std::string GetInfoUnit(const std::string& unitType);
    static std::string GetNameCity(const std::string& cityType);
    static std::optional<std::string> GetInfoCity(const std::string& cityType);
    static std::string GetNameBuilding(const std::string& buildingType);
    // With what the player's research adds to it, if it is a player's.
    static std::string GetInfoBuilding(const std::string& buildingType, int level, std::optional<int> playerIndex = {});
    static std::string GetNameItem(const std::string& itemType);
    static std::string GetInfoItem(const std::string& itemType);

    // ---- Spells and buffs ----

    static std::string GetNameSpell(SPELL_ACTIVE spell);
    static std::string GetNameSpell(SPELL_PASSIVE spell);
    static std::string GetNameSpell(SPELL_ATTRIBUTE spell);
    static std::string GetNameSpell(SPELL_AURA spell);
    static std::string GetNameSpell(SPELL_MAGIC spell);
    // "Freeze Lv.3".
    template <class Id>
    static std::string GetNameSpell(Id spell, int level) {
        return WithLevel(GetNameSpell(spell), level);
    }

    static std::string GetInfoSpell(SPELL_ACTIVE spell, int level, bool needCoolDown);
    static std::string GetInfoSpell(SPELL_PASSIVE spell, int level);
    static std::string GetInfoSpell(SPELL_ATTRIBUTE spell, int level);
    static std::string GetInfoSpell(SPELL_AURA spell, int level);
    // `needCost` adds the lines for cooldown, mana and radius.
    static std::string GetInfoSpell(SPELL_MAGIC spell, int level, bool needCost);
    static std::string GetInfoSpell(SPELL_PASSIVE_GLOBAL spell);
    static std::string GetInfoSpell(SPELL_PASSIVE_CITY spell, int level);
    static std::string GetInfoMagicUpgrade(SPELL_MAGIC spell, int level);

    // Unless they are given, the stack is 1 and the turns are those of the buff's row. What `carrier` shrugs off is
    // left out.
    static std::string GetInfoBuff(BUFF_TYPE type, int level, std::optional<int> stack = {},
                                   std::optional<int> turns = {}, bool needTurn = true,
                                   const BaseUnit* carrier = nullptr);

    // ---- Upgrades ----

    static std::string GetNameUpgradeUnitHammer(const std::string& unitType, HammerSelect choice);
    static std::string GetInfoUpgradeUnitHammer(const std::string& unitType, HammerSelect choice);
    static std::string GetInfoUpgradeUnitSpe(UPGRADE_UNIT_SPE upgrade, int level);
    static std::string GetNameUpgradeKnowledge(const std::string& knowledge);
    static std::string GetInfoUpgradeKnowledge(const std::string& knowledge);
    static std::string GetNameUpgradeHero(const UpgradeUnitHeroPoint& point);
    static std::string GetInfoUpgradeHero(const UpgradeUnitHeroPoint& point);

    // ---- Events. Numbers and strings after the index fill the text's placeholders. ----

    template <class... Arguments>
    static std::string GetNameGameEvent(GAME_EVENT event, const Arguments&... arguments) {
        return Word(GetEventKey(event) + "_NAME", arguments...);
    }
    template <class... Arguments>
    static std::string GetInfoGameEvent(GAME_EVENT event, int index, const Arguments&... arguments) {
        return Word(Format("{0}_INFO_{1}", GetEventKey(event), index), arguments...);
    }
    // A text that the events of one family share; `family` is in capitals.
    template <class... Arguments>
    static std::string GetWordGameEvent(std::string_view family, int index, const Arguments&... arguments) {
        return Word(Format("EVENT_{0}_WORD_{1}", family, index), arguments...);
    }

    // ---- Tutorial, progress, encyclopedia and editor ----

    static std::string GetNameTeach(TEACH_ACTION action);
    static std::string GetInfoTeach(TEACH_ACTION action, int index);
    static std::string GetNameStatistic(STATISTIC_TYPE type);
    static std::string GetNameAchievementType(ACHIEVEMENT_TYPE type);
    static std::string GetNameAchievement(ACHIEVEMENT achievement);

    static std::string GetNameCampaignLine(CAMPAIGN_LINE line);
    static std::string GetInfoCampaignStory(std::string_view page);
    // Battles and targets count from 0.
    static std::string GetInfoCampaignBattleIntro(CAMPAIGN_LINE line, int index);
    static std::string GetInfoCampaignBattleTarget(CAMPAIGN_LINE line, int index, int target);
    // These tell what the next level gives, or the last one once it is reached.
    static std::string GetInfoHeroChallengeUpgrade(CHALLENGE_HERO_UPGRADE upgrade, int level);
    static std::string GetInfoUnitChallengeUpgrade(CHALLENGE_UNIT_UPGRADE upgrade, int level);

    static std::string GetNameEncyclopediaSection(ENCYC_SECTION_BIG section);
    static std::string GetNameEncyclopediaSection(ENCYC_SECTION_SMALL section);
    static std::string GetNameEncyclopediaSpeConcept(ENCYC_SPE_CONCEPT topic);
    static std::string GetInfoEncyclopediaSpeConcept(ENCYC_SPE_CONCEPT topic);

    static std::string GetNameTriggerCondition(TRIGGER_CONDITION condition);
    static std::string GetNameTriggerEffect(TRIGGER_EFFECT effect);

private:
    static std::string WithLevel(const std::string& name, int level);
    static std::string GetEventKey(GAME_EVENT event);
};
