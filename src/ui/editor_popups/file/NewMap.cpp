// The two popups that put new cells under the setting of the open map.

#include <algorithm>
#include <set>

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "game/SkirmishChoice.h"
#include "map/MapValidator.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/editor/Cards.h"
#include "ui/editor_popups/BaseEditorPopUp.h"
#include "ui/play/PlayPictures.h"

namespace {

class BaseNewMap : public BaseEditorPopUp {
protected:
    using BaseEditorPopUp::BaseEditorPopUp;

    // The popup is drawn anew after the choice.
    void OnChoose(std::string_view path, std::function<void()> choose) {
        OnClick(path, [this, choose = std::move(choose)] {
            choose();
            UpdateView();
        });
    }

    static void RestartEditor(EDITOR_START_MODE mode) {
        MyEditorManager& manager = MyEditorManager::Instance();
        SmallConfirm::AskIf(manager.HasUnsavedCells(), "UI_WORD_EDITORSCENE_NEWMAP_CONFIRM", [&manager, mode] {
            manager.SetStartMode(mode);
            manager.RandomMapEditorData = manager.GetData();
            ManagerScene::Instance().LoadScene("EditorScene");
        });
    }
};

class NewMap : public BaseNewMap {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::NewMap;

    NewMap() : BaseNewMap(NAME) {
        for (const TILE_TYPE type : LIST_TILE) {
            const std::string path = Format("Card ({0})", m_ListCard.size());
            m_ListCard.emplace_back(&CreateView<ButtonObjectCard>(Child(path)))->SetTile(type);
            OnChoose(path, [this, type] { m_Choice.TileType = type; });
        }
        for (const TILE_STYLE style : EnumValues<TILE_STYLE>())
            OnChoose(StyleButton(style), [this, style] { m_Choice.TileStyle = style; });
        SetUpSide("Rows", m_Choice.Size.Row);
        SetUpSide("Columns", m_Choice.Size.Col);

        OnClick("ButtonOk", [this] {
            MyEditorManager::Instance().EditorNewMapSetting = m_Choice;
            RestartEditor(EDITOR_START_MODE::NewMap);
        });
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        for (size_t i = 0; i < m_ListCard.size(); ++i) m_ListCard[i]->SetSelect(LIST_TILE[i] == m_Choice.TileType);
        for (const TILE_STYLE style : EnumValues<TILE_STYLE>())
            Child(StyleButton(style) + "/Image").SetActive(style == m_Choice.TileStyle);
    }

private:
    static constexpr int MIN_SIDE = 10;
    static constexpr TILE_TYPE LIST_TILE[] = {TILE_TYPE::Land, TILE_TYPE::Forest, TILE_TYPE::Hill,
                                              TILE_TYPE::WaterShallow, TILE_TYPE::WaterDeep};

    static std::string StyleButton(TILE_STYLE style) {
        return Format("Styles/Button ({0})", static_cast<int>(style) - 1);
    }

    // What is no number gives way to the last that was.
    void SetUpSide(std::string_view path, int& side) {
        InputField& field = Get<InputField>(path);
        field.SetText(std::to_string(side));
        field.OnEndEdit = [&field, &side](const std::string& text) {
            side = std::clamp(ParseInt32(text).value_or(side), MIN_SIDE, MapValidator::MAX_SIDE);
            field.SetText(std::to_string(side));
        };
    }

    std::vector<ButtonObjectCard*> m_ListCard;
    EditorNewMapSetting m_Choice;
};

class RandomMap : public BaseNewMap {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::RandomMap;

