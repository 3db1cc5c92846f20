#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "buffs/BuffIds.h"
#include "core/ConfigAttribute.h"
#include "core/ConfigGame.h"
#include "engine/base/BaseSingleton.h"
#include "spells/SpellIds.h"

enum class ATTEMPT_HEALTH_TYPE : int;
enum class GAME_EVENT : int;
enum class MAIN_IMAGE_COLOR : int;
class BuffRow;

// What one stack of a buff is worth.
struct BuffAmount {
    float Base = 0;
    float PerLevel = 0;
};

struct BuffConfig {
    BUFF_TYPE BuffType{};
    BUFF_KIND BuffKind{};
    GAME_TURN_CHECK BuffTurnCheck = GAME_TURN_CHECK::Start;  // when in its caster's turn it ticks
    std::vector<BUFF_EFFECT> ListBuffEffect;
    std::vector<std::pair<GAME_ATTRIBUTE, BuffAmount>> DicChangeAttribute;

    // What each tick does to a unit. The two types are set whenever one of the constants is.
    std::optional<BuffAmount> DamageConstant;
    std::optional<BuffAmount> MoraleConstant;
    std::optional<ATTEMPT_HEALTH_TYPE> HealthType;
    std::optional<DAMAGE_TYPE> DamageType;

    int Turn = 1;   // ticks that it lasts
    int Stack = 1;  // the most it stacks to
    bool CantClean = false;

    // Where it comes from: at most one is set. This only chooses the icon.
    std::optional<SPELL_ACTIVE> SpellActive;
    std::optional<SPELL_PASSIVE> SpellPassive;
    std::optional<SPELL_MAGIC> SpellMagic;
    std::optional<GAME_EVENT> GameEvent;
    std::string ItemType;
    std::string BuildingType;

    // Its turns are only a code then, and not to be shown.
    bool IsLasting() const { return Turn >= 999; }
    bool HurtsOrHeals() const { return DamageConstant || MoraleConstant; }
    bool HasEffect(BUFF_EFFECT effect) const {
        return std::ranges::find(ListBuffEffect, effect) != ListBuffEffect.end();
    }
};

// One row for every BUFF_TYPE. The rows are in buffs/rows, a file for each family.
class ConfigBuff : public BaseSingleton<ConfigBuff> {
public:
    ConfigBuff();

    const BuffConfig& GetBuffConfig(BUFF_TYPE type) const {
        return m_List[m_RowOfType[static_cast<std::size_t>(type)]];
    }

    // The tint that an effect gives a unit; most effects give none.
    static std::optional<MAIN_IMAGE_COLOR> GetEffectColor(BUFF_EFFECT effect);

private:
    // Each starts a row, which the chain of calls behind it completes.
    BuffRow Positive(BUFF_TYPE type, int turn, int stack = 1);
    BuffRow Negative(BUFF_TYPE type, int turn, int stack = 1);
    BuffRow Add(BUFF_TYPE type, BUFF_KIND kind, int turn, int stack);

    void InitialListCommon();
    void InitialListHeroChallenge();
    void InitialListBuilding();
    void InitialListEvent();
    void InitialListNature();
    void InitialListOcean();
    void InitialListDwarf();
    void InitialListElement();
    void InitialListBoss();
    void InitialListGod();
    void InitialListHuman();
    void InitialListUndead();
    void InitialListWild();
    void InitialListSteam();
    void InitialListItem();
    void InitialListUpgradeExpAttack();
    void InitialListUpgradeExpDefend();
    void InitialDragon();
    void InitialNatureHero();

    std::vector<BuffConfig> m_List;
    std::vector<std::uint16_t> m_RowOfType;  // by id: every test of a unit's effects looks its buffs up
};
