#include "ui/editor_popups/BaseEditorForm.h"

#include "core/ConfigWord.h"
#include "core/ManagerTexture.h"
#include "engine/base/Numbers.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Group.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "ui/common/BaseButton.h"

void BaseEditorForm::UpdateView(const ViewParts&) {
    for (const Action& draw : m_ListDraw) draw();
}

void BaseEditorForm::OnTap(Node& button, Action change) { OnClick(button, Redrawing(std::move(change))); }

void BaseEditorForm::TieDeleteMode(std::string_view path, bool& isOn) {
    Node& button = Child(path);
    button.Get<BaseButton>().OnAddMouseOverInfo(Word("UI_WORD_EDITORSCENE_DATA_DELETEMODE"), UI_DIRECTION::Top);
    OnTap(button, [&isOn] { isOn = !isOn; });
    OnDraw([&button, &isOn] {
        button.Get<Image>().SetSprite(
            ManagerTexture::Instance().GetSprite(Format("Image/UI_EditorScene/an_bjq_{0}", isOn ? 4 : 1)));
    });
}

void BaseEditorForm::AddSwitch(std::string_view list, const std::string& name, const std::string& title,
                               std::function<bool()> isOn, Action flip) {
    Node& button = AddRow("RowSwitch", list, name, title).Child("Button");
    OnTap(button, std::move(flip));
    OnDraw([&button, isOn = std::move(isOn)] { button.Get<BaseButton>().SetSwitch(isOn()); });
}

void BaseEditorForm::AddCycle(std::string_view list, const std::string& name, const std::string& title,
                              std::function<std::string()> text, Action next) {
    Node& button = AddRow("RowCycle", list, name, title).Child("Button");
    OnTap(button, std::move(next));
    OnDraw([&button, text = std::move(text)] { button.Get<Text>("Text").SetText(text()); });
}

InputField& BaseEditorForm::AddField(std::string_view list, const std::string& name, const std::string& title) {
    return AddRow("RowNumber", list, name, title).Get<InputField>("Field");
}

Node& BaseEditorForm::AddNumber(std::string_view list, const std::string& name, const std::string& title,
                                std::function<int()> get, std::function<void(int)> set) {
    InputField& field = AddField(list, name, title);
    const auto draw = [&field, get = std::move(get)] { field.SetText(ToText(get())); };
    field.OnEndEdit = [draw, set = std::move(set)](const std::string& text) {
        if (!text.empty()) set(ParseInt32(text).value_or(0));
        draw();
    };
    OnDraw(draw);
    return *field.GetNode().Parent();
}

std::optional<int> BaseEditorForm::ReadNumber(InputField& field) {
    const std::optional<int> number = ParseInt32(field.GetText());
    if (!number) field.Focus();
    return number;
}

Node& BaseEditorForm::AddRow(std::string_view kind, std::string_view list, const std::string& name,
                             const std::string& title) {
    Node& row = Templates::Instance().Instantiate(Format("UI/ViewObject/SceneEditor/{0}", kind), &Child(list));
    row.Name = name;
    if (const Group& group = Get<Group>(list); group.Kind == GROUP_KIND::Column)
        row.SetSize({Child(list).Size().x - group.Padding.Left - group.Padding.Right, row.Size().y});
    row.Get<Text>("Title").SetText(title);
    return row;
}
