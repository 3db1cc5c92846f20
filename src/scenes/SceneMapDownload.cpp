#include <optional>

#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/widgets/InputField.h"
#include "online/ManagerNet.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Excerpt.h"
#include "ui/online/MapDownloadInfo.h"

namespace {

constexpr int SHARED_MAPS_ON_PAGE = 5;
constexpr int LISTED_NAME_WIDTH = 48;
constexpr int LISTED_INFO_WIDTH = 110;

// No rank stands for the player's own maps.
using SharedList = std::optional<MAP_RANK>;

constexpr std::pair<const char*, SharedList> SHARED_LIST_TABS[] = {
    {"Canvas/Tabs/Latest", MAP_RANK::Latest},
    {"Canvas/Tabs/Score", MAP_RANK::Score},
    {"Canvas/Tabs/ScoreWeekly", MAP_RANK::ScoreWeekly},
    {"Canvas/Tabs/Download", MAP_RANK::Download},
    {"Canvas/Tabs/DownloadWeekly", MAP_RANK::DownloadWeekly},
    {"Canvas/Tabs/Own", std::nullopt},
};

// The maps that players have shared: six lists, and a search by short id.
class SceneMapDownload : public SceneBase {
public:
    explicit SceneMapDownload(Node& root) : SceneBase(root) {
        StartScene();
        Get<BaseButton>("Canvas/ButtonBack").OnClick = [] { ManagerScene::Instance().LoadScene("CustomMapScene"); };
        Get<BaseButton>("Canvas/ButtonSearch").OnClick = [this] { OnTapSearch(); };
        Get<BaseButton>("Canvas/ButtonUp").OnClick = [this] { ShowPage(m_Page - 1); };
        Get<BaseButton>("Canvas/ButtonDown").OnClick = [this] { ShowPage(m_Page + 1); };
        for (const auto& [tab, list] : SHARED_LIST_TABS) {
            Get<BaseButton>(tab).OnClick = [this, list] {
                if (list != m_List || !m_HasReply) OpenList(list);
            };
        }
        OpenList(MAP_RANK::Latest);
    }

private:
    void OpenList(SharedList list) {
        m_List = list;
        m_ListMap.clear();
        m_HasReply = false;
        ShowPage(0);
        if (!ManagerNet::Instance().RequireService()) return;

        const auto updateMapList = [this, list](const MapRankList& maps) {
            if (list != m_List) return;
            m_ListMap = maps.Ranks;
            m_HasReply = true;
            ShowPage(0);
        };
        if (list)
            ManagerNet::Instance().GetRank(*list, {this, updateMapList});
        else
            ManagerNet::Instance().QueryMyMaps({this, updateMapList});
    }

    void ShowPage(int page) {
        m_Page = page;
        const int count = static_cast<int>(m_ListMap.size());
        for (const auto& [tab, list] : SHARED_LIST_TABS) Get<BaseButton>(tab).SetChosen(list == m_List);
        for (int row = 0; row < SHARED_MAPS_ON_PAGE; ++row) {
            const std::string path = Format("Canvas/Rows/Row ({0})", row);
            const int index = page * SHARED_MAPS_ON_PAGE + row;
            Child(path).SetActive(index < count);
            if (index < count) ShowRow(path, m_ListMap[index]);
        }
        SetText("Canvas/TextPage", count > 0 ? ToText(page + 1) : "");
        Child("Canvas/TextEmpty").SetActive(m_HasReply && count == 0);
        Child("Canvas/ButtonUp").SetActive(page > 0);
        Child("Canvas/ButtonDown").SetActive((page + 1) * SHARED_MAPS_ON_PAGE < count);
    }

    void ShowRow(const std::string& path, const MapRankInfo& map) {
        SetText(path + "/Name", Excerpt(map.Name, LISTED_NAME_WIDTH));
        SetText(path + "/Info", Excerpt(map.Desc, LISTED_INFO_WIDTH));
        SetText(path + "/Id", ToText(map.showID));
        SetText(path + "/Download", ToText(map.downloadCount));
        MapDownloadInfo::ShowStars(Child(path + "/Stars"), map.Score);
        Get<BaseButton>(path + "/Button").OnClick = [this, id = map.mapID] {
            ManagerNet::Instance().QueryMap(id, AfterMap());
        };
    }

    void OnTapSearch() {
        const std::optional<int> shortId = ParseInt32(Get<InputField>("Canvas/InputField").GetText());
        if (!shortId) return ManagerUI::Instance().StartTips(Word("UI_WORD_MAPDOWNLOADSCENE_SEARCHERROR"));
        if (ManagerNet::Instance().RequireService()) ManagerNet::Instance().SearchMap(*shortId, AfterMap());
    }

    Reply<QueryMapResp> AfterMap() {
        return {this, [this](const QueryMapResp& map) {
                    ManagerUI::Instance().ClosePopUp(POPUP_NAME::MapDownloadInfo);  // of an earlier tap on a slow line
                    MapDownloadInfo& popUp = ManagerUI::Instance().StartPopUp<MapDownloadInfo>();
                    popUp.SetData(map);
                    popUp.OnDeleted = [this] { OpenList(std::nullopt); };
                }};
    }

    SharedList m_List;
    std::vector<MapRankInfo> m_ListMap;
    bool m_HasReply = false;
    int m_Page = 0;
};

const RegisterScene<SceneMapDownload> REGISTER_SCENE_MAP_DOWNLOAD("MapDownloadScene");

}  // namespace
