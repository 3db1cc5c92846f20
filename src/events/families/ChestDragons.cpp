// What belongs to dragons, and what comes of taking it.

#include <algorithm>

#include "buffs/BuffIds.h"
#include "events/families/EventFamilies.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "objects/ManagerItem.h"

namespace {

// Taking the gold has a price that falls due on turn INTERVAL: a dragon of Nature's arrives at the
// player's capital. "SELECT" carries the choice from the offer on turn 0 to that turn, "0" for a
// part of the gold and "1" for all of it.
struct DragonGold final : ChestEvent {
    static constexpr int PRICE_1 = 200;
    static constexpr int PRICE_2 = 600;
    static constexpr int INTERVAL = 5;

    DragonGold() : ChestEvent(GAME_EVENT::DragonGold, 10, 20, EVENT_COMES::Once, "DragonGold") {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        // Turn 0 is the offer and turns 1 to 4 pass without effect. On turn 5 the dragon comes,
        // unless takeSome has closed the event by then.
        if (elapsedTurns == 0) return Offer(entry);
        if (elapsedTurns < INTERVAL) return;

        // Closed before the dragon is placed, so a capital without room ends the matter.
        // DragonRevenge does the opposite and tries again.
        Close(entry);
        const Units dragon = AddUnitsAtCapital({"DragonNormalGold"}, Nature(), playerIndex);
        if (dragon.empty()) return;
        // Greed makes the dragon worse: after "1" it gets the DragonGold buff and Text(6) is told,
        // after "0" it comes plain with Text(5).
        const bool isFurious = GetNumber(entry, "SELECT") == 1;
        if (isFurious) AddBuffToUnit(*dragon.front(), BUFF_TYPE::DragonGold);
        Tell(entry, Text(isFurious ? 6 : 5), dragon);
    }

    void Offer(const Entry& entry) const {
        const auto takeSome = [=] {
            AddResource(entry.TriggerPlayerIndex, GAME_RESOURCE::Gold, PRICE_1);
            // Closing here spares the player the dragon altogether. takeAll has no such chance, so
            // the 600 gold is sure to be followed by the visit.
            if (NormalFunction::GetRandom(0, 2) == 0) Close(entry);  // it is never missed
        };
        const auto takeAll = [=] { AddResource(entry.TriggerPlayerIndex, GAME_RESOURCE::Gold, PRICE_2); };
        // Both taking answers are marked GoesOn because the event still has work on turn 5.
        // Leaving the gold ends it at once.
        Ask(entry, Text(1),
            {EventAnswer(Text(2, PRICE_1), takeSome).Notes("SELECT", "0").GoesOn(),
             EventAnswer(Text(3, PRICE_2), takeAll).Notes("SELECT", "1").Warned().GoesOn(), EventAnswer(Text(4))});
    }
};

// Eating and selling both set the DragonEgg flag, which is the condition in DragonRevenge's
// DicFlag. Leaving the egg alone sets nothing, so the family stays away.
struct DragonEgg final : ChestEvent {
    static constexpr int PRICE = 300;

    DragonEgg() : ChestEvent(GAME_EVENT::DragonEgg, 5, 0, EVENT_COMES::Once, "DragonEgg") {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        const auto eat = [=] { AddBuffToAllUnit(playerIndex, BUFF_TYPE::DragonEgg); };
        const auto sell = [=] { AddResource(playerIndex, GAME_RESOURCE::Gold, PRICE); };
        Ask(entry, Text(1, HelperWord::GetInfoBuff(BUFF_TYPE::DragonEgg, 0)),
            {EventAnswer(Text(2), eat).Sets(GAME_EVENT_FLAG::DragonEgg, true).Warned(),
             EventAnswer(Text(3, PRICE), sell).Sets(GAME_EVENT_FLAG::DragonEgg, true).Warned(), EventAnswer(Text(4))});
    }
};

// The egg's family, one after the other. "STAGE" notes how many have come, "TURN" when the next is due.
struct DragonRevenge final : ChestEvent {
    static constexpr std::array LIST_UNIT{"DragonFatEvent1", "DragonFatEvent2", "DragonFatEvent3", "DragonFatEvent4",
                                          "DragonFatEvent5"};
    static constexpr int COUNT = LIST_UNIT.size();
    static constexpr int INTERVAL = 4;
    // Stands in "TURN" while a dragon is out. It can't be mistaken for a real turn, since those
    // are 0 or elapsedTurns + INTERVAL.
    static constexpr int WHEN_SLAIN = -1;

    DragonRevenge()
        : ChestEvent({.GameEvent = GAME_EVENT::DragonRevenge,
                      .TriggerType = GAME_EVENT_TRIGGER_TYPE::Turn,
                      .PlayerType = GAME_EVENT_PLAYER_TYPE::OnlyHuman,
                      .TriggerRate = 100,
                      .Group = GAME_EVENT_GROUP::Map,
                      .DicFlag = {{GAME_EVENT_FLAG::DragonEgg, true}},
                      .MainImage = "DragonRevenge"}) {}

