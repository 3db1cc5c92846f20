#include "core/ConfigGame.h"

#include "game/GameSetting.h"

int ConfigGame::GetUnitExpRequireForLevelAll(int level, bool isUnit) const {
    if (level > (m_Setting ? m_Setting->AdvanceSet.MaxLevel : MAX_LEVEL)) return EXP_UNREACHABLE;

    float rate = 1;
    if (m_Setting) rate = isUnit ? m_Setting->AdvanceSet.RateExpUnit : m_Setting->AdvanceSet.RateExpCity;
    const int firstAndLast = 2 * EXP_UNIT_LEVEL_BASE + (level - 1) * EXP_UNIT_LEVEL_ADD;
    return static_cast<int>(static_cast<float>(firstAndLast * level) * rate * 0.5f);
}

int ConfigGame::GetLevelForExp(int exp, bool isUnit) const {
    const int maxLevel = m_Setting ? m_Setting->AdvanceSet.MaxLevel : MAX_LEVEL;
    int level = 0;
    while (level < maxLevel && exp >= GetUnitExpRequireForLevelAll(level + 1, isUnit)) ++level;
    return level;
}
