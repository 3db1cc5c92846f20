#pragma once

#include "engine/base/BaseSingleton.h"

class BaseCity;
struct CityGameBuilding;

// Puts a building's attributes and spells on its city and takes them off again. Only the city calls it.
class ManagerBuilding : public BaseSingleton<ManagerBuilding> {
public:
    // For a loaded city, whose record holds the spells already.
    void OnInitial(const CityGameBuilding& building, BaseCity& city) const;
    void OnAdd(const CityGameBuilding& building, BaseCity& city) const;
    void OnRemove(const CityGameBuilding& building, BaseCity& city) const;
};
