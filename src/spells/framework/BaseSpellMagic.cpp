/*
 * Lists the cells a magic may be aimed at, forecasts it there and carries it out. Aiming and
 * hitting share GetTargetSingle, which GetTargetAll asks for each cell of the area; GetAttempt
 * then turns those targets into health and buff attempts. ManagerActionResult gets just the
 * player, the id and the cell, and answers with an accurate result for SelectAction and a random
 * one for SpellStageUse. UseSpell applies the result to the game first and queues what the screen
 * shows, so what the display needs from before the cast is captured at its start.
 */
#include "spells/framework/BaseSpellMagic.h"

#include <algorithm>

#include "game/GameManagerAnimation.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/Lists.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/framework/SpellDisplay.h"
#include "spells/framework/SpellHelpers.h"

namespace {

// When an event casts a god's magic in the name of nature.
constexpr int NATURE_GOD_LEVEL = 3;

// Listing is more generous than aiming for `AllEnemy`: it also offers sheltered units, and cities without health left.
bool IsListed(SPELL_TARGET_TYPE type, int team, const BaseUnit& unit) {
    if (type == SPELL_TARGET_TYPE::AllEnemy) return unit.Team() != team && !unit.IsInvisible();
    // For the other types a unit is offered only if it is the very object that aiming at its cell
    // picks. If another object there takes precedence, the unit is left out.
    return GetTargetOnCell(type, team, unit.GetRowCol()) == &unit;
}

bool IsListed(SPELL_TARGET_TYPE type, int team, const BaseCity& city) {
    using enum SPELL_TARGET_TYPE;
    if (type == AllEnemy) return city.Team() != team && city.Info().IsHealth;
    // Types other than AllEnemy and these two never list a city; a unit standing in one is judged
    // by the overload above.
    return (type == CityFriendHealth || type == CityEnemyHealth) && GetTargetOnCell(type, team, city.GetRowCol());
}

// A type without a colour gives an empty answer. SelectAction then marks no cells, but still adds
// forecasts and returns the list.
std::optional<MAP_HIGHLIGHT_COLOR> GetMagicHighLightColor(SPELL_TARGET_TYPE type) {
    using enum SPELL_TARGET_TYPE;
    switch (type) {
        case UnitAll:
        case UnitFriend:
        case UnitFriendInjury:
        case CityFriendHealth: return MAP_HIGHLIGHT_COLOR::Yellow;
        case TileAll:
        case TileEmpty:
        case Spe: return MAP_HIGHLIGHT_COLOR::Orange;
        case UnitEnemy:
        case CityEnemyHealth:
        case AllEnemy: return MAP_HIGHLIGHT_COLOR::Red;
        default: return {};
    }
}

// Shows the targets as they are now, before the magic that is about to change them at once.
void QueueLookBefore(const ObjectList& objects) {
    // The look is copied now and applied when the queue gets there, by which time the object may
    // already have changed. The object itself is held by reference, so it must still exist then.
    for (const BaseMapObject* object : objects) {
        GameManagerAnimation::Instance().AddAnimation(
            [&shown = ToChange(*object), look = object->GetDisplayInfo()] { shown.UpdateDisplay(look); });
    }
}

}  // namespace

// ---- Level, price and upgrade ----

int BaseSpellMagic::GetSpellLevel(int playerIndex) const {
    const GameControlBase& game = CurrentGame();
    // Magic without a god follows the MagicLevel attribute, for the nature player too; the fixed
    // level applies to nature only where a god is set.
    if (!m_Info.GodType) return game.Player.GetPlayerAttribute(playerIndex, GAME_ATTRIBUTE::MagicLevel);
    return game.Player.IsNaturePlayer(playerIndex) ? NATURE_GOD_LEVEL : game.God.GetGodLevel(*m_Info.GodType);
}

