#include "ui/editor/triggers/EditorSceneTrigger.h"

#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "editor/ManagerTrigger.h"
#include "editor/MyEditorManager.h"
#include "engine/base/Strings.h"
#include "engine/widgets/ScrollView.h"
#include "objects/Lists.h"
#include "ui/common/BaseButton.h"
#include "ui/editor/triggers/TriggerForm.h"
#include "ui/editor/triggers/TriggerScreens.h"
#include "ui/play_popups/Rename.h"

namespace {

constexpr const char* GROUP_COLUMN = "Image";
constexpr const char* TRIGGER_COLUMN = "Image (2)";
constexpr const char* PART_COLUMN = "Image (1)";
constexpr float COLUMN_STEP = 426;  // units

std::vector<TriggerInfo>& EditedTriggers() { return CurrentEditor().GetTriggerData(); }

std::string RowName(bool isCondition, std::ptrdiff_t index) {
    return Format(isCondition ? "Condition ({0})" : "Effect ({0})", index);
}

std::string KindName(TRIGGER_CONDITION kind) { return HelperWord::GetNameTriggerCondition(kind); }
std::string KindName(TRIGGER_EFFECT kind) { return HelperWord::GetNameTriggerEffect(kind); }
TRIGGER_CONDITION KindOf(const TriggerCondition& condition) { return GetCondition(condition); }
TRIGGER_EFFECT KindOf(const TriggerEffect& effect) { return GetEffect(effect); }
TriggerCondition NewOfKind(TRIGGER_CONDITION kind) { return ManagerTrigger::GetNewCondtion(kind); }
TriggerEffect NewOfKind(TRIGGER_EFFECT kind) { return ManagerTrigger::GetNewEffect(kind); }

std::vector<TRIGGER_CONDITION> KindsOffered(TRIGGER_CONDITION) { return EnumValues<TRIGGER_CONDITION>(); }
std::vector<TRIGGER_EFFECT> KindsOffered(TRIGGER_EFFECT) {
    using enum TRIGGER_EFFECT;
    return {Introduction, Dialog,     MoveCamera,  GameWin,      GameLose,    Alert,       AddResource, AddItem,
            CreateUnit,   ChangeTile, ChangeColor, CompleteTask, TurnTrigger, ChangeSpell, ChangeNumber};
}

// A group, a trigger, a condition or an effect in its column.
struct NodeTriggerRow final : BaseViewObject {
    NodeTriggerRow(const std::string& dir, Node& list, std::string name, const std::string& label, bool isSelected)
        : BaseViewObject(dir, &list) {
        GetNode().Name = std::move(name);
        FillWidth();
        SetText("Text", label);
        Get<BaseButton>().SetChosen(isSelected);
    }
};

// The settings of the selected trigger, below its row.
struct NodeTriggerContent final : TriggerForm {
    NodeTriggerContent(Node& list, TriggerInfo& trigger, Action rename) : TriggerForm(list) {
        GetNode().Name = "Settings";
        AddButton("INFO_CHANGENAME", std::move(rename));
        AddOptions("", 2,
                   {Choice(TriggerWord("INFO_AND"), trigger.ConditionType, TRIGGER_CONDITION_TYPE::And),
                    Choice(TriggerWord("INFO_OR"), trigger.ConditionType, TRIGGER_CONDITION_TYPE::Or)});
        AddSwitch("INFO_REPEAT", trigger.Repeat);
        AddNumber("INFO_INTERVAL", trigger.Interval, {.ForEmpty = {}, .ForOther = 0});
        AddSwitch("INFO_RANDOMEFFECT", trigger.RandomEffect, [&trigger] {
            if (trigger.RandomEffect && trigger.RandomNumber == 0) trigger.RandomNumber = 1;
        });
        AddNumber("INFO_RANDOMEFFECTNUM", trigger.RandomNumber, {.ForEmpty = {}, .ForOther = 0});
    }
};

// The kinds that the selected condition or effect can be, below its row.
struct NodeTriggerKinds final : TriggerForm {
    template <class Kind>
    NodeTriggerKinds(Node& list, Kind current, auto choose) : TriggerForm(list) {
        GetNode().Name = "Kinds";
        std::vector<Option> options;
        for (const Kind kind : KindsOffered(current))
            options.push_back({KindName(kind), [=] { return kind == current; }, [=] { choose(kind); }});
        AddOptions("", 2, options);
    }
};

}  // namespace

