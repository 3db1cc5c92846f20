// The craftsman makes items for hammers, and never says how long it will take.

#include <algorithm>

#include "buffs/BuffIds.h"
#include "events/families/EventFamilies.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigItem.h"
#include "progress/ConfigAchievement.h"

namespace {

// All three are scaled to the map.
struct CommissionTerms {
    int Price = 0;  // for each period
    int MinPeriods = 0;
    int MaxPeriods = 0;  // is never reached, unless it equals the least
};

// "TURN" notes how many periods the work takes, "ITEM" the model that he keeps meanwhile, if he needs one.
class Commission : public StoryEvent {
public:
    Commission(GAME_EVENT event, GAME_EVENT_TRIGGER_TYPE draw, int rate, EVENT_COMES comes)
        : StoryEvent(event, GAME_EVENT_CONFLICT_GROUP::Craftsman, rate, START_TURN_CRAFTSMAN, comes,
                     {{GAME_EVENT_FLAG::CraftsmanAlive, true}}, draw) {}

    void OnTrigger(int playerIndex) const override { Start(playerIndex, {{"TURN", DrawPeriods({})}}); }

    void OnTriggerGetItem(int playerIndex, const std::string& item) const override {
        Start(playerIndex, {{"ITEM", item}, {"TURN", DrawPeriods(item)}});
    }

    void OnTriggerWork(int, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) return Offer(entry);
        if (elapsedTurns % INTERVAL_CRAFTSMAN != 0) return;
        elapsedTurns / INTERVAL_CRAFTSMAN >= GetNumber(entry, "TURN") ? Success(entry) : AskForMore(entry);
    }

protected:
    virtual CommissionTerms GetTerms(const std::string& model) const = 0;
    virtual void Deliver(int playerIndex, const std::string& model) const = 0;
    virtual bool IsWorthFinishing() const { return true; }

private:
    static constexpr int FIRST_EXCUSE = 5;
    static constexpr int LAST_EXCUSE = 10;

    static std::string Shared(int index) {
        return HelperWord::GetWordGameEvent("CRAFTSMAN", index, INTERVAL_CRAFTSMAN);
    }
    static std::string Model(const Entry& entry) { return entry.DicData.GetOr("ITEM"); }
    int GetPrice(const Entry& entry) const { return GetValue(GetTerms(Model(entry)).Price); }

    std::string DrawPeriods(const std::string& model) const {
        const CommissionTerms terms = GetTerms(model);
        return std::to_string(NormalFunction::GetRandom(GetValue(terms.MinPeriods), GetValue(terms.MaxPeriods)));
    }

    void Offer(const Entry& entry) const {
        const std::string model = Model(entry);
        const auto handOver = [=] { PlayerOf(entry.TriggerPlayerIndex).RemoveItem(model); };
        const auto atOnce = [=, this] {
            handOver();
            Success(entry);
        };
        Ask(entry, Text(1, INTERVAL_CRAFTSMAN, model.empty() ? model : HelperWord::GetNameItem(model)),
            {EventAnswer(Text(2), handOver).Costs(GAME_RESOURCE::Hammer, GetPrice(entry)).Advised().GoesOn(),
             EventAnswer(Shared(3)), KillCraftsman(entry.TriggerPlayerIndex),
             EventAnswer(Shared(2), atOnce).Advised()});
    }

    void AskForMore(const Entry& entry) const {
        EventAnswer pay = EventAnswer(Shared(1)).Costs(GAME_RESOURCE::Hammer, GetPrice(entry)).GoesOn();
        if (IsWorthFinishing()) pay.Advised();
        std::string excuse = Shared(NormalFunction::GetRandom(FIRST_EXCUSE, LAST_EXCUSE + 1));
        if (!Model(entry).empty())
            excuse += "\n" + HelperWord::GetWordGameEvent("CRAFTSMAN", 11, HelperWord::GetNameItem(Model(entry)));
        Ask(entry, excuse, {pay, EventAnswer(Shared(3)), KillCraftsman(entry.TriggerPlayerIndex)});
    }

    void Success(const Entry& entry) const {
        Close(entry);
        Deliver(entry.TriggerPlayerIndex, Model(entry));
        Tell(entry, Text(3));
    }
};

class NewPiece final : public Commission {
public:
    NewPiece(GAME_EVENT event, EVENT_COMES comes, int level, CommissionTerms terms)
        : Commission(event, GAME_EVENT_TRIGGER_TYPE::Turn, RATE_CRAFTSMAN_ALIVE, comes),
          m_Level(level),
          m_Terms(terms) {}

private:
    CommissionTerms GetTerms(const std::string&) const override { return m_Terms; }
    void Deliver(int playerIndex, const std::string&) const override { AddRandomItem(playerIndex, m_Level); }

    int m_Level;
    CommissionTerms m_Terms;
};

