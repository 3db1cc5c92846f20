// The commands that units have in common.

#include <algorithm>
#include <ranges>

#include "core/NormalFunction.h"
#include "editor/ManagerTrigger.h"
#include "engine/base/Log.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace active {
namespace {

using enum SPELL_TARGET_TYPE;

struct Command : BaseSpellActive {
    explicit Command(const SpellInfoActive& info) : BaseSpellActive(info) { m_Info.IsCommonSpell = true; }
};

struct Attack final : Command {
    Attack()
        : Command({.SpellType = SPELL_ACTIVE::Attack,
                   .TargetType = AllEnemy,
                   .ResultType = SPELL_RESULT_TYPE::Damage,
                   .NeedAttackTime = true,
                   .IsAttackSpell = true}) {}
};

struct Heal final : Command {
    Heal()
        : Command({.SpellType = SPELL_ACTIVE::Heal,
                   .TargetType = UnitFriendInjury,
                   .ResultType = SPELL_RESULT_TYPE::Heal,
                   .NeedAttackTime = true,
                   .IsAttackSpell = true,
                   .Animation = UNIT_ANIMATION::Attack}) {
        m_AnimationHurt = {ActiveEffect("Common/Heal", {0, -30}, ConfigMap::ZORDER_UNIT).OnEachTarget()};
        m_SpellAudio = {"Common/Sound_Common_Heal1"};
    }
};

struct Stay final : Command {
    Stay() : Command({.SpellType = SPELL_ACTIVE::Stay, .IsEndSpell = true, .IsDefaultSpell = true}) {}

    bool GetSpellCanBeUse(const BaseUnit&) const override { return true; }
    void SpellStageUse(BaseUnit&, Aim, bool) const override {}
};

struct Garrison final : Command {
    Garrison() : Command({.SpellType = SPELL_ACTIVE::Garrison, .IsEndSpell = true}) {}

    void SpellStageUse(BaseUnit& unit, Aim, bool) const override { unit.SetAIState(UNIT_AI_STATE::Garrison); }
};

struct Move final : Command {
    static constexpr float STEP_TIME = 0.2f;

    Move() : Command({.SpellType = SPELL_ACTIVE::Move, .TargetType = TileEmpty}) {}

    std::vector<RowCol> GetSpellTile(const BaseUnit& unit, bool) const override {
        return HelperMap::GetUnitSpellRangeTableMove(unit, {}, unit.GetCurrentMovePoint(), true);
    }

    // Purple warns a unit that could move and attack that it would arrive too tired for that.
    std::vector<RowCol> SelectAction(BaseUnit& unit) const override {
        MapGameHighLight& marks = MapGame::Current().HighLight();
        const bool mayAttackAfter = unit.HasAttribute(GAME_ATTRIBUTE::BoolMoveAttack);
        std::vector<RowCol> cells, blue, purple;
        for (const ReturnTableSpellRange& entry : GetReach(unit, true)) {
            if (!entry.CanMove) continue;
            cells.push_back(entry.Cell);
            (mayAttackAfter && entry.RemainMovePoint <= 0 ? purple : blue).push_back(entry.Cell);
            marks.AddTileChange(unit, entry.Cell);
        }
        marks.SetHighLight(unit.GetRowCol(), MAP_HIGHLIGHT_COLOR::Blue, blue);
        marks.SetHighLight(unit.GetRowCol(), MAP_HIGHLIGHT_COLOR::Purple, purple);
        return cells;
    }

    bool CheckSpellInVision(const BaseUnit& unit, Aim cell) const override {
        if (unit.IsInvisible() && unit.Team() != CurrentGame().Player.GetHumanPlayerObject().Team()) return false;
        return IsSeen(unit.GetRowCol()) || IsSeen(*cell);
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        MapGame& map = MapGame::Current();
        const RowCol start = unit.GetRowCol();
        const auto reach = GetReach(unit, !CurrentGame().Player.IsAIPlayer(unit.PlayerIndex()));
        const auto goal = std::ranges::find(reach, *cell, &ReturnTableSpellRange::Cell);
        const bool isFree = goal != reach.end() && !map.GetUnitInRowCol(*cell);
        const auto wayBack = isFree ? HelperMap::GetMovePathList(start, *cell, reach) : std::nullopt;
        if (!wayBack) {
            Log::Warning("无法获得从({0}, {1})到({2}, {3})的路径！ Unit {4} ({5}) with {6} move points stays",
                         start.Row, start.Col, cell->Row, cell->Col, unit.Id(), unit.Info().UnitType,
                         unit.GetCurrentMovePoint());
            return;
        }

        unit.UseMovePoint(unit.GetCurrentMovePoint() - goal->RemainMovePoint);
        map.MoveUnit(unit, *cell);

        const bool isShown = inVision && unit.CanBeSeen();
        if (isShown)
            GameManagerAnimation::Instance().AddAnimation([&unit] { unit.PlayAnimation(UNIT_ANIMATION::Run); });
        RowCol from = start;
        for (const RowCol step : *wayBack | std::views::reverse) {
            if (isShown) QueueStep(unit, from, step);
            map.Aura().OnTriggerUnitMove(step, unit);
            from = step;
        }
        ManagerTrigger::Instance().OnTriggerMoveUnit(unit, *cell);
    }

