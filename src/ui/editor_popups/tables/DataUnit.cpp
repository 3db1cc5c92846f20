// The map's own table of units.

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/TextKey.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/widgets/InputField.h"
#include "ui/editor/Cards.h"
#include "ui/editor_popups/pickers/Pickers.h"
#include "ui/editor_popups/tables/MapTable.h"

namespace {

class DataUnitName : public BaseEditorPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataUnitName;

    DataUnitName() : BaseEditorPopUp(NAME) {}

    void SetData(const std::string& name, const std::string& info,
                 std::function<void(const std::string& name, const std::string& info)> action) {
        Get<InputField>("Name").SetText(name);
        Get<InputField>("Name").Focus();
        Get<InputField>("Info").SetText(info);
        OnClick("ButtonOk", [this, action = std::move(action)] {
            action(Get<InputField>("Name").GetText(), Get<InputField>("Info").GetText());
            Close();
        });
    }
};

class DataUnitEdit : public BaseRowEdit<UnitDataConstant> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataUnitEdit;

    static MapTable<Row> Table() {
        return {ConfigUnit::Instance().GetDicUnitBase(), &GameSetting::UnitTable, &EditorControl::SetUnitData,
                &Row::UnitType};
    }

    DataUnitEdit() : BaseRowEdit(NAME, Table()) {
        AddBasics();
        AddSwitches();
        AddNumbers();
        TieDeleteMode("Spells/ButtonDelete", m_IsDeleteSpell);
        TieSpells("Active", m_Data.SpellActiveList);
        TieSpells("Passive", m_Data.SpellPassiveList);
        TieSpells("Attribute", m_Data.SpellAttributeList);
        TieSpells("Aura", m_Data.SpellAuraList);
    }

