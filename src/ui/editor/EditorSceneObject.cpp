#include "ui/editor/EditorSceneObject.h"

#include <algorithm>

#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "editor/MyEditorManager.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "objects/Lists.h"
#include "ui/common/BaseButton.h"
#include "ui/editor/Cards.h"

namespace {

constexpr int SECTION_BUTTONS = 19;  // terrains, cities, and every race that a unit can have

constexpr TILE_TYPE LIST_TILE_TYPE[] = {
    TILE_TYPE::Land,         TILE_TYPE::Forest,    TILE_TYPE::Hill, TILE_TYPE::Mountain, TILE_TYPE::Swamp,
    TILE_TYPE::WaterShallow, TILE_TYPE::WaterDeep, TILE_TYPE::Reef, TILE_TYPE::Road,     TILE_TYPE::Bridge};

std::string SectionButton(int index) { return Format("Scroll View (1)/Viewport/Content/Button ({0})", index); }

std::string ColorButton(PLAYER_COLOR color) { return Format("Image (2)/Button ({0})", static_cast<int>(color)); }

std::string StyleButton(TILE_STYLE style) { return Format("Image (3)/Button ({0})", static_cast<int>(style) - 1); }

}  // namespace

EditorSceneObject::EditorSceneObject(Node& screen) : BaseEditorPanel("EditorSceneObject", screen) {
    for (int index = 0; index < SECTION_BUTTONS; ++index)
        OnTap(SectionButton(index), [this, index] { OnTapSection(index); });
    for (const PLAYER_COLOR color : EnumValues<PLAYER_COLOR>())
        OnTap(ColorButton(color), [this, color] { m_Place.Color = color; });
    for (const TILE_STYLE style : EnumValues<TILE_STYLE>())
        OnTap(StyleButton(style), [this, style] { m_Place.TileStyle = style; });

    OnTap("Image/Panel (1)/Button (1)", [this] {
        m_Place.IsPaint = !m_Place.IsPaint;
    }).OnAddMouseOverInfo(Word("UI_WORD_EDITORSCENE_PAINT_INFO"), UI_DIRECTION::Bottom);
    OnTap("Image/Panel (1)/Button (2)", [this] {
        m_Place.IsDelete = !m_Place.IsDelete;
    }).OnAddMouseOverInfo(Word("UI_WORD_EDITORSCENE_DELETE_INFO"), UI_DIRECTION::Bottom);
    SetActive(false);
}

void EditorSceneObject::Open() {
    SetActive(true);
    ResetSection();
    m_IndexSection = 0;
    m_Place = {.ObjectType = MAP_OBJECT_TYPE::Tile, .TileStyle = TILE_STYLE::Normal};
    ListObjects();
    UpdateView();
}

void EditorSceneObject::Close() {
    SetActive(false);
    CurrentEditor().Stage.SetObjectPlace({});
}

// ---- Sections ----

void EditorSceneObject::ResetSection() {
    m_ListSection = {{MAP_OBJECT_TYPE::Tile}, {MAP_OBJECT_TYPE::City}};
    ShowSection(0, Word("UI_WORD_EDITORSCENE_NEWMAP_TILE"), "icon_bjq_dixing");
    ShowSection(1, Word("UI_WORD_EDITORSCENE_TOP_DATACITY"), "icon_bjq_jianzu");

    for (const auto& [unitType, row] : ConfigUnit::Instance().GetDicUnit()) {
        const int index = std::ssize(m_ListSection);
        const bool isIgnored = index == SECTION_BUTTONS || (row.Race == "Undead" && ConfigGame::IgnoreUndead());
        if (isIgnored || std::ranges::count(m_ListSection, row.Race, &ButtonSection::Race) > 0) continue;
        m_ListSection.push_back({MAP_OBJECT_TYPE::Unit, row.Race});
        ShowSection(index, HelperWord::GetNameRace(row.Race), ConfigRace::GetRaceImage(row.Race).EditorSection);
    }
    for (int index = 0; index < SECTION_BUTTONS; ++index)
        Child(SectionButton(index)).SetActive(index < std::ssize(m_ListSection));
    Get<ScrollView>("Scroll View (1)").ScrollToTop();
}