    static std::vector<ReturnTableSpellRange> GetReach(const BaseUnit& unit, bool needVision) {
        return HelperMap::GetUnitSpellRangeTableAll(unit, {}, unit.GetCurrentMovePoint(), needVision);
    }

    static void QueueStep(BaseUnit& unit, RowCol from, RowCol to) {
        GameManagerAnimation::Instance().AddAnimation(
            [&unit, from, to] {
                unit.SetDisplayObject(IsSeen(from));
                unit.SetLeftRight(HelperMap::GetLeftRightOfTwoTile(from, to));
                SlideFigure(unit, to, STEP_TIME);
            },
            STEP_TIME);
    }
};

struct Capture final : Command {
    Capture() : Command({.SpellType = SPELL_ACTIVE::Capture, .NeedAttackTime = true, .IsEndSpell = true}) {}

    static BaseCity* CityUnder(const BaseUnit& unit) { return MapGame::Current().GetCityInRowCol(unit.GetRowCol()); }

    // From an ally one takes only the towns in the area of one's own castle.
    static bool MayTake(const BaseUnit& unit, const BaseCity& city) {
        if (city.Team() != unit.Team()) return true;
        if (city.PlayerIndex() == unit.PlayerIndex() || city.Info().IsSingleArea) return false;
        const std::optional<RowCol> centre = MapGame::Current().GetBelongTile(city.GetRowCol());
        const BaseCity* castle = centre ? MapGame::Current().GetCityInRowCol(*centre) : nullptr;
        return castle && castle->PlayerIndex() == unit.PlayerIndex();
    }

    bool GetSpellCanBeUse(const BaseUnit& unit) const override {
        const BaseCity* city = CityUnder(unit);
        return city && city->Info().IsCapture && !unit.IsInvisible() && Command::GetSpellCanBeUse(unit) &&
               MayTake(unit, *city);
    }

    ObjectList GetAllEffectedObject(const BaseUnit& unit, Aim) const override { return {&unit, CityUnder(unit)}; }

    void SpellStageUse(BaseUnit& unit, Aim, bool) const override {
        BaseCity& city = *CityUnder(unit);
        city.OnCapture(unit.PlayerIndex());
        ManagerTrigger::Instance().OnTriggerCaptureCity(
            city, CurrentGame().Player.GetColorForPlayerIndex(unit.PlayerIndex()));
    }
};

// Sends a party of units to random free cells around the cell aimed at.
struct Portal : Command {
    static constexpr float PHASE_TIME = 0.8f;

    struct Journey {
        BaseUnit* Unit;
        RowCol From;
        RowCol To;
    };

    Portal(SPELL_ACTIVE id, int coolDown)
        : Command({.SpellType = id, .TargetType = TileEmpty, .CoolDown = coolDown, .CantReduceCoolDown = true}) {
        const SpellAnimationSkeleton gate = ActiveEffect("Common/Transport", {0, -40});
        m_AnimationHurt = {gate.Layer(1).Playing("eff_1"), gate.Layer(2).Playing("eff_1"),
                           gate.Layer(1).Playing("eff_2"), gate.Layer(2).Playing("eff_2")};
        m_SpellAudio = {"Common/Sound_Common_Transport", 0.1f};
    }

    static ObjectList GetCompanions(const BaseUnit& unit, int radius) {
        ObjectList party;
        for (const BaseUnit* other : UnitsOn(Ring(unit.GetRowCol(), radius))) {
            if (other->PlayerIndex() == unit.PlayerIndex() && !other->CheckSpell(SPELL_PASSIVE::DwarfBuilding))
                party.push_back(other);
        }
        return party;
    }

    bool CheckSpellInVision(const BaseUnit& unit, Aim cell) const override {
        return IsSeen(unit.GetRowCol()) || IsSeen(*cell);
    }

