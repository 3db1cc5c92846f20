// Chests with somebody in them, behind them or after them.

#include "events/families/EventFamilies.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"

namespace {

// The only event that befalls computer players too.
struct BanditAmbush final : ChestEvent {
    // From the second of these turns on the gangs are tougher.
    static constexpr std::array TURN{40, 80};

    // This one is of the Loot type, so its work is done in OnTriggerLoot, without an entry, notes
    // or a question. It starts on turn 40 and may repeat.
    BanditAmbush()
        : ChestEvent({.GameEvent = GAME_EVENT::BanditAmbush,
                      .TriggerType = GAME_EVENT_TRIGGER_TYPE::Loot,
                      .PlayerType = GAME_EVENT_PLAYER_TYPE::All,
                      .TriggerRate = 25,
                      .StartTurn = TURN[0],
                      .CanRepeat = true,
                      .Group = GAME_EVENT_GROUP::Map,
                      .MainImage = "Ambush"}) {}

    // The numbers are weights, and each list adds up to 100. The chest's tile decides between sea
    // and land, the turn between early and late: on land a Robber has 60 of 100 on turn 79 and 40
    // on turn 80, when Angel and Samurai join the list.
    static OrderedMap<std::string, int> GetGangs(RowCol cell) {
        const bool isLate = CurrentGame().Turn() >= TURN[1];
        if (HelperTile::IsWaterTile(CurrentMap().GetTileType(cell))) {
            if (isLate) return {{"Octopus", 30}, {"Conch", 30}, {"Shark", 40}};
            return {{"Octopus", 40}, {"Conch", 60}};
        }
        if (isLate) return {{"Bandit", 30}, {"Robber", 40}, {"Angel", 15}, {"Samurai", 15}};
        return {{"Bandit", 40}, {"Robber", 60}};
    }

    void OnTriggerLoot(BaseUnit& unit, ELEMENT_TYPE, RowCol cell) const override {
        const std::string gang = NormalFunction::GetRandomForRate(GetGangs(cell));
        // The gang is picked by the chest's cell but placed around the unit that opened it.
        ShowUnits(Surround(unit.GetRowCol(), gang));
        Finish(unit.PlayerIndex());
        Tell(unit.PlayerIndex(), Text(1, HelperWord::GetNameUnit(gang)));
    }
};

// The owner of a sword comes for it: as an enemy if it was taken, else as a guest, whose "ID" is noted.
struct BlackSamurai final : ChestEvent {
    static constexpr int INTERVAL = 5;
    static constexpr int LAST = 15;
    static constexpr int AD_LAST = 10;
    static constexpr int COMPANIONS = 6;
    static constexpr const char* SWORD = "SwordSamurai";

    BlackSamurai() : ChestEvent(GAME_EVENT::BlackSamurai, 2, 25, EVENT_COMES::Once, "Samurai") {}

    // Turn 0 asks about the sword, turn 5 brings its owner, and turn 20 brings the guest's
    // farewell, which is repeated on turns 30, 40 and so on while he is kept.
    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        // Counts from the day the guest's stay runs out: 5 + 15 = 20 gives 0. It is negative
        // before that, which is why the sign is checked beside the remainder.
        const int overdue = elapsedTurns - INTERVAL - LAST;
        if (elapsedTurns == 0) {
            const auto take = [=] { ManagerItem::Instance().AddItemToPlayer(playerIndex, SWORD); };
            Ask(entry, Text(1),
                {EventAnswer(Text(2)).Notes("SELECT", "0").GoesOn(),
                 EventAnswer(Text(3), take).Notes("SELECT", "1").GoesOn()});
        } else if (elapsedTurns == INTERVAL) {
            // "0" means the sword was left in the chest, so its owner comes in friendship and
            // carries it himself.
            GetNumber(entry, "SELECT") == 0 ? ComeAsGuest(entry) : ComeAsEnemy(entry);
        } else if (overdue >= 0 && overdue % AD_LAST == 0) {
            TakeLeave(entry);
        }
    }

