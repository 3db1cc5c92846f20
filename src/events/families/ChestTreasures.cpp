// Chests that hold more than an item: riches, gambles and bargains.

#include <algorithm>

#include "core/ConfigWord.h"
#include "events/families/EventFamilies.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"

namespace {

// "CAN" notes what forcing the lock will do, "INDEX" what is inside.
struct LockChest final : ChestEvent {
    static constexpr int PRICE = 30;
    static constexpr std::array VALUE{50, 100};
    // By "INDEX": three resources, two levels of items, four prisoners.
    static constexpr std::array RESOURCES{GAME_RESOURCE::Gold, GAME_RESOURCE::Knowledge, GAME_RESOURCE::Hammer};
    static constexpr int FIRST_ITEM = 3;
    static constexpr int FIRST_PRISONER = 5;
    static constexpr std::array PRISONERS{"Robber", "Cowboy", "Defender", "Bandit"};
    // 5 + 4 = 9, so valid indices run from 0 to 8. A longer list of prisoners raises it by itself,
    // while more resources or item levels mean moving FIRST_ITEM and FIRST_PRISONER by hand.
    static constexpr int MAX = FIRST_PRISONER + PRISONERS.size();
    // Two of the four results have names. Count is the number to draw from, and a result that is
    // neither Opens nor Maddens means that the lock holds.
    enum FORCED { Opens, Maddens, Count = 4 };

    LockChest() : ChestEvent(GAME_EVENT::LockChest, 0, 0, EVENT_COMES::Again) {}

    // Both the lock and the contents are settled before the player answers, so no choice can
    // change what is inside.
    GameEventNotes DrawNotes(int) const override { return {{"CAN", DrawNote(Count)}, {"INDEX", DrawNote(MAX)}}; }

    void OnTriggerWork(int, int, const Entry& entry) const override {
        // Returns what OnOpenChest reports, so the answer learns whether the contents found room.
        // The paid and the advert answer share it.
        const auto open = [=, this] { return OnOpenChest(entry); };
        Ask(entry, Text(1),
            {EventAnswer(Text(2), open).Costs(GAME_RESOURCE::Mana, PRICE),
             EventAnswer(Text(3), [=, this] { Force(entry); }).Warned(), EventAnswer(Text(4)),
             EventAnswer(Text(99), open).Advised().Advert()});
    }

    // The free but uncertain way in. "CAN" at 0 opens the chest, at 1 turns the unit standing on
    // it against its player, and at 2 or 3 does nothing but tell Text(5).
    void Force(const Entry& entry) const {
        const int result = GetNumber(entry, "CAN");
        if (result == Opens) {
            OnOpenChest(entry);
            return;
        }
        if (result != Maddens) return Tell(entry, Text(5));

        BaseUnit* unit = CurrentMap().GetUnitInRowCol(GetCell(entry));
        // The cell may be empty by now, and then there is nobody to madden.
        if (!unit) return;
        // Units of the campaign's cast are spared and get the message of a lock that holds, since
        // the story may still need them.
        if (GameControlCampaign::IsOfTheCast(*unit)) return Tell(entry, Text(5));
        Desert(*unit);
        Tell(entry, Text(6));
    }

    // False if there is no room for what is inside.
    bool OnOpenChest(const Entry& entry) const {
        const int playerIndex = entry.TriggerPlayerIndex;
        // The clamp guards the arrays below: whatever the note holds, the index stays between 0
        // and 8.
        const int index = std::clamp(GetNumber(entry, "INDEX"), 0, MAX - 1);
        if (index < FIRST_ITEM) {
            // From here on resource and not index picks both the kind and the message. An index of
            // 2 gives Hammer with Text(9), but Gold with Text(7) in a HeroChallenge game.
            const int resource = CurrentSetting().GameType == GAME_TYPE::HeroChallenge ? 0 : index;  // only gold counts
            const int amount = NormalFunction::GetRandom(VALUE[0], VALUE[1]);
            AddResource(playerIndex, RESOURCES[resource], amount);
            Tell(entry, Text(7 + resource, amount));
        } else if (index < FIRST_PRISONER) {
            // Index 3 gives 2 + 3 - 3 = 2 and index 4 gives 3, told with Text(10) and Text(11).
            AddRandomItem(playerIndex, 2 + index - FIRST_ITEM);
            Tell(entry, Text(10 + index - FIRST_ITEM));
        } else {
            // Index 7 gives PRISONERS[2], the Defender.
            const char* prisoner = PRISONERS[index - FIRST_PRISONER];
            // The one branch that can fail, so its result is passed on where the others end in
            // true.
            return Join(entry, prisoner, Text(12, HelperWord::GetNameUnit(prisoner)));
        }
        return true;
    }
};

struct LostTreasure final : ChestEvent {
    static constexpr int VALUE = 100;