// The upgrade number is read at level 0 and comes off the configured cost: with a ManaCost of 10
// and an upgrade number of 3 the player pays 7, or 10 without the upgrade.
int BaseSpellMagic::GetManaCost(int playerIndex) const {
    const int cost = ConfigGame::SUPER_TEST ? 0 : m_Info.ManaCost;
    return m_ManaUpgradeIndex ? cost - GetNumberUpgrade(playerIndex, *m_ManaUpgradeIndex, 0) : cost;
}

int BaseSpellMagic::GetCoolDown(int playerIndex) const {
    const int coolDown = ConfigGame::SUPER_TEST ? 0 : m_Info.CoolDown;
    return m_CoolDownUpgradeIndex ? coolDown - GetNumberUpgrade(playerIndex, *m_CoolDownUpgradeIndex, 0) : coolDown;
}

bool BaseSpellMagic::HasUpgrade(int playerIndex) const { return PlayerOf(playerIndex).CheckMagicUpgrade(Id()); }

// The index is not checked, so it must lie within m_NumberUpgrade whenever a player has the
// upgrade.
int BaseSpellMagic::GetNumberUpgrade(int playerIndex, int index, int level) const {
    return HasUpgrade(playerIndex) ? m_NumberUpgrade[index].At(level) : 0;
}

// Gives the numbers in the order of their indexes, whether or not any player has the upgrade.
std::vector<int> BaseSpellMagic::GetWordNumberUpgrade(int level) const {
    std::vector<int> numbers;
    for (const SpellNumber& number : m_NumberUpgrade) numbers.push_back(number.At(level));
    return numbers;
}

// ---- Where and whom ----

std::vector<RowCol> BaseSpellMagic::GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE type) const {
    const MapGame& map = MapGame::Current();
    const int team = PlayerOf(playerIndex).Team();
    std::vector<RowCol> cells;
    const auto offer = [&](const auto& object) {
        const RowCol cell = object.GetRowCol();
        if (!map.Vision().IsTileInVision(team, cell) || !IsListed(type, team, object)) return;
        // A unit and the city it stands in can both offer the same cell, so a cell already listed
        // is not added again. CheckTargetSingle lets a subclass refuse single objects.
        if (CheckTargetSingle(playerIndex, object) && !ListContains(cells, cell)) cells.push_back(cell);
    };
    for (const BaseUnit* unit : map.Units()) offer(*unit);
    for (const BaseCity* city : map.AllCity()) offer(*city);
    return cells;
}

// Only the cells offered follow TargetTypeAI. Whom the magic then hits still depends on
// TargetType, through GetTargetAll.
std::vector<RowCol> BaseSpellMagic::GetSpellTargetTileForAI(int playerIndex) const {
    return GetSpellTargetTile(playerIndex, m_Info.TargetTypeAI.value_or(m_Info.TargetType));
}

std::vector<RowCol> BaseSpellMagic::SelectAction(int playerIndex, std::optional<RowCol> aim) const {
    MapGameHighLight& marks = MapGame::Current().HighLight();
    const std::vector<RowCol> cells = GetSpellTargetTile(playerIndex, m_Info.TargetType);
    if (const auto color = GetMagicHighLightColor(m_Info.TargetType)) marks.SetHighLight({}, *color, cells);

    for (const RowCol cell : cells) {
        const BaseMapObject* target = GetTargetSingle(playerIndex, m_Info.TargetType, cell);
        // A marked cell may hold nobody who can be hit, since listing is wider than aiming for
        // AllEnemy; it keeps its highlight but gets no forecast. With an aim, targets outside the
        // area around it are passed over as well.
        if (!target || (aim && !ListContains(GetArea(*aim), cell))) continue;
        const ActionResult forecast = ManagerActionResult::Instance().GetSpellMagicResult(
            playerIndex, Id(), aim.value_or(cell), ACTION_RESULT_PREDICT::Accurate);
        marks.AddPredictUI(PlayerOf(playerIndex), *target, {forecast}, m_Info.ResultType);
    }
    return cells;
}

