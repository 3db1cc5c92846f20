/*
 * Fills one buff line from two sources: the buff itself gives caster, stacks and turns, while its
 * configuration row gives the icon and whether it runs out.
 */
#include "ui/play/NodeBuff.h"

#include "buffs/ConfigBuff.h"
#include "buffs/UnitGameBuff.h"
#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "ui/play/PlayPictures.h"

namespace {

const Sprite* GetSourceIcon(const BuffConfig& row) {
    const ManagerTexture& textures = ManagerTexture::Instance();
    // The first source that is set wins, so the order matters; a row with none of the four gets
    // the city icon.
    if (row.SpellActive) return GetSpellIcon(*row.SpellActive);
    if (row.SpellPassive)
        return textures.GetPlistSprite("Spell/Passive", Format("Icon_SpellPassive_{0}", *row.SpellPassive));
    if (row.SpellMagic) return textures.GetPlistSprite("Buff/Buff", "Icon_Buff_Magic");
    return textures.GetPlistSprite("Buff/Buff", row.GameEvent ? "Icon_Buff_GameEvent" : "Icon_Buff_City");
}

}  // namespace

void NodeBuff::SetBuff(const UnitGameBuff& buff, const BaseUnit& carrier) {
    // The mark has the colour of the buff's own player, which need not be the carrier's.
    Get<Image>("ImageColor").SetSprite(GetColorMark(CurrentGame().Player.GetColorForPlayerIndex(buff.PlayerIndex)));
    const BuffConfig& row = ConfigBuff::Instance().GetBuffConfig(buff.BuffType);
    Get<Image>("ImageIcon").SetSprite(GetSourceIcon(row));
    SetText("Text", ToText(buff.Stack));
    SetText("Text (1)", HelperWord::GetInfoBuff(buff.BuffType, buff.Level, buff.Stack, buff.Turn, false, &carrier));
    // A lasting buff has no countdown to show.
    SetText("Text (2)", row.IsLasting() ? "-" : ToText(buff.Turn));
}
