/*
 * Builds and saves the play map and keeps its books while objects come, move and go. m_Objects
 * owns what is created here; the grid and the lists only point at it, so a change has to reach the
 * cell and the lists together. New and loaded maps share Build, and their objects meet again in
 * AddCity, AddUnit and AddElement. Once the books are right, QueueChecks tells vision and aura of
 * the change. Removal clears the books at once, while what the player sees of an element goes
 * later, through the animation queue.
 */
#include "map/MapGame.h"

#include <algorithm>

#include "ai/ManagerAIGameAction.h"
#include "core/HelperWord.h"
#include "editor/ManagerTrigger.h"
#include "engine/base/Log.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/BaseTile.h"
#include "map/ConfigMap.h"
#include "map/MapData.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/ManagerCityData.h"
#include "objects/ManagerElementData.h"
#include "objects/ManagerUnitData.h"

namespace {

// Ids rise with every placement and are saved, so a loaded game walks its lists as the first one did.
template <class Object>
void InsertById(std::vector<Object*>& list, Object& object) {
    // The binary search needs a list that is already sorted. New ids land at the end, but a
    // returning hero brings its old one: 5 goes between 3 and 8.
    list.insert(std::ranges::upper_bound(list, object.Id(), {}, &Object::Id), &object);
}

}  // namespace

MapGame::MapGame() { s_Current = this; }

MapGame::~MapGame() {
    // Another map may have made itself current before this one is destroyed, and its pointer must
    // survive.
    if (s_Current == this) s_Current = nullptr;
}

// Building and saving

void MapGame::Initial(const Grid<MapDataMapCreate>& cells) { Build(cells); }
void MapGame::Initial(const Grid<MapDataVariable>& cells) { Build(cells); }

template <class Cell>
void MapGame::Build(const Grid<Cell>& cells) {
    // Stays set while the cells are filled and is cleared before the screen builds its view. The
    // table, vision and aura get their size first, since InitTile already asks vision whether it
    // is on.
    m_InInitial = true;
    m_MapSize = cells.Size();
    Log::Info("CreateMap");
    m_MapTable = Grid<MapBlock>(m_MapSize);
    m_Vision.Initial(m_MapSize);
    m_Aura.Initial(m_MapSize);
    for (RowCol cell : CellsOf(m_MapSize)) {
        // A saved cell must have a tile: TileOf calls value(), which throws when there is none.
        InitTile(cell, TileOf(cells[cell]));
        m_MapTable[cell].TileDangerLevel = cells[cell].TileDangerLevel;
        m_MapTable[cell].BelongTile = FromStoredCell(cells[cell].BelongTile);
    }
    // A pass of its own, so that the whole map has its tiles and terrain before the first object
    // is placed. The castle areas follow when AddCity has filled the list of castles.
    for (RowCol cell : CellsOf(m_MapSize)) Populate(cell, cells[cell]);
    m_CastleArea.Initial();
    m_InInitial = false;

    PlayScreen::Current().BuildMap(*this);
    m_CastleArea.UpdateAllCastle();
}

void MapGame::InitTile(RowCol cell, const TileDataVariable& data) {
    MapBlock& block = m_MapTable[cell];
    block.Terrain = data;
    auto tile = std::make_unique<BaseTile>(cell, block.Terrain, m_Vision.IsOn() ? TILE_FOG::Hidden : TILE_FOG::Clear);
    block.Tile = tile.get();
    m_Objects.push_back(std::move(tile));
}

void MapGame::Populate(RowCol cell, const MapDataMapCreate& data) {
    if (data.City) InitCity(cell, *data.City);
    if (data.Unit) InitUnit(cell, *data.Unit, true);
}

void MapGame::Populate(RowCol cell, const MapDataVariable& data) {
    if (data.City) RestoreCity(cell, *data.City);
    if (data.Unit) RestoreUnit(cell, *data.Unit);
    if (data.ElementList) {
        for (const ElementDataVariable& element : *data.ElementList) RestoreElement(cell, element);
    }
    if (data.IsExplore) m_Vision.SetTileExplore(cell);
}

Grid<MapDataVariable> MapGame::GetDataVariable() const {
    Grid<MapDataVariable> cells(m_MapSize);
    for (RowCol cell : CellsOf(m_MapSize)) {
        const MapBlock& block = m_MapTable[cell];
        MapDataVariable& saved = cells[cell];
        saved.Tile = block.Terrain;
        // A name that nobody has given is left out, so that it is there in any language.
        if (block.City) {
            saved.City = block.City->DataVariable();
            if (saved.City->Name == HelperWord::GetNameCity(saved.City->CityType)) saved.City->Name.clear();
        }
        if (block.Unit) {
            saved.Unit = block.Unit->DataVariable();
            if (saved.Unit->Name == HelperWord::GetNameUnit(saved.Unit->UnitType)) saved.Unit->Name.clear();
        }
        // The list is created only when there is something to put in it. The loop below relies on
        // that, as it writes through the optional without asking.
        if (!block.ElementList.empty()) saved.ElementList.emplace();
        for (const BaseElement* element : block.ElementList) saved.ElementList->push_back(element->DataVariable());
        saved.TileDangerLevel = block.TileDangerLevel;
        saved.BelongTile = ToStoredCell(block.BelongTile);
        saved.IsExplore = m_Vision.IsTileExplore(cell);
    }
    return cells;
}

