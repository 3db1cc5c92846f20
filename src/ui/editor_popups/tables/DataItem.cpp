// The map's own table of items.

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/TextKey.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "ui/common/BaseButton.h"
#include "ui/editor/Cards.h"
#include "ui/editor_popups/map/WordEdit.h"
#include "ui/editor_popups/pickers/Pickers.h"
#include "ui/editor_popups/tables/MapTable.h"

namespace {

class DataItemEdit : public BaseRowEdit<ItemConfig> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataItemEdit;

    static MapTable<Row> Table() {
        return {ConfigItem::Instance().GetDicItem(), &GameSetting::ItemTable, &EditorControl::SetItemData,
                &Row::ItemType};
    }

    DataItemEdit() : BaseRowEdit(NAME, Table()) {
        TieLook();
        TieKind();

        TieDeleteMode("Normal/ButtonDelete", m_IsDeleteNormal);
        TieSpell("Normal/Passive", m_Data.SpellPassive, m_IsDeleteNormal);
        TieSpell("Normal/Aura", m_Data.SpellAura, m_IsDeleteNormal);
        AddBonuses("Normal/List/Viewport/Content", m_Data.DicAttribute);

        TieMembers();
        TieDeleteMode("Set/ButtonDelete", m_IsDeleteSetSpell);
        TieSpell("Set/Passive", m_Data.SpellPassiveSet, m_IsDeleteSetSpell);
        TieSpell("Set/Aura", m_Data.SpellAuraSet, m_IsDeleteSetSpell);
        AddBonuses("Set/List/Viewport/Content", m_Data.DicAttributeSet);
    }

private:
    static constexpr std::size_t SET_SLOTS = 4;

    static void PickItem(const std::string& current, bool isBaseList, PickAction<std::string> action) {
        ManagerUI::Instance().StartPopUp<PickItemEditor>().SetData(current, std::move(action), false, {}, isBaseList);
    }

    void TieLook() {
        ButtonItemCard& card = CreateView<ButtonItemCard>(Child("Card"));
        card.HideName();
        card.SetAction([this] {
            PickItem(m_Data.DisplayImage, true,
                     Redrawing([this](const std::string& item) { m_Data.DisplayImage = item; }));
        });

        InputField& field = Get<InputField>("Name");
        const auto name = [this] { return NameOfRow(m_Data.DisplayName, "ITEM_NAME_{0}", m_Data.ItemType); };
        // A name that was only looked at stays the text table's, which is translated.
        field.OnEndEdit = Redrawing([this, name](const std::string& text) {
            if (!text.empty() && text != name()) m_Data.DisplayName = text;
        });
        OnDraw([this, &card, &field, name] {
            card.SetItemData(m_Data);
            field.SetText(name());
        });

        OnClick("ButtonInfo", [this] {
            ManagerUI::Instance().StartPopUp<WordEdit>().SetData(
                m_Data.DisplayInfo, [this](const std::string& text) { m_Data.DisplayInfo = text; });
        });
    }

    void TieKind() {
        for (const EQUIP_POSITION position : EnumValues<EQUIP_POSITION>())
            TieOption(Format("Position/{0}", position), m_Data.Position, position);
        for (int level = 0; level < std::ssize(ConfigItem::ITEM_PRICE); ++level)
            TieOption(Format("Level/Level{0}", level), m_Data.Level, level);
        AddSwitch(
            "Switches", "Drop", Word("UI_WORD_EDITORSCENE_DATAITEMEDIT_DROP"), [this] { return !m_Data.NoDrop; },
            [this] { m_Data.NoDrop = !m_Data.NoDrop; });
    }

    template <class T>
    void TieOption(const std::string& path, T& value, T option) {
        OnTap(Child(path), [&value, option] { value = option; });
        OnDraw([this, path, &value, option] { Get<BaseButton>(path).SetChosen(value == option); });
    }