EditorSceneTrigger::EditorSceneTrigger(Node& parent) : BaseUI("SceneEditor/EditorSceneTrigger", &parent) {
    using Self = EditorSceneTrigger;
    const auto ask = [this](const char* button, const char* title, auto text, auto answer) {
        Get<BaseButton>(button).OnClick = [=, this] { Prompt(title, text(), std::bind_front(answer, this)); };
    };
    const auto newGroup = [] { return TriggerWord("GROUPNAME"); };
    ask("Image/Button", "ASK_GROUP", newGroup, &Self::NewGroupCallBack);
    ask("Image/Button (1)", "ASK_GROUP", newGroup, &Self::RenameGroupCallBack);
    BindEdit(Child("Image/Button (2)"), [this] { OnTapDeleteGroup(); });

    BindEdit(Child("Image (2)/Button"), [this] { OnTapNewTrigger(); });
    BindEdit(Child("Image (2)/Button (2)"), [this] { DeleteTrigger(); });
    const auto ownGroup = [this] { return Selected().Group; };
    ask("Image (2)/Button (5)", "ASK_COPY", [] { return ""; }, &Self::CopyTriggerCallBack);
    ask("Image (2)/Button (6)", "ASK_MOVE", ownGroup, &Self::AddGroupCallBack);

    Get<BaseButton>("Image (1)/Button (1)").OnClick = [this] {
        AddPart(Selected().ListCondition, NewOfKind(TRIGGER_CONDITION::TurnStart));
    };
    Get<BaseButton>("Image (1)/Button (3)").OnClick = [this] {
        AddPart(Selected().ListEffect, NewOfKind(TRIGGER_EFFECT::Dialog));
    };
    BindEdit(Child("Image (1)/Button (4)"), [this] { DeleteSmall(); });
    SetActive(false);
    EnableUpdate();
}

void EditorSceneTrigger::Open() {
    SetActive(true);
    ManagerInput::Instance().SetKeyBoardActive(*this, false);
    m_ListGroup = {""};
    for (const TriggerInfo& trigger : EditedTriggers()) {
        if (!ListContains(m_ListGroup, trigger.Group)) m_ListGroup.push_back(trigger.Group);
    }
    m_IndexGroup.reset();
    OnSelectTrigger({});
    UpdateView();
}

void EditorSceneTrigger::Close() {
    if (!IsActive()) return;
    ManagerInput::Instance().SetKeyBoardActive(*this, true);
    CloseAllSideView();
    SetActive(false);
}

void EditorSceneTrigger::Edit(const std::function<void()>& change) {
    CloseAllSideView();
    change();
    UpdateView();
    ScrollToRow();
}

void EditorSceneTrigger::ScrollToRow() {
    for (const char* column : {GROUP_COLUMN, TRIGGER_COLUMN, PART_COLUMN}) {
        if (const Node* row = m_RowToShow.empty() ? nullptr : List(column).Find(m_RowToShow))
            Child(column).Get<ScrollView>("Scroll View").ScrollIntoView(*row);
    }
    m_RowToShow.clear();
}

void EditorSceneTrigger::BindEdit(Node& button, std::function<void()> change) {
    button.Get<BaseButton>().OnClick = [this, change = std::move(change)] { Edit(change); };
}

void EditorSceneTrigger::Prompt(std::string_view title, const std::string& text,
                                std::function<void(const std::string&)> change) {
    Rename& prompt = ManagerUI::Instance().StartPopUp<Rename>();
    prompt.SetText("Title/Text", TriggerWord(title));
    prompt.SetData(text,
                   [this, change = std::move(change)](const std::string& answer) { Edit([&] { change(answer); }); });
}

void EditorSceneTrigger::CloseAllSideView() {
    CurrentEditor().Stage.SetSelectArea({});
    for (Node* list : {&List(GROUP_COLUMN), &List(TRIGGER_COLUMN), &List(PART_COLUMN), &Child("Side/Form")}) {
        // Hiding makes a field hand in what has been typed.
        for (const auto& row : list->Children()) row->SetActive(false);
        list->DestroyChildren();
    }
}

Node& EditorSceneTrigger::List(std::string_view column) const {
    return Child(column).Get<ScrollView>("Scroll View").Content();
}

TriggerInfo& EditorSceneTrigger::Selected() const { return EditedTriggers()[*m_IndexTrigger]; }

// ---- Drawing ----

void EditorSceneTrigger::UpdateView(const ViewParts&) {
    CloseAllSideView();
    ListGroups();
    if (m_IndexGroup) ListTriggers();
    if (m_IndexTrigger) ListParts();
    ShowParameters();
    ShowAbilities();
}

