// The noble gives gifts and then asks for favours. One refusal ends his friendship, and an arrest ends it worse.

#include "buffs/BuffIds.h"
#include "events/families/EventFamilies.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "objects/ManagerItem.h"
#include "progress/ConfigAchievement.h"

namespace {

struct NobleEvent : StoryEvent {
    using FLAG = GAME_EVENT_FLAG;

    NobleEvent(GAME_EVENT event, int rate, EVENT_COMES comes, GameEventFlags flags)
        : StoryEvent(event, GAME_EVENT_CONFLICT_GROUP::Nobe, rate, START_TURN_NOBE, comes, std::move(flags)) {}

    // While he lives and has never been refused.
    static GameEventFlags AsFriend(GameEventFlags flags) {
        flags[FLAG::NobeAlive] = true;
        flags[FLAG::NobeReject] = false;
        return flags;
    }
    static GameEventFlags WhenGone(bool wasSpared) {
        return {{FLAG::NobeAlive, false}, {FLAG::NobeSurvive, wasSpared}};
    }

    static EventAnswer Decline() { return EventAnswer(HelperWord::GetWordGameEvent("NOBE", 1)); }

    static EventAnswer Arrest(int playerIndex) {
        const std::string word = HelperWord::GetWordGameEvent("NOBE", 3, VALUE_NOBE_DIE);
        return EventAnswer(word, LeadsTo(GAME_EVENT::NobeBeg, playerIndex)).Warned();
    }

    static EventAnswer TakeItem(std::string word, int playerIndex, const std::string& item) {
        return EventAnswer(std::move(word), [=] { ManagerItem::Instance().AddItemToPlayer(playerIndex, item); })
            .Advised();
    }
};

struct NobeGift final : NobleEvent {
    NobeGift() : NobleEvent(GAME_EVENT::NobeGift, RATE_NOBE_ALIVE, EVENT_COMES::Again, AsFriend({})) {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        const auto take = [&](int gold) {
            const auto pocket = [=] { AddResource(playerIndex, GAME_RESOURCE::Gold, gold); };
            return EventAnswer(Text(2, gold), pocket).Sets(FLAG::NobeGift, true).Advised();
        };
        Ask(entry, Text(1), {take(VALUE_NOBE_GIFT), take(3 * VALUE_NOBE_GIFT), Decline(), Arrest(playerIndex)});
    }
};

class NobleRequest final : public NobleEvent {
public:
    NobleRequest(GAME_EVENT event, FLAG rivalAlive, EventAnswer (*kill)(int playerIndex))
        : NobleEvent(event, RATE_NOBE_REQUEST, EVENT_COMES::Once,
                     AsFriend({{rivalAlive, true}, {FLAG::NobeGift, true}})),
          m_Kill(kill) {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        Ask(entry, Text(1),
            {m_Kill(playerIndex).Sets(FLAG::NobeRequest, true),
             EventAnswer(HelperWord::GetWordGameEvent("NOBE", 2)).Sets(FLAG::NobeReject, true), Arrest(playerIndex)});
    }

private:
    EventAnswer (*m_Kill)(int playerIndex);
};

struct NobeItem final : NobleEvent {
    static constexpr int INTERVAL = 4;
    static constexpr std::array HEIRLOOMS{"NobeSword", "NobeArmor", "NobeRing"};

    NobeItem()
        : NobleEvent(GAME_EVENT::NobeItem, RATE_NOBE_AFTER_REQUEST, EVENT_COMES::Once,
                     AsFriend({{FLAG::NobeRequest, true}})) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        const char* const* item = GetDue(HEIRLOOMS, elapsedTurns, INTERVAL);
        if (!item) return;
        EventAnswer take = TakeItem(Text(4), playerIndex, *item);
        if (item != &HEIRLOOMS.back()) take.GoesOn();
        Ask(entry, Text(1 + elapsedTurns / INTERVAL, HelperWord::GetNameItem(*item)),
            {take, Decline(), Arrest(playerIndex)});
    }
};

struct NobeReward final : NobleEvent {
    NobeReward()
        : NobleEvent(GAME_EVENT::NobeReward, 15, EVENT_COMES::Once,
                     AsFriend({{FLAG::NobeRequest, true},
                               {FLAG::WizardAlive, false},
                               {FLAG::CraftsmanAlive, false},
                               {FLAG::SageAlive, false}})) {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        Ask(entry, Text(1), {TakeItem(Text(2), playerIndex, "EmperorClothes"), Decline(), Arrest(playerIndex)});
    }
};

// ---- His fall ----

