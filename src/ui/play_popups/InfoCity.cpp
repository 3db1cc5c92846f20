#include "ui/play_popups/InfoCity.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "objects/BaseCity.h"
#include "objects/ConfigCity.h"
#include "ui/common/BaseButton.h"
#include "ui/play/NodeAttributeList.h"
#include "ui/play/NodeEcoCity.h"
#include "ui/play/NodeFace.h"

namespace {

const RegisterPopUp<InfoCity> REGISTER_INFO_CITY;

}  // namespace

InfoCity::InfoCity()
    : BaseUIPopUp(NAME, "ScenePlay/InfoCity"),
      m_Face(CreateView<NodeFace>(Child("NodeFace"))),
      m_Attributes(CreateView<NodeAttributeList>(Child("Image (3)"))) {
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
}

void InfoCity::SetData(BaseCity& city) {
    const CityGameInfo& info = city.Info();
    SetText("Image (2)/Text", HelperWord::GetNameCity(info.CityType));
    m_Face.SetObject(city);
    m_Face.UpdateView();
    m_Attributes.Show(city);

    const std::optional<std::string> text = info.IsBuilding ? std::nullopt : HelperWord::GetInfoCity(info.CityType);
    Child("Panel (1)/Image_Text").SetActive(text.has_value());
    SetText("Panel (1)/Image_Text/Text", text.value_or(""));
    Child("Panel (1)/Panel (2)").SetActive(info.IsBuilding);
    Child("Panel (1)/Panel").SetActive(info.IsBuilding);
    if (info.IsBuilding) ShowCastle(city);
}

void InfoCity::ShowCastle(const BaseCity& castle) {
    int number = 0;
    for (const int yield : GetCastleYields(castle))
        SetText(Format("Panel (1)/Panel (2)/Image{0}/Text", ++number), ToText(yield));

    const std::vector<AreaCities> area = GetAreaCities(castle);
    for (std::size_t i = 0; i < ConfigCity::DIC_CITY_AREA_UI_IMAGE.size(); ++i) {
        const std::string tile = Format("Panel (1)/Panel/Image{0}", i + 1);
        Child(tile).SetActive(i < area.size());
        if (i >= area.size()) continue;
        Get<Image>(tile + "/Icon").SetSprite(area[i].Picture);
        SetText(tile + "/Name", HelperWord::GetNameCity(area[i].CityType));
        SetText(tile + "/Text", area[i].Held);
    }
}
