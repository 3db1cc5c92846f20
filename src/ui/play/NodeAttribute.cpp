/*
 * Fills one attribute line, on a block picked by layout, with the attribute's name, its
 * explanation and its value.
 */
#include "ui/play/NodeAttribute.h"

#include "core/HelperWord.h"
#include "ui/common/BaseButton.h"

NodeAttribute::NodeAttribute(ATTRIBUTE_LAYOUT layout, Node& parent)
    : BaseViewObject(layout == ATTRIBUTE_LAYOUT::Play ? "ScenePlay/NodeAttribute" : "Common/EncyclopediaNodeAttribute",
                     &parent) {}

void NodeAttribute::AddData(GAME_ATTRIBUTE attribute, int value) {
    const std::string name = HelperWord::GetNameAttribute(attribute);
    SetText("Text", name);
    Get<BaseButton>("Text").OnAddMouseOverInfo(name, HelperWord::GetInfoAttribute(attribute), UI_DIRECTION::Right);
    // The wording of a value depends on the attribute too, so membership in ALL_CHANGE is passed
    // along with the number.
    SetText("Text_1", HelperWord::GetValueAttribute(attribute, value, ConfigAttribute::ALL_CHANGE.Contains(attribute)));
}
