#include "ui/play/PlayPictures.h"

#include "core/ManagerTexture.h"
#include "engine/base/Format.h"
#include "game/GameEnums.h"
#include "objects/ConfigUnit.h"
#include "spells/SpellIds.h"

namespace {

const Sprite* GetUnitPicture(const std::string& unitType, const char* ending) {
    const ConfigUnit& units = ConfigUnit::Instance();
    return ManagerTexture::Instance().GetPlistSprite(units.GetImagePathNormal(unitType),
                                                     units.GetImageName(unitType) + ending);
}

}  // namespace

const Sprite* GetSpellIcon(SPELL_ACTIVE spell) {
    return ManagerTexture::Instance().GetSprite(Format("Image/Spell/Active/Icon_SpellActive_{0}", spell));
}

const Sprite* GetUnitFace(const std::string& unitType) { return GetUnitPicture(unitType, "_Face"); }

const Sprite* GetUnitCard(const std::string& unitType) { return GetUnitPicture(unitType, "_Card"); }

const Sprite* GetColorMark(PLAYER_COLOR color) {
    return ManagerTexture::Instance().GetPlistSprite("UI/Common",
                                                     Format("UI_Button_Custom_Color_{0}", static_cast<int>(color)));
}