Vector3 MapGame::GetStandPosition(RowCol cell) const {
    Vector3 position = GetTilePosition(cell);
    if (HelperTile::IsWaterTile(GetTileType(cell))) position.y -= ConfigMap::WATER_BELOW;
    return position;
}

// Compares addresses, not ids or kinds. A removed object still names its last cell, but the cell
// no longer names the object.
bool MapGame::IsOnMap(const BaseMapObject& object) const {
    const MapBlock& block = m_MapTable[object.GetRowCol()];
    return block.Unit == &object || block.City == &object || block.Tile == &object ||
           std::ranges::find(block.ElementList, object.AsElement()) != block.ElementList.end();
}

// Called after the grid has changed, for adding, moving and removing alike. The assertion forbids
// such changes to the real map while the AI is thinking.
void MapGame::QueueChecks(BaseMapObject& object) {
    assert(!ManagerAIGameAction::Instance().IsThinking());
    m_Vision.AddObjectToCheck(object);
    m_Aura.AddObjectToCheck(object);
}

// Cities

BaseCity& MapGame::InitCity(RowCol cell, const CityDataMapCreate& data) {
    const ManagerCityData& cities = ManagerCityData::Instance();
    const CityDataVariable city = cities.GetVariableData(CurrentGame().UniqueId(), data);
    return AddCity(std::make_unique<BaseCity>(cell, city, cities.GetCreateData(city), true));
}

void MapGame::RestoreCity(RowCol cell, const CityDataVariable& saved) {
    AddCity(std::make_unique<BaseCity>(cell, saved, ManagerCityData::Instance().GetCreateData(saved), false));
}

// The reference is taken before the pointer is moved into m_Objects, after which `created` is
// empty. A city whose Info says IsBuilding stands in the list of castles as well as in that of all
// cities.
BaseCity& MapGame::AddCity(std::unique_ptr<BaseCity> created) {
    BaseCity& city = *created;
    m_Objects.push_back(std::move(created));
    m_MapTable[city.GetRowCol()].City = &city;
    InsertById(m_ListCity, city);
    if (city.Info().IsBuilding) InsertById(m_ListCastle, city);
    QueueChecks(city);

    city.ResetPosition();
    city.SetDisplayStart(true);
    if (!m_Vision.IsOn()) city.SetDisplayObject(true);
    return city;
}

// Units

BaseUnit& MapGame::InitUnit(RowCol cell, const UnitDataMapCreate& data, bool isMapStart) {
    // Drawn even if a hero then takes back its old id; that leaves a gap in the numbers but no
    // double.
    int id = CurrentGame().UniqueId();
    std::vector<std::string> items = data.ArrayItem;
    const int playerIndex = CurrentGame().Player.GetPlayerIndexForColor(data.Color);
    // A hero the player has not had yet gets a record under the new id, with the level from the
    // data only at the start of a map. A known hero who is not on the map comes back with its old
    // id, and its stored items replace those of the data.
    if (data.NeedHero && HelperUnit::IsHero(data.UnitType, playerIndex)) {
        BasePlayerObject& player = PlayerOf(playerIndex);
        const GameHeroData* known = player.GetHeroData(data.UnitType);
        if (!known) {
            player.CreateHeroData(data.UnitType, id, isMapStart ? data.Level.value_or(0) : 0);
        } else if (!GetUnitById(known->Id)) {  // while the hero stands on the map, a second one is an ordinary unit
            GameHeroData hero = *known;
            hero.IsDead = false;
            player.SetHeroData(data.UnitType, hero);
            id = hero.Id;
            items.assign(hero.ItemArray.begin(), hero.ItemArray.end());
        }
    }

    const ManagerUnitData& units = ManagerUnitData::Instance();
    const UnitDataVariable record = units.GetVariableData(id, data);
    BaseUnit& unit = AddUnit(std::make_unique<BaseUnit>(cell, record, units.GetCreateData(record)), isMapStart, items);
    // Comes after AddUnit has put the items on, so that any effect they have on the maximum is
    // counted.
    unit.SetToMaxHealth();
    return unit;
}

