#include "ui/editor/triggers/TriggerScreens.h"

#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Text.h"
#include "objects/ConfigItem.h"
#include "ui/editor/Cards.h"
#include "ui/editor/triggers/TriggerForm.h"
#include "ui/editor_popups/pickers/Pickers.h"

namespace {

template <class Record, class... Kinds>
concept RecordOfKind = (std::is_same_v<Record, Kinds> || ...);

// ---- Conditions ----

struct EditorSceneTriggerTurn final : TriggerForm {
    EditorSceneTriggerTurn(Node& parent, RecordOfKind<TriggerConditionTurnStart, TriggerConditionTurnEnd> auto& info)
        : TriggerForm(parent) {
        AddNumber("TURN", info.Turn);
        AddColors("PLAYERS", info);
    }
};

struct EditorSceneTriggerUnitDie final : TriggerForm {
    EditorSceneTriggerUnitDie(Node& parent, TriggerConditionUnitDie& info) : TriggerForm(parent) {
        AddUnit("UNIT", info.UnitType);
        AddColors("OWNERS", info);
    }
};

struct EditorSceneTriggerCaptureCity final : TriggerForm {
    EditorSceneTriggerCaptureCity(Node& parent, TriggerConditionCaptureCity& info) : TriggerForm(parent) {
        AddColors("CAPTORS", info);
        AddArea(info.ListTile, true);
    }
};

struct EditorSceneTriggerMoveUnit final : TriggerForm {
    EditorSceneTriggerMoveUnit(Node& parent, TriggerConditionMoveUnit& info) : TriggerForm(parent) {
        AddNote("ONLYPLAYER");
        AddUnitOrAny(info.UnitType, info.NoNeedUnit);
        AddColors("OWNERS", info);
        AddArea(info.ListTile, false);
    }
};

struct EditorSceneTriggerLevelUnit final : TriggerForm {
    EditorSceneTriggerLevelUnit(Node& parent, TriggerConditionLevelUnit& info) : TriggerForm(parent) {
        AddUnitOrAny(info.UnitType, info.NoNeedUnit);
        AddColors("OWNERS", info);
        AddNumber("UNITLEVEL", info.Level);
    }
};

// ---- For a condition and for the effect that brings it about ----

struct EditorSceneTriggerAlert final : TriggerForm {
    EditorSceneTriggerAlert(Node& parent, RecordOfKind<TriggerConditionAlert, TriggerEffectAlert> auto& info)
        : TriggerForm(parent) {
        AddStepper("ALERTNUMBER", info.Index, 1);
    }
};

struct EditorSceneTriggerNumber final : TriggerForm {
    EditorSceneTriggerNumber(Node& parent, TriggerConditionNumber& info) : TriggerForm(parent) {
        AddName("COUNTERNAME", info.Name);
        AddOptions("COMPARE", 3,
                   {Flag(TriggerWord("LARGE"), info.IsLarge), Flag(TriggerWord("SAME"), info.IsSame),
                    Flag(TriggerWord("SMALL"), info.IsSmall)});
        AddNumber("NUMBER", info.Number);
    }

