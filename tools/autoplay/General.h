#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Grid.h"
#include "engine/base/Vector.h"

class BaseUnit;
class Session;
enum class CREATOR_MODE;

// Plays a person's turns with the mouse or a finger: buys what the advisor advises, recruits what the gold allows,
// casts what the mana allows, takes what lies on the way and marches on the rival's castles. It takes a picture of each
// thing that it does for the first time.
class General {
public:
    explicit General(Session& session) : m_Session(session) {}

    // Returns when the person is to move again, or the game is decided.
    void PlayTurn();
    void EndTurn();
    bool HasDone(const std::string& deed) const { return m_Deeds.contains(deed); }

private:
    void Research();
    void Forge();
    void Build();
    void PlayCards(CREATOR_MODE mode, const std::string& deed);
    bool PlayCard(int card, const std::string& deed);
    void Command(BaseUnit& unit);
    bool Capture(const BaseUnit& unit);
    bool Attack(const BaseUnit& unit);
    void March(const BaseUnit& unit);

    void Select(BaseUnit& unit);
    void Order(RowCol cell, const std::string& deed);
    void BringIntoView(RowCol cell);
    void Settle();
    void Note(const std::string& deed);

    Session& m_Session;
    std::set<std::string> m_Deeds;
};
