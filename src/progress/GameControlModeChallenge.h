#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/GameControlBase.h"

class BaseManagerChallenge;
struct ChallengeWave;

// In the order of the lasting upgrades, each of which buys re-rolls for one of these. A hero is picked as a `Unit`.
ENUM(CHALLENGE_PICK, Unit, Spell, Equipment, Magic, Knowledge);

// Where the picks of one kind stand.
struct ChallengePick {
    int Made = 0;  // in this big wave
    // Drawn as soon as the one before is taken, and saved, so that loading draws no better one. Magic and passive
    // spells are given by name.
    std::vector<std::string> Offer;
    int RerollsLeft = 0;
};

// Where a run stands. A save keeps it in the record of its challenge.
struct ChallengeRun {
    bool IsWaveStart = false;  // the picks are over and the player's units have come
    int CurrentWaveTurn = 0;   // in which the last small wave came
    int BigIndex = 0;          // after a win, the number of big waves
    int SmallIndex = 0;        // how many small waves have come in this big wave
    OrderedMap<CHALLENGE_PICK, ChallengePick> Picks;
};

// The course of both challenges: picks, small waves, rage, win and defeat. One person plays against the nature player.
// The two modes, in ChallengeModes.cpp, say what the player fights with and what is carried from wave to wave.
class GameControlModeChallenge : public GameControlBase {
public:
    using Keys = std::vector<std::string>;

    static std::unique_ptr<GameControlModeChallenge> Create(GAME_TYPE type);

    void StartGame() override;
    void StartTurn(bool isStartGame) override;
    void CheckWin(WIN_CHECK reason) override;
    void GameGoOn() override;
    void GameWin(bool ignoreWin) override;
    void GameLose() override;
    WaveStrength GetWaveStrength() const override;

    const ChallengeRun& Run() const { return m_Run; }
    int GetWaveIndex() const;
    // What the player has to pick before the big wave starts. The two calls below need there to be such a pick.
    std::optional<CHALLENGE_PICK> GetDuePick() const;
    // Takes that choice of the offer, and goes on to the next pick or to the wave.
    void Pick(std::size_t index);
    // Does nothing without a re-roll left.
    void Reroll();

protected:
    GameControlModeChallenge(const BaseManagerChallenge& manager, std::vector<CHALLENGE_PICK> pickOrder);

    // These two know magic and knowledge, and leave the other kinds to the modes.
    virtual Keys DrawOffer(CHALLENGE_PICK kind, int big) const;
    virtual void AfterSelect(CHALLENGE_PICK kind, const std::string& choice);
    // The big wave for which the offer after a pick is drawn.
    virtual int GetNextOfferWave(CHALLENGE_PICK /*kind*/) const { return m_Run.BigIndex + 1; }

    virtual void AddPlayerUnits() = 0;
    virtual void AddExp() const = 0;
    // Between two big waves, when `BigIndex` is already the new one.
    virtual void ResetMap() {}
    virtual void ReportEnd() const {}

    void DrawFirstOffers();

    template <class Id>
    static Keys NamesOf(const std::vector<Id>& ids) {
        Keys names;
        for (const Id id : ids) names.push_back(EnumName(id));
        return names;
    }

    ChallengeRun m_Run;

private:
    const ChallengeWave& GetWave() const;
    void GoNextCheck();
    std::optional<CHALLENGE_PICK> PrepareDuePick();
    void CountPick(CHALLENGE_PICK kind);
    void StartBigWave();
    void SendSmallWave();
    void EndBigWave();
    void StartPlayerPlay(bool needTurnTip);
    void CheckRageBuff();
    int GetRangeTurnCount() const;
    void EndRun(bool isWin);

    const BaseManagerChallenge& m_Manager;
    const std::vector<CHALLENGE_PICK> m_PickOrder;
};
