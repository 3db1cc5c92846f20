#include <algorithm>
#include <array>
#include <cstring>

#include "core/HelperWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "editor/ConfigEditorMap.h"
#include "editor/MyEditorManager.h"
#include "engine/Files.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "game/MyGameManager.h"
#include "online/ManagerNet.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/common/Excerpt.h"
#include "ui/common/NodeGameSave.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr int MAP_TAB_COUNT = 3;
constexpr int MAP_COLOR_COUNT = 6;
constexpr int MAP_TITLE_WIDTH = 48;

// Button 0 is for the first colour after `Default`.
PLAYER_COLOR ColorOfButton(int index) { return static_cast<PLAYER_COLOR>(index + 1); }

std::string ColorButton(int index) { return Format("CanvasBase/Image (4)/Panel (1)/Button ({0})", index); }

std::string DifficultyButton(GAME_DIFFICULTY difficulty) {
    return Format("CanvasBase/Image (4)/Panel/Button ({0})", static_cast<int>(difficulty));
}

std::string MapTabButton(int index) { return Format("CanvasBase/Panel/Button ({0})", index); }

// The map files on this device: the way into the editor, into a game on one of them, and to the shared maps.
class SceneCustomMap : public SceneBase {
public:
    explicit SceneCustomMap(Node& root) : SceneBase(root) {
        StartScene();
        Image& title =
            Get<Image>(HelperWord::IsChinese() ? "CanvasBase/Image (2)/ImageChinese" : "CanvasBase/Image (2)/Image");
        title.SetSprite(ManagerTexture::Instance().GetSprite(
            Format("Image/UI_CustomMapScene/font_zdydt_{0}", HelperWord::GetLettering())));
        title.GetNode().SetActive(true);
        SetActions();
        OpenTab(MAP_LOCATION::Own);
    }

    void UpdateView(const ViewParts& = {}) override {
        for (int tab = 0; tab < MAP_TAB_COUNT; ++tab)
            Get<BaseButton>(MapTabButton(tab)).SetChosen(static_cast<MAP_LOCATION>(tab) == m_Location);
        for (const Entry& entry : m_ListSave) entry.Row->OnSelect(entry.Row == m_Selected);
        SetText(
            "CanvasBase/TextEmpty",
            m_ListSave.empty() ? Word(Format("UI_WORD_CUSTOMMAPSCENE_EMPTY{0}", static_cast<int>(m_Location))) : "");

        Get<BaseButton>("CanvasBase/Button (1)").SetInteractable(m_Selected);
        Get<BaseButton>("CanvasBase/Button (2)")
            .SetInteractable(m_CurrentData && m_Location != MAP_LOCATION::Downloaded);
        Get<BaseButton>("CanvasBase/Button (3)").SetInteractable(m_CurrentData.has_value());
        Get<BaseButton>("CanvasBase/Button (4)").SetInteractable(m_CurrentData && m_Location == MAP_LOCATION::Own);
        Child("CanvasBase/TextChoose").SetActive(!m_Selected);
        Child("CanvasBase/Image (3)").SetActive(m_Selected);
        Child("CanvasBase/Image (4)").SetActive(m_CurrentData.has_value());
        UpdateChoices();
    }

private:
    struct Entry {
        NodeGameSave* Row = nullptr;
        std::string Path;
    };

