#pragma once

#include "events/BaseGodWar.h"
#include "events/ManagerGameEvent.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "objects/ElementData.h"

// Starts an event as its draw would, whatever the turn, the flags and the switches. A chest is opened by the player's
// hero, or else by any of their units. False if the event has nothing to work with, or one of its kind is running.
inline bool ForceEvent(GAME_EVENT id, int playerIndex) {
    const BaseGameEvent* event = ManagerGameEvent::Instance().GetEvent(id);
    const GameControlGameEvent& state = CurrentGame().GameEvent;
    if (!event || state.CheckWorkEvent(id, playerIndex)) return false;
    const GameEventInfo& info = event->Info();
    if (info.ConflictGroup && state.GetRunning(*info.ConflictGroup)) return false;

    if (const auto* war = dynamic_cast<const BaseGodWar*>(event)) {
        const char* boss = id == GAME_EVENT::GodFinal ? "BossGodDark" : "BossDemonBig";
        war->OnTrigger(GOD_TYPE::Dark, GOD_TYPE::Light, {boss, "BossDemon", "BossDemonSmall"});
        return true;
    }
    if (info.TriggerType == GAME_EVENT_TRIGGER_TYPE::GetItem) {
        for (const std::string& item : ConfigItem::Instance().GetDicItem().Keys()) {
            if (event->CanBeTriggerGetItem(playerIndex, item)) return event->OnTriggerGetItem(playerIndex, item), true;
        }
        return false;
    }
    if (info.TriggerType != GAME_EVENT_TRIGGER_TYPE::Loot && id != GAME_EVENT::LockChest) {
        if (!event->CanBeTriggerTurn(playerIndex, CurrentGame().Turn())) return false;
        event->OnTriggerTurn(playerIndex, CurrentGame().Turn());
        GameControlAction::Refresh();  // as at every turn's start: weather changes how far all see
        return true;
    }

    const std::vector<BaseUnit*> units = CurrentMap().GetPlayerUnitList(playerIndex);
    if (units.empty()) return false;
    BaseUnit* hero = HelperMap::GetAnyHero(playerIndex);
    BaseUnit& opener = hero ? *hero : *units.front();
    if (!event->CanBeTriggerLoot(opener, ELEMENT_TYPE::Chest_1, opener.GetRowCol())) return false;
    event->OnTriggerLoot(opener, ELEMENT_TYPE::Chest_1, opener.GetRowCol());
    return true;
}
