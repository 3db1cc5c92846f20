#include "ui/play_popups/ChallengePick.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerUI.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/ConfigUnit.h"
#include "progress/GameControlModeChallenge.h"
#include "progress/ManagerChallenge.h"
#include "ui/common/BaseButton.h"
#include "ui/common/FitFontSize.h"
#include "ui/editor/Cards.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"
#include "ui/play/NodeCard.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr std::size_t OFFER_CARDS = 3;

bool IsHeroChallenge() { return CurrentSetting().GameType == GAME_TYPE::HeroChallenge; }

// By CHALLENGE_PICK. The first of each pair is that of the hero challenge.
struct PickLook {
    POPUP_NAME PopUp[2];
    const char* Title[2];
    const char* Info[2];
};

const PickLook& GetPickLook(CHALLENGE_PICK kind) {
    using enum POPUP_NAME;
    static constexpr PickLook LOOKS[] = {
        {{HeroChallengeUnit, HeroChallengeUnit},
         {"UI_WORD_HERECHALLENGE_TITLE_SELECT_UNIT", "UI_WORD_UNITCHALLENGE_TITLE_SELECT_UNIT"},
         {"UI_WORD_HERECHALLENGE_INFO_SELECT_UNIT", "UI_WORD_UNITCHALLENGE_INFO_SELECT_UNIT"}},
        {{HeroChallengeSpell, SpellChallengeSpell},
         {"UI_WORD_HERECHALLENGE_TITLE_SELECT_PASSIVE", "UI_WORD_HERECHALLENGE_TITLE_SELECT_PASSIVE"},
         {"UI_WORD_HERECHALLENGE_INFO_SELECT_PASSIVE", "UI_WORD_UNITCHALLENGE_INFO_SELECT_PASSIVE"}},
        {{HeroChallengeItem, HeroChallengeItem},
         {"UI_WORD_HERECHALLENGE_TITLE_SELECT_ITEM", "UI_WORD_HERECHALLENGE_TITLE_SELECT_ITEM"},
         {"UI_WORD_HERECHALLENGE_INFO_SELECT_ITEM", "UI_WORD_UNITCHALLENGE_INFO_SELECT_ITEM"}},
        {{HeroChallengeUnit, HeroChallengeUnit},
         {"UI_WORD_HERECHALLENGE_TITLE_SELECT_MAGIC", "UI_WORD_HERECHALLENGE_TITLE_SELECT_MAGIC"},
         {"UI_WORD_HERECHALLENGE_INFO_SELECT_MAGIC", "UI_WORD_HERECHALLENGE_INFO_SELECT_MAGIC"}},
        {{HeroChallengeItem, HeroChallengeItem},
         {"UI_WORD_HERECHALLENGE_TITLE_SELECT_KNOWLEDGE", "UI_WORD_HERECHALLENGE_TITLE_SELECT_KNOWLEDGE"},
         {"UI_WORD_HERECHALLENGE_INFO_SELECT_KNOWLEDGE", "UI_WORD_HERECHALLENGE_INFO_SELECT_KNOWLEDGE"}},
    };
    return LOOKS[static_cast<int>(kind)];
}

template <class T>
T OfThisChallenge(const T (&pair)[2]) {
    return pair[IsHeroChallenge() ? 0 : 1];
}

// Heroes, units and magic.
class HeroChallengeUnit : public BaseChallengePick {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::HeroChallengeUnit;

    HeroChallengeUnit() : BaseChallengePick(NAME, "ScenePlay/HeroChallengeUnit", "ButtonObjectCard") {
        for (std::size_t i = 0; i < OFFER_CARDS; ++i) CreateView<ButtonObjectCard>(Card(i));
    }

private:
    Description Fill(Node& node, CHALLENGE_PICK kind, const std::string& choice, bool isSelected) override {
        ButtonObjectCard& card = node.Get<ButtonObjectCard>();
        card.SetSelect(isSelected);
        if (kind == CHALLENGE_PICK::Magic) {
            const SPELL_MAGIC magic = ParseEnum<SPELL_MAGIC>(choice).value();
            card.SetMagic(magic);
            node.Get<BaseButton>().OnRightClick = [magic] {
                HelperEncyclopedia::Open(HelperEncyclopedia::GetSelect(magic));
            };
            return {HelperWord::GetNameSpell(magic), HelperWord::GetInfoSpell(magic, 0, true)};
        }
        card.SetUnit(choice);
        node.Get<BaseButton>().OnRightClick = [choice] {
            HelperEncyclopedia::Open(HelperEncyclopedia::GetSelectUnit(choice));
        };
        const std::string name = HelperWord::GetNameUnit(choice);
        const std::string info = HelperWord::GetInfoUnit(choice);
        if (!IsHeroChallenge()) {
            const std::string squad =
                Word("UI_WORD_UNITCHALLENGE_SQUAD", name, ManagerUnitChallenge::GetReinforcementCount(choice));
            node.Get<Text>("Text").SetText(squad);
            return {squad, info};
        }
        const std::string& race = ConfigUnit::Instance().GetUnitConstantData(choice).Race;
        return {name, info + "\n\n" + Word("UI_WORD_HERECHALLENGE_HERO_RACE", HelperWord::GetNameRace(race))};
    }
};

// Items and knowledge.
class HeroChallengeItem : public BaseChallengePick {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::HeroChallengeItem;

