/*
 * Joins an element's place on the map with its table row: the create record gets type, owner, team
 * and attributes, the variable record what changes during play.
 */
#include "objects/ManagerElementData.h"

#include "game/MyGameManager.h"
#include "objects/ConfigElement.h"

ElementDataCreate ManagerElementData::GetCreateData(const ElementDataMapCreate& place) const {
    const GameControlPlayer& players = CurrentGame().Player;
    return {{place.ElementType, players.GetPlayerIndexForColor(place.Color), players.GetTeamForColor(place.Color)},
            MakeAttributeTable(ConfigElement::Instance().GetElementConstantData(place.ElementType).DicAttribute)};
}

ElementDataVariable ManagerElementData::GetVariableData(int id, const ElementDataMapCreate& place) const {
    const ElementDataConstant& row = ConfigElement::Instance().GetElementConstantData(place.ElementType);
    // The turns left start at the row's LastTurn, which each element type's row is therefore
    // expected to have.
    ElementDataVariable element{place.ElementType, id, place.Color, row.DicAttribute.at(GAME_ATTRIBUTE::LastTurn),
                                place.DicData,     {}};
    // Each aura of the row gets a record of its own for this element.
    for (const SPELL_AURA aura : row.ListSpellAura) element.ListSpellAura.push_back({aura});
    return element;
}
