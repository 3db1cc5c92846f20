// The map's own table of cities.

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "ui/editor/Cards.h"
#include "ui/editor_popups/tables/MapTable.h"

namespace {

class DataCityEdit : public BaseRowEdit<CityDataConstant> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataCityEdit;

    static MapTable<Row> Table() {
        return {ConfigCity::Instance().GetDicCity(), &GameSetting::CityTable, &EditorControl::SetCityData,
                &Row::CityType};
    }

    DataCityEdit() : BaseRowEdit(NAME, Table()) {
        OnDraw([this, &card = CreateView<ButtonObjectCard>(Child("Card"))] { card.SetCity(m_Data.CityType); });

        using enum GAME_ATTRIBUTE;
        AddAttribute(Vision, 1);
        AddAttribute(Health, 1, &Row::IsHealth);
        for (const auto attribute : {Regenaration, DefendMelee, DefendRange})
            AddAttribute(attribute, 0, &Row::IsHealth);
        for (const auto attribute : {Population, Gold, Knowledge, Hammer, ManaReg, MagicLevel, CastleExpTurn})
            AddAttribute(attribute, 0);
        AddAttribute(RecruitNumber, 0, &Row::IsRecruit);
        AddAttribute(PopulationHero, 0);

        AddValue("Changes", Word("UI_WORD_EDITORSCENE_DATACITYEDIT_DMGSEND"), m_Data.DicAttributeChange, RateDamageSend,
                 0);
        AddValue("Changes", Word("UI_WORD_EDITORSCENE_DATACITYEDIT_DMGGET"), m_Data.DicAttributeChange, RateDamageGet,
                 -100);
        AddValue("Changes", Word("UI_WORD_EDITORSCENE_DATACITYEDIT_REG"), m_Data.DicAttributeChange, Regenaration, 0);
    }

private:
    void AddAttribute(GAME_ATTRIBUTE attribute, int minimum, bool Row::* isShown = nullptr) {
        Node& row =
            AddValue("Numbers", HelperWord::GetNameAttribute(attribute), m_Data.DicAttribute, attribute, minimum);
        if (isShown) OnDraw([this, &row, isShown] { row.SetActive(m_Data.*isShown); });
    }
};

class DataCityList : public BaseTableList<DataCityEdit> {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::DataCityList;

    DataCityList() : BaseTableList(NAME) {}

private:
    void ListRows() override {
        Node& list = Child("Own/List/Viewport/Content");
        list.DestroyChildren();
        for (const auto& [cityType, row] : *m_Table.Own()) {
            ButtonObjectCard& card = ButtonObjectCard::Create(list);
            card.SetCity(cityType);
            Tie(card.GetNode(), cityType);
        }
    }
};

const RegisterPopUp<DataCityList, DataCityEdit> CITY_TABLE_POPUPS;

}  // namespace