    LostTreasure() : ChestEvent(GAME_EVENT::LostTreasure, 10, 0, EVENT_COMES::Again, "LostTreasure") {}

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        // Knowledge and Hammer are scaled by ConfigGameEvent while Gold stays at the plain 100.
        // The texts show the same numbers that are paid out.
        const int scaled = ConfigGameEvent::GetValue(VALUE);
        const auto gold = [=] { AddResource(playerIndex, GAME_RESOURCE::Gold, VALUE); };
        const auto books = [=] { AddResource(playerIndex, GAME_RESOURCE::Knowledge, scaled); };
        const auto tools = [=] { AddResource(playerIndex, GAME_RESOURCE::Hammer, scaled); };
        // Calls the three other rewards, so a change to one of them reaches this answer too.
        const auto everything = [=] {
            gold();
            books();
            tools();
        };
        Ask(entry, Text(1),
            {EventAnswer(Text(2, VALUE), gold), EventAnswer(Text(3, scaled), books),
             EventAnswer(Text(4, scaled), tools), EventAnswer(Text(5), everything).Advised().Advert()});
    }
};

// Three evenings in a row he offers gold, an item, or nothing but his company. Who always chooses that gets his keg.
struct WineGod final : ChestEvent {
    static constexpr std::array VALUE{50, 100, 300};
    static constexpr std::array ITEM{1, 2, 3};
    static constexpr int LAST_EVENING = 2;

    WineGod() : ChestEvent(GAME_EVENT::WineGod, 1, 0, EVENT_COMES::Once, "WineGod") {}

    void OnTriggerWork(int, int elapsedTurns, const Entry& entry) const override {
        // Once "START" is noted, the turns since the event began are the evening. The clamp keeps
        // a late turn at 2, within VALUE and ITEM.
        if (entry.DicData.contains("START")) return Offer(entry, std::clamp(elapsedTurns, 0, LAST_EVENING));
        // Accepting leads straight into the first evening and notes "START", so the next turn goes
        // on to the second without asking again.
        Ask(entry, Text(1),
            {EventAnswer(Text(2), [=, this] { Offer(entry, 0); }).Notes("START", "True").GoesOn(),
             EventAnswer(Text(3))});
    }

    // Builds one evening from its number, 0 to 2. The gold is 50, 100 and 300, and the question is
    // Text(4), Text(5) and Text(6).
    void Offer(const Entry& entry, int evening) const {
        const int playerIndex = entry.TriggerPlayerIndex;
        const bool isLast = evening == LAST_EVENING;
        const auto takeGold = [=, this] {
            AddResource(playerIndex, GAME_RESOURCE::Gold, VALUE[evening]);
            Tell(entry, Text(isLast ? 12 : 10));
        };
        const auto takeItem = [=, this] {
            AddRandomItem(playerIndex, ITEM[evening]);
            Tell(entry, Text(isLast ? 12 : 10));
        };
        const auto takeWine = [=, this] {
            if (!isLast) return Tell(entry, Text(11));
            // The keg needs company on all three evenings: a note from each of the first two, and
            // this answer on the last. One evening of gold or an item leaves a note missing, and
            // Text(12) is told instead.
            if (!entry.DicData.contains("WINE1") || !entry.DicData.contains("WINE2")) return Tell(entry, Text(12));
            ManagerItem::Instance().AddItemToPlayer(playerIndex, "WineBucket");
            Tell(entry, Text(13));
        };
        std::vector answers{EventAnswer(Text(7, VALUE[evening]), takeGold),
                            EventAnswer(Text(8, Word(Format("ITEM_WORD_LEVEL_{0}", ITEM[evening] + 1))), takeItem),
                            EventAnswer(Text(9), takeWine)};
        if (!isLast) {
            // Relies on the wine being the last answer in the list. Evening 0 notes "WINE1" and
            // evening 1 "WINE2", the keys that takeWine looks for.
            answers.back().Notes(Format("WINE{0}", evening + 1), "True");
            // Any choice keeps him coming until the last evening, where GoesOn is left off and the
            // event can end.
            for (EventAnswer& answer : answers) answer.GoesOn();
        }
        Ask(entry, Text(4 + evening), std::move(answers));
    }
};

