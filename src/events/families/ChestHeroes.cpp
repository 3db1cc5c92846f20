// What only a hero finds in a chest.

#include "buffs/ManagerBuff.h"
#include "events/families/EventFamilies.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "progress/ConfigAchievement.h"
#include "progress/ManagerAchievement.h"

namespace {

// The common path of the hero events: CanBeTriggerLoot lets only heroes through, OnTriggerWork
// finds the one noted as "OPENER", and Meet, which the derived events supply, does the rest.
struct HeroFind : ChestEvent {
    using ChestEvent::ChestEvent;

    bool CanBeTriggerLoot(const BaseUnit& unit, ELEMENT_TYPE, RowCol) const override {
        // A hero that no longer exists is refused too, since Meet needs a living one to talk to.
        return unit.Info().IsHero && unit.IsExist();
    }

    void OnTriggerWork(int, int, const Entry& entry) const override {
        BaseUnit* hero = GetUnit(entry, "OPENER");
        // The hero may be gone by the time the event works. It is then forgotten and not closed,
        // and Meet can rely on getting a real unit.
        hero ? Meet(entry, *hero) : CurrentGame().GameEvent.ForgetWorkEvent(entry.EventId);
    }

    virtual void Meet(const Entry& entry, BaseUnit& hero) const = 0;

    static std::string NameOf(const BaseUnit& hero) { return HelperWord::GetNameUnit(hero.Info().UnitType); }
};

struct HeroAttribute final : HeroFind {
    static constexpr std::array LIST_BUFF{BUFF_TYPE::HeroAttribute_1, BUFF_TYPE::HeroAttribute_2,
                                          BUFF_TYPE::HeroAttribute_3, BUFF_TYPE::HeroAttribute_4};

    HeroAttribute() : HeroFind(GAME_EVENT::HeroAttribute, 80, 0, EVENT_COMES::Again, "HeroAttribute") {}

    // Asks nothing: one of the four buffs is drawn, given to the hero and named in the message.
    void Meet(const Entry& entry, BaseUnit& hero) const override {
        CurrentGame().GameEvent.ForgetWorkEvent(entry.EventId);
        const BUFF_TYPE buff = NormalFunction::GetRandomFromList(LIST_BUFF);
        AddBuffToUnit(hero, buff);
        Tell(entry, Text(1, NameOf(hero), HelperWord::GetInfoBuff(buff, 0)));
    }
};

// "TURN" notes after how many intervals the hero turns on its player.
struct DarknessPower final : HeroFind {
    static constexpr int INTERVAL = 5;
    static constexpr int MIN = 1;
    static constexpr int MAX = 6;

    DarknessPower() : HeroFind(GAME_EVENT::DarknessPower, 20, 20, EVENT_COMES::Once, "Ambush") {}

    GameEventNotes DrawNotes(int) const override {
        // Drawn before the hero is asked, so the day of betrayal is settled in advance. The
        // warnings don't reveal how many are still to come.
        return {{"TURN", std::to_string(NormalFunction::GetRandom(MIN, MAX))}};
    }

    void Meet(const Entry& entry, BaseUnit& hero) const override {
        EventAnswer accept(Text(2), [&hero] { AddBuffToUnit(hero, BUFF_TYPE::DarknessPower); });
        // "ID" is what later turns look the hero up by. GoesOn is needed because the price is paid
        // only turns later.
        accept.Notes("ID", std::to_string(hero.Id())).Notes("UNITTYPE", hero.Info().UnitType).Warned().GoesOn();
        Ask(entry, Text(1, NameOf(hero), "\n" + HelperWord::GetInfoBuff(BUFF_TYPE::DarknessPower, 0)),
            {accept, EventAnswer(Text(3)).Forgets()});
    }

    // Turn 0 takes the common path to Meet. After that the event acts on every fifth turn: with
    // "TURN" at 3 the hero gives a warning on turns 5 and 10 and deserts on turn 15.
    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        // Without this call to the base the hero would never be asked, as this override hides the
        // step that leads to Meet.
        if (elapsedTurns == 0) return HeroFind::OnTriggerWork(playerIndex, elapsedTurns, entry);
        if (elapsedTurns % INTERVAL != 0) return;