    void SetActions() {
        const auto onClick = [this](const std::string& path, Action action) {
            Get<BaseButton>(path).OnClick = std::move(action);
        };
        onClick("CanvasBase/ButtonBack", [] { ManagerScene::Instance().LoadScene("MainScene"); });
        onClick("CanvasBase/Button", [this] { OpenEditor(EDITOR_START_MODE::NewFile); });
        onClick("CanvasBase/Button (1)",
                [this] { Confirm("UI_WORD_CUSTOMMAPSCENE_DELETECHECK", [this] { Delete(); }); });
        onClick("CanvasBase/Button (2)", [this] { OpenEditor(EDITOR_START_MODE::MapFile); });
        onClick("CanvasBase/Button (3)", [this] { Play(); });
        onClick("CanvasBase/Button (4)", [this] {
            if (ManagerNet::Instance().RequireLogin())
                Confirm("UI_WORD_MAPDOWNLOADSCENE_UPLOADCHECK", [this] { Upload(); });
        });
        onClick("CanvasBase/Button (5)", [] {
            if (ManagerNet::Instance().RequireLogin()) ManagerScene::Instance().LoadScene("MapDownloadScene");
        });

        for (int tab = 0; tab < MAP_TAB_COUNT; ++tab) {
            onClick(MapTabButton(tab), [this, location = static_cast<MAP_LOCATION>(tab)] {
                if (location != m_Location) OpenTab(location);
            });
        }
        for (const GAME_DIFFICULTY difficulty : EnumValues<GAME_DIFFICULTY>()) {
            SetText(DifficultyButton(difficulty) + "/Name", HelperWord::GetNameDifficulty(difficulty));
            onClick(DifficultyButton(difficulty), [this, difficulty] {
                m_Difficulty = difficulty;
                UpdateChoices();
            });
        }
        for (int index = 0; index < MAP_COLOR_COUNT; ++index) {
            Get<Image>(ColorButton(index) + "/Icon").SetSprite(GetColorMark(ColorOfButton(index)));
            onClick(ColorButton(index), [this, index] {
                m_ListColorSelect[index] = !m_ListColorSelect[index];
                UpdateChoices();
            });
        }
    }

