#pragma once

#include "core/BaseUI.h"

class NodeTurnPlayer;
class UIScenePlay;

// The controls of a turn, along the right edge and in the lower right corner, and the banners that announce one.
// Its parts are "CLIMATE", "CREATOR" (the recruit row), "TURN" and "BUTTON".
class SideButton : public BaseUI {
public:
    explicit SideButton(UIScenePlay& ui);

    void UpdateView(const ViewParts& parts = {}) override;
    // "Next unit" and "next castle" begin their rounds again.
    void ResetCursors() { m_IndexUnit = m_IndexCastle = 0; }

    void OnTurnStartAnimation();
    // `big` counts from 0, `small` from 1.
    void StartHeroWaveAnimation(int big, int small);
    // They belong to the turn that they announce.
    void CloseBanners();

private:
    void UpdateClimate();
    void UpdateRecruitRow();
    void UpdateButtons();
    void OnNextUnit();
    void OnNextCastle();

    UIScenePlay& m_UI;
    NodeTurnPlayer& m_TurnPlayer;
    std::size_t m_IndexUnit = 0;
    std::size_t m_IndexCastle = 0;
};
