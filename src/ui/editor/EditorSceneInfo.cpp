#include "ui/editor/EditorSceneInfo.h"

#include <limits>

#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "editor/EditorObjects.h"
#include "editor/MyEditorManager.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "objects/ConfigBuilding.h"
#include "ui/common/BaseButton.h"
#include "ui/editor_popups/pickers/Pickers.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr std::size_t MAX_CITY_NAME_LENGTH = 20;

constexpr UNIT_AI_STATE LIST_STATE[] = {UNIT_AI_STATE::None, UNIT_AI_STATE::Garrison, UNIT_AI_STATE::Wander,
                                        UNIT_AI_STATE::Search, UNIT_AI_STATE::Alert};

std::string BuildingSlot(int slot) {
    return Format(
        slot == 0 ? "Image (1)/Panel (1)/ButtonBuilding (0)" : "Image (1)/Panel (1)/Panel/ButtonBuilding ({0})", slot);
}

std::string StateButton(int index) { return Format("Image (1)/Button ({0})", index + 1); }

std::string ItemButton(int slot) { return Format("Image (1)/Image (2)/Button ({0})", slot); }

}  // namespace

// ---- EditorSceneInfoCity ----

EditorSceneInfoCity::EditorSceneInfoCity(Node& screen) : BaseEditorPanel("EditorSceneInfoCity", screen) {
    Get<BaseButton>("Image (1)/ButtonClose").OnClick = [this] {
        Close();
        CurrentEditor().Stage.ForgetTarget();
    };
    OnTap("Image/Panel/Button (0)", [this] { OnTapArea(AREA_STATE::Add); });
    OnTap("Image/Panel/Button (1)", [this] { OnTapArea(AREA_STATE::Remove); });

    OnTap("Image (1)/Button (1)", [this] { m_City->SetNeedDisplayName(!m_City->DataMap().NeedDisplayName); });
    InputField& name = Get<InputField>("Image (1)/InputField");
    name.MaxLength = MAX_CITY_NAME_LENGTH;
    name.IsReadOnly = ConfigGame::NO_INPUT;
    name.OnEndEdit = [this](const std::string& text) {
        if (m_City && !text.empty()) m_City->SetName(text);
    };

    for (int slot = 0; slot < MAX_BUILDING; ++slot) OnTap(BuildingSlot(slot), [this, slot] { OnTapBuilding(slot); });
    OnTap("Image (1)/Panel (1)/Button", [this] { m_City->OnUpgradeBuilding(m_BuildingIndex); });
    OnTap("Image (1)/Panel (1)/Button (2)", [this] { m_City->OnRemoveBuilding(m_BuildingIndex); });
    SetActive(false);
}

void EditorSceneInfoCity::Open(CityEditor& city) {
    m_City = &city;
    m_AreaState = AREA_STATE::Off;
    SetActive(true);
    UpdateView();
}

void EditorSceneInfoCity::Close() {
    CurrentEditor().Stage.SetCastleArea({});
    SetActive(false);  // which ends the typing of a name
    m_City = nullptr;
}

void EditorSceneInfoCity::OnTapArea(AREA_STATE state) {
    m_AreaState = m_AreaState == state ? AREA_STATE::Off : state;
    std::optional<EditorControlActionPaintCastleArea> brush;
    if (m_AreaState != AREA_STATE::Off) brush = {m_City->GetRowCol(), state == AREA_STATE::Remove};
    CurrentEditor().Stage.SetCastleArea(brush);
}

void EditorSceneInfoCity::OnTapBuilding(int slot) {
    if (m_City->DataMap().ArrayBuilding[slot]) {
        m_BuildingIndex = slot;
        return;
    }
    ManagerUI::Instance().StartPopUp<PickCardBuildingEditor>().SetData(
        *m_City, slot, [this](int index, const std::string& buildingType) {
            m_City->OnAddBuilding(index, buildingType);
            UpdateView();
        });
}

void EditorSceneInfoCity::UpdateView(const ViewParts&) {
    const CityDataMapCreate& city = m_City->DataMap();
    Get<BaseButton>("Image/Panel/Button (0)").SetChosen(m_AreaState == AREA_STATE::Add);
    Get<BaseButton>("Image/Panel/Button (1)").SetChosen(m_AreaState == AREA_STATE::Remove);

    SetText("Image (1)/Title", HelperWord::GetNameCity(city.CityType));
    Get<InputField>("Image (1)/InputField").SetText(city.Name);
    Child("Image (1)/Button (1)/Image").SetActive(city.NeedDisplayName);

    Child("Image (1)/Panel (1)").SetActive(ConfigCity::Instance().GetCityConstantData(city.CityType).IsBuilding);
    for (int slot = 0; slot < MAX_BUILDING; ++slot) ShowBuilding(slot);
    const std::optional<CityGameBuilding>& selected = city.ArrayBuilding[m_BuildingIndex];
    SetText("Image (1)/Panel (1)/Text",
            selected ? HelperWord::GetNameBuilding(selected->BuildingType) : Word("UI_WORD_EDITORSCENE_BUILDINGS"));
    Child("Image (1)/Panel (1)/Button").SetActive(selected && selected->Level < ConfigBuilding::MAX_BUILDING_LEVEL);
    Child("Image (1)/Panel (1)/Button (2)").SetActive(selected.has_value());
}

