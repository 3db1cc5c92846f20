#pragma once

#include <functional>
#include <string>

#include "ui/common/BaseViewObject.h"
#include "ui/encyclopedia/ConfigEncyclopedia.h"

struct Sprite;
enum class SPELL_MAGIC : int;

// One building, knowledge, god magic or item, on a node of the block `ButtonCard`. A right click looks it up.
class NodeCard : public BaseViewObject {
public:
    explicit NodeCard(Node& node);
    // A new card at the end of a list.
    static NodeCard& Create(Node& list);

    void SetBuilding(const std::string& buildingType, int level);
    void SetUpgradeKnowledge(const std::string& knowledge);
    void SetGodMagic(SPELL_MAGIC magic, int level);
    // `needBase` passes over the map's own item table.
    void SetItem(const std::string& item, bool needBase = false);
    void SetClean();

    // Makes it a button.
    void SetCallBack(std::function<void()> action);
    void SetSelect(bool isSelected);
    void SetAdvisior(bool isAdvised);

    bool CanRightClick = true;

private:
    // The ring is the plate behind the picture.
    void Show(const std::string& name, const Sprite* ring, const Sprite* picture, int stars);
    void SetRace(const std::string& race);
    void Advise(std::string_view word);

    std::optional<EncyclopediaSelect> m_Page;
};
