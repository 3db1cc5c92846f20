#pragma once

#include <string>
#include <vector>

#include "core/ConfigGame.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "objects/AttributeTable.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellRecords.h"

// An element as a spell, an event or a death asks for it.
struct ElementDataMapCreate {
    ELEMENT_TYPE ElementType{};
    PLAYER_COLOR Color{};
    OrderedMap<std::string, std::string> DicData{};
};

// All that a save keeps of an element.
struct ElementDataVariable {
    ELEMENT_TYPE ElementType{};
    int Id = 0;
    PLAYER_COLOR Color{};
    int Turn = 0;                                  // the owner's turn starts that are left
    OrderedMap<std::string, std::string> DicData;  // "UNIT" of a tomb: who fell; "ITEM" of a chest: what it holds
    std::vector<GameSpellAura> ListSpellAura;

    RECORD("MapObject.Element.ElementDataVariable", ElementType, Id, Color, Turn, DicData OR_NULL, ListSpellAura)
};

struct ElementGameInfo {
    ELEMENT_TYPE ElementType{};
    int PlayerIndex = 0;
    int Team = 0;
};

struct ElementDataCreate {
    ElementGameInfo Info;
    AttributeTable DicAttribute;
};
