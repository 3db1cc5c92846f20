/*
 * Builds the buff table family by family: Positive and Negative start a row through Add, and the
 * BuffRow they return fills in the rest by reference. Add also notes the row's index under the
 * type's id, so lookups do not depend on the order of the families.
 */
#include "buffs/ConfigBuff.h"

#include <cassert>

#include "buffs/rows/BuffRow.h"
#include "objects/UnitEnums.h"

ConfigBuff::ConfigBuff() {
    InitialListCommon();
    InitialListHeroChallenge();
    InitialListBuilding();
    InitialListEvent();
    InitialListNature();
    InitialListOcean();
    InitialListDwarf();
    InitialListElement();
    InitialListBoss();
    InitialListGod();
    InitialListHuman();
    InitialListUndead();
    InitialListWild();
    InitialListSteam();
    InitialListItem();
    InitialListUpgradeExpAttack();
    InitialListUpgradeExpDefend();
    InitialDragon();
    InitialNatureHero();
    // Counts rows against enum values, so a new BUFF_TYPE without a row stops a debug build here;
    // GetBuffConfig itself checks nothing.
    assert(m_List.size() == EnumValues<BUFF_TYPE>().size());
}

std::optional<MAIN_IMAGE_COLOR> ConfigBuff::GetEffectColor(BUFF_EFFECT effect) {
    switch (effect) {
        case BUFF_EFFECT::Fire: return MAIN_IMAGE_COLOR::Fire;
        case BUFF_EFFECT::Bleed: return MAIN_IMAGE_COLOR::Bleed;
        case BUFF_EFFECT::Freeze: return MAIN_IMAGE_COLOR::Freeze;
        case BUFF_EFFECT::Stun: return MAIN_IMAGE_COLOR::Stun;
        case BUFF_EFFECT::Plague:
        case BUFF_EFFECT::Poison: return MAIN_IMAGE_COLOR::Plague;
        default: return {};
    }
}

BuffRow ConfigBuff::Positive(BUFF_TYPE type, int turn, int stack) {
    return Add(type, BUFF_KIND::Positive, turn, stack);
}

BuffRow ConfigBuff::Negative(BUFF_TYPE type, int turn, int stack) {
    return Add(type, BUFF_KIND::Negative, turn, stack);
}

BuffRow ConfigBuff::Add(BUFF_TYPE type, BUFF_KIND kind, int turn, int stack) {
    const auto id = static_cast<std::size_t>(type);
    // Ids may come in any order; slots opened by the growth hold 0 until their own row is added.
    if (id >= m_RowOfType.size()) m_RowOfType.resize(id + 1);
    m_RowOfType[id] = static_cast<std::uint16_t>(m_List.size());

    // The returned BuffRow refers into m_List, and the next emplace_back may move the rows, so a
    // chain must end before another row starts.
    BuffConfig& row = m_List.emplace_back();
    row.BuffType = type;
    row.BuffKind = kind;
    row.Turn = turn;
    row.Stack = stack;
    return BuffRow(row);
}