// A veteran of the player's race, who fights as a hero or trains his kind. Each of them is met once.
struct OldUnit final : ChestEvent {
    static constexpr int PRICE_1 = 150;
    static constexpr int PRICE_2 = 300;

    struct NodeUnitData {
        // The veteran who joins if hired. UnitType is the ordinary kind he trains, and it is also
        // what the "UNIT" note holds.
        const char* HeroType;
        const char* UnitType;
        GAME_ATTRIBUTE Attribute;
        int Value;
    };
    static constexpr NodeUnitData LIST_DATA[] = {
        {"MageOld", "Mage", GAME_ATTRIBUTE::RateCrit, 25},
        {"KnightOld", "Knight", GAME_ATTRIBUTE::Health, 70},
        {"GhostOld", "Ghost", GAME_ATTRIBUTE::MovePoint, 2},
        {"ReaperOld", "Reaper", GAME_ATTRIBUTE::Attack, 20},
        {"TankOld", "Tank", GAME_ATTRIBUTE::MovePoint, 2},
        {"FlyShipOld", "FlyShip", GAME_ATTRIBUTE::AttackRangeMax, 1},
        {"BearOld", "Bear", GAME_ATTRIBUTE::Attack, 20},
        {"ElephantOld", "Elephant", GAME_ATTRIBUTE::AttackRangeMax, 1},
        {"DwarfKnightOld", "DwarfKnight", GAME_ATTRIBUTE::MovePoint, 2},
        {"DwarfSniperOld", "DwarfSniper", GAME_ATTRIBUTE::AttackRangeMax, 1},
    };

    OldUnit() : ChestEvent(GAME_EVENT::OldUnit, 5, 25, EVENT_COMES::Again, "OldUnit") {}

    // Takes the kinds whose race is the player's and strikes out those met before, so the list
    // shrinks with each veteran and may end up empty.
    static std::vector<std::string> GetUnitList(int playerIndex) {
        std::vector<std::string> unitTypes;
        for (const NodeUnitData& row : LIST_DATA) {
            if (ConfigUnit::Instance().GetUnitConstantData(row.UnitType).Race ==
                PlayerOf(playerIndex).DataVariable().Race)
                unitTypes.push_back(row.UnitType);
        }
        // Goes by completed events without asking how they ended, so a veteran who was sent away
        // doesn't come back either.
        for (const Entry& met : CurrentGame().GameEvent.GetAllCompleteData(GAME_EVENT::OldUnit, playerIndex))
            std::erase(unitTypes, met.DicData.GetOr("UNIT"));
        return unitTypes;
    }

    static const NodeUnitData& GetNodeData(const Entry& entry) {
        const auto* row = std::ranges::find(LIST_DATA, entry.DicData.GetOr("UNIT"), &NodeUnitData::UnitType);
        // Falls back to the first row, the Mage, if the note names no known kind, so callers get a
        // valid row in any case.
        return row == std::end(LIST_DATA) ? LIST_DATA[0] : *row;
    }

    bool CanBeTriggerLoot(const BaseUnit& unit, ELEMENT_TYPE, RowCol) const override {
        // Keeps DrawNotes from drawing out of an empty list once every veteran of the race has
        // been met.
        return !GetUnitList(unit.PlayerIndex()).empty();
    }

    GameEventNotes DrawNotes(int playerIndex) const override {
        return {{"UNIT", NormalFunction::GetRandomFromList(GetUnitList(playerIndex))}};
    }

    std::string GetTitle(const Entry& entry) const override {
        return HelperWord::GetNameGameEvent(GAME_EVENT::OldUnit, HelperWord::GetNameUnit(GetNodeData(entry).HeroType));
    }

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        const NodeUnitData row = GetNodeData(entry);
        const std::string veteran = HelperWord::GetNameUnit(row.HeroType);
        const std::string pupils = HelperWord::GetNameUnit(row.UnitType);
        const std::string attribute = HelperWord::GetNameAttribute(row.Attribute);
        const std::string gain = HelperWord::GetValueAttribute(row.Attribute, row.Value, true);

