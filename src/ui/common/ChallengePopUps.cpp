#include "ui/common/ChallengePopUps.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "progress/ConfigChallenge.h"
#include "ui/common/BaseButton.h"

namespace {

const RegisterPopUp<ChallengeInfo, ChallengeUpgrade> REGISTER_CHALLENGE_POP_UPS;

// The numbers of the upgrades' pictures.
constexpr int DIC_IMAGE_HERO[ConfigChallenge::UPGRADE_NUMBER]{6, 7, 8, 5, 9};
constexpr int DIC_IMAGE_UNIT[ConfigChallenge::UPGRADE_NUMBER]{1, 7, 8, 5, 9};

std::string GetChallengeTitle(GAME_TYPE challenge) {
    return Word(challenge == GAME_TYPE::HeroChallenge ? "UI_WORD_HERECHALLENGE_TITLE" : "UI_WORD_UNITCHALLENGE_TITLE");
}

struct ChallengeProgress {
    int Exp = 0;
    int PointsLeft = 0;
    int Stars[ConfigChallenge::UPGRADE_NUMBER]{};
};

ChallengeProgress GetChallengeProgress(GAME_TYPE challenge) {
    const auto read = [](const auto& record) {
        ChallengeProgress progress{record.Exp, record.Level};
        for (const auto upgrade : EnumValues<decltype(record.DicUpgrade.begin()->first)>()) {
            progress.PointsLeft -= progress.Stars[static_cast<int>(upgrade)] = record.DicUpgrade.at(upgrade);
        }
        return progress;
    };
    const ManagerLocalData& local = ManagerLocalData::Instance();
    return challenge == GAME_TYPE::HeroChallenge ? read(local.HeroChallengeData()) : read(local.UnitChallengeData());
}

}  // namespace

// ---- ChallengeInfo ----

ChallengeInfo::ChallengeInfo() : BaseUIPopUp(NAME, "SceneChallenge/ChallengeInfo") {
    for (const char* name : {"Button", "Button1"}) Get<BaseButton>(name).OnClick = [this] { Close(); };
    Get<BaseButton>("Image (4)/Button").OnClick = [this] {
        ManagerLocalData::Instance().ChangeChallengeTheme();
        ShowTheme();
    };
    SetData(GAME_TYPE::HeroChallenge);
}

void ChallengeInfo::SetData(GAME_TYPE challenge) {
    SetText("Text", GetChallengeTitle(challenge));
    SetText("Text (2)", Word(challenge == GAME_TYPE::HeroChallenge ? "UI_WORD_HERECHALLENGE_INTRODUCTION"
                                                                   : "UI_WORD_UNITCHALLENGE_INTRODUCTION"));
    ShowTheme();
}

void ChallengeInfo::ShowTheme() {
    Get<BaseButton>("Image (4)/Button").SetSwitch(ManagerLocalData::Instance().GetChallengeTheme());
}

// ---- ChallengeUpgrade ----

ChallengeUpgrade::ChallengeUpgrade() : BaseUIPopUp(NAME, "SceneChallenge/ChallengeUpgrade") {
    Get<BaseButton>("Button (3)").OnClick = [this] { Close(); };
    Get<BaseButton>("Button (1)").OnClick = [this] { OnTapUpgrade(); };
    for (int index = 0; index < ConfigChallenge::UPGRADE_NUMBER; ++index) {
        UpgradeNode(index).Get<BaseButton>().OnClick = [this, index] {
            m_SelectIndex = index;
            ShowProgress();
        };
    }
    ShowProgress();
}

void ChallengeUpgrade::SetData(GAME_TYPE challenge) {
    m_Mode = challenge;
    ShowProgress();
}

Node& ChallengeUpgrade::UpgradeNode(int index) const { return Child(Format("5/Button_Production_1 ({0})", index)); }

void ChallengeUpgrade::ShowProgress() {
    const bool isHero = m_Mode == GAME_TYPE::HeroChallenge;
    const ChallengeProgress progress = GetChallengeProgress(m_Mode);
    SetText("Text", GetChallengeTitle(m_Mode));
    SetText("Image (1)/Text (2)", Format("{0}/{1}", progress.Exp, ConfigChallenge::EXP_PER_LEVEL));
    Get<Image>("Image (1)/Image (3)").SetFill(progress.Exp, ConfigChallenge::EXP_PER_LEVEL);
    SetText("Text (4)", std::to_string(progress.PointsLeft));

    for (int index = 0; index < ConfigChallenge::UPGRADE_NUMBER; ++index) {
        Node& node = UpgradeNode(index);
        node.Child("Image").SetActive(index == m_SelectIndex);
        node.Get<Image>("Image (4)")
            .SetSprite(ManagerTexture::Instance().GetSprite(
                Format("Image/UI_HeroChallenge/Challenge_Add_{0}", (isHero ? DIC_IMAGE_HERO : DIC_IMAGE_UNIT)[index])));
        for (int star = 0; star < ConfigChallenge::MAX_LEVEL; ++star)
            node.Child(Format("xx/Image ({0})", star)).SetActive(star < progress.Stars[index]);
    }

    Child("Hint").SetActive(!m_SelectIndex);
    Child("Button (1)").SetActive(m_SelectIndex && progress.Stars[*m_SelectIndex] < ConfigChallenge::MAX_LEVEL);
    if (!m_SelectIndex) return SetText("Text (2)", "");
    const int index = *m_SelectIndex;
    const int stars = progress.Stars[index];
    SetText("Text (2)",
            isHero ? HelperWord::GetInfoHeroChallengeUpgrade(static_cast<CHALLENGE_HERO_UPGRADE>(index), stars)
                   : HelperWord::GetInfoUnitChallengeUpgrade(static_cast<CHALLENGE_UNIT_UPGRADE>(index), stars));
}

void ChallengeUpgrade::OnTapUpgrade() {
    if (GetChallengeProgress(m_Mode).PointsLeft < 1)
        return ManagerUI::Instance().StartTips(Word("UI_WORD_HERECHALLENGE_TIP_NOUPGRADEPOINT"));
    if (m_Mode == GAME_TYPE::HeroChallenge) {
        ManagerLocalData::Instance().AddUpgradeToHeroChallenge(static_cast<CHALLENGE_HERO_UPGRADE>(*m_SelectIndex));
    } else {
        ManagerLocalData::Instance().AddUpgradeToUnitChallenge(static_cast<CHALLENGE_UNIT_UPGRADE>(*m_SelectIndex));
    }
    ShowProgress();
}