void MapGame::RestoreUnit(RowCol cell, const UnitDataVariable& saved) {
    // Unlike InitUnit, this hands over no items and leaves health alone, since the saved record
    // goes to the constructor as it is.
    BaseUnit& unit =
        AddUnit(std::make_unique<BaseUnit>(cell, saved, ManagerUnitData::Instance().GetCreateData(saved)), true, {});
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Create);  // some grow, and no save keeps their size
}

BaseUnit& MapGame::AddUnit(std::unique_ptr<BaseUnit> created, bool displayStart,
                           const std::vector<std::string>& items) {
    BaseUnit& unit = *created;
    m_Objects.push_back(std::move(created));
    unit.ResetPosition();
    unit.SetDisplayStart(displayStart);

    // A cell holds one unit at most; the new one would otherwise push the old one out of the grid
    // while the lists still named it.
    assert(!GetUnitTest(unit.GetRowCol()));
    m_MapTable[unit.GetRowCol()].Unit = &unit;
    InsertById(UnitsOf(unit.PlayerIndex()), unit);
    InsertById(m_ListUnit, unit);
    for (int slot = 0; slot < std::ssize(items); ++slot) {
        // An empty entry leaves its slot free, so the items behind it keep their places.
        if (!items[slot].empty()) unit.SetItem(slot, items[slot]);
    }
    QueueChecks(unit);
    // Appearing on a cell counts for the aura as moving onto it.
    m_Aura.OnTriggerUnitMove(unit.GetRowCol(), unit);
    return unit;
}

void MapGame::MoveUnit(BaseUnit& unit, RowCol target) {
    assert(IsOnMap(unit));
    // The old cell is read from the unit, so it has to be cleared before SetRowCol. Clearing it
    // ahead of the assertion also lets a unit be moved to the cell it is already on. The lists
    // stay as they are, since neither id nor player changes.
    m_MapTable[unit.GetRowCol()].Unit = nullptr;
    assert(!GetUnitTest(target));
    m_MapTable[target].Unit = &unit;
    unit.SetRowCol(target);
    QueueChecks(unit);
}

void MapGame::RemoveUnit(BaseUnit& unit) {
    const RowCol cell = unit.GetRowCol();
    // Another unit may stand on the cell by now and must not be wiped from it. The lists are
    // cleaned in either case, and the object itself lives on in m_Objects.
    if (IsOnMap(unit)) {
        m_MapTable[cell].Unit = nullptr;
    } else {
        Log::Warning("ERROR REMOVE: {0} does not stand on ({1}, {2})", unit.Info().UnitType, cell.Row, cell.Col);
    }
    std::erase(UnitsOf(unit.PlayerIndex()), &unit);
    std::erase(m_ListUnit, &unit);
    QueueChecks(unit);
}

// Changes the lists only, not the unit. Both indices are passed in, so it does not matter whether
// the unit already reports its new player, but a wrong old index would leave it in two lists.
void MapGame::ChangeUnitPlayerIndex(BaseUnit& unit, int oldPlayerIndex, int newPlayerIndex) {
    std::erase(UnitsOf(oldPlayerIndex), &unit);
    InsertById(UnitsOf(newPlayerIndex), unit);
}

std::vector<BaseUnit*>& MapGame::UnitsOf(int playerIndex) {
    // The index must not be negative. Growing may move the lists, so a reference from an earlier
    // call must not be kept across one with a higher index.
    if (playerIndex >= std::ssize(m_PlayerUnits)) m_PlayerUnits.resize(playerIndex + 1);
    return m_PlayerUnits[playerIndex];
}

// Returns a copy, so a caller can walk it while units are added or removed. An index without a
// list gives an empty one, as a const method cannot grow the table.
std::vector<BaseUnit*> MapGame::GetPlayerUnitList(int playerIndex) const {
    return playerIndex < std::ssize(m_PlayerUnits) ? m_PlayerUnits[playerIndex] : std::vector<BaseUnit*>{};
}

BaseUnit* MapGame::GetUnitById(int id) const {
    const auto unit = std::ranges::find(m_ListUnit, id, &BaseUnit::Id);
    return unit == m_ListUnit.end() ? nullptr : *unit;
}

void MapGame::TriggerAlertUnit(int alertNumber) {
    for (BaseUnit* unit : m_ListUnit) {
        if (unit->AIState() == UNIT_AI_STATE::Alert && unit->DataVariable().AlertNumber == alertNumber) {
            unit->SetAIState(UNIT_AI_STATE::None);
        }
    }
    // A blow may have woken them. The story goes on when that has been seen.
    GameManagerAnimation::Instance().AddNoSkip(
        [alertNumber] { ManagerTrigger::Instance().OnTriggerAlert(alertNumber); });
}

// Elements

