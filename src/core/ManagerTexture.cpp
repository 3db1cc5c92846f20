#include "core/ManagerTexture.h"

namespace {

constexpr std::string_view LIST_PRELOAD[] = {
    "Attribute/Attribute", "Buff/Buff",     "Building/building", "City/city",    "Event/Event",     "Game/Game",
    "Item/Armor",          "Item/Spe",      "Item/Weapon",       "Spell/Active", "Spell/Attribute", "Spell/Aura",
    "Spell/Magic",         "Spell/Passive", "Tile/highlight",    "Tile/tile",    "Unit/Nature",     "Upgrade/God",
};

}  // namespace

void ManagerTexture::Init() {
    for (const std::string_view sheet : LIST_PRELOAD) Pictures::Instance().Preload(sheet);
}
