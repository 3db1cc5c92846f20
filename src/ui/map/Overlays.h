#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/templates/View.h"
#include "objects/MapObjectDisplayInfo.h"

class BaseMapObject;
struct ActionResult;
struct TileChangeValues;
enum class PLAYER_COLOR : int;
enum class SPELL_RESULT_TYPE : int;

// A small display in the world, over an object or a cell, built from the template "Game/<name>".
class BaseGameViewObject : public View {
public:
    BaseGameViewObject(const std::string& name, Node& parent, Vector3 position);
};

// Health, morale, buffs and battle state, at the feet of a unit or a city.
class StateBar : public BaseGameViewObject {
public:
    StateBar(Node& parent, bool hasMorale);

    // Its object's figure may come to the front, and the bar keeps its own depth.
    void Arrange(int row, bool isBelowGuard);
    void SetOwner(PLAYER_COLOR color);
    void SetHp(Gauge health);
    void SetMorale(Gauge morale);
    void SetListBuff(const std::vector<BUFF_EFFECT>& effects);
    void SetBattleState(BATTLE_STATE state);
    void OnDisable() override;

private:
    // The number changes at once, and the bar runs there if `shown` was seen before.
    static void ShowGauge(Node& bar, Gauge gauge, std::optional<Gauge>& shown);

    std::optional<Gauge> m_Health, m_Morale;
    std::vector<BUFF_EFFECT> m_ListBuff;
};

class NameNode : public BaseGameViewObject {
public:
    NameNode(Node& parent, std::string_view name);

    void SetData(std::string_view name);
};

// What an order would do to its target, and what the counter-attack would do to the one who gives it.
class PredictBar : public BaseGameViewObject {
public:
    PredictBar(Node& parent, Vector3 position) : BaseGameViewObject("PredictBar", parent, position) {}

    void SetData(const BaseMapObject& producer, const BaseMapObject& consumer, const std::vector<ActionResult>& results,
                 SPELL_RESULT_TYPE type);

private:
    // False if that result leaves the object alone.
    bool ShowSlot(size_t slot, const BaseMapObject& object, const std::vector<ActionResult>& results,
                  SPELL_RESULT_TYPE type);
};

// What a cell would change for the selected unit.
class TileChange : public BaseGameViewObject {
public:
    TileChange(Node& parent, Vector3 position, const TileChangeValues& values);
};