void EditorSceneInfoCity::ShowBuilding(int slot) const {
    Node& button = Child(BuildingSlot(slot));
    const std::optional<CityGameBuilding>& building = m_City->DataMap().ArrayBuilding[slot];
    for (const char* part : {"Image", "Image (2)", "Panel"}) button.Child(part).SetActive(building.has_value());
    for (const char* part : {"Image_no", "Image (1)"}) button.Child(part).SetActive(!building);
    button.Child("Image (6)").SetActive(building && slot == m_BuildingIndex);
    if (!building) return;

    const std::string& type = building->BuildingType;
    button.Get<Image>("Image").SetSprite(GetBuildingPlate(type));
    button.Get<Image>("Image (2)").SetSprite(GetBuildingPicture(type));
    const int stars = ConfigBuilding::Instance().GetBuildingConstantData(type).NoUpgrade ? 0 : building->Level;
    for (int star = 0; star < ConfigBuilding::MAX_BUILDING_LEVEL; ++star)
        button.Child(Format("Panel/Image ({0})", star + 3)).SetActive(star < stars);
}

// ---- EditorSceneInfoUnit ----

EditorSceneInfoUnit::EditorSceneInfoUnit(Node& screen) : BaseEditorPanel("EditorSceneInfoUnit", screen) {
    Get<BaseButton>("Image (1)/ButtonClose").OnClick = [this] {
        Close();
        CurrentEditor().Stage.ForgetTarget();
    };
    for (int index = 0; const UNIT_AI_STATE state : LIST_STATE) {
        OnTapUnit(StateButton(index++), [state](UnitEditor& unit) {
            if (unit.DataMap().AIState != state) unit.SetAIState(state);
        });
    }

    OnTapUnit("Image (1)/Panel/Button", [](UnitEditor& unit) {
        const int number = unit.DataMap().AlertNumber.value_or(0);
        if (number > 1) unit.SetAlertNumber(number - 1);
    });
    OnTapUnit("Image (1)/Panel/Button (7)", [](UnitEditor& unit) {
        const int number = unit.DataMap().AlertNumber.value_or(0);
        if (number < std::numeric_limits<int>::max()) unit.SetAlertNumber(number + 1);
    });
    Get<InputField>("Image (1)/Panel/InputField").OnEndEdit = [this](const std::string& text) { OnEndEdit(text); };

    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot)
        OnTapUnit(ItemButton(slot), [this, slot](UnitEditor& unit) { OnTapItem(unit, slot); });
    OnTapUnit("Image (1)/Image (2)/Button", &UnitEditor::RemoveItem);
    EnableUpdate();
    SetActive(false);
}

void EditorSceneInfoUnit::Open(UnitEditor& unit) {
    m_Unit = unit;
    SetActive(true);
    UpdateView();
}

void EditorSceneInfoUnit::OnUpdate(float) {
    if (!m_Unit) Close();
}

void EditorSceneInfoUnit::OnTapUnit(std::string_view button, std::function<void(UnitEditor&)> edit) {
    OnTap(button, [this, edit = std::move(edit)] {
        if (UnitEditor* unit = m_Unit.Get()) edit(*unit);
    });
}

void EditorSceneInfoUnit::OnEndEdit(const std::string& text) {
    UnitEditor* unit = m_Unit.Get();
    const std::optional<int> number = ParseInt32(text);
    if (unit && number && unit->DataMap().AIState == UNIT_AI_STATE::Alert) unit->SetAlertNumber(*number);
    UpdateView();
}

void EditorSceneInfoUnit::OnTapItem(UnitEditor& unit, int slot) {
    const auto onSelectItem = [this, &unit, slot](const std::string& item) {
        unit.AddItem(slot, item);
        UpdateView();
    };
    ManagerUI::Instance().StartPopUp<PickItemEditor>().SetData(unit.GetItem(slot), onSelectItem, false,
                                                               ConfigItem::ARRAY_POSITION[slot], false);
}

void EditorSceneInfoUnit::UpdateView(const ViewParts&) {
    const UnitEditor* unit = m_Unit.Get();
    if (!unit) return;
    const UnitDataMapCreate& data = unit->DataMap();
    Get<Image>("Image (1)/Button (0)/Image (1)").SetSprite(GetUnitCard(data.UnitType));
    SetText("Image (1)/Text (3)", HelperWord::GetNameUnit(data.UnitType));

    for (int index = 0; const UNIT_AI_STATE state : LIST_STATE) {
        Node& button = Child(StateButton(index++));
        button.Get<BaseButton>().SetChosen(data.AIState == state);
        button.Child("Image").SetActive(data.AIState == state);
    }
    Child("Image (1)/Panel").SetActive(data.AIState == UNIT_AI_STATE::Alert);
    Get<InputField>("Image (1)/Panel/InputField").SetText(data.AlertNumber ? std::to_string(*data.AlertNumber) : "");

    Child("Image (1)/Image (2)").SetActive(ConfigUnit::Instance().GetUnitConstantData(data.UnitType).IsHero);
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) ShowItem(*unit, slot);
}

void EditorSceneInfoUnit::ShowItem(const UnitEditor& unit, int slot) const {
    Node& button = Child(ItemButton(slot));
    const std::string item = unit.GetItem(slot);
    button.Child("Image (2)").SetActive(item.empty());
    for (const char* part : {"Image", "Image (1)"}) button.Child(part).SetActive(!item.empty());
    if (item.empty()) return;

    button.Get<Image>("Image").SetSprite(
        "UI/Card", Format("bg_zb_color{0}", ConfigItem::Instance().GetItemConfig(item).Level + 1));
    button.Get<Image>("Image (1)").SetSprite(GetItemPicture(item));
}
