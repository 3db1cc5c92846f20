#include "editor/TriggerEffects.h"

#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "core/NormalFunction.h"
#include "editor/ManagerTrigger.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/BaseTile.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "map/MapValidator.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/ManagerItem.h"

namespace {

using Done = GameManagerAnimation::Callback;

constexpr float REST_AFTER_GLIDE = 0.6f;
// Gifts of every turn would in the end be too many for a save.
constexpr std::size_t MAX_ITEMS = 1000;
constexpr std::size_t MAX_SPELLS = 100;  // of a unit

GameManagerAnimation& Queue() { return GameManagerAnimation::Instance(); }

int PlayerIndexOf(PLAYER_COLOR color) { return CurrentGame().Player.GetPlayerIndexForColor(color); }

// Each once. A map may have been made smaller after its triggers were written, and a stranger's may repeat a cell for
// ever.
std::vector<RowCol> CellsOnMap(const TriggerCells& listed) {
    std::vector<RowCol> cells;
    Grid<std::uint8_t> isTaken(CurrentMap().MapSize());
    for (const auto& stored : listed) {
        const RowCol cell = ToRowCol(stored);
        if (isTaken.Contains(cell) && !std::exchange(isTaken[cell], true)) cells.push_back(cell);
    }
    return cells;
}

std::vector<BaseUnit*> UnitsOn(const TriggerCells& listed) {
    std::vector<BaseUnit*> units;
    for (RowCol cell : CellsOnMap(listed)) {
        if (BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell)) units.push_back(unit);
    }
    return units;
}

std::size_t CountSpells(const UnitDataVariable& unit) {
    return unit.SpellActiveList.size() + unit.SpellAttributeList.size() + unit.SpellPassiveList.size() +
           unit.SpellAuraList.size();
}

void MoveCamera(RowCol cell, float rest = REST_AFTER_GLIDE) {
    Queue().AddManual([cell](Done done) { PlayScreen::Current().MoveToMapPosition(cell, std::move(done)); }, true);
    Queue().AddInterval(rest);
}

void MoveCameraToUnit(const std::string& unitType, PLAYER_COLOR color) {
    for (const BaseUnit* unit : CurrentMap().Units()) {
        if (unit->Info().UnitType == unitType && unit->DataVariable().Color == color)
            return MoveCamera(unit->GetRowCol());
    }
}

bool AddUnitToPos(const TriggerEffectCreateUnit& effect, RowCol cell) {
    MapGame& map = CurrentMap();
    const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(effect.UnitType).UnitKind;
    if (!map.HasTile(cell) || map.GetUnitTest(cell)) return false;
    if (ConfigUnit::GetTileMoveCostTable(kind)[map.GetTileType(cell)] < 0) return false;
    if (HelperMap::IsCityBlock(cell, CurrentGame().Player.GetTeamForColor(effect.Color))) return false;

    BaseUnit& unit = map.InitUnit(cell, {.UnitType = effect.UnitType, .Color = effect.Color, .AIState = effect.State});
    GameControlAction::Refresh();
    if (effect.NeedCamera && map.Vision().IsTileInCurrentVision(cell)) MoveCamera(cell, 0.4f);
    Queue().AddAnimation([&unit] { unit.OnAnimationStart(true); });
    return true;
}

void Start(const TriggerEffectDialog& effect) {
    if (effect.UnitType.empty()) return;
    if (effect.NeedCamera) MoveCameraToUnit(effect.UnitType, effect.Color);
    Queue().AddManual([&effect](Done done) { PlayScreen::Current().AddDialog(effect, std::move(done)); }, true);
}

void Start(const TriggerEffectIntroduction& effect) {
    Queue().AddManual([&effect](Done done) { PlayScreen::Current().AddIntroduction(effect, std::move(done)); }, true);
}

void Start(const TriggerEffectGameWin&) {
    Queue().AddNoSkip([] { CurrentGame().GameWin(false); });
}

void Start(const TriggerEffectGameLose&) {
    Queue().AddNoSkip([] { CurrentGame().GameLose(); });
}

void Start(const TriggerEffectAlert& effect) {
    Queue().AddNoSkip([&effect] { CurrentMap().TriggerAlertUnit(effect.Index); });
}

void Start(const TriggerEffectCompleteTask& effect) {
    Queue().AddNoSkip([&effect] { CurrentGame().Campaign.CompleteTask(effect.Index); });
}

void Start(const TriggerEffectAddResource& effect) {
    Queue().AddNoSkip([&effect] {
        for (PLAYER_COLOR color : *effect.ListColor) {
            BasePlayerObject& player = PlayerOf(PlayerIndexOf(color));
            player.AddResource(effect.Resource, effect.Number);
            if (player.DataVariable().IsAI) continue;
            const std::string resource = HelperWord::GetNameResource(effect.Resource);
            ManagerUI::Instance().StartTips(
                Word("UI_WORD_EDITORSCENE_TRIGGER_GETRESOURCE", player.PlayerIndex(), effect.Number, resource));
        }
    });
}