    HeroChallengeItem() : BaseChallengePick(NAME, "ScenePlay/HeroChallengeItem", "ButtonCard") {
        for (std::size_t i = 0; i < OFFER_CARDS; ++i) CreateView<NodeCard>(Card(i));
    }

private:
    Description Fill(Node& node, CHALLENGE_PICK kind, const std::string& choice, bool isSelected) override {
        NodeCard& card = node.Get<NodeCard>();
        card.SetSelect(isSelected);
        if (kind == CHALLENGE_PICK::Knowledge) {
            card.SetUpgradeKnowledge(choice);
            return {HelperWord::GetNameUpgradeKnowledge(choice), HelperWord::GetInfoUpgradeKnowledge(choice)};
        }
        card.SetItem(choice);
        return {HelperWord::GetNameItem(choice), HelperWord::GetInfoItem(choice)};
    }
};

// The race bonuses of the hero challenge, or the passives of the unit challenge.
template <POPUP_NAME KEY>
class ChallengeSpellPick : public BaseChallengePick {
public:
    static constexpr POPUP_NAME NAME = KEY;

    ChallengeSpellPick() : BaseChallengePick(NAME, "ScenePlay/HeroChallengeSpell", "ButtonObjectCard") {}

private:
    Description Fill(Node& card, CHALLENGE_PICK, const std::string& choice, bool isSelected) override {
        const SPELL_PASSIVE spell = NAME == POPUP_NAME::HeroChallengeSpell
                                        ? ConfigHeroChallenge::DIC_WAVE_PASSIVE.at(choice).ListSpell.front()
                                        : ParseEnum<SPELL_PASSIVE>(choice).value();
        card.Get<Image>("Image (1)").SetSprite(GetSpellIcon(spell));
        card.Get<Text>("Text (1)").SetText(HelperWord::GetNameSpell(spell));
        card.Child("Image").SetActive(isSelected);
        return {HelperWord::GetNameSpell(spell), HelperWord::GetInfoSpell(spell, 0)};
    }
};

using HeroChallengeSpell = ChallengeSpellPick<POPUP_NAME::HeroChallengeSpell>;
using SpellChallengeSpell = ChallengeSpellPick<POPUP_NAME::SpellChallengeSpell>;

const RegisterPopUp<HeroChallengeUnit, HeroChallengeItem, HeroChallengeSpell, SpellChallengeSpell>
    REGISTER_CHALLENGE_PICK;

}  // namespace

BaseChallengePick::BaseChallengePick(POPUP_NAME name, const std::string& dir, std::string cardName)
    : BaseUIPopUp(name, dir), m_CardName(std::move(cardName)) {
    Child("Image/Hints/Later").SetActive(!ManagerInput::Instance().IsTouchControl());  // fingers have no Escape
}

void BaseChallengePick::Open(GameControlModeChallenge& challenge) {
    const POPUP_NAME name = OfThisChallenge(GetPickLook(challenge.GetDuePick().value()).PopUp);
    static_cast<BaseChallengePick*>(ManagerUI::Instance().Announce(name))->SetData(challenge);
}

Node& BaseChallengePick::Card(std::size_t index) const {
    return Child(Format("Image/Panel/{0} ({1})", m_CardName, index));
}

void BaseChallengePick::SetData(GameControlModeChallenge& challenge) {
    m_Challenge = &challenge;
    const PickLook& look = GetPickLook(challenge.GetDuePick().value());
    SetText("Image/Text", Word(OfThisChallenge(look.Title)));
    SetText("Image/Text (3)", Word(OfThisChallenge(look.Info)));
    Get<BaseButton>("Image/Button").OnClick = [this] { OnComfirm(); };
    Get<BaseButton>("Image/Button (1)").OnClick = [this] { OnReset(); };
    for (std::size_t i = 0; i < OFFER_CARDS; ++i) {
        Card(i).Get<BaseButton>().OnClick = [this, i] {
            m_Index = i;
            ShowOffer();
        };
    }
    ShowOffer();
}

void BaseChallengePick::ShowOffer() {
    const CHALLENGE_PICK kind = m_Challenge->GetDuePick().value();
    const ChallengePick& pick = m_Challenge->Run().Picks.at(kind);
    m_Index = std::min(m_Index, pick.Offer.size() - 1);
    for (std::size_t i = 0; i < OFFER_CARDS; ++i) {
        Card(i).SetActive(i < pick.Offer.size());
        if (!Card(i).IsActive()) continue;
        const Description description = Fill(Card(i), kind, pick.Offer[i], i == m_Index);
        if (i != m_Index) continue;
        SetText("Image/Image/Text", description.Name);
        SetText("Image/Image/Text (1)", description.Content);
        FitFontSize(Get<Text>("Image/Image/Text (1)"), 31, 25);
    }
    SetText("Image/Button (1)/Text (1)", std::to_string(pick.RerollsLeft));
}

void BaseChallengePick::OnReset() {
    if (m_Challenge->Run().Picks.at(m_Challenge->GetDuePick().value()).RerollsLeft < 1)
        return ManagerUI::Instance().StartTips(Word("UI_WORD_HERECHALLENGE_TIP_NORESET"));
    m_Challenge->Reroll();
    ShowOffer();
}

void BaseChallengePick::OnComfirm() {
    Close();
    m_Challenge->Pick(m_Index);
}