        BaseUnit* hero = GetUnit(entry, "ID");
        // The bargain lasts as long as the buff does. If the hero is dead or has lost it, the
        // event closes and nobody deserts.
        if (!hero || !hero->CheckBuff(BUFF_TYPE::DarknessPower)) return Close(entry);
        // Whole intervals passed are compared with the number drawn. On turn 10 that is 10 / 5 =
        // 2, still below 3, so only a warning follows.
        if (elapsedTurns / INTERVAL < GetNumber(entry, "TURN")) return Tell(entry, Text(4, NameOf(*hero)));
        Close(entry);
        Desert(*hero);
        TellOf(entry, Text(5, NameOf(*hero)), hero->GetRowCol());
    }
};

// Great power for a hero, and the game is lost when that hero falls.
class HeroFate : public HeroFind {
public:
    // The derived events supply two spells of different strength and the achievement. Rate, first
    // turn and the rule that it comes once are the same for both.
    HeroFate(GAME_EVENT event, SPELL_PASSIVE spell, SPELL_PASSIVE stronger, ACHIEVEMENT achievement)
        : HeroFind(event, 2, 1, EVENT_COMES::Once, EnumName(event)),
          m_Spell(spell),
          m_Stronger(stronger),
          m_Achievement(achievement) {}

    void Meet(const Entry& entry, BaseUnit& hero) const override {
        // Builds both accepting answers, which differ in text and spell alone. Each goes through
        // Bestow, so an override applies to both, and each adds 1 to the achievement.
        const auto accept = [&](int text, SPELL_PASSIVE spell) {
            return EventAnswer(Text(text), [this, &hero, spell] {
                Bestow(hero, spell);
                ManagerAchievement::Instance().AddValue(m_Achievement, 1);
            });
        };
        Ask(entry, Describe(hero, "\n" + HelperWord::GetInfoSpell(m_Spell, 0)),
            {accept(2, m_Spell), accept(3, m_Stronger).Advert(), EventAnswer(Text(4)).Forgets()});
    }

protected:
    virtual std::string Describe(const BaseUnit& hero, const std::string& spell) const {
        return Text(1, NameOf(hero), spell);
    }
    // Meet reaches this through the virtual call, so a fate with further consequences overrides it
    // and leaves the question as it is.
    virtual void Bestow(BaseUnit& hero, SPELL_PASSIVE spell) const { hero.AddSpell(spell); }

private:
    SPELL_PASSIVE m_Spell;
    SPELL_PASSIVE m_Stronger;
    ACHIEVEMENT m_Achievement;
};

struct ChosenOne final : HeroFate {
    ChosenOne()
        : HeroFate(GAME_EVENT::ChosenOne, SPELL_PASSIVE::ChosenOne, SPELL_PASSIVE::ChosenOneUp,
                   ACHIEVEMENT::ChosenOne) {}
};

// A fate that also brands the hero. It needs its own Describe to name the buff beside the spell,
// and its own Bestow to put it on.
struct PunishOne final : HeroFate {
    static constexpr BUFF_TYPE BRAND = BUFF_TYPE::EventPunishOne;

    PunishOne()
        : HeroFate(GAME_EVENT::PunishOne, SPELL_PASSIVE::PunishOne, SPELL_PASSIVE::PunishOneUp,
                   ACHIEVEMENT::PunishOne) {}

    std::string Describe(const BaseUnit& hero, const std::string& spell) const override {
        return Text(1, NameOf(hero), "\n" + HelperWord::GetInfoBuff(BRAND, 0, {}, {}, false), spell);
    }

    void Bestow(BaseUnit& hero, SPELL_PASSIVE spell) const override {
        // The order matters: old buffs are cleared first, because clearing after the next line
        // would wipe out the brand as well.
        hero.CleanAllBuff();
        // Created with the longest duration that ManagerBuff knows for this buff, and in the name
        // of the hero's own player.
        hero.AddBuff(ManagerBuff::Create(BRAND, 0, 1, ManagerBuff::Instance().GetMaxTurn(BRAND), hero.PlayerIndex()));
        hero.AddSpell(spell);
    }
};

