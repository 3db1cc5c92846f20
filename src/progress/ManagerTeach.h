#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "progress/GameControlTeach.h"

class BaseCity;
class BaseUnit;
struct GameSpellActive;
enum class BUILDING_ACTION;

struct TeachConfig {
    TEACH_ACTION Action{};
    // The pictures that explain the goal, one a page.
    std::vector<std::string> ArrayImage;
};

struct ConfigTeach {
    // The goals as the quest page shows them, stage by stage.
    static const std::vector<std::vector<TEACH_ACTION>> STAGE_TABLE;

    static const TeachConfig& GetConfig(TEACH_ACTION action);
};

// Hears what the player does and ticks off the tutorial's goals. Outside the tutorial, and for computer players, it
// does nothing.
class ManagerTeach : public BaseSingleton<ManagerTeach> {
public:
    // The first stage with an open goal; empty when there is none.
    std::vector<TEACH_ACTION> GetCurrentTeachList() const;

    void CompleteTeach(int playerIndex, TEACH_ACTION action);
    void CompleteTeachRecruit(const BaseUnit& unit);
    void CompleteTeachSpellActive(const BaseUnit& unit, const GameSpellActive& spell);
    void CompleteTeachBuilding(const BaseCity& city, const std::string& buildingType, BUILDING_ACTION action,
                               int level);
    void CompleteTeachKnowledge(int playerIndex);
    void CompleteTeachHammer(int playerIndex, const std::string& unitType);
};