BaseElement& MapGame::InitElement(RowCol cell, const ElementDataMapCreate& data) {
    // A cell holds one element of a type when it is placed this way: the old one goes first, or
    // GetElementByType would go on finding it.
    RemoveElementByType(cell, data.ElementType);
    const ManagerElementData& elements = ManagerElementData::Instance();
    const int id = CurrentGame().UniqueId();
    return AddElement(
        std::make_unique<BaseElement>(cell, elements.GetVariableData(id, data), elements.GetCreateData(data)), false);
}

void MapGame::RestoreElement(RowCol cell, const ElementDataVariable& saved) {
    const ElementDataMapCreate place{saved.ElementType, saved.Color, saved.DicData};
    AddElement(std::make_unique<BaseElement>(cell, saved, ManagerElementData::Instance().GetCreateData(place)), true);
}

BaseElement& MapGame::AddElement(std::unique_ptr<BaseElement> created, bool displayStart) {
    BaseElement& element = *created;
    m_Objects.push_back(std::move(created));
    element.ResetPosition();
    element.SetDisplayStart(displayStart);

    // The cell keeps the order of placement, and saving and loading preserve it; the list for the
    // whole map goes by id.
    m_MapTable[element.GetRowCol()].ElementList.push_back(&element);
    InsertById(m_ListElement, element);
    QueueChecks(element);
    return element;
}

BaseElement* MapGame::GetElementByType(RowCol cell, ELEMENT_TYPE type) const {
    for (BaseElement* element : m_MapTable[cell].ElementList) {
        if (element->Info().ElementType == type) return element;
    }
    return nullptr;
}

void MapGame::RemoveElement(BaseElement& element) {
    // Runs while the element is still in its cell and in the list, so whatever it looks up there
    // is found.
    element.OnRemove();
    std::erase(m_ListElement, &element);
    std::erase(m_MapTable[element.GetRowCol()].ElementList, &element);
    QueueChecks(element);
}

void MapGame::RemoveElementByType(RowCol cell, ELEMENT_TYPE type, std::function<void()> done, bool needAnimation) {
    BaseElement* element = GetElementByType(cell, type);
    // Without such an element `done` is not called, so nothing that must happen in any case may
    // depend on it.
    if (!element) return;

    RemoveElement(*element);  // first, since `done` may look at the cell or put the next element on it
    AddDeadObject(*element);

    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    const float time = needAnimation && element->IsShown() ? element->GetRemoveAnimationTime() : 0;
    if (needAnimation) {
        // The pointer is used when the queue gets there, long after the element has left the grid;
        // that works because m_Objects still owns it.
        queue.AddAnimation([element] { element->OnAnimationRemove(); });
    } else {
        queue.AddAnimation([element] { element->RemoveSelf(); });
    }
    if (!done) return;
    // With no animation to wait for, which includes an element that is not shown, `done` runs
    // before this method returns. Otherwise it follows after the animation's time.
    if (time <= 0) return done();
    queue.AddAftermath(time, std::move(done));
}

// Display

void MapGame::UpdateDisplay() {
    for (RowCol cell : CellsOf(m_MapSize)) UpdateDisplayForRowCol(cell);
}

void MapGame::UpdateDisplayForRowCol(RowCol cell) {
    const MapBlock& block = m_MapTable[cell];
    block.Tile->UpdateDisplay();
    // The fog may still have to lift on the screen, and nobody is seen before it does.
    const auto update = [isHidden = block.Tile->Fog() == TILE_FOG::Hidden](BaseMapObject& object) {
        isHidden ? object.SetDisplayObject(false) : object.UpdateDisplay();
    };
    if (block.City) update(*block.City);
    if (block.Unit) update(*block.Unit);
    for (BaseElement* element : block.ElementList) update(*element);
}

void MapGame::StartObjectDisplay() {
    // Cities are left out because AddCity has already started theirs.
    for (BaseUnit* unit : m_ListUnit) unit->SetDisplayStart(true);
    for (BaseElement* element : m_ListElement) element->SetDisplayStart(true);
}

void MapGame::CleanAllDead() {
    // The list is emptied before the first RemoveSelf, so an object that reports another dead one
    // meanwhile does not disturb the loop.
    for (BaseMapObject* object : std::exchange(m_ListDead, {})) object->RemoveSelf();
}

void MapGame::CleanMap() {
    CleanAllDead();
    // RemoveSelf must not add to or erase from these lists, or the loops would lose their place.
    // The lists and m_Objects keep their entries until the map itself is destroyed.
    for (BaseUnit* unit : m_ListUnit) unit->RemoveSelf();
    for (BaseCity* city : m_ListCity) city->RemoveSelf();
    for (BaseElement* element : m_ListElement) element->RemoveSelf();
    PlayScreen::Current().RemoveMap();
}