    // Closes first, since nothing has to be followed up once the band is on the map. The leader
    // brings six Samurai, all of them Nature's, to the capital of the player who took the sword.
    void ComeAsEnemy(const Entry& entry) const {
        Close(entry);
        const Units band = AddUnitsAtCapital(LeaderWithEscort("SamuraiBan", "Samurai", COMPANIONS), Nature(),
                                             entry.TriggerPlayerIndex);
        if (!band.empty()) Tell(entry, Text(4), band);
    }

    void ComeAsGuest(const Entry& entry) const {
        // The first index is the owner and the second tells whose capital it is. Here they are the
        // same, so the guest fights for the player.
        const Units guest = AddUnitsAtCapital({"SamuraiBan"}, entry.TriggerPlayerIndex, entry.TriggerPlayerIndex);
        if (guest.empty()) return Close(entry);
        guest.front()->SetItem(0, SWORD);
        // TakeLeave finds the guest by this note on turn 20 and later.
        SetNumber(entry, "ID", guest.front()->Id());
        Tell(entry, Text(5, LAST), guest);
    }

    void TakeLeave(const Entry& entry) const {
        // A guest who has fallen in the meantime has no leave to take, so the event ends without a
        // question.
        if (!GetUnit(entry, "ID")) return Close(entry);
        const auto dismiss = [=] {
            // Looked up again when the answer is given instead of keeping a pointer from the time
            // of asking, and skipped if he is gone by then.
            if (BaseUnit* guest = GetUnit(entry, "ID")) CurrentGame().Action.RemoveUnit(*guest);
        };
        // Keeping him is marked GoesOn, so the question returns after another AD_LAST turns.
        // Letting him go is not, and that ends the event.
        Ask(entry, Text(6), {EventAnswer(Text(7), dismiss), EventAnswer(Text(8, AD_LAST)).Advert().GoesOn()});
    }
};

struct LockCoffin final : ChestEvent {
    static constexpr SPELL_PASSIVE BLESSING = SPELL_PASSIVE::VampireElder;

    LockCoffin() : ChestEvent(GAME_EVENT::LockCoffin, 2, 30, EVENT_COMES::Once, "LockCoffin") {}

    // The same answer, Text(2), has two outcomes. An Undead player gains a passive for the Vampire
    // type, while any other race meets a VampireElder of Nature's beside the chest.
    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        const auto bless = [=, this] {
            AddSpellToUnitType(playerIndex, "Vampire", BLESSING);
            Tell(entry, Text(5, HelperWord::GetInfoSpell(BLESSING, 0)));
        };
        const auto attack = [=, this] {
            ShowUnits(AddUnitsNear({"VampireElder"}, Nature(), GetCell(entry)));
            Tell(entry, Text(4));
        };
        const bool isKin = PlayerOf(playerIndex).DataVariable().Race == "Undead";
        // Only the blessing leaves the "SPELL" note, so OnTriggerCompleteInitial can tell it from
        // the attack and from a refusal.
        EventAnswer open = isKin ? EventAnswer(Text(2), bless).Notes("SPELL", "") : EventAnswer(Text(2), attack);
        Ask(entry, Text(1), {open.Warned(), EventAnswer(Text(3))});
    }

    // Hands the passive to ManagerUnitData for a completed event. The presence of the "SPELL" key
    // is what counts, not its value.
    void OnTriggerCompleteInitial(const Entry& entry) const override {
        if (entry.DicData.contains("SPELL"))
            ManagerUnitData::Instance().AddSpellPassive(entry.TriggerPlayerIndex, "Vampire", BLESSING);
    }
};

struct LockElement final : ChestEvent {
    static constexpr int PRICE = 50;
    static constexpr std::array LIST_UNIT{"ElementFire", "ElementWater", "ElementEarth", "ElementAir"};

    LockElement() : ChestEvent(GAME_EVENT::LockElement, 5, 20, EVENT_COMES::Again, "LockElement") {}

    // The element is drawn before the question, so the title, the texts and the unit that appears
    // all agree.
    GameEventNotes DrawNotes(int) const override { return {{"UNIT", NormalFunction::GetRandomFromList(LIST_UNIT)}}; }

    std::string GetTitle(const Entry& entry) const override {
        return HelperWord::GetNameGameEvent(GAME_EVENT::LockElement,
                                            HelperWord::GetNameUnit(entry.DicData.GetOr("UNIT")));
    }