    RandomMap() : BaseNewMap(NAME) {
        for (int index = 0; index < TYPE_COUNT; ++index) {
            SetText(Format("Types/Button ({0})/Text", index),
                    HelperWord::GetNameMapType(SkirmishChoice::MapTypeAt(index)));
            OnChoose(Format("Types/Button ({0})", index), [this, index] { m_IndexType = index; });
        }
        for (int index = 0; index < SIZE_COUNT; ++index)
            OnChoose(Format("Sizes/Button ({0})", index), [this, index] { m_IndexSize = index; });

        const std::vector<PlayerObjectDataMapCreate>& rows = CurrentEditor().GameSetting().ListPlayerSetting;
        for (size_t index = 0; PlayerObjectDataMapCreate & slot : m_Slots) {
            slot.Color = index < rows.size() ? rows[index].Color : PLAYER_COLOR::Default;
            slot.Race = index < rows.size() ? rows[index].Race : SkirmishChoice::RANDOM_RACE;
            OnChoose(Format("Slot ({0})/Color", index), [&slot] { OnSelectColor(slot); });
            OnChoose(Format("Slot ({0})/Race", index++), [&slot] { OnSelectRace(slot); });
        }
        OnClick("ButtonOk", [this] { Confirm(); });
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        for (int index = 0; index < TYPE_COUNT; ++index)
            Get<BaseButton>(Format("Types/Button ({0})", index)).SetChosen(index == m_IndexType);
        for (int index = 0; index < SIZE_COUNT; ++index)
            Get<BaseButton>(Format("Sizes/Button ({0})", index)).SetChosen(index == m_IndexSize);
        for (int index = 0; const PlayerObjectDataMapCreate& slot : m_Slots)
            ShowSlot(Child(Format("Slot ({0})", index++)), slot);
    }

private:
    static constexpr int TYPE_COUNT = SkirmishChoice::CHOICE_COUNT[SkirmishChoice::MapType];
    static constexpr int SIZE_COUNT = SkirmishChoice::CHOICE_COUNT[SkirmishChoice::Size];

    static void OnSelectColor(PlayerObjectDataMapCreate& slot) {
        const auto next = static_cast<PLAYER_COLOR>(static_cast<int>(slot.Color) + 1);
        slot.Color = IsNamed(next) ? next : PLAYER_COLOR::Default;
    }

    // A race of the map's own stays.
    static void OnSelectRace(PlayerObjectDataMapCreate& slot) {
        const ConfigRace::Keys races = ConfigRace::GetListRaceForAI(true);
        const auto found = std::ranges::find(races, slot.Race);
        if (found != races.end()) slot.Race = found + 1 == races.end() ? races.front() : found[1];
    }

    static void ShowSlot(Node& row, const PlayerObjectDataMapCreate& slot) {
        const bool isOpen = slot.Color != PLAYER_COLOR::Default;
        if (isOpen)
            row.Get<Image>("Color/Icon").SetSprite(GetColorMark(slot.Color));
        else
            row.Get<Image>("Color/Icon").SetSprite("UI/Common", "UI_Button_Custom_Color_00");
        row.Get<Image>("Race/Icon").SetSprite("UI/Common", ConfigRace::GetRaceImage(slot.Race).Button1);
        row.Child("Race").Alpha = isOpen ? 1 : 0.35f;
    }

    void Confirm() const {
        GameSetting setting = MyEditorManager::GetDefaultGameSetting();
        setting.MapType = SkirmishChoice::MapTypeAt(m_IndexType);
        setting.MapSize = static_cast<GAME_MAP_SIZE>(m_IndexSize);

        std::set<PLAYER_COLOR> colors;
        for (const PlayerObjectDataMapCreate& slot : m_Slots) {
            if (slot.Color == PLAYER_COLOR::Default) continue;
            if (!colors.insert(slot.Color).second)
                return ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_SAMECOLOR"));
            setting.ListPlayerSetting.push_back(slot);
        }
        setting.ListPlayerSetting.push_back({.Race = "Nature"});

        MyEditorManager::Instance().EditorRandomMapSetting = std::move(setting);
        RestartEditor(EDITOR_START_MODE::RandomMap);
    }

    int m_IndexType = 0;
    int m_IndexSize = SIZE_COUNT - 1;
    std::array<PlayerObjectDataMapCreate, GameSetting::MAX_PLAYERS> m_Slots;  // `Default` is no player
};

const RegisterPopUp<NewMap, RandomMap> REGISTER_NEW_MAP;

}  // namespace
