/*
 * Builds a small view from its template, and applies the window's scale itself where no parent
 * could pass one on.
 */
#include "ui/common/BaseViewObject.h"

#include "engine/Window.h"
#include "engine/templates/Templates.h"

BaseViewObject::BaseViewObject(const std::string& dir, Node* parent)
    : View(Templates::Instance().Instantiate("UI/ViewObject/" + dir, parent)) {
    if (!parent) GetNode().SetScale(Window::Instance().Scale());
}
