#include "ai/GameControlAI.h"

#include "game/GameControlBase.h"
#include "game/ManagerNature.h"

void GameControlAI::Initial(const OrderedMap<int, AIDataVariable>& data) { m_DicData = data; }

// Every computer turn starts here. The computer players make no plans yet: the nature player's creatures multiply,
// and the turn is over.
void GameControlAI::StartTurn() {
    if (m_GameControl.Player.IsNaturePlayer(m_GameControl.CurrentPlayerIndex())) {
        ManagerNature::Instance().CreateNature();
    }
    m_GameControl.GoNextTurn(false);
}