        const auto hire = [=, this] { return Join(entry, row.HeroType, Text(5, veteran), true); };
        // Training works in two places: units already on the map get the attribute directly, and
        // TrainRecruits enters it in ManagerUnitData for the type. Both use the same row, so old
        // and new units gain alike.
        const auto train = [=, this] {
            for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(playerIndex)) {
                if (unit->Info().UnitType == row.UnitType)
                    unit->AddAttribute(row.Attribute, row.Value, ATTRIBUTE_CHANNEL::Lasting);
            }
            TrainRecruits(entry);
            Tell(entry, Text(6, pupils, attribute, gain));
        };
        // Each answer notes its own "SELECT", including the refusal. Only "1" makes
        // OnTriggerCompleteInitial train recruits.
        Ask(entry, Text(1, veteran, pupils, attribute, gain),
            {EventAnswer(Text(2, veteran), hire).Costs(GAME_RESOURCE::Gold, PRICE_1).Notes("SELECT", "0"),
             EventAnswer(Text(3, veteran, pupils), train).Costs(GAME_RESOURCE::Gold, PRICE_2).Notes("SELECT", "1"),
             EventAnswer(Text(4)).Notes("SELECT", "2")});
    }

    // Repeats the entry in ManagerUnitData alone. The units on the map are left out here, as the
    // answer has already dealt with them.
    void OnTriggerCompleteInitial(const Entry& entry) const override {
        if (GetNumber(entry, "SELECT") == 1) TrainRecruits(entry);
    }

    static void TrainRecruits(const Entry& entry) {
        const NodeUnitData& row = GetNodeData(entry);
        ManagerUnitData::Instance().AddAttribute(entry.TriggerPlayerIndex, row.UnitType, row.Attribute, row.Value);
    }
};

// A god's offer to those who serve it: a passive for every unit that they will ever have.
class GodContract final : public ChestEvent {
public:
    // The two contracts differ only in event, god and spell, while rate and first turn are fixed
    // here.
    GodContract(GAME_EVENT event, GOD_TYPE god, SPELL_PASSIVE spell)
        : ChestEvent(event, 2, 1, EVENT_COMES::Once, EnumName(event)), m_God(god), m_Spell(spell) {}

    bool CanBeTriggerLoot(const BaseUnit& unit, ELEMENT_TYPE, RowCol) const override {
        // The player may not have chosen a god yet, so this is tested before the god is compared.
        const auto& faith = PlayerOf(unit.PlayerIndex()).DataVariable().UpgradeGod;
        return faith && faith->God == m_God;
    }

    void OnTriggerWork(int playerIndex, int, const Entry& entry) const override {
        // Uses ALL_UNIT in place of a type name, so the passive isn't tied to one kind of unit as
        // LockCoffin's is.
        const auto sign = [=, this] { AddSpellToUnitType(playerIndex, ManagerUnitData::ALL_UNIT, m_Spell); };
        Ask(entry, Text(1, HelperWord::GetInfoSpell(m_Spell, 0)),
            {EventAnswer(Text(2), sign).Notes("SELECT", "0").Warned(), EventAnswer(Text(3)).Notes("SELECT", "1")});
    }

    void OnTriggerCompleteInitial(const Entry& entry) const override {
        // "0" is the note left by signing and "1" by refusing, so a refused contract gives nothing
        // here.
        if (entry.DicData.GetOr("SELECT") == "0")
            ManagerUnitData::Instance().AddSpellPassive(entry.TriggerPlayerIndex, ManagerUnitData::ALL_UNIT, m_Spell);
    }

private:
    GOD_TYPE m_God;
    SPELL_PASSIVE m_Spell;
};

}  // namespace

void RegisterChestTreasures(ManagerGameEvent& registry) {
    registry.Add<LockChest, WineGod, OldUnit, LostTreasure>();
    // Added as objects because the constructor needs arguments. A new contract takes one more line
    // like these, with its own event, god and passive.
    registry.Add(GodContract(GAME_EVENT::ChaosContract, GOD_TYPE::Dark, SPELL_PASSIVE::ChaosContract));
    registry.Add(GodContract(GAME_EVENT::OrderContract, GOD_TYPE::Light, SPELL_PASSIVE::OrderContract));
}