void EditorSceneObject::ShowSection(int index, const std::string& name, const std::string& icon) {
    Node& button = Child(SectionButton(index));
    button.Get<BaseButton>().OnAddMouseOverInfo(name, UI_DIRECTION::Left);
    button.Get<Image>("Image").SetSprite(
        ManagerTexture::Instance().GetSprite("Image/UI_EditorScene/" + (icon.empty() ? "an_bjq_1" : icon)));
}

// The colour stays from one section of cities or units to the next.
void EditorSceneObject::OnTapSection(int index) {
    if (std::exchange(m_IndexSection, index) == index) return;
    m_Place.ObjectType = m_ListSection[index].ObjectType;
    m_Place.TileStyle = TILE_STYLE::Normal;
    if (m_Place.ObjectType == MAP_OBJECT_TYPE::Tile) m_Place.Color = PLAYER_COLOR::Default;
    ListObjects();
}

// ---- Cards ----

void EditorSceneObject::ListObjects() {
    ScrollView& list = Get<ScrollView>("Scroll View");
    list.Content().DestroyChildren();
    list.ScrollToTop();
    m_ListButtonObject.clear();
    m_Place.Object.clear();

    if (m_Place.ObjectType == MAP_OBJECT_TYPE::Tile) {
        for (const TILE_TYPE type : LIST_TILE_TYPE) AddCard({}, type).SetTile(type);
    } else if (m_Place.ObjectType == MAP_OBJECT_TYPE::City) {
        const auto& own = CurrentEditor().GameSetting().CityTable;
        for (const auto& [cityType, row] : own ? *own : ConfigCity::Instance().GetDicCity())
            AddCard(cityType, {}).SetCity(cityType);
    } else {
        for (const auto& [unitType, row] : ConfigUnit::Instance().GetDicUnit()) {
            if (row.Race == m_ListSection[m_IndexSection].Race && !ListContains(ConfigUnit::LIST_IGNORE_HERO, unitType))
                AddCard(unitType, {}).SetUnit(unitType);
        }
    }
}

// The first card of a section is picked.
ButtonObjectCard& EditorSceneObject::AddCard(const std::string& object, TILE_TYPE tile) {
    ButtonObjectCard& card = ButtonObjectCard::Create(Get<ScrollView>("Scroll View").Content());
    const auto pick = [this, &card, object, tile] {
        m_SelectedCard = &card;
        m_Place.Object = object;
        m_Place.TileType = tile;
    };
    card.SetAction([this, pick] {
        pick();
        UpdateView();
    });
    if (m_ListButtonObject.empty()) pick();
    m_ListButtonObject.push_back(&card);
    return card;
}

void EditorSceneObject::UpdateView(const ViewParts&) {
    for (int index = 0; index < SECTION_BUTTONS; ++index)
        Get<BaseButton>(SectionButton(index)).SetChosen(index == m_IndexSection);
    for (ButtonObjectCard* card : m_ListButtonObject) card->SetSelect(card == m_SelectedCard);

    const bool isTile = m_Place.ObjectType == MAP_OBJECT_TYPE::Tile;
    Child("Image (2)").SetActive(!isTile);
    Child("Image (3)").SetActive(isTile);
    for (const PLAYER_COLOR color : EnumValues<PLAYER_COLOR>())
        Child(ColorButton(color) + "/Image").SetActive(color == m_Place.Color);
    for (const TILE_STYLE style : EnumValues<TILE_STYLE>())
        Child(StyleButton(style) + "/Image").SetActive(style == m_Place.TileStyle);
    SetText("Image (2)/Text", Word(m_Place.Color == PLAYER_COLOR::Default ? "UI_WORD_EDITORSCENE_OWNER_NEUTRAL"
                                                                          : "UI_WORD_EDITORSCENE_OWNER_PLAYER"));

    Get<BaseButton>("Image/Panel (1)/Button (1)").SetChosen(m_Place.IsPaint);
    Get<BaseButton>("Image/Panel (1)/Button (2)").SetChosen(m_Place.IsDelete);
    CurrentEditor().Stage.SetObjectPlace(m_Place);
}
