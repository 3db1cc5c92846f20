// The wizard sells doubtful magic while he lives, and is worse when he is dead.

#include "buffs/BuffIds.h"
#include "events/families/EventFamilies.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "progress/ConfigAchievement.h"

namespace {

struct WizardOffer : StoryEvent {
    static constexpr int INTERVAL = 5;

    WizardOffer(GAME_EVENT event, int rate, int startTurn, EVENT_COMES comes)
        : StoryEvent(event, GAME_EVENT_CONFLICT_GROUP::Wizard, rate, startTurn, comes,
                     {{GAME_EVENT_FLAG::WizardAlive, true}}) {}

    void Offer(const Entry& entry, std::string text, const EventAnswer& accept) const {
        Ask(entry, std::move(text),
            {accept, EventAnswer(HelperWord::GetWordGameEvent("WIZARD", 1)), KillWizard(entry.TriggerPlayerIndex)});
    }
};

struct WizardDrug final : WizardOffer {
    static constexpr int PRICE = 20;
    static constexpr std::array POTIONS{BUFF_TYPE::WizardDrug_1, BUFF_TYPE::WizardDrug_2, BUFF_TYPE::WizardDrug_3,
                                        BUFF_TYPE::WizardDrug_4};

    WizardDrug() : WizardOffer(GAME_EVENT::WizardDrug, RATE_WIZARD_ALIVE, START_TURN_WIZARD, EVENT_COMES::Again) {}

    // The entry runs as long as the potion works, which keeps the next one away.
    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns >= INTERVAL) Close(entry);
        if (elapsedTurns > 0) return;

        const auto drink = [=, this] {
            const BUFF_TYPE potion = NormalFunction::GetRandomFromList(POTIONS);
            AddBuffToAllUnit(playerIndex, potion);
            Tell(entry, Text(3, HelperWord::GetInfoBuff(potion, 0)));
        };
        Offer(entry, Text(1), EventAnswer(Text(2), drink).Costs(GAME_RESOURCE::Mana, PRICE).Advised().GoesOn());
    }
};

struct WizardSacrifice final : WizardOffer {
    static constexpr int PRICE = 10;

    WizardSacrifice() : WizardOffer(GAME_EVENT::WizardSacrifice, 12, 25, EVENT_COMES::Once) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) {
            const auto rite = [=, this] { return Sacrifice(entry, false, "Samurai"); };
            Offer(entry, Text(1), EventAnswer(Text(2), rite).Costs(GAME_RESOURCE::Mana, PRICE).GoesOn());
        } else if (elapsedTurns >= INTERVAL) {
            std::string plea = Text(3);
            for (const BaseUnit* hero : GetUnits(playerIndex, true)) {
                if (hero->IsFateful())
                    plea += "\n" + Word("UI_WORD_CONFIRM_LOSE_GAME", HelperWord::GetNameUnit(hero->Info().UnitType));
            }
            Offer(entry, plea, EventAnswer(Text(4), [=, this] { return Sacrifice(entry, true, "BossDemon"); }));
        }
    }

    // The victim is taken only once its successor stands on the map. False if only the room for it was missing.
    bool Sacrifice(const Entry& entry, bool isHero, const std::string& successor) const {
        const int playerIndex = entry.TriggerPlayerIndex;
        const Units victims = GetUnits(playerIndex, isHero);
        const Units risen = victims.empty() ? Units{} : AddUnitsAtCapital({successor}, playerIndex, playerIndex);
        if (risen.empty()) {
            Close(entry);
            Tell(entry, Text(6));
            return victims.empty();
        }
        BaseUnit& victim = *NormalFunction::GetRandomFromList(victims);
        CurrentGame().Action.RemoveUnit(victim);
        Tell(entry, Text(5, HelperWord::GetNameUnit(victim.Info().UnitType), HelperWord::GetNameUnit(successor)),
             risen);
        return true;
    }
};

struct WizardDie final : StoryEnd {
    WizardDie()
        : StoryEnd(GAME_EVENT::WizardDie, GAME_EVENT_CONFLICT_GROUP::Wizard, GAME_EVENT_FLAG::WizardAlive,
                   ACHIEVEMENT::KillWizard) {}

    int Bequeath(int playerIndex) const override {
        AddBuffToPlayer(playerIndex, BUFF_TYPE::WizardDie);
        return VALUE_WIZARD;
    }
};

struct WizardHaunting : StoryEvent {
    explicit WizardHaunting(GAME_EVENT event)
        : StoryEvent(event, GAME_EVENT_CONFLICT_GROUP::Wizard, RATE_WIZARD_DEAD, START_TURN_WIZARD, EVENT_COMES::Once,
                     {{GAME_EVENT_FLAG::WizardAlive, false}}) {}
};

struct WizardCurse final : WizardHaunting {
    static constexpr int INTERVAL = 5;
    static constexpr std::array CURSES{BUFF_TYPE::WizardCurse_1, BUFF_TYPE::WizardCurse_2, BUFF_TYPE::WizardCurse_3};

    WizardCurse() : WizardHaunting(GAME_EVENT::WizardCurse) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) return Tell(entry, Text(1, INTERVAL, CURSES.size()));
        if (const BUFF_TYPE* curse = GetDue(CURSES, elapsedTurns - INTERVAL, INTERVAL)) {
            Tell(entry, Text(2, HelperWord::GetInfoBuff(*curse, 0)));
            AddBuffToAllUnit(playerIndex, *curse);
            if (curse == &CURSES.back()) Close(entry);
        }
    }
};

struct WizardRevenge final : WizardHaunting {
    static constexpr int INTERVAL = 3;

    WizardRevenge() : WizardHaunting(GAME_EVENT::WizardRevenge) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) Tell(entry, Text(1, INTERVAL));
        if (elapsedTurns < INTERVAL) return;

        const Units demon = AddUnitsAtCapital({"BossDemon"}, Nature(), playerIndex);
        if (demon.empty()) return;  // it can wait
        Close(entry);
        Tell(entry, Text(2), demon);
    }
};

}  // namespace

void RegisterWizard(ManagerGameEvent& registry) {
    registry.Add<WizardDrug, WizardSacrifice, WizardDie, WizardCurse, WizardRevenge>();
}
