#include "ui/editor/Cards.h"

#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "ui/common/BaseButton.h"
#include "ui/play/PlayPictures.h"

namespace {

template <class Card>
Card& CreateEditorCard(const std::string& name, Node& list) {
    return CreateView<Card>(Templates::Instance().Instantiate("UI/ViewObject/SceneEditor/" + name, &list));
}

}  // namespace

BaseEditorCard::BaseEditorCard(Node& node) : BaseViewObject(node) {
    Get<BaseButton>().ClickSound = "UI/Sound_UI_CardClick";
}

void BaseEditorCard::SetAction(std::function<void()> action) { Get<BaseButton>().OnClick = std::move(action); }

void BaseEditorCard::SetSelect(bool isSelected) {
    Get<BaseButton>().SetChosen(isSelected);
    Child("Select").SetActive(isSelected);
}

void BaseEditorCard::SetEmpty() {
    Show("", nullptr);
    Child("Add").SetActive(true);
}

void BaseEditorCard::HideName() { Child("Text").SetActive(false); }

void BaseEditorCard::Show(const std::string& name, const Sprite* picture) {
    SetText("Text", name);
    Get<Image>("Picture").SetSprite(picture);
    Child("Add").SetActive(false);
}

ButtonObjectCard& ButtonObjectCard::Create(Node& list) {
    return CreateEditorCard<ButtonObjectCard>("ButtonObjectCard", list);
}

void ButtonObjectCard::SetTile(TILE_TYPE type) {
    Show(HelperWord::GetNameTile(type),
         ManagerTexture::Instance().GetPlistSprite("Tile/tile", Format("Tile_{0}_Card", type)));
}

void ButtonObjectCard::SetCity(const std::string& cityType) {
    const ConfigCity& cities = ConfigCity::Instance();
    Show(HelperWord::GetNameCity(cityType),
         ManagerTexture::Instance().GetPlistSprite(cities.GetImagePath(cityType),
                                                   cities.GetImageName(cityType, "") + "_Card"));
}

void ButtonObjectCard::SetUnit(const std::string& unitType) {
    Show(HelperWord::GetNameUnit(unitType), GetUnitCard(unitType));
}

void ButtonObjectCard::SetMagic(SPELL_MAGIC magic) { Show(HelperWord::GetNameSpell(magic), GetMagicCard(magic)); }

ButtonItemCard& ButtonItemCard::Create(Node& list) { return CreateEditorCard<ButtonItemCard>("ButtonItemCard", list); }

void ButtonItemCard::SetItemData(const ItemConfig& item) {
    Show(HelperWord::GetNameItem(item.ItemType), GetItemPicture(item));
    Get<Image>().SetSkin(Format("Card{0}", item.Level + 1));
}

ButtonEditorSpell& ButtonEditorSpell::Create(Node& list) {
    return CreateEditorCard<ButtonEditorSpell>("ButtonEditorSpell", list);
}

void ButtonEditorSpell::SetSpell(SPELL_ACTIVE spell) {
    ShowSpell(HelperWord::GetNameSpell(spell), GetSpellIcon(spell), "bg_jineng_yuan2");
}

void ButtonEditorSpell::SetSpell(SPELL_PASSIVE spell) {
    ShowSpell(HelperWord::GetNameSpell(spell), GetSpellIcon(spell), "bg_jineng_fang2");
}

void ButtonEditorSpell::SetSpell(SPELL_AURA spell) {
    ShowSpell(HelperWord::GetNameSpell(spell), GetSpellIcon(spell), "bg_jineng_fang2");
}

void ButtonEditorSpell::SetSpell(SPELL_ATTRIBUTE spell) {
    ShowSpell(HelperWord::GetNameSpell(spell), GetSpellIcon(spell), "bg_jineng_liubian2");
}

std::string ButtonEditorSpell::Describe(SPELL_ACTIVE spell) { return HelperWord::GetInfoSpell(spell, 0, true); }
std::string ButtonEditorSpell::Describe(SPELL_PASSIVE spell) { return HelperWord::GetInfoSpell(spell, 0); }
std::string ButtonEditorSpell::Describe(SPELL_AURA spell) { return HelperWord::GetInfoSpell(spell, 0); }
std::string ButtonEditorSpell::Describe(SPELL_ATTRIBUTE spell) { return HelperWord::GetInfoSpell(spell, 0); }

void ButtonEditorSpell::ShowSpell(const std::string& name, const Sprite* icon, std::string_view frame) {
    Show(name, icon);
    Get<Image>("Frame").SetSprite("UI/Card", frame);
}

void ButtonEditorSpell::Explain(const std::string& description) {
    Get<BaseButton>().OnAddMouseOverInfo(Get<Text>("Text").GetText(), description, UI_DIRECTION::Top);
}

void ButtonEditorSpell::ClearSlot() {
    SetEmpty();
    Get<Image>("Frame").SetSprite(nullptr);
    Get<BaseButton>().MouseOverFunc = {};
}
