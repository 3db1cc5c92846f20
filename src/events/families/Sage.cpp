// The sage turns knowledge into lasting income, when his studies come off.

#include "buffs/BuffIds.h"
#include "events/families/EventFamilies.h"
#include "progress/ConfigAchievement.h"

namespace {

struct SageEvent : StoryEvent {
    SageEvent(GAME_EVENT event, bool isAlive)
        : StoryEvent(event, GAME_EVENT_CONFLICT_GROUP::Sage, isAlive ? RATE_SAGE_ALIVE : RATE_SAGE_DIE, START_TURN_SAGE,
                     EVENT_COMES::Once, {{GAME_EVENT_FLAG::SageAlive, isAlive}}) {}
};

// Two stages, noted as "FIRST" and "SECOND": "0" if it will succeed.
class Study final : public SageEvent {
public:
    Study(GAME_EVENT event, BUFF_TYPE small, BUFF_TYPE full) : SageEvent(event, true), m_Small(small), m_Full(full) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) {
            const std::string text = Text(1, SAGE_INTERVAL, RATE_SAGE_INCREASE_1, RATE_SAGE_INCREASE_2);
            OfferStage(entry, "FIRST", text, Text(2), EventAnswer(Text(3)));
        } else if (elapsedTurns == SAGE_INTERVAL) {
            if (GetNumber(entry, "FIRST") != 0) return Fail(entry);
            const auto settle = [=, this] { AddBuffToPlayer(playerIndex, m_Small); };
            OfferStage(entry, "SECOND", Text(4, SAGE_INTERVAL), Text(5, RATE_SAGE_INCREASE_2),
                       EventAnswer(Text(6, RATE_SAGE_INCREASE_1), settle));
        } else if (elapsedTurns >= 2 * SAGE_INTERVAL) {
            if (GetNumber(entry, "SECOND") != 0) return Fail(entry);
            AddBuffToPlayer(playerIndex, m_Full);
            Close(entry);
            Tell(entry, Text(8, RATE_SAGE_INCREASE_2));
        }
    }

private:
    GameEventNotes DrawNotes(int) const override { return {{"FIRST", DrawNote(2)}, {"SECOND", DrawNote(2)}}; }

    void OfferStage(const Entry& entry, const char* stage, std::string text, std::string pay,
                    const EventAnswer& stop) const {
        Ask(entry, std::move(text),
            {EventAnswer(std::move(pay)).Costs(GAME_RESOURCE::Knowledge, PRICE_SAGE).GoesOn(), stop,
             KillSage(entry.TriggerPlayerIndex),
             EventAnswer(HelperWord::GetWordGameEvent("SAGE", 2)).Notes(stage, "0").Advised().GoesOn()});
    }

    void Fail(const Entry& entry) const {
        Close(entry);
        Tell(entry, Text(7));
    }

    BUFF_TYPE m_Small;
    BUFF_TYPE m_Full;
};

struct SageAlchemy final : SageEvent {
    static constexpr int PRICE = 50;
    static constexpr int GOLD = 200;
    enum OUTCOME { MakesGold, CallsDemon, DoesNothing, Count };

    SageAlchemy() : SageEvent(GAME_EVENT::SageAlchemy, true) {}

    GameEventNotes DrawNotes(int) const override { return {{"CAN", DrawNote(Count)}}; }

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) {
            Ask(entry, Text(1, SAGE_INTERVAL),
                {EventAnswer(Text(2, GOLD)).Costs(GAME_RESOURCE::Knowledge, PRICE).Warned().GoesOn(),
                 EventAnswer(Text(3)), KillSage(playerIndex)});
        }
        if (elapsedTurns < SAGE_INTERVAL) return;

        Close(entry);
        const int outcome = GetNumber(entry, "CAN");
        if (outcome == MakesGold) {
            AddResource(playerIndex, GAME_RESOURCE::Gold, GOLD);
            return Tell(entry, Text(6, GOLD));
        }
        const Units demon = outcome == CallsDemon ? AddUnitsAtCapital({"BossDemon"}, Nature(), playerIndex) : Units{};
        Tell(entry, Text(demon.empty() ? 5 : 4), demon);
    }
};

struct SageDie final : StoryEnd {
    SageDie()
        : StoryEnd(GAME_EVENT::SageDie, GAME_EVENT_CONFLICT_GROUP::Sage, GAME_EVENT_FLAG::SageAlive,
                   ACHIEVEMENT::KillSage) {}

    int Bequeath(int playerIndex) const override {
        const int knowledge = GetValue(VALUE_SAGE, true);
        AddResource(playerIndex, GAME_RESOURCE::Knowledge, knowledge);
        return knowledge;
    }
};

struct SageBetray final : SageEvent {
    SageBetray() : SageEvent(GAME_EVENT::SageBetray, false) {}

    void OnTrigger(int playerIndex) const override {
        Tell(playerIndex, Text(1, RATE_SAGE_BETRAY));
        for (int other = 0; other <= Nature(); ++other) {
            if (other != playerIndex) AddBuffToPlayer(other, BUFF_TYPE::SageBetray);
        }
        Finish(playerIndex);
    }
};

}  // namespace

void RegisterSage(ManagerGameEvent& registry) {
    registry.Add<SageDie>();
    registry.Add(Study(GAME_EVENT::SageForge, BUFF_TYPE::SageHammer_1, BUFF_TYPE::SageHammer_2));
    registry.Add(Study(GAME_EVENT::SageReform, BUFF_TYPE::SageGold_1, BUFF_TYPE::SageGold_2));
    registry.Add(Study(GAME_EVENT::SageEducation, BUFF_TYPE::SageKnowledge_1, BUFF_TYPE::SageKnowledge_2));
    registry.Add<SageAlchemy, SageBetray>();
}
