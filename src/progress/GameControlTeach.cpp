#include "progress/GameControlTeach.h"

#include "game/GameSetting.h"
#include "game/MyGameManager.h"

void GameControlTeach::Initial(const std::optional<TeachDataVariable>& data) {
    if (data) {
        m_DataVariable = *data;
        return;
    }
    for (TEACH_ACTION action : EnumValues<TEACH_ACTION>()) m_DataVariable.DicTeach[action] = false;
}

std::optional<TeachDataVariable> GameControlTeach::TeachData() const {
    if (!CurrentSetting().NeedTeach) return {};
    return m_DataVariable;
}

void GameControlTeach::CompleteTeach(TEACH_ACTION action) {
    if (bool* reached = m_DataVariable.DicTeach.Find(action)) *reached = true;
}

bool GameControlTeach::GetTeachComplete(TEACH_ACTION action) const {
    const bool* reached = m_DataVariable.DicTeach.Find(action);
    return reached && *reached;
}