    void OnTriggerWork(int, int, const Entry& entry) const override {
        const std::string guardian = entry.DicData.GetOr("UNIT");
        const std::string name = HelperWord::GetNameUnit(guardian);
        const auto release = [=, this] { return Join(entry, guardian, Text(5, name)); };
        // Smashing saves the mana but is a gamble. It either frees the element just as paying
        // does, or leaves several hostile ones of the same kind around the chest.
        const auto smash = [=, this] {
            // Passes on the result of Join, so that a lucky blow and a paid release report their
            // outcome in the same way. The hostile branch has nothing to refuse and returns true.
            if (NormalFunction::GetRandom(0, 3) < 2) return release();
            const std::vector splinters(NormalFunction::GetRandom(3, 5), guardian);
            ShowUnits(AddUnitsNear(splinters, Nature(), GetCell(entry)));
            Tell(entry, Text(6, name));
            return true;
        };
        Ask(entry, Text(1, name),
            {EventAnswer(Text(2), release).Costs(GAME_RESOURCE::Mana, PRICE), EventAnswer(Text(3), smash),
             EventAnswer(Text(4))});
    }
};

struct EscapeAngel final : ChestEvent {
    static constexpr int PURSUERS = 6;

    EscapeAngel() : ChestEvent(GAME_EVENT::EscapeAngel, 2, 30, EVENT_COMES::Once, "EscapeAngel") {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        // The angel is placed first and for the player, then six pursuers for Nature around the
        // same chest, so she doesn't have to compete with them for a cell.
        const auto shelter = [=, this] {
            Units angels = AddUnitsNear({"BossAngelWoman"}, playerIndex, GetCell(entry));
            const std::vector<std::string> pursuers(PURSUERS, "BossAngelMan");
            // Both sides go into one list because Tell takes a single group of units.
            std::ranges::copy(AddUnitsNear(pursuers, Nature(), GetCell(entry)), std::back_inserter(angels));
            Tell(entry, Text(4), angels);
        };
        Ask(entry, Text(1), {EventAnswer(Text(2, PURSUERS), shelter).Warned(), EventAnswer(Text(3))});
    }
};

// Goblins who run away with their loot unless they are caught.
class GoblinHunt final : public ChestEvent {
public:
    // There are from `fewest` to `most` ordinary ones beside the leader.
    GoblinHunt(GAME_EVENT event, int rate, int startTurn, EVENT_COMES comes, const char* leader, int fewest, int most)
        : ChestEvent(event, rate, startTurn, comes, EnumName(event)),
          m_Leader(leader),
          m_Fewest(fewest),
          m_Most(most) {}

    void OnTriggerWork(int, int, const Entry& entry) const override {
        const auto flush = [=, this] {
            // The upper bound is m_Most + 1 so that m_Most itself can be drawn. With 1 and 3 there
            // are one to three besides the leader.
            const int count = NormalFunction::GetRandom(m_Fewest, m_Most + 1);
            ShowUnits(AddUnitsNear(LeaderWithEscort(m_Leader, "Thief", count), Nature(), GetCell(entry)));
        };
        Ask(entry, Text(1), {EventAnswer(Text(2), flush), EventAnswer(Text(3))});
    }

private:
    // Held as a bare pointer, so it must outlive the event. The registrations pass string
    // literals, which last as long as the program.
    const char* m_Leader;
    int m_Fewest;
    int m_Most;
};

}  // namespace

void RegisterChestEncounters(ManagerGameEvent& registry) {
    registry.Add<BanditAmbush, BlackSamurai, LockCoffin, EscapeAngel>();
    // Both hunts share one class and differ in their arguments, so they are added as ready objects
    // and not by type.
    registry.Add(GoblinHunt(GAME_EVENT::Thief, 20, 20, EVENT_COMES::Again, "Thief", 1, 3));
    // Equal bounds fix the number: the draw runs from 6 to 7 with the 7 left out, so ThiefBig has
    // six others with him.
    registry.Add(GoblinHunt(GAME_EVENT::ThiefHome, 5, 30, EVENT_COMES::Once, "ThiefBig", 6, 6));
    registry.Add<LockElement>();
}