    EditorSceneTriggerNumber(Node& parent, TriggerEffectChangeNumber& info) : TriggerForm(parent) {
        const auto only = [&info](std::string_view word, bool& flag) {
            const auto choose = [&info, &flag] {
                info.IsSet = info.IsAdd = info.IsMinus = false;
                flag = true;
            };
            return Option{TriggerWord(word), [&flag] { return flag; }, choose};
        };
        AddName("COUNTERNAME", info.Name);
        AddOptions("CHANGE", 3, {only("SET", info.IsSet), only("ADD", info.IsAdd), only("MINUS", info.IsMinus)});
        AddNumber("NUMBER", info.Number);
    }
};

// ---- Effects ----

struct EditorSceneTriggerDialog final : TriggerForm {
    EditorSceneTriggerDialog(Node& parent, TriggerEffectDialog& info) : TriggerForm(parent) {
        AddUnit("SPEAKER", info.UnitType);
        AddColor("OWNER", info.Color);
        AddSwitch("EFFECT_MOVECAMERA", info.NeedCamera);
        AddWords(info.DicWord, 4);
    }
};

struct EditorSceneTriggerIntroduction final : TriggerForm {
    EditorSceneTriggerIntroduction(Node& parent, TriggerEffectIntroduction& info) : TriggerForm(parent) {
        AddWords(info.DicWord, 3);
    }
};

struct EditorSceneTriggerTurnTrigger final : TriggerForm {
    EditorSceneTriggerTurnTrigger(Node& parent, TriggerEffectTurnTrigger& info) : TriggerForm(parent) {
        AddName("TRIGGERNAME", info.Name);
        AddSwitch("SWITCHTO", info.IsOn);
    }
};

struct EditorSceneTriggerCompleteTask final : TriggerForm {
    EditorSceneTriggerCompleteTask(Node& parent, TriggerEffectCompleteTask& info) : TriggerForm(parent) {
        AddStepper("TASK", info.Index, 0);
    }
};

struct EditorSceneTriggerMoveCamera final : TriggerForm {
    EditorSceneTriggerMoveCamera(Node& parent, TriggerEffectMoveCamera& info) : TriggerForm(parent) {
        AddUnit("UNIT", info.UnitType);
        AddColor("OWNER", info.Color);
        AddArea(info.ListTile, true);
    }
};

struct EditorSceneTriggerAddResource final : TriggerForm {
    EditorSceneTriggerAddResource(Node& parent, TriggerEffectAddResource& info) : TriggerForm(parent) {
        using enum GAME_RESOURCE;
        std::vector<Option> resources;
        for (const GAME_RESOURCE resource : {Gold, Knowledge, Hammer, Mana})
            resources.push_back(Choice(HelperWord::GetNameResource(resource), info.Resource, resource));
        AddOptions("RESOURCE", 2, resources);
        AddNumber("AMOUNT", info.Number, {.ForEmpty = 0, .ForOther = 0});
        AddColors("PLAYERS", info, PLAYER_COLOR::Blue);
    }
};

struct EditorSceneTriggerAddItem final : TriggerForm {
    EditorSceneTriggerAddItem(Node& parent, TriggerEffectAddItem& info) : TriggerForm(parent) {
        Node& row = AddRow("Card", "ITEM");
        auto& card = CreateView<ButtonItemCard>(row.Child("Button"));
        card.SetAction([this, &info] {
            ManagerUI::Instance().StartPopUp<PickItemEditor>().SetData(info.Item, StoreIn<std::string>(info.Item),
                                                                       false, {}, false);
        });
        OnRedraw([&row, &card, &item = info.Item] {
            item.empty() ? card.SetEmpty() : card.SetItemData(ConfigItem::Instance().GetItemConfig(item));
            card.HideName();
            row.Get<Text>("Name").SetText(item.empty() ? "" : HelperWord::GetNameItem(item));
        });
        AddColors("PLAYERS", info, PLAYER_COLOR::Blue);
    }
};

struct EditorSceneTriggerCreateUnit final : TriggerForm {
    EditorSceneTriggerCreateUnit(Node& parent, TriggerEffectCreateUnit& info) : TriggerForm(parent) {
        using enum UNIT_AI_STATE;
        std::vector<Option> states;
        for (const UNIT_AI_STATE state : {None, Garrison, Wander, Search})
            states.push_back(Choice(Word("UI_WORD_EDITORSCENE_STATE_" + ToUpper(EnumName(state))), info.State, state));
        AddUnit("UNIT", info.UnitType);
        AddColor("OWNER", info.Color);
        AddNumber("AMOUNT", info.Amount, {.ForEmpty = 0, .ForOther = {}});
        AddOptions("AISTATE", 2, states);
        AddSwitch("EFFECT_MOVECAMERA", info.NeedCamera);
        AddArea(info.ListTile, false);
    }
};

struct EditorSceneTriggerChangeColor final : TriggerForm {
    EditorSceneTriggerChangeColor(Node& parent, TriggerEffectChangeColor& info) : TriggerForm(parent) {
        AddColor("COLOR1", info.Color1);
        AddColor("COLOR2", info.Color2);
        AddUnitOrAny(info.UnitType, info.NoNeedUnit);
        AddSwitch("HAVECITY", info.NeedCity);
        AddSwitch("HAVEAREA", info.NeedArea);
        AddArea(info.ListTile, false);
    }
};

struct EditorSceneTriggerChangeTile final : TriggerForm {
    EditorSceneTriggerChangeTile(Node& parent, TriggerEffectChangeTile& info) : TriggerForm(parent) {
        using enum TILE_TYPE;
        Node& row = AddRow("Tiles", "TERRAIN");
        int index = 0;
        for (const TILE_TYPE type :
             {Land, Forest, Hill, Mountain, Swamp, WaterShallow, WaterDeep, Reef, Road, Bridge}) {
            auto& card = CreateView<ButtonObjectCard>(row.Child(Format("List/ButtonObjectCard ({0})", index++)));
            card.SetTile(type);
            OnTap(card.GetNode(), [&info, type] { info.TileType = type; });
            OnRedraw([&card, &info, type] { card.SetSelect(info.TileType == type); });
        }
        AddSwitch("EFFECT_MOVECAMERA", info.NeedCamera);
        AddArea(info.ListTile, false);
    }
};

// Kept by the node that holds the screens, so that it outlasts each of them.
struct SpellDeleteMode final : Component {
    using Component::Component;
    static bool& Of(Node& holder) {
        auto* mode = holder.TryGet<SpellDeleteMode>();
        return (mode ? *mode : holder.Add<SpellDeleteMode>()).IsOn;
    }

