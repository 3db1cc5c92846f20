#include "ui/online/MapDownloadInfo.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "online/ManagerNet.h"
#include "online/Utils.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Excerpt.h"

namespace {

constexpr int COMMENTS_ON_PAGE = 3;
constexpr int SHARED_TITLE_WIDTH = 42;

const RegisterPopUp<MapDownloadInfo> REGISTER_MAP_DOWNLOAD_INFO;

std::string ScoreButton(int star) { return Format("Image (2)/Panel (1)/Button ({0})", star); }

}  // namespace

MapDownloadInfo::MapDownloadInfo() : BaseUIPopUp(NAME, "SceneMapDownload/MapDownloadInfo") {
    Get<InputField>("Image (2)/InputField").MaxLength = ServiceLimits::MAX_COMMENT;
    Get<BaseButton>("Image (2)/Button (3)").OnClick = [this] { Close(); };
    Get<BaseButton>("Image (2)/Image/Panel/Button").OnClick = [this] { OnTapDownload(); };
    Get<BaseButton>("Image (2)/Image/Panel/Button (1)").OnClick = [this] { OnTapDelete(); };
    Get<BaseButton>("Image (2)/Button (1)").OnClick = [this] { OnTapSubmit(); };
    Get<BaseButton>("Image (2)/Button (2)").OnClick = [this] { TurnPage(-1); };
    Get<BaseButton>("Image (2)/Button (4)").OnClick = [this] { TurnPage(1); };
    for (int star = 0; star < ServiceLimits::STARS; ++star) {
        Get<BaseButton>(ScoreButton(star)).OnClick = [this, star] {
            m_MyScore = star + 1;
            UpdateView({"SELF"});
        };
    }
    UpdateView();
}

void MapDownloadInfo::SetData(const QueryMapResp& data) {
    m_Data = data;
    UpdateView();
}

void MapDownloadInfo::UpdateView(const ViewParts& parts) {
    if (parts.Has("SELF"))
        for (int star = 0; star < ServiceLimits::STARS; ++star)
            Get<Image>(ScoreButton(star) + "/Star/Fill").SetFill(star < m_MyScore ? 1.f : 0.f);
    if (parts.Has("COMMENT")) ShowComments();
    if (parts.Has("MAIN")) ShowMap();
}

void MapDownloadInfo::ShowStars(Node& stars, int score) {
    const float filled = static_cast<float>(score) / ServiceLimits::SCORE_OF_A_STAR;
    for (int star = 0; star < ServiceLimits::STARS; ++star)
        stars.Get<Image>(Format("Image ({0})/Fill", star))
            .SetFill(std::clamp(filled - static_cast<float>(star), 0.f, 1.f));
}

void MapDownloadInfo::ShowMap() const {
    SetText("Image (2)/Image/Text (2)", Excerpt(m_Data.mapName, SHARED_TITLE_WIDTH));
    SetText("Image (2)/Image/Scroll/Viewport/Content/Text (3)",
            m_Data.mapDesc.empty() ? Word("UI_WORD_CUSTOMMAPSCENE_NOINFO") : m_Data.mapDesc);
    SetText("Image (2)/Image/Text (9)", m_Data.mapCreator);
    SetText("Image (2)/Image/Text (5)", ToText(m_Data.showID));
    SetText("Image (2)/Image/Text (7)", ToText(m_Data.downloadCount));
    ShowStars(Child("Image (2)/Image/Panel (3)"), m_Data.Score);
    Child("Image (2)/Image/Panel/Button (1)").SetActive(m_Data.mapCreator == ManagerNet::Account());
}

void MapDownloadInfo::ShowComments() const {
    const int count = static_cast<int>(m_Data.Comments.size());
    for (int row = 0; row < COMMENTS_ON_PAGE; ++row) {
        const std::string path = Format("Image (2)/Panel (2)/Image ({0})", row);
        const int index = m_Page * COMMENTS_ON_PAGE + row;
        Child(path).SetActive(index < count);
        if (index >= count) continue;

        const UserComment& comment = m_Data.Comments[index];
        SetText(path + "/Text (1)", comment.User);
        SetText(path + "/Text (3)", Excerpt(comment.Comment, 2 * ServiceLimits::MAX_COMMENT));
        ShowStars(Child(path + "/Panel (3)"),
                  std::clamp(comment.Score, 0, ServiceLimits::STARS) * ServiceLimits::SCORE_OF_A_STAR);
    }
    Child("Image (2)/TextEmpty").SetActive(count == 0);
    Child("Image (2)/Button (2)").SetActive(m_Page > 0);
    Child("Image (2)/Button (4)").SetActive((m_Page + 1) * COMMENTS_ON_PAGE < count);
}

void MapDownloadInfo::TurnPage(int step) {
    m_Page += step;
    UpdateView({"COMMENT"});
}

void MapDownloadInfo::OnTapSubmit() {
    const std::string comment = Get<InputField>("Image (2)/InputField").GetText();
    if (!Utils::CheckWord(comment)) return ManagerUI::Instance().StartTips(Word("UI_WORD_MAPDOWNLOADSCENE_TEXTERROR"));

    const auto afterComment = [this] {
        ManagerUI::Instance().StartTips(Word("UI_WORD_MAPDOWNLOADINFO_COMMENTSUCCESS"));
        ManagerNet::Instance().QueryMap(m_Data.mapID, {this, [this](const QueryMapResp& data) { SetData(data); }});
    };
    ManagerNet::Instance().GiveScoreMap(m_Data.mapID, m_MyScore, comment, {this, afterComment});
}

// The download goes on if the popup is closed.
void MapDownloadInfo::OnTapDownload() const {
    const auto afterDownload = [](bool isStored) {
        ManagerUI::Instance().StartTips(
            Word(isStored ? "UI_WORD_MAPDOWNLOADINFO_DOWNLOADSUCESS" : "UI_WORD_MAPDOWNLOADINFO_DOWNLOADFAIL"));
    };
    ManagerNet::Instance().DownloadMap(m_Data, {{}, afterDownload});
}

void MapDownloadInfo::OnTapDelete() {
    const auto afterDelete = [this] {
        Close();
        if (OnDeleted) OnDeleted();
    };
    ManagerNet::Instance().DeleteMap(m_Data.mapID, {this, afterDelete});
}