// He teaches again and again, until somebody robs him.
struct HermitLesson : HeroFind {
    // Both lessons require this flag to be true, and both have a robbing answer that sets it to
    // false. Robbing him in one lesson therefore ends the other too.
    static constexpr GAME_EVENT_FLAG ALIVE = GAME_EVENT_FLAG::HermitAlive;

    HermitLesson(GAME_EVENT event, int rate)
        : HeroFind(event, rate, 0, EVENT_COMES::Again, EnumName(event), {{ALIVE, true}}) {}
};

struct HeroUpgrade final : HermitLesson {
    static constexpr int PRICE = 100;
    static constexpr int NUM_1 = 2;
    static constexpr int NUM_2 = 3;
    static constexpr int NUM_3 = 5;

    HeroUpgrade() : HermitLesson(GAME_EVENT::HeroUpgrade, 30) {}

    void Meet(const Entry& entry, BaseUnit& hero) const override {
        // One maker for all four answers: the text that offers, the points given and the text told
        // afterwards. The points are 1 for nothing, 2 for Knowledge, 3 for the advert and 5 for
        // robbing him.
        const auto learn = [&](int offer, int points, int outcome) {
            return EventAnswer(Text(offer, points), [=, this, &hero] {
                hero.AddAdditionalUpgradePoint(points);
                Tell(entry, Text(outcome, NameOf(hero), points));
            });
        };
        // There is no answer that declines, since the first one costs nothing. The price is scaled
        // by ConfigGameEvent, the points are not.
        Ask(entry, Text(1, NameOf(hero)),
            {learn(2, 1, 5), learn(3, NUM_1, 5).Costs(GAME_RESOURCE::Knowledge, ConfigGameEvent::GetValue(PRICE)),
             learn(3, NUM_2, 5).Advert(), learn(4, NUM_3, 6).Sets(ALIVE, false).Warned()});
    }
};

struct UnitExp final : HermitLesson {
    static constexpr int PRICE = 40;
    static constexpr int NUM_1 = 100;  // for a hero
    static constexpr int NUM_2 = 50;

    UnitExp() : HermitLesson(GAME_EVENT::UnitExp, 40) {}

    void Meet(const Entry& entry, BaseUnit& hero) const override {
        const int playerIndex = entry.TriggerPlayerIndex;
        const auto teachHeroes = [=, this] {
            Teach(GetUnits(playerIndex, true), NUM_1);
            Tell(entry, Text(6, NUM_1));
        };
        const auto teachTroops = [=, this] {
            Teach(GetUnits(playerIndex, false), NUM_2);
            Tell(entry, Text(7, NUM_2));
        };
        // Robbery yields both lessons for nothing. The opener is also taught separately, so if the
        // list of heroes contains that hero as well, it gains 100 + 100 = 200.
        const auto rob = [=, this, &hero] {
            Teach({&hero}, NUM_1);
            Teach(GetUnits(playerIndex, true), NUM_1);
            Teach(GetUnits(playerIndex, false), NUM_2);
            Tell(entry, Text(8, NUM_1, NUM_2));
        };
        // Worked out once, so that both paid lessons cost the same.
        const int price = ConfigGameEvent::GetValue(PRICE);
        Ask(entry, Text(1, NameOf(hero)),
            {EventAnswer(Text(2, NUM_1), teachHeroes).Costs(GAME_RESOURCE::Knowledge, price),
             EventAnswer(Text(3, NUM_2), teachTroops).Costs(GAME_RESOURCE::Knowledge, price),
             EventAnswer(Text(4), rob).Sets(ALIVE, false).Warned(), EventAnswer(Text(5))});
    }

    // Works through whatever list it is given, so a player without heroes or troops simply has
    // nobody taught.
    static void Teach(const Units& pupils, int exp) {
        for (BaseUnit* pupil : pupils) pupil->AddExp(exp);
    }
};

}  // namespace

void RegisterChestHeroes(ManagerGameEvent& registry) {
    // HeroFind, HeroFate and HermitLesson serve as bases and are not registered themselves.
    registry.Add<DarknessPower, ChosenOne, PunishOne, HeroUpgrade, HeroAttribute, UnitExp>();
}
