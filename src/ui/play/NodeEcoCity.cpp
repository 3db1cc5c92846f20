/*
 * Gathers a castle's yields and the cities in its area, and draws both as one line of the economy
 * overview. GetCastleYields and GetAreaCities only collect data and can be used without the node.
 * SetCity matches their results to numbered nodes by position, so the order of the values and of
 * the node names has to agree.
 */
#include "ui/play/NodeEcoCity.h"

#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/ConfigCity.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Excerpt.h"
#include "ui/play/PlayPictures.h"
#include "ui/play_popups/UpgradeExpCity.h"

namespace {

// Same order as GetCastleYields, not the order of the node numbers: knowledge, at index 3, goes to
// "Image (5)" and hammer, at index 4, to "Image (4)".
constexpr std::array YIELDS{"Image", "Image (2)", "Image (3)", "Image (5)", "Image (4)", "Image (6)"};
constexpr std::size_t AREA_SLOTS = 8;

}  // namespace

std::vector<AreaCities> GetAreaCities(const BaseCity& castle) {
    std::vector<AreaCities> list;
    const MapGameCastleArea::CitiesByType* area = CurrentMap().CastleArea().GetDicCity(castle.GetRowCol());
    if (!area) return list;
    // The order of this table is the order of the slots on the screen.
    for (const auto& [cityType, picture] : ConfigCity::DIC_CITY_AREA_UI_IMAGE) {
        const std::vector<BaseCity*> cities = area->GetOr(cityType);
        // A type that does not occur in the area gets no entry, rather than "0/0".
        if (cities.empty()) continue;
        const auto held = std::ranges::count(cities, castle.PlayerIndex(), &BaseCity::PlayerIndex);
        list.push_back({cityType, ManagerTexture::Instance().GetPlistSprite("UI/Game", picture),
                        Format("{0}/{1}", held, cities.size())});
    }
    return list;
}

// The first two are attributes of the castle; the other four come from its computed income, with
// the fraction dropped, so 7.9 gold shows as 7.
std::array<int, 6> GetCastleYields(const BaseCity& castle) {
    const Income income = ConfigPrice::Instance().GetIncomeCastle(castle);
    return {castle.GetAttribute(GAME_ATTRIBUTE::Population),
            castle.GetAttribute(GAME_ATTRIBUTE::CastleExpTurn),
            TruncateToInt(income.Gold),
            TruncateToInt(income.Knowledge),
            TruncateToInt(income.Hammer),
            TruncateToInt(income.Mana)};
}

void NodeEcoCity::SetCity(BaseCity& castle) {
    // The button keeps a reference to the castle, which must therefore live until the button is
    // gone or another castle is set.
    Get<BaseButton>("Button").OnClick = [&castle] {
        ManagerUI::Instance().StartPopUp<UpgradeExpCity>().SetData(castle);
    };
    Get<Image>("Button/Image").SetSprite(GetCityPicture(castle));
    SetText("Button/Text", ToText(castle.DataVariable().Level));
    ShowExcerpt(Get<Text>("Button/Text (1)"), castle.ObjectName());

    const std::array<int, 6> yields = GetCastleYields(castle);
    for (std::size_t i = 0; i < yields.size(); ++i) SetText(Format("{0}/Text", YIELDS[i]), ToText(yields[i]));

    const std::vector<AreaCities> area = GetAreaCities(castle);
    // The slots are "Image (7)" to "Image (14)". Those beyond the list are hidden, and types
    // beyond the eighth are not shown.
    for (std::size_t i = 0; i < AREA_SLOTS; ++i) {
        const std::string slot = Format("Panel/Image ({0})", i + 7);
        Child(slot).SetActive(i < area.size());
        if (i >= area.size()) continue;
        Get<Image>(slot + "/Image").SetSprite(area[i].Picture);
        SetText(slot + "/Text (1)", area[i].Held);
    }
}
