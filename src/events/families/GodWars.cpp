// The wars of the gods. Their armies belong to the nature player, and so are everybody's enemies.

#include "buffs/BuffIds.h"
#include "events/BaseGodWar.h"
#include "events/families/EventFamilies.h"
#include "game/ManagerNature.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "upgrades/ConfigUpgradeGod.h"

namespace {

class GodWar : public BaseGodWar, protected HelperGameEvent {
protected:
    static constexpr int INTERVAL = 3;

    GodWar(GAME_EVENT event, EVENT_COMES comes)
        : BaseGodWar({.GameEvent = event,
                      .PlayerType = GAME_EVENT_PLAYER_TYPE::FirstHuman,
                      .CanRepeat = comes == EVENT_COMES::Again,
                      .ConflictGroup = GAME_EVENT_CONFLICT_GROUP::God,
                      .Group = GAME_EVENT_GROUP::God}) {}

    void Declare(GOD_TYPE attacker, GOD_TYPE defender, const GameEventNotes& army) const {
        GameEventNotes notes{{"ATTACKER", EnumName(attacker)}, {"DEFENDER", EnumName(defender)}};
        for (const auto& [role, unitType] : army) notes[role] = unitType;
        Start(CurrentGame().Player.GetFirstHumanPlayerIndex(), std::move(notes));
    }

    static GOD_TYPE GetGod(const Entry& entry, const std::string& side) {
        return ParseEnum<GOD_TYPE>(entry.DicData.GetOr(side)).value_or(GOD_TYPE::Light);
    }
    static std::string Attacker(const Entry& entry) { return HelperWord::GetNameGod(GetGod(entry, "ATTACKER")); }
    static std::string Defender(const Entry& entry) { return HelperWord::GetNameGod(GetGod(entry, "DEFENDER")); }

    std::string GetTitle(const Entry& entry) const override {
        return HelperWord::GetNameGameEvent(Info().GameEvent, Attacker(entry));
    }
    std::string GetImage(const Entry& entry) const override { return "God" + EnumName(GetGod(entry, "ATTACKER")); }

    // They are as strong as the ancient creatures of this game. Without room for the leader nobody comes.
    static Units Send(const std::string& leader, const std::vector<std::string>& escorts, RowCol centre) {
        const int fix = ConfigNature::GetCurrentAncientFix();
        Units army = AddUnitsNear({leader}, Nature(), centre);
        if (!army.empty()) std::ranges::copy(AddUnitsNear(escorts, Nature(), centre), std::back_inserter(army));
        for (BaseUnit* unit : army) {
            if (fix != 0)
                AddBuffToUnit(*unit, fix > 0 ? BUFF_TYPE::BossFixAdd : BUFF_TYPE::BossFixMinus, std::abs(fix));
        }
        return army;
    }

    // Everybody sees the boss, whose death ends the war. Without room for him, the war is off.
    void SendToCentre(const Entry& entry, const std::string& boss, const std::vector<std::string>& escorts,
                      std::string text) const {
        const Units army = Send(boss, escorts, HelperMap::GetMapCenter());
        if (army.empty()) return Close(entry);

        AddBuffToUnit(*army.front(), BUFF_TYPE::ShareVision);
        GameControlAction::Refresh();
        SetNumber(entry, "ID", army.front()->Id());
        Tell(entry, std::move(text), army);
    }

    static bool IsWon(const Entry& entry) { return entry.DicData.contains("ID") && !GetUnit(entry, "ID"); }
};

struct GodSmall final : GodWar {
    static constexpr int NEAREST_WAVE = 3;
    static constexpr int FARTHEST_WAVE = 7;

    GodSmall() : GodWar(GAME_EVENT::GodSmall, EVENT_COMES::Again) {}

    void OnTrigger(GOD_TYPE attacker, GOD_TYPE defender, const GodArmy& army) const override {
        Declare(attacker, defender, {{"UNIT1", army.Boss}, {"UNIT2", army.Leader}, {"UNIT3", army.Escort}});
    }

    void OnTriggerWork(int, int elapsedTurns, const Entry& entry) const override {
        const GodArmy army{entry.DicData.GetOr("UNIT1"), entry.DicData.GetOr("UNIT2"), entry.DicData.GetOr("UNIT3")};
        const std::string boss = HelperWord::GetNameUnit(army.Boss);
        if (elapsedTurns == 0) {
            Tell(entry, Text(1, Defender(entry), Attacker(entry), boss, INTERVAL));
        } else if (elapsedTurns == INTERVAL) {
            SendWaves(entry, army);
        } else if (elapsedTurns == 2 * INTERVAL) {
            const int escorts = ConfigUpgradeGod::GetCurrentNumberCenter();
            SendToCentre(entry, army.Boss, std::vector(escorts, army.Escort), Text(3, boss));
        } else if (IsWon(entry)) {
            Close(entry);
            Tell(entry, Text(4, boss));
        }
    }

    void SendWaves(const Entry& entry, const GodArmy& army) const {
        Units againstReader;
        for (int playerIndex = 0; playerIndex < Nature(); ++playerIndex) {
            const Units wave = AddUnitToPlayer(playerIndex, army);
            if (playerIndex == CurrentGame().Player.GetHumanPlayerIndex()) {
                againstReader = wave;
            } else {
                ShowUnits(wave);
            }
        }
        Tell(entry, Text(2, HelperWord::GetNameUnit(army.Leader), HelperWord::GetNameUnit(army.Escort)), againstReader);
    }

    static Units AddUnitToPlayer(int playerIndex, const GodArmy& army) {
        const std::optional<RowCol> castle = DrawCastle(playerIndex);
        if (!castle) return {};
        const auto castles = std::ranges::count(CurrentMap().AllCastle(), playerIndex, &BaseCity::PlayerIndex);
        const int escorts = ConfigUpgradeGod::GetCurrentNumberFirst(static_cast<int>(castles));
        return Send(army.Leader, std::vector(escorts, army.Escort), DrawCamp(*castle));
    }

    // In the castle's territory, and not right under its walls if that can be helped.
    static RowCol DrawCamp(RowCol castle) {
        const std::vector<RowCol>* area = CurrentMap().CastleArea().GetCastleAreaList(castle);
        if (!area) return castle;
        for (const int nearest : {NEAREST_WAVE, 0}) {
            std::vector<RowCol> cells = *area;
            std::erase_if(cells, [&](RowCol cell) {
                const int distance = HelperMap::GetDistance(castle, cell);
                return distance < nearest || distance > FARTHEST_WAVE;
            });
            if (!cells.empty()) return NormalFunction::GetRandomFromList(cells);
        }
        return castle;
    }
};

struct GodFinal final : GodWar {
    GodFinal() : GodWar(GAME_EVENT::GodFinal, EVENT_COMES::Once) {}

    void OnTrigger(GOD_TYPE attacker, GOD_TYPE defender, const GodArmy& army) const override {
        Declare(attacker, defender, {{"UNIT", army.Boss}});
    }

    void OnTriggerWork(int, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns == 0) {
            Tell(entry, Text(1, Defender(entry), Attacker(entry), INTERVAL));
        } else if (elapsedTurns == INTERVAL) {
            SendToCentre(entry, entry.DicData.GetOr("UNIT"), {}, Text(2, Attacker(entry)));
        } else if (IsWon(entry)) {
            Close(entry);
            CurrentGame().God.SetGodDead(GetGod(entry, "ATTACKER"));
            Tell(entry, Text(3, Attacker(entry), Defender(entry)));
        }
    }
};

}  // namespace

void RegisterGodWars(ManagerGameEvent& registry) { registry.Add<GodSmall, GodFinal>(); }