bool BaseSpellMagic::IsRightTarget(int playerIndex, RowCol cell) const {
    // This comes first so that the tests below are asked only about cells on the map.
    if (!MapGame::Current().HasTile(cell)) return false;
    switch (m_Info.TargetType) {
        case SPELL_TARGET_TYPE::TileAll: return true;
        case SPELL_TARGET_TYPE::TileEmpty: return HelperMap::IsTileEmpty(PlayerOf(playerIndex).Team(), cell, true);
        case SPELL_TARGET_TYPE::Spe: {
            const std::vector<RowCol> offered = GetSpellTargetTile(playerIndex, m_Info.TargetType);
            // The aimed cell need not be offered itself; one offered cell within its area is
            // enough. With a Range of 1, a cell next to an offered one is right too.
            return std::ranges::any_of(GetArea(cell), [&](RowCol inArea) { return ListContains(offered, inArea); });
        }
        default: return IsAnySeen(GetTargetAll(playerIndex, cell));
    }
}

std::vector<RowCol> BaseSpellMagic::GetArea(RowCol cell) const { return Disc(cell, m_Info.Range); }

const BaseMapObject* BaseSpellMagic::GetTargetSingle(int playerIndex, SPELL_TARGET_TYPE type, RowCol cell) const {
    const BaseMapObject* target = GetTargetOnCell(type, PlayerOf(playerIndex).Team(), cell);
    return target && CheckTargetSingle(playerIndex, *target) ? target : nullptr;
}

// Each cell of the area yields at most one target, so where a unit and a city share a cell,
// GetTargetOnCell decides between them. Targets come in the order of the area's cells.
ObjectList BaseSpellMagic::GetTargetAll(int playerIndex, RowCol cell) const {
    ObjectList targets;
    for (const RowCol inArea : GetArea(cell)) {
        const BaseMapObject* target = GetTargetSingle(playerIndex, m_Info.TargetType, inArea);
        if (target) targets.push_back(target);
    }
    return targets;
}

ObjectList BaseSpellMagic::GetAllEffectedObject(int playerIndex, RowCol cell) const {
    return GetTargetAll(playerIndex, cell);
}

bool BaseSpellMagic::CheckSpellInVision(int playerIndex, RowCol cell) const {
    const ObjectList objects = GetAllEffectedObject(playerIndex, cell);
    // Without affected objects, as when the magic is cast on bare ground, the sight of the cell
    // itself decides. Otherwise one visible object is enough, even if the aimed cell is hidden.
    return objects.empty() ? IsSeen(cell) : IsAnySeen(objects);
}

// ---- What ----

ActionAttempt BaseSpellMagic::GetAttempt(int playerIndex, RowCol cell) const {
    const int level = GetSpellLevel(playerIndex);
    ActionAttempt attempt;
    for (const BaseMapObject* target : GetTargetAll(playerIndex, cell)) {
        // The hit carries the aimed cell, not the target's own, so a subclass can tell the centre
        // of the area from its edge.
        const MagicHit hit{PlayerOf(playerIndex), *target, level, cell};
        if (const std::optional<ActionAttemptHealth> health = GetSpellAttemptHealth(hit)) attempt.Add(*health);
        attempt.Add(GetSpellAttemptBuff(hit));
    }
    return attempt;
}

ActionAttemptHealth BaseSpellMagic::GetAttemptHealth(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                     ATTEMPT_HEALTH_TYPE healthType, DAMAGE_TYPE damageType, int amount,
                                                     int morale) {
    ActionAttemptHealth attempt =
        FixedAmount(ATTEMPT_CAST_TYPE::Magic, producer, consumer, healthType, damageType, amount, morale);
    // Set after FixedAmount has filled in the rest, so it replaces whatever morale rate that
    // chose.
    attempt.MoraleRate = 1;
    return attempt;
}

