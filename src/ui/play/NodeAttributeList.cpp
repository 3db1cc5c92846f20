#include "ui/play/NodeAttributeList.h"

#include "engine/widgets/ScrollView.h"
#include "objects/BaseMapObject.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"
#include "ui/play/NodeAttribute.h"

void NodeAttributeList::Show(const BaseMapObject& object) {
    Node& list = Get<ScrollView>("Scroll View").Content();
    list.DestroyChildren();
    int count = 0;
    for (const GAME_ATTRIBUTE attribute :
         object.AsUnit() ? ConfigUnit::GetAllUnitAttribute() : ConfigCity::GetAllCityAttribute()) {
        const int value = object.GetAttribute(attribute);
        if (value == 0) continue;
        NodeAttribute& line = CreateView<NodeAttribute>(ATTRIBUTE_LAYOUT::Play, list);
        line.FillWidth();
        line.AddData(attribute, value);
        line.Child("Stripe").SetActive(count++ % 2 == 0);
    }
}