    bool IsOn = false;
};

class EditorSceneTriggerChangeSpell final : public TriggerForm {
public:
    EditorSceneTriggerChangeSpell(Node& parent, TriggerEffectChangeSpell& info)
        : TriggerForm(parent), m_IsDeleteSpell(SpellDeleteMode::Of(parent)) {
        AddOptions("CHANGE", 2,
                   {Choice(TriggerWord("ADD"), info.IsAdd, true), Choice(TriggerWord("REMOVE"), info.IsAdd, false)});
        Node& row = AddRow("Spells", "");
        AddSlot(row.Child("ButtonActive"), info.SpellActive, &PickSpell::SetDataActive);
        AddSlot(row.Child("ButtonPassive"), info.SpellPassive, &PickSpell::SetDataPassive);
        AddSlot(row.Child("ButtonAura"), info.SpellAura, &PickSpell::SetDataAura);
        AddSlot(row.Child("ButtonAttribute"), info.SpellAttribute, &PickSpell::SetDataAttribute);
        AddUnit("UNITORALL", info.UnitType,
                [this, &info] { m_IsDeleteSpell ? info.UnitType.clear() : PickUnit(info.UnitType); });
        AddSwitch("DELETEMODE", m_IsDeleteSpell);
        AddColors("OWNERS", info);
        AddArea(info.ListTile, false);
    }

private:
    template <class Id>
    void AddSlot(Node& slot, std::optional<Id>& spell,
                 void (PickSpell::*offer)(const PickAction<Id>&, std::optional<Id>)) {
        auto& card = CreateView<ButtonEditorSpell>(slot);
        OnTap(slot, [this, &spell, offer] {
            if (m_IsDeleteSpell) return spell.reset();
            (ManagerUI::Instance().StartPopUp<PickSpell>().*offer)(StoreIn<Id>(spell), spell);
        });
        OnRedraw([&card, &spell] { spell ? card.SetSpell(*spell) : card.SetEmpty(); });
    }

    bool& m_IsDeleteSpell;
};

// A record gets the screen whose constructor takes it.
template <class... Screens>
struct ScreenChoice {
    template <class Record>
    static bool Create(Node& parent, Record& record) {
        return (CreateIfFitting<Screens>(parent, record) || ...);
    }

    template <class Screen, class Record>
    static bool CreateIfFitting(Node& parent, Record& record) {
        constexpr bool fits = std::is_constructible_v<Screen, Node&, Record&>;
        if constexpr (fits) CreateView<Screen>(parent, record);
        return fits;
    }
};

using AllTriggerScreens =
    ScreenChoice<EditorSceneTriggerTurn, EditorSceneTriggerUnitDie, EditorSceneTriggerCaptureCity,
                 EditorSceneTriggerMoveUnit, EditorSceneTriggerLevelUnit, EditorSceneTriggerAlert,
                 EditorSceneTriggerNumber, EditorSceneTriggerDialog, EditorSceneTriggerIntroduction,
                 EditorSceneTriggerTurnTrigger, EditorSceneTriggerCompleteTask, EditorSceneTriggerMoveCamera,
                 EditorSceneTriggerAddResource, EditorSceneTriggerAddItem, EditorSceneTriggerCreateUnit,
                 EditorSceneTriggerChangeColor, EditorSceneTriggerChangeTile, EditorSceneTriggerChangeSpell>;

}  // namespace

bool CreateTriggerScreen(Node& parent, TriggerCondition& condition) {
    return std::visit([&](auto& record) { return AllTriggerScreens::Create(parent, record); }, condition);
}

bool CreateTriggerScreen(Node& parent, TriggerEffect& effect) {
    return std::visit([&](auto& record) { return AllTriggerScreens::Create(parent, record); }, effect);
}