struct NobeBeg final : StoryEvent {
    NobeBeg() : StoryEvent(GAME_EVENT::NobeBeg, GAME_EVENT_CONFLICT_GROUP::Nobe) {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        Ask(entry, Text(1, VALUE_NOBE_SURVIVE),
            {EventAnswer(Text(2, VALUE_NOBE_SURVIVE), LeadsTo(GAME_EVENT::NobeSurvive, playerIndex)).Warned(),
             EventAnswer(Text(3, VALUE_NOBE_DIE), LeadsTo(GAME_EVENT::NobeDie, playerIndex)).Advised()});
    }
};

class NobleEnd final : public StoryEnd {
public:
    NobleEnd(GAME_EVENT event, int gold, std::optional<ACHIEVEMENT> achievement)
        : StoryEnd(event, GAME_EVENT_CONFLICT_GROUP::Nobe, GAME_EVENT_FLAG::NobeAlive, achievement), m_Gold(gold) {}

private:
    int Bequeath(int playerIndex) const override {
        const bool isSpared = Info().GameEvent == GAME_EVENT::NobeSurvive;
        CurrentGame().GameEvent.SetFlag(playerIndex, GAME_EVENT_FLAG::NobeSurvive, isSpared);
        const int gold = GetRandomValue(m_Gold);
        AddResource(playerIndex, GAME_RESOURCE::Gold, gold);
        return gold;
    }

    int m_Gold;
};

struct NobeInflation final : NobleEvent {
    // Those of its buff.
    static constexpr int EFFECT = 100;
    static constexpr int TURN = 6;

    NobeInflation() : NobleEvent(GAME_EVENT::NobeInflation, RATE_NOBE_DIE, EVENT_COMES::Once, WhenGone(false)) {}

    void OnTrigger(int playerIndex) const override {
        Tell(playerIndex, Text(1, EFFECT, TURN));
        AddBuffToPlayer(playerIndex, BUFF_TYPE::NobeInflation);
        Finish(playerIndex);
    }
};

struct NobeMercenary final : NobleEvent {
    static constexpr int INTERVAL = 5;
    static constexpr std::array WAVES{"Bandit", "Robber", "Samurai"};

    NobeMercenary() : NobleEvent(GAME_EVENT::NobeMercenary, RATE_NOBE_SURVIVE, EVENT_COMES::Again, WhenGone(true)) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) return Tell(entry, Text(1, INTERVAL, WAVES.size()));
        const char* const* wave = GetDue(WAVES, elapsedTurns - INTERVAL, INTERVAL);
        if (!wave) return;

        if (wave == &WAVES.back()) Close(entry);
        if (const std::optional<RowCol> castle = DrawCastle(playerIndex)) {
            ShowUnits(Surround(*castle, *wave));
            TellOf(entry, Text(2, HelperWord::GetNameUnit(*wave)), *castle);
        }
    }
};

struct NobeHero final : NobleEvent {
    NobeHero() : NobleEvent(GAME_EVENT::NobeHero, RATE_NOBE_SURVIVE, EVENT_COMES::Again, WhenGone(true)) {}

    bool CanBeTriggerTurn(int playerIndex, int) const override { return !GetUnits(playerIndex, true).empty(); }

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        Close(entry);
        const Units heroes = GetUnits(playerIndex, true);
        if (heroes.empty()) return;
        BaseUnit& hero = *NormalFunction::GetRandomFromList(heroes);
        Desert(hero);
        TellOf(entry, Text(1, HelperWord::GetNameUnit(hero.Info().UnitType)), hero.GetRowCol());
    }
};

}  // namespace

void RegisterNoble(ManagerGameEvent& registry) {
    registry.Add(NobleEnd(GAME_EVENT::NobeDie, ConfigGameEvent::VALUE_NOBE_DIE, ACHIEVEMENT::KillNobe));
    registry.Add(NobleEnd(GAME_EVENT::NobeSurvive, ConfigGameEvent::VALUE_NOBE_SURVIVE, {}));
    registry.Add<NobeBeg, NobeGift>();
    registry.Add(NobleRequest(GAME_EVENT::NobeWizzard, GAME_EVENT_FLAG::WizardAlive, StoryEvent::KillWizard));
    registry.Add(NobleRequest(GAME_EVENT::NobeCraftsman, GAME_EVENT_FLAG::CraftsmanAlive, StoryEvent::KillCraftsman));
    registry.Add(NobleRequest(GAME_EVENT::NobeSage, GAME_EVENT_FLAG::SageAlive, StoryEvent::KillSage));
    registry.Add<NobeItem, NobeReward, NobeInflation, NobeMercenary, NobeHero>();
}
