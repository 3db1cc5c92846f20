#pragma once

#include <optional>
#include <span>
#include <vector>

#include "buffs/UnitGameBuff.h"
#include "core/ConfigGame.h"
#include "map/RowCol.h"
#include "objects/AttributeTable.h"
#include "objects/MapObjectDisplayInfo.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellRecords.h"

class BaseCity;
class BaseElement;
class BaseMapObject;
class BaseUnit;
class PlayScreen;

struct MapObjectEventParams {
    std::optional<GameSpellActive> SpellActive{};
    BaseMapObject* Producer = nullptr;
    BaseMapObject* Consumer = nullptr;
    std::optional<RowCol> TargetPos{};
};

// What tiles, cities, units, elements and players share: a cell, an owner, attributes, buffs and a figure.
//
// An object lives as long as its game, also after it has left the map, so queued steps may keep a plain pointer to it.
// Its figure belongs to the PlayScreen; the object only remembers whether it is shown.
class BaseMapObject {
public:
    virtual ~BaseMapObject() = default;
    BaseMapObject& operator=(const BaseMapObject&) = delete;

    MAP_OBJECT_TYPE ObjectType() const { return m_ObjectType; }
    // nullptr for an object of another kind.
    BaseUnit* AsUnit();
    const BaseUnit* AsUnit() const;
    BaseCity* AsCity();
    const BaseCity* AsCity() const;
    BaseElement* AsElement();
    const BaseElement* AsElement() const;

    RowCol GetRowCol() const { return m_RowCol; }
    // For the map, which keeps its cells in step, and for look-ahead copies.
    void SetRowCol(RowCol cell) { m_RowCol = cell; }

    virtual int PlayerIndex() const { return 0; }
    virtual int Team() const { return 0; }
    virtual int Id() const { return 0; }
    virtual bool IsExist() const { return true; }

    // -1 for an object that does not see.
    virtual int Vision() const { return -1; }
    virtual bool IsFlyVision() const { return HasAttribute(GAME_ATTRIBUTE::BoolFlyVision); }
    bool IsShareVision() const { return HasAttribute(GAME_ATTRIBUTE::BoolShareVision); }

    virtual std::span<const GameSpellAura> GetSpellAuraList() const { return {}; }

    // `playerIndex` is the player whose turn starts or ends.
    virtual void TurnCheck(GAME_TURN_CHECK check, int playerIndex);
    virtual void OnMapObjectEvent(GAME_MAP_OBJECT_EVENT, const MapObjectEventParams& = {}) {}

    // ---- Attributes ----

    virtual int GetAttribute(GAME_ATTRIBUTE attribute, ATTRIBUTE_READ read = ATTRIBUTE_READ::Current) const;
    // Whether a Bool* attribute holds.
    bool HasAttribute(GAME_ATTRIBUTE attribute) const { return GetAttribute(attribute) > 0; }
    virtual void AddAttribute(GAME_ATTRIBUTE attribute, int value, ATTRIBUTE_CHANNEL channel);
    const AttributeTable& AllAttribute() const { return m_Attribute; }

    // ---- Buffs. Tiles and elements take none; only units answer CheckBuff and have effects. ----

    std::span<const UnitGameBuff> BuffList() const;
    std::optional<UnitGameBuff> GetBuff(BUFF_TYPE type) const;
    bool CheckBuff(BUFF_TYPE type) const;
    // The auras on the cell count as well. Nothing stuns or silences an unstoppable unit.
    bool CheckBuffEffect(BUFF_EFFECT effect) const;
    // The icons over a unit: the effects of buffs and auras, then arrows for modified attributes.
    std::vector<BUFF_EFFECT> GetEffectList() const;
    int GetBuffStackForBuff(BUFF_TYPE type) const;
    int GetBuffStackForBuffEffect(BUFF_EFFECT effect) const;

    // Adds the turns and stacks to a buff of the same type if there is one, so negative ones shorten or remove it.
    void AddBuff(UnitGameBuff buff);
    void RemoveBuffByType(BUFF_TYPE type);
    void RemoveBuffByEffect(BUFF_EFFECT effect);
    // Removes the negative buffs that can be cleansed.
    void CleanAllBuff();

    // ---- Display. Nothing here changes the game, and nothing reaches the screen after RemoveSelf. ----

    virtual std::optional<MapObjectDisplayInfo> GetDisplayInfo() const { return {}; }
    virtual Vector3 GetDisplayPosition() const;
    // Shows the object as it was in `info`, or else as it is now.
    virtual void UpdateDisplay(const std::optional<MapObjectDisplayInfo>& /*info*/ = {}) {}
    // Takes the figure off the screen for good.
    void RemoveSelf();

    void SetDisplayStart(bool isStarted) { m_IsDisplayStart = isStarted; }
    // Figures start hidden.
    bool IsShown() const { return m_IsShown; }
    bool IsRemoved() const { return m_IsRemoved; }
    // Does nothing before the display has started.
    void SetDisplayObject(bool show);
    void ResetPosition(const std::optional<Vector3>& position = {});
    void SetZorder(int z);
    void EffectSelect();

protected:
    BaseMapObject(MAP_OBJECT_TYPE type, RowCol cell) : m_RowCol(cell), m_ObjectType(type) {}
    BaseMapObject(const BaseMapObject&) = default;

    // The list inside the subclass's saved record, if it has one.
    virtual const std::vector<UnitGameBuff>* SavedBuffs() const { return nullptr; }
    // Puts the attribute changes of the saved buffs onto a fresh attribute table.
    void ReapplyBuffs();
    void TurnCheckBuff(GAME_TURN_CHECK check, int playerIndex);

    void RecheckVision();
    void RecheckAuras();
    // The play screen while the object has a figure, and else one that shows nothing.
    PlayScreen& Screen() const;
    bool IsInCurrentVision() const;
    // The cell's place in the scene, a little lower on water.
    Vector3 GetStandPosition() const;

    RowCol m_RowCol;
    AttributeTable m_Attribute;
    // Its appearance is being played and will end with a redraw. An earlier one would cut it short.
    bool m_IsAppearing = false;
    // While an object is put together from its records it tells nobody, and its current health and morale stay put.
    bool m_InInit = false;

private:
    std::vector<UnitGameBuff>& EditBuffs();
    const UnitGameBuff* FindBuff(BUFF_TYPE type) const;
    UnitGameBuff* FindBuff(BUFF_TYPE type);
    void MergeBuff(UnitGameBuff buff);
    void OnBuffsChanged();

    MAP_OBJECT_TYPE m_ObjectType;
    bool m_IsDisplayStart = false;
    bool m_IsShown = false;
    bool m_IsRemoved = false;
    std::vector<BUFF_EFFECT> m_BuffEffects;  // of all buffs together: nearly every attribute read asks for a silence
};
