#pragma once

#include <array>
#include <string>
#include <vector>

#include "ui/common/BaseViewObject.h"

class BaseCity;
struct Sprite;

// The cities of one type in a castle's area.
struct AreaCities {
    std::string CityType;
    const Sprite* Picture = nullptr;
    std::string Held;  // "2/3": how many of them the castle's owner has
};

std::vector<AreaCities> GetAreaCities(const BaseCity& castle);
// Population, growth, gold, knowledge, hammer and mana.
std::array<int, 6> GetCastleYields(const BaseCity& castle);

// One castle in the economy overview. Pressing it leads to its buildings.
class NodeEcoCity : public BaseViewObject {
public:
    explicit NodeEcoCity(Node& parent) : BaseViewObject("ScenePlay/NodeEcoCity", &parent) {}

    void SetCity(BaseCity& castle);
};