    // Whoever finds no place among the exits stays behind.
    static std::vector<Journey> Send(const ObjectList& party, const std::vector<RowCol>& exits) {
        const MapGame& map = MapGame::Current();
        std::vector<RowCol> free = exits;
        std::erase_if(free, [&](RowCol at) { return map.GetUnitInRowCol(at); });

        std::vector<Journey> journeys;
        for (const BaseMapObject* member : party) {
            BaseUnit& traveller = ToChange(*member->AsUnit());
            std::vector<RowCol> places = free;
            std::erase_if(places, [&](RowCol at) {
                // The traveller before may have opened a chest, and its guards may stand there now.
                return !HelperMap::IsTileEmpty(traveller.Team(), at, true) ||
                       traveller.TileMoveCostTable()[map.GetTileType(at)] <= 0;
            });
            if (places.empty() || !map.IsOnMap(traveller)) continue;

            const RowCol place = NormalFunction::GetRandomFromList(places);
            std::erase(free, place);
            journeys.push_back({&traveller, traveller.GetRowCol(), place});
            EnterCell(traveller, place);
        }
        return journeys;
    }

    void QueueJourneys(const std::vector<Journey>& journeys) const {
        const auto depart = [this, journeys] {
            for (const Journey& journey : journeys) {
                PlaySkeletonAnimation(journey.From, m_AnimationHurt[0]);
                PlaySkeletonAnimation(journey.From, m_AnimationHurt[1]);
            }
            PlayAudio(m_SpellAudio);
        };
        const auto arrive = [this, journeys] {
            for (const Journey& journey : journeys) {
                PlaySkeletonAnimation(journey.To, m_AnimationHurt[2]);
                PlaySkeletonAnimation(journey.To, m_AnimationHurt[3]);
                journey.Unit->ResetPosition();
            }
        };
        GameManagerAnimation::Instance().AddAnimation(depart, PHASE_TIME);
        GameManagerAnimation::Instance().AddAnimation(arrive, PHASE_TIME);
    }
};

// A hero takes the units within number 0 cells of it to within number 1 cells of one of its player's castles.
struct Transport final : Portal {
    Transport() : Portal(SPELL_ACTIVE::Transport, 20) {
        m_Info.NeedAttackTime = true;
        m_Number = {2, 3};
    }

    std::vector<RowCol> GetSpellTargetTile(const BaseUnit& unit, bool, bool) const override {
        std::vector<RowCol> cells;
        for (const BaseCity* castle : MapGame::Current().AllCastle()) {
            if (castle->PlayerIndex() == unit.PlayerIndex()) cells.push_back(castle->GetRowCol());
        }
        return cells;
    }

    // The travellers, the caster first.
    ObjectList GetAllEffectedObject(const BaseUnit& unit, Aim) const override {
        ObjectList party = GetCompanions(unit, GetNumber(0, 0));
        party.insert(party.begin(), &unit);
        return party;
    }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        std::vector<RowCol> exits = Disc(*cell, GetNumber(1, 0));
        std::erase_if(exits, [](RowCol at) { return !MapGame::Current().Vision().IsTileExplore(at); });
        const std::vector<Journey> journeys = Send(GetAllEffectedObject(unit, cell), exits);
        for (const Journey& journey : journeys) journey.Unit->SetTurnOver(true);
        if (inVision) QueueJourneys(journeys);
    }
};

// The units next to a tunnel come out next to another of their player's.
struct DwarfHole final : Portal {
    DwarfHole() : Portal(SPELL_ACTIVE::DwarfHole, 5) {}

    std::vector<RowCol> GetSpellTargetTile(const BaseUnit& unit, bool, bool) const override {
        std::vector<RowCol> cells;
        for (const BaseUnit* other : MapGame::Current().Units()) {
            if (other->PlayerIndex() == unit.PlayerIndex() && other->CheckSpell(Id()))
                cells.push_back(other->GetRowCol());
        }
        return cells;
    }

    ObjectList GetAllEffectedObject(const BaseUnit& unit, Aim) const override { return GetCompanions(unit, 1); }

    void SpellStageUse(BaseUnit& unit, Aim cell, bool inVision) const override {
        const std::vector<Journey> journeys = Send(GetAllEffectedObject(unit, cell), Ring(*cell));
        if (inVision) QueueJourneys(journeys);
    }
};

}  // namespace

void RegisterCommon(ManagerSpellActive& registry) {
    registry.Add<Attack, Heal, Move, Stay, Capture, Transport, DwarfHole, Garrison>();
}

}  // namespace active
