#pragma once

#include <string>

#include "core/BaseUI.h"

class GameControlModeChallenge;
enum class CHALLENGE_PICK : int;

// The offer that a challenge has open, as cards of which one is selected and described. The four popups differ in
// their cards. Escape closes one without a pick; the challenge then asks again in the next turn.
class BaseChallengePick : public BaseUIPopUp {
public:
    // Opens the popup for the pick that is due.
    static void Open(GameControlModeChallenge& challenge);

protected:
    struct Description {
        std::string Name;
        std::string Content;
    };

    BaseChallengePick(POPUP_NAME name, const std::string& dir, std::string cardName);

    Node& Card(std::size_t index) const;
    // Shows the choice on that card.
    virtual Description Fill(Node& card, CHALLENGE_PICK kind, const std::string& choice, bool isSelected) = 0;

private:
    void SetData(GameControlModeChallenge& challenge);
    void ShowOffer();
    void OnReset();
    void OnComfirm();

    const std::string m_CardName;
    GameControlModeChallenge* m_Challenge = nullptr;
    std::size_t m_Index = 0;
};
