#pragma once

#include <functional>

#include "core/BaseUI.h"
#include "online/messages/Messages.h"

// One shared map with its ratings. Here the player downloads and rates it, and its author deletes it.
class MapDownloadInfo : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::MapDownloadInfo;

    MapDownloadInfo();
    void SetData(const QueryMapResp& data);
    void UpdateView(const ViewParts& parts = {}) override;

    // On a `Stars` block; `score` is in hundredths of a star.
    static void ShowStars(Node& stars, int score);

    std::function<void()> OnDeleted;

private:
    void ShowMap() const;
    void ShowComments() const;
    void TurnPage(int step);
    void OnTapSubmit();
    void OnTapDownload() const;
    void OnTapDelete();

    QueryMapResp m_Data;
    int m_MyScore = 3;
    int m_Page = 0;
};