struct CopyItem final : Commission {
    CopyItem()
        : Commission(GAME_EVENT::CopyItem, GAME_EVENT_TRIGGER_TYPE::GetItem, RATE_CRAFTSMAN_CHEST, EVENT_COMES::Once) {}

    bool CanBeTriggerGetItem(int, const std::string& item) const override {
        return ConfigItem::Instance().GetItemConfig(item).Level == 3;
    }

    CommissionTerms GetTerms(const std::string&) const override { return {COST_LEGEND, 2, 4}; }

    void Deliver(int playerIndex, const std::string& model) const override {
        PlayerOf(playerIndex).AddItem(model);
        PlayerOf(playerIndex).AddItem(model);
    }
};

struct MakeSet final : Commission {
    // By the model's level; better items go by the last row.
    static constexpr std::array<CommissionTerms, 4> TERMS{{{10, 1, 1}, {30, 1, 2}, {60, 1, 3}, {100, 2, 4}}};

    MakeSet()
        : Commission(GAME_EVENT::MakeSet, GAME_EVENT_TRIGGER_TYPE::GetItem, RATE_CRAFTSMAN_CHEST, EVENT_COMES::Again) {}

    bool CanBeTriggerGetItem(int, const std::string& item) const override {
        return !ConfigItem::Instance().GetItemConfig(item).ListSet.empty();
    }

    CommissionTerms GetTerms(const std::string& model) const override {
        return TERMS[std::clamp<int>(ConfigItem::Instance().GetItemConfig(model).Level, 0, TERMS.size() - 1)];
    }

    bool IsWorthFinishing() const override { return false; }

    void Deliver(int playerIndex, const std::string& model) const override {
        PlayerOf(playerIndex).AddItem(model);
        for (const std::string& piece : ConfigItem::Instance().GetItemConfig(model).ListSet) {
            if (piece != model) return PlayerOf(playerIndex).AddItem(piece);
        }
    }
};

struct CraftsmanDie final : StoryEnd {
    CraftsmanDie()
        : StoryEnd(GAME_EVENT::CraftsmanDie, GAME_EVENT_CONFLICT_GROUP::Craftsman, GAME_EVENT_FLAG::CraftsmanAlive,
                   ACHIEVEMENT::KillCraftsman) {}

    int Bequeath(int playerIndex) const override {
        const int hammers = GetValue(VALUE_CRAFTSMAN, true);
        AddResource(playerIndex, GAME_RESOURCE::Hammer, hammers);
        return hammers;
    }
};

struct ApprenticesAnger : StoryEvent {
    explicit ApprenticesAnger(GAME_EVENT event)
        : StoryEvent(event, GAME_EVENT_CONFLICT_GROUP::Craftsman, RATE_CRAFTSMAN_DEAD, START_TURN_CRAFTSMAN,
                     EVENT_COMES::Once, {{GAME_EVENT_FLAG::CraftsmanAlive, false}}) {}
};

struct CraftsmanStrike final : ApprenticesAnger {
    static constexpr int INTERVAL = 5;
    static constexpr std::array STRIKES{BUFF_TYPE::CraftsmanStrike_1, BUFF_TYPE::CraftsmanStrike_2,
                                        BUFF_TYPE::CraftsmanStrike_3};

    CraftsmanStrike() : ApprenticesAnger(GAME_EVENT::CraftsmanStrike) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        const BUFF_TYPE* strike = GetDue(STRIKES, elapsedTurns, INTERVAL);
        if (!strike) return;
        Tell(entry, Text(1, "\n" + HelperWord::GetInfoBuff(*strike, 0)));
        AddBuffToPlayer(playerIndex, *strike);
        if (strike == &STRIKES.back()) Close(entry);
    }
};

struct CraftsmanSteal final : ApprenticesAnger {
    CraftsmanSteal() : ApprenticesAnger(GAME_EVENT::CraftsmanSteal) {}

    bool CanBeTriggerTurn(int playerIndex, int) const override { return !PlayerOf(playerIndex).ListItem().empty(); }

    void OnTrigger(int playerIndex) const override {
        Tell(playerIndex, Text(1));
        PlayerOf(playerIndex).RemoveAllItem();
        Finish(playerIndex);
    }
};

}  // namespace

void RegisterCraftsman(ManagerGameEvent& registry) {
    registry.Add<CraftsmanDie>();
    registry.Add(NewPiece(GAME_EVENT::EpicItem, EVENT_COMES::Again, 2, {ConfigGameEvent::COST_EPIC, 1, 3}));
    registry.Add(NewPiece(GAME_EVENT::LegendaryItem, EVENT_COMES::Once, 3, {ConfigGameEvent::COST_LEGEND, 2, 4}));
    registry.Add<CopyItem, MakeSet, CraftsmanStrike, CraftsmanSteal>();
}