void Start(const TriggerEffectAddItem& effect) {
    if (effect.Item.empty()) return;
    Queue().AddNoSkip([&effect] {
        for (PLAYER_COLOR color : *effect.ListColor) {
            const int player = PlayerIndexOf(color);
            if (PlayerOf(player).ListItem().size() < MAX_ITEMS)
                ManagerItem::Instance().AddItemToPlayer(player, effect.Item);
        }
    });
}

void Start(const TriggerEffectCreateUnit& effect) {
    if (effect.UnitType.empty()) return;
    Queue().AddNoSkip([&effect] {
        std::vector<RowCol> pool = CellsOnMap(effect.ListTile);
        for (int placed = 0; !pool.empty() && CurrentMap().Units().size() < MapValidator::MAX_OBJECTS;) {
            const auto drawn = pool.begin() + NormalFunction::GetRandom(0, static_cast<int>(pool.size()));
            if (AddUnitToPos(effect, *drawn)) ++placed;
            if (placed == effect.Amount) break;
            pool.erase(drawn);
        }
    });
}

void Start(const TriggerEffectMoveCamera& effect) {
    if (!effect.UnitType.empty()) return MoveCameraToUnit(effect.UnitType, effect.Color);
    const std::vector<RowCol> cells = CellsOnMap(effect.ListTile);
    if (!cells.empty()) MoveCamera(cells.front());
}

void Start(const TriggerEffectChangeTile& effect) {
    const std::vector<RowCol> cells = CellsOnMap(effect.ListTile);
    if (cells.empty()) return;
    if (effect.NeedCamera) MoveCamera(cells.front());
    const auto change = [&effect, cells] {
        for (RowCol cell : cells) CurrentMap().GetTileInRowCol(cell).ChangeTile(effect.TileType);
        GameControlAction::Refresh();
    };
    Queue().AddAnimation(change, 0.4f, true);
}

void Start(const TriggerEffectChangeColor& effect) {
    if (effect.Color1 == effect.Color2) return;

    std::vector<RowCol> area = CellsOnMap(effect.ListTile);
    std::ranges::sort(area);
    std::vector<BaseUnit*> units = effect.NeedArea ? UnitsOn(effect.ListTile) : CurrentMap().AllUnit();
    std::erase_if(units, [&](const BaseUnit* unit) {
        return unit->DataVariable().Color != effect.Color1 ||
               (!effect.NoNeedUnit && unit->Info().UnitType != effect.UnitType);
    });
    std::vector<BaseCity*> cities = CurrentMap().AllCity();
    std::erase_if(cities, [&](const BaseCity* city) {
        return !effect.NeedCity || city->DataVariable().Color != effect.Color1 ||
               (effect.NeedArea && !std::ranges::binary_search(area, city->GetRowCol()));
    });

    const auto handOver = [&effect, units, cities] {
        for (BaseUnit* unit : units) {
            const bool isDone = unit->DataVariable().Color == effect.Color2;  // by an effect before this one
            if (!isDone && CurrentMap().IsOnMap(*unit)) unit->ChangeColor(effect.Color2, false);
        }
        for (BaseCity* city : cities) city->ChangeColor(effect.Color2);
        GameControlAction::Refresh();
    };
    Queue().AddAnimation(handOver, 0.2f, true);
}

void Start(const TriggerEffectChangeSpell& effect) {
    std::vector<BaseUnit*> units = effect.ListTile.empty() ? CurrentMap().AllUnit() : UnitsOn(effect.ListTile);
    std::erase_if(units, [&](const BaseUnit* unit) {
        return !IsListed(effect.ListColor, unit->DataVariable().Color) ||
               (!effect.UnitType.empty() && unit->Info().UnitType != effect.UnitType);
    });

    Queue().AddNoSkip([&effect, units] {
        for (BaseUnit* unit : units) {
            const auto change = [&](const auto& spell) {
                if (!spell) return;
                if (!effect.IsAdd) unit->RemoveSpell(*spell);
                if (effect.IsAdd && CountSpells(unit->DataVariable()) < MAX_SPELLS) unit->AddSpell(*spell);
            };
            change(effect.SpellActive);
            change(effect.SpellPassive);
            change(effect.SpellAura);
            change(effect.SpellAttribute);
        }
    });
}

void Start(const TriggerEffectTurnTrigger& effect) {
    Queue().AddNoSkip([&effect] {
        const std::vector<TriggerInfo>& triggers = CurrentSetting().ListTrigger;
        const auto named = std::ranges::find(triggers, effect.Name, &TriggerInfo::Name);
        if (named == triggers.end()) return;
        CurrentGame().Trigger.TriggerData.ListState[named - triggers.begin()].CanTrigger = effect.IsOn;
        ManagerTrigger::Instance().UpdateExist();
    });
}

void Start(const TriggerEffectChangeNumber& effect) {
    Queue().AddNoSkip([&effect] {
        int& counter = CurrentGame().Trigger.TriggerData.DicNumber[effect.Name];
        long long value = effect.IsSet ? effect.Number : counter;
        if (effect.IsAdd) value += effect.Number;
        if (effect.IsMinus) value -= effect.Number;
        counter = static_cast<int>(value);
        ManagerTrigger::Instance().OnTriggerNumber(effect.Name, counter);
    });
}

}  // namespace

void StartEffect(const TriggerEffect& effect) {
    std::visit([](const auto& kind) { Start(kind); }, effect);
}
