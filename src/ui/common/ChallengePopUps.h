#pragma once

#include <optional>

#include "core/BaseUI.h"
#include "game/GameEnums.h"

// How a challenge goes, and the switch for the look of its maps, which both challenges share.
class ChallengeInfo : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::ChallengeInfo;

    ChallengeInfo();
    void SetData(GAME_TYPE challenge);

private:
    void ShowTheme();
};

// A challenge's experience, and the re-rolls that its levels buy.
class ChallengeUpgrade : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::ChallengeUpgrade;

    ChallengeUpgrade();
    void SetData(GAME_TYPE challenge);

private:
    Node& UpgradeNode(int index) const;
    void ShowProgress();
    void OnTapUpgrade();

    GAME_TYPE m_Mode = GAME_TYPE::HeroChallenge;
    std::optional<int> m_SelectIndex;
};
