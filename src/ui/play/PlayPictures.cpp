#include "ui/play/PlayPictures.h"

#include "core/ConfigGame.h"
#include "core/ManagerTexture.h"
#include "engine/base/Format.h"
#include "game/GameEnums.h"
#include "objects/BaseCity.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellPassive.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/UpgradeData.h"

namespace {

const Sprite* Find(std::string_view sheet, std::string_view name) {
    return ManagerTexture::Instance().GetPlistSprite(sheet, name);
}

const Sprite* GetPlate(int number) { return Find("UI/Card", Format("bg_yuan_leixing{0}", number)); }

// The spells of items share one icon.
template <class Id>
const Sprite* GetSheetIcon(std::string_view kind, Id spell, bool isItem) {
    return Find(Format("Spell/{0}", kind), Format("Icon_Spell{0}_{1}", kind, isItem ? "Item" : ToText(spell)));
}

// For any row that may name a spell of these kinds.
template <class Row>
std::optional<UpgradePicture> GetSpellPicture(const Row& row) {
    if constexpr (requires { row.SpellActive; }) {
        if (row.SpellActive) return UpgradePicture{GetSpellIcon(*row.SpellActive), "yuan"};
    }
    if (row.SpellAttribute) return UpgradePicture{GetSpellIcon(*row.SpellAttribute), "liubian"};
    if (row.SpellPassive)
        return UpgradePicture{Find("Spell/Passive", Format("Icon_SpellPassive_{0}", *row.SpellPassive))};
    return {};
}

const Sprite* GetUnitPicture(const std::string& unitType, const char* ending) {
    const ConfigUnit& units = ConfigUnit::Instance();
    return ManagerTexture::Instance().GetPlistSprite(units.GetImagePathNormal(unitType),
                                                     units.GetImageName(unitType) + ending);
}

}  // namespace

const Sprite* GetSpellIcon(SPELL_ACTIVE spell) {
    return ManagerTexture::Instance().GetSprite(Format("Image/Spell/Active/Icon_SpellActive_{0}", spell));
}

const Sprite* GetSpellIcon(SPELL_ATTRIBUTE spell) { return GetSheetIcon("Attribute", spell, false); }

const Sprite* GetSpellIcon(SPELL_PASSIVE spell) {
    return GetSheetIcon("Passive", spell, ManagerSpellPassive::Instance().GetInfo(spell).IsItem);
}

const Sprite* GetSpellIcon(SPELL_AURA spell) {
    return GetSheetIcon("Aura", spell, ManagerSpellAura::Instance().GetInfo(spell).IsItem);
}

const Sprite* GetMagicCard(SPELL_MAGIC magic) { return Find("Spell/Magic", Format("Card_SpellMagic_{0}", magic)); }

const Sprite* GetUnitFace(const std::string& unitType) { return GetUnitPicture(unitType, "_Face"); }

const Sprite* GetUnitCard(const std::string& unitType) { return GetUnitPicture(unitType, "_Card"); }

const Sprite* GetCityPicture(const BaseCity& city) {
    const ConfigCity& cities = ConfigCity::Instance();
    const CityDataVariable& data = city.DataVariable();
    return Find(cities.GetImagePath(data.CityType),
                Format("{0}_{1}", cities.GetImageName(data.CityType, data.Race), static_cast<int>(data.Color)));
}

const Sprite* GetColorMark(PLAYER_COLOR color) {
    return ManagerTexture::Instance().GetPlistSprite("UI/Common",
                                                     Format("UI_Button_Custom_Color_{0}", static_cast<int>(color)));
}

const Sprite* GetResourceIcon(GAME_RESOURCE resource) {
    constexpr const char* ICONS[] = {"icon_qian", "icon_zhishi", "icon_cuizhi", "icon_mofa", "icon_danweidianshu"};
    return Find("UI/Game", ICONS[static_cast<int>(resource)]);
}

const Sprite* GetBattleStateIcon(BATTLE_STATE state) {
    switch (state) {
        case BATTLE_STATE::Battle: return Find("Game/Game", "icon_zdzts");
        case BATTLE_STATE::Search: return Find("Game/Game", "icon_xunluos");
        case BATTLE_STATE::Defend: return Find("Game/Game", "icon_zhushous");
        case BATTLE_STATE::Wander: return Find("Game/Game", "icon_youdangs");
        case BATTLE_STATE::Alert: return Find("Game/Game", "icon_bjq_chufa");
        default: return nullptr;
    }
}

const Sprite* GetGodMagicIcon(SPELL_MAGIC magic) {
    return Find(ConfigUpgradeGod::GetImagePath(), ConfigUpgradeGod::GetImageName(magic));
}

const Sprite* GetItemPicture(const std::string& item) {
    return Find(ConfigItem::Instance().GetImagePath(item), ConfigItem::Instance().GetImageName(item));
}

const Sprite* GetItemPicture(const ItemConfig& row) {
    const ItemConfig* look = ConfigItem::Instance().GetDicItem().Find(row.DisplayImage);
    return look ? Find(Format("Item/{0}", look->Position), "Item_" + look->ItemType) : GetItemPicture(row.ItemType);
}

const Sprite* GetBuildingPicture(const std::string& buildingType) {
    return Find(ConfigBuilding::GetImagePath(), ConfigBuilding::GetImageName(buildingType));
}

const Sprite* GetBuildingPlate(const std::string& buildingType) {
    return GetPlate(static_cast<int>(ConfigBuilding::Instance().GetBuildingConstantData(buildingType).UseType) + 1);
}

const Sprite* GetKnowledgePicture(const std::string& knowledge) {
    return ManagerTexture::Instance().GetSprite(ConfigUpgradeKnowledge::GetImageName(knowledge));
}

const Sprite* GetKnowledgePlate(const std::string& knowledge) {
    constexpr int PLATES[] = {2, 3, 1};  // production, battle, magic
    return GetPlate(PLATES[static_cast<int>(ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge).Type)]);
}

const Sprite* UpgradePicture::GetFrame(const char* ending) const {
    return Find("UI/Card", Format("bg_jineng_{0}{1}", Shape, ending));
}

UpgradePicture GetUpgradePicture(const std::string& unitType, HammerSelect select) {
    const UpgradeUnitHammerNode& node =
        ConfigUpgradeUnitHammer::Instance().GetUpgrade(unitType, select.Level, select.Choice);
    if (node.SpellAura) return {Find("Spell/Aura", Format("Icon_SpellAura_{0}", *node.SpellAura))};
    std::optional<UpgradePicture> spell =
        node.UpgradeUnitSpe ? GetSpellPicture(ConfigUpgradeUnitSpe::Instance().GetUpgrade(*node.UpgradeUnitSpe))
                            : GetSpellPicture(node);
    if (spell && node.UpgradeUnitSpe)
        spell->Badge = Find("Upgrade/UnitSpe", Format("Icon_UpgradeUnitSpe_{0}", *node.UpgradeUnitSpe));
    if (spell) return *spell;
    const std::string path = Format("Image/Upgrade/Hammer/Icon_UpgradeHammer_{0}_{1}", unitType, select.Choice + 1);
    return {ManagerTexture::Instance().GetSprite(path), "liubian"};
}

UpgradePicture GetUpgradePicture(const UpgradeUnitHeroPoint& point) {
    if (const std::optional<UpgradePicture> spell = GetSpellPicture(point)) return *spell;
    return {Find("Attribute/Attribute", Format("Icon_Attribute_{0}", point.DicAttribute.begin()->first)), "liubian"};
}