// While cells are picked, the map needs the room more than the lists of groups and triggers do.
void EditorSceneTrigger::OnUpdate(float) {
    const bool isPicking = CurrentEditor().Stage.Stage() == EDITOR_CONTROL_STAGE::SelectArea;
    if (std::exchange(m_IsPicking, isPicking) == isPicking) return;
    for (const char* column : {GROUP_COLUMN, TRIGGER_COLUMN}) Child(column).SetActive(!isPicking);
    Node& parts = Child(PART_COLUMN);
    parts.SetLocalPosition(parts.LocalPosition() + Vector3{isPicking ? -COLUMN_STEP : COLUMN_STEP, 0, 0});
}

void EditorSceneTrigger::ListGroups() {
    for (int index = 0; index < std::ssize(m_ListGroup); ++index) {
        auto& row = CreateView<NodeTriggerRow>(
            "SceneEditor/NodeTriggerRow", List(GROUP_COLUMN), Format("Group ({0})", index),
            index == 0 ? TriggerWord("NONEGROUP") : m_ListGroup[index], index == m_IndexGroup);
        BindEdit(row.GetNode(), [this, index] { OnSelectGroup(index); });
    }
}

void EditorSceneTrigger::ListTriggers() {
    Node& list = List(TRIGGER_COLUMN);
    for (int index = 0; index < std::ssize(EditedTriggers()); ++index) {
        TriggerInfo& trigger = EditedTriggers()[index];
        if (trigger.Group != m_ListGroup[*m_IndexGroup]) continue;
        auto& row = CreateView<NodeTriggerRow>("SceneEditor/NodeTriggerRow", list, Format("Trigger ({0})", index),
                                               trigger.Name, index == m_IndexTrigger);
        BindEdit(row.GetNode(), [this, index] { OnSelectTrigger(index); });
        if (index != m_IndexTrigger) continue;
        CreateView<NodeTriggerContent>(list, trigger, [this] {
            Prompt("INFO_CHANGENAME", Selected().Name, [this](const std::string& name) { Selected().Name = name; });
        });
    }
}

void EditorSceneTrigger::ListParts() {
    List(PART_COLUMN).DestroyChildren();
    ListParts(Selected().ListCondition);
    ListParts(Selected().ListEffect);
}

template <class Record>
void EditorSceneTrigger::ListParts(std::deque<Record>& records) {
    constexpr bool isCondition = std::is_same_v<Record, TriggerCondition>;
    Node& list = List(PART_COLUMN);
    for (int index = 0; index < std::ssize(records); ++index) {
        const Part part{isCondition, index};
        auto& row = CreateView<NodeTriggerRow>(
            "SceneEditor/NodeTriggerSmall", list, RowName(isCondition, index),
            Format("{0} {1}", TriggerWord(isCondition ? "CONDITION" : "EFFECT"), index), part == m_Part);
        row.SetText("Kind", KindName(KindOf(records[index])));
        row.Child(isCondition ? "IconCondition" : "IconEffect").SetActive(true);
        BindEdit(row.GetNode(), [this, part] { OnSelectSmall(part); });

        for (const auto& [button, other] : {std::pair("Up", index - 1), std::pair("Down", index + 1)}) {
            row.Get<BaseButton>(button).SetInteractable(other >= 0 && other < std::ssize(records));
            BindEdit(row.Child(button), [this, &records, index, other = other] {
                std::swap(records[index], records[other]);
                m_Part = {isCondition, other};
            });
        }
        if (part != m_Part) continue;
        CreateView<NodeTriggerKinds>(list, KindOf(records[index]), [this, &record = records[index]](auto kind) {
            Edit([&record, kind] { record = NewOfKind(kind); });
        });
    }
}

void EditorSceneTrigger::ShowParameters() {
    const auto show = [this](auto& record, std::string_view family) {
        SetText("Side/Title", KindName(KindOf(record)));
        SetText("Side/Info", TriggerWord(Format("{0}_{1}_INFO", family, ToUpper(EnumName(KindOf(record))))));
        return CreateTriggerScreen(Child("Side/Form"), record);
    };
    Child("Side").SetActive(m_Part && (m_Part->IsCondition ? show(Selected().ListCondition[m_Part->Index], "CONDITION")
                                                           : show(Selected().ListEffect[m_Part->Index], "EFFECT")));
}

