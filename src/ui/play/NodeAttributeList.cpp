/*
 * Rebuilds a scroll list with one line for each attribute of a map object that has something to
 * show. Show takes the unit or the city attribute list and asks ValueOf for each number. The lines
 * are destroyed and made anew on every call, so no reference to one may be kept.
 */
#include "ui/play/NodeAttributeList.h"

#include "engine/base/Numbers.h"
#include "engine/widgets/ScrollView.h"
#include "game/ConfigPrice.h"
#include "objects/BaseCity.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"
#include "ui/play/NodeAttribute.h"

namespace {

// Of a castle's income, what its owner gets after all rates: the same as everywhere else on the screen.
int ValueOf(const BaseMapObject& object, GAME_ATTRIBUTE attribute) {
    const BaseCity* city = object.AsCity();
    // Units, and cities without IsBuilding, have no castle income to work out.
    if (!city || !city->Info().IsBuilding) return object.GetAttribute(attribute);
    const Income income = ConfigPrice::Instance().GetIncomeCastle(*city);
    switch (attribute) {
        // The fraction is dropped before Show tests for 0, so an income of 0.8 gets no line.
        case GAME_ATTRIBUTE::Gold: return TruncateToInt(income.Gold);
        case GAME_ATTRIBUTE::Knowledge: return TruncateToInt(income.Knowledge);
        case GAME_ATTRIBUTE::Hammer: return TruncateToInt(income.Hammer);
        case GAME_ATTRIBUTE::ManaReg: return TruncateToInt(income.Mana);
        default: return city->GetAttribute(attribute);
    }
}

}  // namespace

void NodeAttributeList::Show(const BaseMapObject& object) {
    Node& list = Get<ScrollView>("Scroll View").Content();
    list.DestroyChildren();
    int count = 0;
    for (const GAME_ATTRIBUTE attribute :
         object.AsUnit() ? ConfigUnit::GetAllUnitAttribute() : ConfigCity::GetAllCityAttribute()) {
        const int value = ValueOf(object, attribute);
        if (value == 0) continue;
        NodeAttribute& line = CreateView<NodeAttribute>(ATTRIBUTE_LAYOUT::Play, list);
        line.FillWidth();
        line.AddData(attribute, value);
        // Counts only the lines made, so the stripes alternate even across skipped attributes.
        line.Child("Stripe").SetActive(count++ % 2 == 0);
    }
}
