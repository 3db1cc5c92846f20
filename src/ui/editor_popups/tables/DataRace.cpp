// The map's own table of races.

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "spells/ManagerSpellMagic.h"
#include "ui/editor/Cards.h"
#include "ui/editor_popups/pickers/Pickers.h"
#include "ui/editor_popups/tables/MapTable.h"
#include "ui/play/ObjectCreator.h"

namespace {

// On a node with the children "Icon" and "Text".
void ShowRaceBadge(Node& badge, const std::string& race, const std::string& picture) {
    badge.Get<Image>("Icon").SetSprite("UI/Common", ConfigRace::GetRaceImage(picture).Button1);
    badge.Get<Text>("Text").SetText(HelperWord::GetNameRace(race));
}

class DataRaceEdit : public BaseRowEdit<RaceDataConstant> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataRaceEdit;

    static MapTable<Row> Table() {
        return {ConfigRace::Instance().GetDicRace(), &GameSetting::RaceTable, &EditorControl::SetRaceData, &Row::Race};
    }

    DataRaceEdit() : BaseRowEdit(NAME, Table()) {
        OnDraw([this] { ShowRaceBadge(Child("Race"), m_Data.Race, m_Data.ImageRace); });
        TieDeleteMode("ButtonDelete", m_IsDelete);
        TieList("Hero", m_Data.ListHero, OnSelectHero, false);
        TieList("Unit", m_Data.ListUnit, OnSelectUnit, true);
        TieList("Magic", m_Data.ListMagic, OnSelectMagic, true);
        for (int danger = 0; auto& [castle, town] : m_Data.DefendUnit) {
            TieDefender(Format("Castle/Card{0}", danger), castle);
            TieDefender(Format("Town/Card{0}", danger++), town);
        }
        for (int tier = 0; tier < std::ssize(m_Data.NatureUnit); ++tier)
            for (std::size_t i = 0; i < CREATURES_PER_TIER; ++i)
                TieCreature(Format("Nature/Tier{0}/Card{1}", tier, i), m_Data.NatureUnit[tier], i);
    }

private:
    static constexpr std::size_t CREATURES_PER_TIER = 2;

    template <class T>
    using Picker = void (*)(const std::optional<T>& current, const PickAction<T>& action);

    static void PickUnit(bool isHero, const std::optional<std::string>& current,
                         const PickAction<std::string>& action) {
        std::vector<std::string> types;
        for (const auto& [unitType, row] : ConfigUnit::Instance().GetDicUnit())
            if (row.IsHero == isHero) types.push_back(unitType);
        ManagerUI::Instance().StartPopUp<PickObjectImage>().SetDataUnit(types, action, current);
    }

    static void OnSelectHero(const std::optional<std::string>& current, const PickAction<std::string>& action) {
        PickUnit(true, current, action);
    }

    static void OnSelectUnit(const std::optional<std::string>& current, const PickAction<std::string>& action) {
        PickUnit(false, current, action);
    }

    static void OnSelectMagic(const std::optional<SPELL_MAGIC>& current, const PickAction<SPELL_MAGIC>& action) {
        std::vector<SPELL_MAGIC> magics;
        for (const auto* magic : ManagerSpellMagic::Instance().GetDicSpell()) magics.push_back(magic->Id());
        ManagerUI::Instance().StartPopUp<PickObjectImage>().SetDataMagic(magics, action, current);
    }

    static int UnlockLevel(SPELL_MAGIC magic) { return ManagerSpellMagic::Instance().GetInfo(magic).UnlockLevel; }
    static int UnlockLevel(const std::string& unitType) {
        return ConfigUnit::Instance().GetUnitConstantData(unitType).UnlockLevel;
    }

    static void Fill(ButtonObjectCard& card, SPELL_MAGIC magic) { card.SetMagic(magic); }
    static void Fill(ButtonObjectCard& card, const std::string& unitType) {
        unitType.empty() ? card.SetEmpty() : card.SetUnit(unitType);
    }

    // ---- Heroes, units and magic ----

    template <class T>
    void TieList(const std::string& area, std::vector<T>& list, Picker<T> pick, bool isLimited) {
        ButtonObjectCard& add = CreateView<ButtonObjectCard>(Child(area + "/Add"));
        add.SetEmpty();
        add.SetAction([this, &list, pick, isLimited] {
            if (isLimited && std::ssize(list) >= ObjectCreator::CARD_COUNT)
                return ManagerUI::Instance().StartTips(Word("UI_WORD_EDITORSCENE_DATARACEEDIT_TOOMANY"));
            pick({}, PutInOrder(list, list.size()));
        });

        OnDraw([this, &cards = Child(area + "/List/Viewport/Content"), &list, pick] {
            cards.DestroyChildren();
            for (std::size_t i = 0; i < list.size(); ++i) {
                ButtonObjectCard& card = ButtonObjectCard::Create(cards);
                card.GetNode().Name = ToText(list[i]);
                Fill(card, list[i]);
                card.SetAction(
                    [this, &list, pick, i] { m_IsDelete ? Remove(list, i) : pick(list[i], PutInOrder(list, i)); });
            }
        });
    }

    // An index past the end appends.
    template <class T>
    static void Put(std::vector<T>& list, std::size_t index, const T& entry) {
        (index < list.size() ? list[index] : list.emplace_back()) = entry;
    }

    template <class T>
    PickAction<T> PutInOrder(std::vector<T>& list, std::size_t index) {
        return Redrawing([&list, index](const T& entry) {
            Put(list, index, entry);
            std::ranges::stable_sort(list, {}, [](const T& listed) { return UnlockLevel(listed); });
        });
    }

    void Remove(auto& list, std::size_t index) {
        if (index < list.size()) list.erase(list.begin() + static_cast<std::ptrdiff_t>(index));
        UpdateView();
    }

    // ---- The neutral side ----

    void TieDefender(const std::string& path, std::string& unitType) {
        ButtonObjectCard& card = CreateView<ButtonObjectCard>(Child(path));
        card.SetAction([this, &unitType] {
            if (m_IsDelete) return ManagerUI::Instance().StartTips(Word("UI_WORD_EDITORSCENE_DATARACEEDIT_NODELETE"));
            OnSelectUnit(unitType.empty() ? std::nullopt : std::optional(unitType),
                         Redrawing([&unitType](const std::string& picked) { unitType = picked; }));
        });
        OnDraw([&card, &unitType] { Fill(card, unitType); });
    }

    void TieCreature(const std::string& path, std::vector<std::string>& tier, std::size_t index) {
        ButtonObjectCard& card = CreateView<ButtonObjectCard>(Child(path));
        const auto current = [&tier, index] { return index < tier.size() ? std::optional(tier[index]) : std::nullopt; };
        card.SetAction([this, &tier, index, current] {
            if (m_IsDelete) return Remove(tier, index);
            OnSelectUnit(current(), Redrawing([&tier, index](const std::string& picked) { Put(tier, index, picked); }));
        });
        OnDraw([&card, current] { Fill(card, current().value_or("")); });
    }

    bool m_IsDelete = false;
};

// The editor gives a map's table every packaged race, so each button has its row.
class DataRaceList : public BaseTableList<DataRaceEdit> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataRaceList;

    DataRaceList() : BaseTableList(NAME) {}

private:
    void ListRows() override {
        for (const std::string& race : ConfigRace::LIST_RACE_UNIT) {
            Node& button = Child("Own/" + race);
            ShowRaceBadge(button, race, race);
            Tie(button, race);
        }
    }
};

const RegisterPopUp<DataRaceList, DataRaceEdit> RACE_TABLE_POPUPS;

}  // namespace