private:
    static constexpr std::size_t SPELL_SLOTS = 5;
    static constexpr int MIN_SCALE = 50;  // percent

    static std::string Title(std::string_view name) {
        return Word("UI_WORD_EDITORSCENE_DATAUNITEDIT_" + ToUpper(name));
    }

    // ---- Look and name ----

    void AddBasics() {
        ButtonObjectCard& card = CreateView<ButtonObjectCard>(Child("Card"));
        card.HideName();
        card.SetAction([this] { OnTapImage(); });
        OnDraw([this, &card] {
            card.SetUnit(m_Data.DisplayMode);
            SetText("Name", NameOfRow(m_Data.DisplayName, "UNIT_NAME_{0}", m_Data.UnitType));
            Child("Hero").SetActive(m_Data.IsHero);
        });
        OnClick("ButtonName", [this] {
            ManagerUI::Instance().StartPopUp<DataUnitName>().SetData(
                m_Data.DisplayName, m_Data.DisplayInfo,
                Redrawing([this](const std::string& name, const std::string& info) {
                    m_Data.DisplayName = name;
                    m_Data.DisplayInfo = info;
                }));
        });

        AddFlag("Basics", "DisplayName", Title("DisplayName"), m_Data.NeedDisplayName);
        AddChoice("Basics", "Race", m_Data.Race, ConfigRace::LIST_RACE_UNIT, HelperWord::GetNameRace);
        AddChoice("Basics", "UnitKind", m_Data.UnitKind, EnumValues<UNIT_KIND>(), HelperWord::GetNameUnitKind);
        AddChoice("Basics", "AttackType", m_Data.AttackType, EnumValues<UNIT_ATTACK_TYPE>(),
                  HelperWord::GetNameAttackType);
        AddChoice("Basics", "DamageType", m_Data.DamageType, EnumValues<DAMAGE_TYPE>(), HelperWord::GetNameDamageType);
    }

    void OnTapImage() {
        if (!ConfigUnit::IsCustomUnit(m_Data.UnitType)) return ManagerUI::Instance().StartTips(Title("NoChangeImage"));
        const auto takeLook = [this](const std::string& unitType) {
            const Row& look = ConfigUnit::Instance().GetUnitConstantDataBase(unitType);
            m_Data.DisplayMode = unitType;
            m_Data.AnimationHurt = look.AnimationHurt;
            m_Data.AudioAttack = look.AudioAttack;
        };
        ManagerUI::Instance().StartPopUp<PickObjectImage>().SetDataUnit(
            ConfigUnit::Instance().GetAllUniqueImage(), Redrawing(takeLook),
            ConfigUnit::Instance().GetLook(m_Data.DisplayMode).UnitType);
    }

    // ---- Switches and numbers ----

    void AddFlag(std::string_view list, const std::string& name, const std::string& title, bool& flag) {
        AddSwitch(list, name, title, [&flag] { return flag; }, [&flag] { flag = !flag; });
    }

    template <class T>
    void AddChoice(std::string_view list, const std::string& name, T& value, std::vector<T> cycle, auto text) {
        AddCycle(
            list, name, Title(name), [&value, text] { return text(value); },
            [&value, cycle] { value = NextInCycle(cycle, value); });
    }

    void AddSwitches() {
        AddFlag("Switches", "IsAncient", Word("UNIT_BASIC_WORD_ACIENT"), m_Data.IsAncient);
        AddChoice("Switches", "UnlockLevel", m_Data.UnlockLevel, {0, 1, 2, 3}, [](int level) { return ToText(level); });
        AddChoice("Switches", "ItemDropType", m_Data.ItemDropType, EnumValues<ITEM_DROP_TYPE>(),
                  [](ITEM_DROP_TYPE type) { return Title(Format("Loot_{0}", type)); });
        AddChoice("Switches", "UpgradeHeroType", m_Data.UpgradeHeroType, EnumValues<UPGRADE_HERO_UNIT_TYPE>(),
                  [](UPGRADE_HERO_UNIT_TYPE type) { return Title(Format("Board_{0}", type)); });

        using enum GAME_ATTRIBUTE;
        for (const auto attribute : {BoolAttackMove, BoolMoveAttack, BoolAttackFly, BoolIgnoreZoc, BoolIgnoreMorale,
                                     BoolUnstoppable, BoolNoHpReg, BoolNoHeal, BoolNoMove}) {
            const auto isOn = [this, attribute] { return m_Data.GetAttribute(attribute) > 0; };
            const auto flip = [this, attribute] {
                m_Data.DicAttribute.Set(attribute, m_Data.GetAttribute(attribute) == 1 ? 0 : 1);
            };
            AddSwitch("Switches", EnumName(attribute), HelperWord::GetNameAttribute(attribute), isOn, flip);
        }
        AddFlag("Switches", "CanCapture", Title("CanCapture"), m_Data.CanCapture);
    }

    void AddNumbers() {
        using enum GAME_ATTRIBUTE;
        constexpr AttributeSet AT_LEAST_ONE{Price, Population, Vision, Health, AttackRangeMin, AttackRangeMax};
        for (const auto attribute :
             {Price,          Population,    Vision,         Health,           Regenaration,     Attack,
              Heal,           DefendMelee,   DefendRange,    RateResistPhysic, RateResistMagic,  RateResistSeige,
              MovePoint,      AttackTime,    AttackRangeMin, AttackRangeMax,   RateResistIgnore, RateCrit,
              RateCritDamage, CoolDownReduce}) {
            AddValue("Numbers", HelperWord::GetNameAttribute(attribute), m_Data.DicAttribute, attribute,
                     AT_LEAST_ONE.Contains(attribute) ? 1 : 0);
        }

        constexpr float SLACK = 0.001f;  // as a float, 0.53 is a little less than that
        AddNumber(
            "Numbers", "Scale", Title("Scale"), [this] { return TruncateToInt(m_Data.Scale * 100 + SLACK); },
            [this](int percent) { m_Data.Scale = static_cast<float>(std::max(percent, MIN_SCALE)) / 100; });
    }

    // ---- Spells ----

    template <class Id>
    void TieSpells(std::string_view panel, std::vector<Id>& spells) {
        for (std::size_t i = 0; i < SPELL_SLOTS; ++i) {
            ButtonEditorSpell& slot = CreateView<ButtonEditorSpell>(Child(Format("Spells/{0}/Slot{1}", panel, i)));
            slot.SetAction([this, &spells, i] { OnTapSpell(spells, i); });
            OnDraw([&slot, &spells, i] {
                slot.SetSlot(i < spells.size() ? std::optional(spells[i]) : std::nullopt);
                if (i > spells.size()) slot.Child("Add").SetActive(false);
            });
        }
    }

    template <class Id>
    void OnTapSpell(std::vector<Id>& spells, std::size_t index) {
        if (index > spells.size()) return;
        if (index == spells.size())
            return PickSpell::Open<Id>(Redrawing([&spells](Id spell) { spells.push_back(spell); }), {});
        if (!m_IsDeleteSpell)
            return PickSpell::Open<Id>(Redrawing([&spells, index](Id spell) { spells[index] = spell; }), spells[index]);
        spells.erase(spells.begin() + static_cast<std::ptrdiff_t>(index));
        UpdateView();
    }

    bool m_IsDeleteSpell = false;
};

class DataUnitList : public BaseTableList<DataUnitEdit> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataUnitList;

    DataUnitList() : BaseTableList(NAME) {
        AllowCustomRows([](const std::string& key) { return ConfigUnit::Instance().CreateCustomUnitData(key); });
    }

private:
    void ListRows() override {
        Node& custom = Child("Own/List/Viewport/Content/Custom");
        Node& others = Child("Own/List/Viewport/Content/Others");
        custom.DestroyChildren();
        others.DestroyChildren();
        for (const auto& [unitType, row] : *m_Table.Own()) {
            ButtonObjectCard& card = ButtonObjectCard::Create(ConfigUnit::IsCustomUnit(unitType) ? custom : others);
            card.SetUnit(unitType);
            Tie(card.GetNode(), unitType);
        }
    }
};

const RegisterPopUp<DataUnitList, DataUnitEdit, DataUnitName> UNIT_TABLE_POPUPS;

}  // namespace