    // Stage 0 with turn 0 makes the first dragon due as soon as the event works.
    GameEventNotes DrawNotes(int) const override { return {{"STAGE", "0"}, {"TURN", "0"}}; }

    static std::string NameOf(int stage) { return HelperWord::GetNameUnit(LIST_UNIT[stage]); }

    std::string GetTitle(const Entry&) const override {
        return HelperWord::GetNameGameEvent(GAME_EVENT::DragonRevenge, NameOf(0));
    }

    // Swings between two states. With a turn in "TURN" it waits and then sends; with WHEN_SLAIN it
    // watches for the last dragon to vanish. If the first falls on turn 6, "TURN" becomes 10 and
    // the second is sent then. Once all five have come and the fifth is gone, the event closes.
    void OnTriggerWork(int, int elapsedTurns, const Entry& entry) const override {
        const int sent = GetNumber(entry, "STAGE");
        const int due = GetNumber(entry, "TURN");
        // This has to be asked before elapsedTurns is compared, because any turn is >= -1 and the
        // next dragon would come at once.
        if (due != WHEN_SLAIN) {
            if (elapsedTurns >= due) Send(entry, std::clamp(sent, 0, COUNT - 1));
            return;
        }
        // "STAGE" counts dragons sent, so the last one stands at sent - 1. The clamp keeps the
        // index between 0 and 4 whatever the note holds.
        const auto isLastSent = [type = LIST_UNIT[std::clamp(sent, 1, COUNT) - 1]](const BaseUnit* unit) {
            return unit->Info().UnitType == type;
        };
        // Looks for the type among all units and not for an owner, so a dragon that has changed
        // sides still holds back the next one.
        if (std::ranges::any_of(MapGame::Current().Units(), isLastSent)) return;
        sent >= COUNT ? Close(entry) : SetNumber(entry, "TURN", elapsedTurns + INTERVAL);
    }

    void Send(const Entry& entry, int stage) const {
        if (!HelperMap::GetPlayerCapital(entry.TriggerPlayerIndex)) return Close(entry);
        const Units dragon = AddUnitsAtCapital({LIST_UNIT[stage]}, Nature(), entry.TriggerPlayerIndex);
        if (dragon.empty()) return;  // it circles until there is room

        // Both notes change only after the dragon stands on the map. Until then "TURN" stays due,
        // and the same stage is tried again the next time the event works.
        SetNumber(entry, "STAGE", stage + 1);
        SetNumber(entry, "TURN", WHEN_SLAIN);
        Tell(entry, stage == 0 ? Text(1, NameOf(0)) : Text(2, NameOf(stage - 1), NameOf(stage)), dragon);
    }
};

// "SELECT" notes that the knight has been helped, "ID" the dragon that was woken instead.
struct DragonKnight final : ChestEvent {
    static constexpr const char* UNIT = "DragonFat";

    DragonKnight() : ChestEvent(GAME_EVENT::DragonKnight, 5, 20, EVENT_COMES::Once, "DragonKnight") {}

    void OnTriggerWork(int, int, const Entry& entry) const override {
        // The notes decide where the story stands: "SELECT" leads back to the lance, "ID" to the
        // watch over the dragon, and neither to the first question.
        if (entry.DicData.contains("SELECT")) return OfferLance(entry);
        if (!entry.DicData.contains("ID")) {
            return Ask(entry, Text(1),
                       {EventAnswer(Text(2), [=, this] { OfferLance(entry); }).Notes("SELECT", "0").GoesOn(),
                        EventAnswer(Text(3), [=] { Wake(entry); }).Warned().GoesOn()});
        }
        const BaseUnit* dragon = GetUnit(entry, "ID");
        // Waits while the dragon lives and belongs to Nature. Its death and its passing to another
        // owner both count as the end, and Text(6) is told.
        if (dragon && dragon->PlayerIndex() == Nature()) return;
        Close(entry);
        Tell(entry, Text(6));
    }

    void OfferLance(const Entry& entry) const {
        const auto take = [=] { ManagerItem::Instance().AddItemToPlayer(entry.TriggerPlayerIndex, "GeneralLancer"); };
        Ask(entry, Text(4), {EventAnswer(Text(5), take)});
    }

    static void Wake(const Entry& entry) {
        const Units dragon = AddUnitsNear({UNIT}, Nature(), GetCell(entry));
        // Without a dragon there is no "ID" to watch, and the first question would come up again,
        // so the event is closed.
        if (dragon.empty()) return Close(entry);
        SetNumber(entry, "ID", dragon.front()->Id());
        ShowUnits(dragon);
    }
};

}  // namespace

void RegisterChestDragons(ManagerGameEvent& registry) {
    registry.Add<DragonGold, DragonEgg, DragonRevenge, DragonKnight>();
}
