#pragma once

#include "ui/encyclopedia/ConfigEncyclopedia.h"

// Names the places of the encyclopedia, and finds the page of a thing. What has no page is answered with nothing.
struct HelperEncyclopedia {
    // The heading of a small section, or the name of an entry.
    static std::string GetSectionName(const EncyclopediaSelect& select);

    static std::optional<EncyclopediaSelect> GetSelectUnit(const std::string& unitType);
    static std::optional<EncyclopediaSelect> GetSelect(SPELL_MAGIC magic);
    static std::optional<EncyclopediaSelect> GetSelectKnowledge(const std::string& knowledge);
    static std::optional<EncyclopediaSelect> GetSelectItem(const std::string& itemType);
    static std::optional<EncyclopediaSelect> GetSelectCity(const std::string& cityType);
    static std::optional<EncyclopediaSelect> GetSelectBuilding(const std::string& buildingType);

    // Opens the popup there, or without a place at its start.
    static void Open(const std::optional<EncyclopediaSelect>& select);
};
