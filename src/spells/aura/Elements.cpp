// The auras of the things that lie on the map.

#include "events/ManagerGameEvent.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigElement.h"
#include "objects/ManagerItem.h"
#include "progress/ManagerTeach.h"
#include "spells/ManagerSpellAura.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellDisplay.h"

namespace aura {
namespace {

// Opens for any player's unit that enters its cell, if only in passing.
struct Chest final : BaseSpellAura {
    Chest() : BaseSpellAura({.SpellType = SPELL_AURA::Chest, .ObjectType = SPELL_AURA_OBJECT_TYPE::Element}) {}

    void OnTriggerUnitMove(BaseUnit& unit, int, int, RowCol cell) const override {
        if (CurrentGame().Player.IsNaturePlayer(unit.PlayerIndex())) return;
        for (const ELEMENT_TYPE type : ConfigElement::ARRAY_CHEST) {
            if (const BaseElement* chest = MapGame::Current().GetElementByType(cell, type)) Open(*chest, unit);
        }
    }

    static void Open(const BaseElement& chest, BaseUnit& unit) {
        const ELEMENT_TYPE type = chest.Info().ElementType;
        const bool isLocked = type == ELEMENT_TYPE::Chest_Lock;
        ManagerTeach::Instance().CompleteTeach(unit.PlayerIndex(), TEACH_ACTION::GetItem);
        if (IsSeen(chest.GetRowCol())) {
            const SpellAudio lid = isLocked ? SpellAudio{"Common/Sound_Common_OpenChest_2"}
                                            : SpellAudio{"Common/Sound_Common_OpenChest_1", 0.2f};
            GameManagerAnimation::Instance().AddAnimation([lid] { PlayAudio(lid); });
        }
        const auto whenOpen = [&chest, &unit, isLocked] { isLocked ? PickLock(unit) : Loot(chest, unit); };
        MapGame::Current().RemoveElementByType(chest.GetRowCol(), type, whenOpen, true);
    }

    // The lock is an event with choices, so a computer player gets nothing.
    static void PickLock(const BaseUnit& unit) {
        if (CurrentGame().Player.IsAIPlayer(unit.PlayerIndex())) return;
        ManagerGameEvent::Instance().OnTrigger(GAME_EVENT::LockChest, unit.PlayerIndex(), unit.GetRowCol());
    }

    static void Loot(const BaseElement& chest, BaseUnit& unit) {
        const ELEMENT_TYPE type = chest.Info().ElementType;
        ManagerGameEvent::Instance().OnTriggerLoot(unit, type, chest.GetRowCol());
        const ManagerItem& items = ManagerItem::Instance();
        const std::string* packed = chest.DataVariable().DicData.Find("ITEM");
        const std::optional<std::string> item = packed ? *packed : items.GetRandomItemForChest(type);
        if (item) items.AddItemToPlayer(unit.PlayerIndex(), *item);
    }
};

}  // namespace

void RegisterElements(ManagerSpellAura& registry) { registry.Add<Chest>(); }

}  // namespace aura