    static void Confirm(std::string_view question, Action action) {
        ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word(question), std::move(action));
    }

    void UpdateChoices() {
        for (const GAME_DIFFICULTY difficulty : EnumValues<GAME_DIFFICULTY>()) {
            Get<BaseButton>(DifficultyButton(difficulty)).SetChosen(difficulty == m_Difficulty);
            Child(DifficultyButton(difficulty) + "/Image (2)").SetActive(difficulty == m_Difficulty);
        }
        for (int index = 0; index < MAP_COLOR_COUNT; ++index) {
            const bool isPerson = m_ListColorSelect[index];
            Child(ColorButton(index)).SetActive(IsOpenToPersons(index));
            Get<BaseButton>(ColorButton(index)).SetChosen(isPerson);
            Child(ColorButton(index) + "/Image").SetActive(isPerson);
            SetText(ColorButton(index) + "/Name",
                    Word(isPerson ? "UI_WORD_CUSTOMMAPSCENE_PERSON" : "UI_WORD_CUSTOMMAPSCENE_COMPUTER"));
        }
    }

    bool IsOpenToPersons(int colorIndex) const {
        return m_CurrentData &&
               std::ranges::any_of(m_CurrentData->DataSetting.ListPlayerSetting, [=](const auto& slot) {
                   return slot.Color == ColorOfButton(colorIndex) && !slot.IsAI;
               });
    }

    void OpenTab(MAP_LOCATION location) {
        m_Location = location;
        for (const Entry& entry : std::exchange(m_ListSave, {})) entry.Row->RemoveSelf();

        ScrollView& list = Get<ScrollView>("CanvasBase/Scroll View");
        const std::string folder = ConfigEditorMap::GetFolder(location);
        for (const UserFolder::Entry& file : UserFolder::List(folder, MapFile::EXTENSION)) {
            const std::string name = file.Name.substr(0, file.Name.size() - std::strlen(MapFile::EXTENSION));
            NodeGameSave& row = CreateView<NodeGameSave>(
                location == MAP_LOCATION::Own ? name : ConfigEditorMap::GetDisplayName(name), list.Content());
            row.SetCallBack([this, &row] {
                if (m_Selected != &row) Select(&row);
            });
            m_ListSave.push_back({&row, folder + "/" + file.Name});
        }
        list.ScrollToTop();
        Select(m_ListSave.empty() ? nullptr : m_ListSave.front().Row);
    }

    std::vector<Entry>::const_iterator Selection() const {
        return std::ranges::find(m_ListSave, m_Selected, &Entry::Row);
    }

    void Select(NodeGameSave* row) {
        m_Selected = row;
        m_CurrentData = row ? MapFile::Read(Selection()->Path) : std::nullopt;
        bool isFirst = true;
        for (int index = 0; index < MAP_COLOR_COUNT; ++index)
            m_ListColorSelect[index] = IsOpenToPersons(index) && std::exchange(isFirst, false);

        SetText("CanvasBase/Image (3)/Name", row ? Excerpt(row->SaveName, MAP_TITLE_WIDTH) : "");
        SetText("CanvasBase/Image (3)/Scroll/Viewport/Content/Text", Description());
        Get<ScrollView>("CanvasBase/Image (3)/Scroll").ScrollToTop();
        UpdateView();
    }

    std::string Description() const {
        if (!m_CurrentData) return Word("UI_WORD_CUSTOMMAPSCENE_DAMAGED");
        if (m_Location == MAP_LOCATION::Official && ConfigEditorMap::IsMapInList(m_Selected->SaveName))
            return ConfigEditorMap::GetDescription(m_Selected->SaveName);
        const std::string& info = m_CurrentData->DataControl.MapInfo;
        return info.empty() ? Word("UI_WORD_CUSTOMMAPSCENE_NOINFO") : info;
    }

    void OpenEditor(EDITOR_START_MODE mode) const {
        if (!ManagerScene::Instance().LoadScene("EditorScene")) return;
        MyEditorManager& editor = MyEditorManager::Instance();
        editor.Clean();
        editor.SetStartMode(mode);
        editor.SetDefaultSetting();
        if (mode == EDITOR_START_MODE::MapFile) editor.LoadFile = Selection()->Path;
    }

    void Delete() {
        if (!UserFolder::Delete(Selection()->Path))
            return ManagerUI::Instance().StartTips(Word("UI_WORD_CUSTOMMAPSCENE_DELETEFAIL"));
        m_Selected->RemoveSelf();
        const auto next = m_ListSave.erase(Selection());
        Select(next != m_ListSave.end() ? next->Row : m_ListSave.empty() ? nullptr : m_ListSave.back().Row);
    }

    void Play() const {
        EditorDataVariable map = *m_CurrentData;
        GameSetting& setting = map.DataSetting;
        std::erase_if(setting.ListPlayerSetting, [](const auto& slot) { return slot.Color == PLAYER_COLOR::Default; });
        if (setting.ListPlayerSetting.empty())
            return ManagerUI::Instance().StartTips(Word("UI_WORD_CUSTOMMAPSCENE_NOPLAYER"));

        for (PlayerObjectDataMapCreate& slot : setting.ListPlayerSetting)
            slot.IsAI = !m_ListColorSelect.at(static_cast<std::size_t>(slot.Color) - 1);
        setting.ListPlayerSetting.push_back({MapFile::NATURE_TEAM, true, PLAYER_COLOR::Default, "Nature"});
        setting.Difficulty = m_Difficulty;
        setting.MapName = m_Selected->SaveName;
        // Anybody may have written the file, and it must not touch the achievements or the progress of a campaign.
        setting.GameType = GAME_TYPE::Normal;
        setting.MapType = GAME_MAP_TYPE::Custom;
        setting.CampaignLine.reset();

        if (!ManagerScene::Instance().LoadScene("PlayScene")) return;
        MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
        MyGameManager::Instance().SetEditorData(std::move(map));
    }

    void Upload() const {
        const auto report = [](bool isUploaded) {
            ManagerUI::Instance().StartTips(
                Word(isUploaded ? "UI_WORD_MAPDOWNLOADSCENE_UPLOADSUCCESS" : "UI_WORD_MAPDOWNLOADSCENE_UPLOADFAIL"));
        };
        std::optional<std::string> bytes = UserFolder::Read(Selection()->Path);
        if (!bytes) return report(false);
        ManagerNet::Instance().UploadMap(m_Selected->SaveName, m_CurrentData->DataControl.MapInfo, std::move(*bytes),
                                         {{}, report});
    }

    MAP_LOCATION m_Location{};
    std::vector<Entry> m_ListSave;
    NodeGameSave* m_Selected = nullptr;
    std::optional<EditorDataVariable> m_CurrentData;  // of the selected file, if it can be read
    GAME_DIFFICULTY m_Difficulty = GAME_DIFFICULTY::Easy;
    std::array<bool, MAP_COLOR_COUNT> m_ListColorSelect{};  // played by a person
};

const RegisterScene<SceneCustomMap> REGISTER_SCENE_CUSTOM_MAP("CustomMapScene");

}  // namespace
