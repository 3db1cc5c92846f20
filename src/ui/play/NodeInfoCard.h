#pragma once

#include <functional>
#include <optional>
#include <string>

#include "ui/common/BaseViewObject.h"

class NodeCard;
struct HammerSelect;
struct UpgradePicture;
enum class GAME_RESOURCE : int;
enum class SPELL_MAGIC : int;
enum class UPGRADE_HERO_POINT : int;

// The right side of a popup: what is selected, its description, and up to two buttons that may name its price.
// While nothing is selected, it shows the hint of its template.
class BaseInfoPanel : public BaseViewObject {
public:
    explicit BaseInfoPanel(Node& node);

    // Without a resource the button shows no price.
    void SetButtonInfo(int index, const std::string& label, std::optional<GAME_RESOURCE> resource,
                       std::function<void()> action);
    // The description takes the room that the buttons leave.
    void SetButtonNumber(int number);
    // Colours a price that the player cannot pay.
    void SetAffordable(bool isAffordable);
    // Greys a button out and names the castle's level that it takes. It can still be pressed, to be told so.
    void SetLevelRequired(int index, std::optional<int> level);

protected:
    void Describe(const std::string& intro, int price);

private:
    void FitIntro();

    float m_IntroHeight;  // without buttons
};

// On a node of the block `InfoCard`.
class NodeInfoCard : public BaseInfoPanel {
public:
    explicit NodeInfoCard(Node& node);

    void SetBuilding(const std::string& buildingType, int price, int level, std::optional<int> playerIndex = {});
    void SetUpgradeKnowledge(const std::string& knowledge, int price);
    // Without a price it is that of the table.
    void SetItem(const std::string& item, std::optional<int> price = {});
    void SetMagic(SPELL_MAGIC magic, int level);
    void SetClean();

private:
    NodeCard& m_Card;
};

// On a node of the block `InfoUpgrade`: a choice of a hammer tree, or a point of a hero's board.
class NodeInfoUpgrade : public BaseInfoPanel {
public:
    explicit NodeInfoUpgrade(Node& node) : BaseInfoPanel(node) {}

    void SetUpgradeHammer(const std::string& unitType, HammerSelect select, int price);
    void SetUpgradeUnitExp(UPGRADE_HERO_POINT point, int price);
    void SetClean();

private:
    void Show(const std::string& name, const UpgradePicture& picture);
};