ActionAttemptBuff BaseSpellMagic::GetAttemptBuff(const BaseMapObject& producer, const BaseMapObject& consumer,
                                                 int level, BUFF_TYPE buff, int stack) {
    return {ATTEMPT_CAST_TYPE::Magic, &producer, &consumer, buff, level, stack};
}

void BaseSpellMagic::UseSpell(int playerIndex, RowCol cell) const {
    // Objects and visibility are taken before the cast, because the magic may kill or change the
    // very targets they are found by. The same list then serves the look before and the redraw
    // after.
    const ObjectList effected = GetAllEffectedObject(playerIndex, cell);
    const bool inVision = CheckSpellInVision(playerIndex, cell);
    if (inVision) QueueLookBefore(effected);
    SpellStageUse(playerIndex, cell, inVision);

    const ManagerSpellMagic& rules = ManagerSpellMagic::Instance();
    BasePlayerObject& caster = PlayerOf(playerIndex);
    // The registry's prices are charged here, which include the player's attributes, unlike
    // GetCoolDown and GetManaCost of this class. A cooldown of 0 is not recorded at all.
    if (const int coolDown = rules.GetMagicCoolDown(Id(), playerIndex)) caster.AddMagicCoolDown(Id(), coolDown);
    caster.AddResource(GAME_RESOURCE::Mana, -rules.GetMagicManaCost(Id(), playerIndex));
    if (inVision) QueueRedraw(effected);
}

void BaseSpellMagic::SpellStageUse(int playerIndex, RowCol cell, bool inVision) const {
    if (m_Info.ResultType == SPELL_RESULT_TYPE::Nothing) return;
    const ManagerActionResult& combat = ManagerActionResult::Instance();
    // The dice are thrown once, here. The event, the changes to the game and the display all use
    // this one result, so they cannot disagree.
    const ActionResult result = combat.GetSpellMagicResult(playerIndex, Id(), cell, ACTION_RESULT_PREDICT::Random);
    RaiseAttacked(result, PlayerOf(playerIndex), cell);
    const DoResultBack back = combat.DoResult(result, &PlayerOf(playerIndex), RESULT_STATISTIC::Magic);

    if (inVision) {
        QueueCastDisplay(playerIndex, cell);
        QueueHealthAndDeaths(back, m_Info.ResultType == SPELL_RESULT_TYPE::Damage);
        if (!back.ListBuff.empty()) {
            // The buff list is copied into the step, since `back` is gone by the time the queue
            // plays it.
            GameManagerAnimation::Instance().AddAnimation(
                [&combat, buffed = back.ListBuff] { combat.DoResultAnimationBuff(buffed); }, RESULT_STEP_TIME);
        }
    } else {
        QueueUnseenDeaths(back);
    }
    // Queued last and in both cases, so deaths that nobody saw are checked too, after the steps
    // that show them.
    combat.QueueDeathChecks(back.ListDead);
}

void BaseSpellMagic::QueueCastDisplay(int playerIndex, RowCol cell) const {
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    if (m_SpellAudio) queue.AddAnimation([this] { PlayAudio(m_SpellAudio); });
    if (m_Animation.empty()) return;

    const auto playAll = [this](RowCol place) {
        for (const SpellAnimationSkeleton& effect : m_Animation) PlaySkeletonAnimation(place, effect);
    };
    queue.AddAnimation(
        [=, this] {
            // The first effect speaks for the whole list: its flag decides whether all effects
            // play once on the aimed cell or on every target, and its Time is the wait for them
            // all.
            if (!m_Animation.front().IsSeprate) return playAll(cell);
            // The targets are looked up when this step plays, not when it is queued, so it reads
            // the map as it is by then.
            for (const BaseMapObject* target : GetTargetAll(playerIndex, cell)) playAll(target->GetRowCol());
        },
        m_Animation.front().Time);
}
