// The weather: for a few turns it changes every unit on the map, whoever it belongs to.

#include "events/families/EventFamilies.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"

namespace {

// Units that are made or loaded while it lasts get its changes from ManagerUnitData.
class Climate : public BaseGameEvent, protected HelperGameEvent {
public:
    // `numbers` are those that its text names before the turns.
    Climate(GAME_EVENT event, AttributeMap changes, std::vector<int> numbers, int rate = ConfigGameEvent::RATE_CLIMATE,
            int startTurn = ConfigGameEvent::START_TURN_CLIMATE)
        : BaseGameEvent({.GameEvent = event,
                         .TriggerType = GAME_EVENT_TRIGGER_TYPE::Turn,
                         .PlayerType = GAME_EVENT_PLAYER_TYPE::FirstHuman,
                         .TriggerRate = rate,
                         .StartTurn = startTurn,
                         .CanRepeat = true,
                         .ConflictGroup = GAME_EVENT_CONFLICT_GROUP::Climate,
                         .Group = GAME_EVENT_GROUP::Climate,
                         .MainImage = EnumName(event)}),
          m_Changes(std::move(changes)),
          m_Numbers(std::move(numbers)) {}

    void OnTrigger(int playerIndex) const override {
        Tell(playerIndex, Describe(ConfigGameEvent::TURN_CLIMATE));
        UpgradeMapObject(1);
        Start(playerIndex, {});
    }

    void OnTriggerWork(int, int elapsedTurns, const Entry& entry) const override {
        if (elapsedTurns < ConfigGameEvent::TURN_CLIMATE) return;
        UpgradeMapObject(-1);
        Close(entry);
        Tell(entry, Text(2));
    }

    std::vector<std::string> GetClimateString(int turnsLeft) const override {
        return {HelperWord::GetNameGameEvent(Info().GameEvent), Describe(turnsLeft)};
    }

    AttributeMap GetClimateChanges() const override { return m_Changes; }

private:
    std::string Describe(int turns) const {
        return m_Numbers.size() == 1 ? Text(1, m_Numbers[0], turns) : Text(1, m_Numbers[0], m_Numbers[1], turns);
    }

    void UpgradeMapObject(int sign) const {
        for (BaseUnit* unit : MapGame::Current().AllUnit()) {
            for (const auto& [attribute, change] : m_Changes)
                unit->AddAttribute(attribute, sign * change, ATTRIBUTE_CHANNEL::Modifier);
        }
    }

    AttributeMap m_Changes;
    std::vector<int> m_Numbers;
};

struct ThreeSun final : Climate {
    static constexpr int DAMAGE = 80;

    ThreeSun() : Climate(GAME_EVENT::ThreeSun, {{GAME_ATTRIBUTE::BoolNoHpReg, 1}}, {DAMAGE}, 1, 50) {}

    void OnTriggerWork(int playerIndex, int elapsedTurns, const Entry& entry) const override {
        AddDamageToAllUnit(DAMAGE_TYPE::Magic, DAMAGE);
        Climate::OnTriggerWork(playerIndex, elapsedTurns, entry);
    }
};

}  // namespace

void RegisterClimates(ManagerGameEvent& registry) {
    using enum GAME_ATTRIBUTE;
    registry.Add(Climate(GAME_EVENT::SunEclipse, {{Vision, -2}}, {2}));
    registry.Add(Climate(GAME_EVENT::MoonRound, {{RateCrit, 30}}, {30}));
    registry.Add(Climate(GAME_EVENT::BloodMoon, {{RateDamageSend, 30}, {RateDamageGet, 30}}, {30}));
    registry.Add(Climate(GAME_EVENT::ColdWind, {{MovePoint, -2}}, {2}));
    registry.Add(Climate(GAME_EVENT::SpringWind, {{Regenaration, 30}, {MoraleReg, 15}}, {30, 15}));
    registry.Add(Climate(GAME_EVENT::BigSun, {{Vision, 1}, {AttackRangeMax, 1}}, {1, 1}));
    registry.Add(Climate(GAME_EVENT::BigWind, {{AttackRangeMax, -1}}, {1}));
    registry.Add<ThreeSun>();
}