// A button is off while what it works on is not selected, and an empty column says how to fill it.
void EditorSceneTrigger::ShowAbilities() {
    const auto allow = [this](bool isAllowed, std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) Get<BaseButton>(button).SetInteractable(isAllowed);
    };
    allow(m_IndexGroup > 0, {"Image/Button (1)", "Image/Button (2)"});
    allow(m_IndexGroup.has_value(), {"Image (2)/Button", "Image (2)/Button (5)"});
    allow(m_IndexTrigger.has_value(), {"Image (2)/Button (2)", "Image (2)/Button (6)"});
    allow(m_Part.has_value(), {"Image (1)/Button (4)"});

    Child("Image (2)/Hint").SetActive(List(TRIGGER_COLUMN).Children().empty());
    SetText("Image (2)/Hint", TriggerWord(m_IndexGroup ? "HINT_NOTRIGGER" : "HINT_GROUP"));
    Child(PART_COLUMN).SetActive(m_IndexTrigger.has_value());
    Child("Image (1)/Hint").SetActive(List(PART_COLUMN).Children().empty());
}

// ---- Groups ----

void EditorSceneTrigger::OnSelectGroup(int index) {
    m_IndexGroup = index == m_IndexGroup ? std::nullopt : std::optional(index);
    OnSelectTrigger({});
}

// The empty name is always taken.
void EditorSceneTrigger::NewGroupCallBack(const std::string& name) {
    if (ListContains(m_ListGroup, name)) return;
    m_RowToShow = Format("Group ({0})", m_ListGroup.size());
    m_ListGroup.push_back(name);
}

void EditorSceneTrigger::RenameGroupCallBack(const std::string& name) {
    if (ListContains(m_ListGroup, name)) return;
    MoveAllOfGroup(name);
    m_ListGroup[*m_IndexGroup] = name;
}

void EditorSceneTrigger::OnTapDeleteGroup() {
    MoveAllOfGroup("");
    m_ListGroup.erase(m_ListGroup.begin() + *m_IndexGroup);
    m_IndexGroup.reset();
    OnSelectTrigger({});
}

void EditorSceneTrigger::MoveAllOfGroup(const std::string& target) {
    for (TriggerInfo& trigger : EditedTriggers()) {
        if (trigger.Group == m_ListGroup[*m_IndexGroup]) trigger.Group = target;
    }
}

// ---- Triggers ----

void EditorSceneTrigger::OnSelectTrigger(std::optional<int> index) {
    m_IndexTrigger = index == m_IndexTrigger ? std::nullopt : index;
    if (m_IndexTrigger) m_RowToShow = "Settings";
    m_Part.reset();
}

void EditorSceneTrigger::OnTapNewTrigger() {
    const auto index = static_cast<int>(EditedTriggers().size());
    Append(ManagerTrigger::GetNewTrigger(index, m_ListGroup[*m_IndexGroup]));
}

void EditorSceneTrigger::Append(TriggerInfo trigger) {
    m_RowToShow = Format("Trigger ({0})", EditedTriggers().size());
    EditedTriggers().push_back(std::move(trigger));
}

void EditorSceneTrigger::CopyTriggerCallBack(const std::string& name) {
    const std::vector<TriggerInfo>& triggers = EditedTriggers();
    const auto source = std::ranges::find_if(triggers, [&](const TriggerInfo& trigger) {
        return trigger.Name == name && trigger.Group == m_ListGroup[*m_IndexGroup];
    });
    if (source != triggers.end()) Append(ManagerTrigger::CopyTrigger(*source));
}

void EditorSceneTrigger::AddGroupCallBack(const std::string& group) {
    if (!ListContains(m_ListGroup, group)) return;
    Selected().Group = group;
    OnSelectTrigger({});
}

void EditorSceneTrigger::DeleteTrigger() {
    EditedTriggers().erase(EditedTriggers().begin() + *m_IndexTrigger);
    OnSelectTrigger({});
}

// ---- Conditions and effects ----

void EditorSceneTrigger::OnSelectSmall(Part part) {
    m_Part = part == m_Part ? std::nullopt : std::optional(part);
    m_RowToShow = "Kinds";
}

template <class Record>
void EditorSceneTrigger::AddPart(std::deque<Record>& records, Record part) {
    constexpr bool isCondition = std::is_same_v<Record, TriggerCondition>;
    m_RowToShow = RowName(isCondition, std::ssize(records));
    records.push_back(std::move(part));
    ListParts();
    ShowAbilities();
    ScrollToRow();
}

void EditorSceneTrigger::DeleteSmall() {
    const auto eraseFrom = [this](auto& records) { records.erase(records.begin() + m_Part->Index); };
    m_Part->IsCondition ? eraseFrom(Selected().ListCondition) : eraseFrom(Selected().ListEffect);
    m_Part.reset();
}
