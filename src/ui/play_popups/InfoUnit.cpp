#include "core/CreatorPopUp.h"
#include "engine/widgets/ScrollView.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAura.h"
#include "ui/play/NodeBuff.h"
#include "ui/play/NodeSpell.h"
#include "ui/play_popups/BaseUnitSheet.h"

namespace {

// A unit's skills and the buffs that lie on it.
class InfoUnit : public BaseUnitSheet {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::InfoUnit;

    InfoUnit() : BaseUnitSheet(NAME, "ScenePlay/InfoUnit") {}

    void SetData(BaseUnit& unit) override {
        BaseUnitSheet::SetData(unit);
        ListSpells(unit, ClearList("Scroll View"));
        Node& buffs = ClearList("Scroll View (1)");
        for (const UnitGameBuff& buff : unit.DataVariable().BuffList) CreateView<NodeBuff>(buffs).SetBuff(buff, unit);
    }

private:
    Node& ClearList(std::string_view name) const {
        ScrollView& list = Get<ScrollView>(name);
        list.Content().DestroyChildren();
        list.ScrollToTop();
        return list.Content();
    }

    static void ListSpells(const BaseUnit& unit, Node& list) {
        const auto addRow = [&]() -> NodeSpell& {
            NodeSpell& row = CreateView<NodeSpell>(SPELL_LAYOUT::Encyclopedia, list);
            row.FillWidth();
            return row;
        };
        const UnitDataVariable& data = unit.DataVariable();
        const int level = unit.GetAttribute(GAME_ATTRIBUTE::SpellLevel);
        for (const GameSpellActive& spell : data.SpellActiveList) {
            if (!ManagerSpellActive::Instance().GetInfo(spell.SpellType).IsCommonSpell)
                addRow().SetSpell(spell.SpellType, level, unit);
        }
        for (const GameSpellAttribute& spell : data.SpellAttributeList)
            addRow().SetSpell(spell.SpellType, level, &unit);
        for (const GameSpellPassive& spell : data.SpellPassiveList) addRow().SetSpell(spell.SpellType, level, &unit);
        for (const GameSpellAura& spell : data.SpellAuraList)
            addRow().SetSpell(spell.SpellType, ManagerSpellAura::Instance().GetSpellLevel(spell, unit));
    }
};

const RegisterPopUp<InfoUnit> REGISTER_INFO_UNIT;

}  // namespace