    // An item lists only the bonuses that it gives.
    void AddBonuses(std::string_view list, AttributeMap& bonuses) {
        using enum GAME_ATTRIBUTE;
        // clang-format off
        static constexpr GAME_ATTRIBUTE LIST_ATTR[] = {
            Attack, Heal, RateHealSend, RateDamageSend, RateCrit, RateCritDamage, RateIncreaseAttack, RateIncreaseSkill,
            RateResistIgnore, MovePoint, Vision, Health, Regenaration, DefendMelee, DefendRange, RateDamageGet,
            RateResistPhysic, RateResistMagic, RateResistSeige, RateResistAttack, RateResistSkill, RateResistMelee,
            RateResistRange, RateHealGet, AttackRangeMax, AttackTime, RateDamageCity, SpellLevel, CoolDownReduce,
            Morale, MoraleReg, ExpAttack, BoolIgnoreMorale, BoolNoHeal, BoolNoHpReg, BoolIgnoreZoc, BoolAttackMove,
            BoolFlyVision};
        // clang-format on
        for (const GAME_ATTRIBUTE attribute : LIST_ATTR) {
            const auto set = [&bonuses, attribute](int value) {
                if (value == 0)
                    bonuses.erase(attribute);
                else
                    bonuses.Set(attribute, value);
            };
            AddNumber(
                list, EnumName(attribute), HelperWord::GetNameAttribute(attribute),
                [&bonuses, attribute] { return bonuses.GetOr(attribute); }, set);
        }
    }

    template <class Id>
    void TieSpell(std::string_view path, std::optional<Id>& spell, const bool& isDelete) {
        ButtonEditorSpell& slot = CreateView<ButtonEditorSpell>(Child(path));
        slot.SetAction([this, &spell, &isDelete] {
            if (!isDelete) return PickSpell::Open<Id>(Redrawing([&spell](Id picked) { spell = picked; }), spell);
            spell.reset();
            UpdateView();
        });
        OnDraw([&slot, &spell] { slot.SetSlot(spell); });
    }

    void TieMembers() {
        TieDeleteMode("Set/ButtonDeleteMember", m_IsDeleteSet);
        for (std::size_t i = 0; i < SET_SLOTS; ++i) {
            ButtonItemCard& card = CreateView<ButtonItemCard>(Child(Format("Set/Member{0}", i)));
            card.SetAction([this, i] { OnTapSetItem(i); });
            OnDraw([this, &card, i] {
                card.Get<Image>().SetSkin("Card1");
                if (i >= m_Data.ListSet.size()) return card.SetEmpty();
                card.SetItemData(ConfigItem::Instance().GetItemConfig(m_Data.ListSet[i]));
            });
        }
    }

    void OnTapSetItem(std::size_t index) {
        std::vector<std::string>& members = m_Data.ListSet;
        if (index >= members.size())
            return PickItem("", false, Redrawing([&members](const std::string& item) { members.push_back(item); }));
        if (!m_IsDeleteSet) {
            return PickItem(members[index], false,
                            Redrawing([&members, index](const std::string& item) { members[index] = item; }));
        }
        members.erase(members.begin() + static_cast<std::ptrdiff_t>(index));
        UpdateView();
    }

    bool m_IsDeleteNormal = false;
    bool m_IsDeleteSet = false;
    bool m_IsDeleteSetSpell = false;
};

class DataItemList : public BaseTableList<DataItemEdit> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataItemList;

    DataItemList() : BaseTableList(NAME) { AllowCustomRows(ConfigItem::CreateCustomItemData); }

private:
    void ListRows() override {
        Node& list = Child("Own/List/Viewport/Content");
        list.DestroyChildren();
        for (const auto& [itemType, row] : *m_Table.Own()) {
            ButtonItemCard& card = ButtonItemCard::Create(list);
            card.SetItemData(row);
            Tie(card.GetNode(), itemType);
        }
    }
};

const RegisterPopUp<DataItemList, DataItemEdit> ITEM_TABLE_POPUPS;

}  // namespace
