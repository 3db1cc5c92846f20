#include "ui/play_popups/UpgradeHero.h"

#include <cmath>
#include <numbers>

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Palette.h"
#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "ui/common/BaseButton.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeAttributeList.h"
#include "ui/play/NodeFace.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/PlayPictures.h"
#include "ui/play_popups/Purchase.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ManagerUpgradeHero.h"

namespace {

constexpr int FIRST_SELECTED = 17;  // left of the centre
constexpr float LINK_WIDTH = 5;
constexpr Color LINK_COLOR = Color::Hex(0x6E659A);

// A main point shows its kind from afar, so that the player can steer towards it; any other once it is taken.
const Sprite* GetGround(const UpgradeUnitHeroPoint& point, bool isTaken) {
    constexpr const char* GROUNDS[] = {"_2", "_1", "_3"};  // attack, defence, special
    return ManagerTexture::Instance().GetSprite(
        Format("Image/UI_UpgradeExp/bg_yxjineng_{0}{1}{2}", GetUpgradePicture(point).Shape, point.IsMain ? "v" : "",
               point.IsMain || isTaken ? GROUNDS[static_cast<int>(point.Type)] : "_0"));
}

const RegisterPopUp<UpgradeHero> REGISTER_UPGRADE_HERO;

}  // namespace

UpgradeHero::UpgradeHero()
    : BaseUIPopUp(NAME, "ScenePlay/UpgradeHero"),
      m_Face(CreateView<NodeFace>(Child("NodeFace"))),
      m_Attributes(CreateView<NodeAttributeList>(Child("Image (8)"))),
      m_Info(CreateView<NodeInfoUpgrade>(Child("NodeItemInfoUpgrade"))) {
    Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
    Get<BaseButton>("Button").OnClick = [this] { OnTapRefresh(); };
    Get<BaseButton>("Button").OnAddMouseOverInfo(Word("UI_WORD_UPGRADEEXPUNIT_REFRESH_INFO"), UI_DIRECTION::Top);
    Get<BaseButton>("ImageNode/ButtonAdvisor")
        .OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_UNIT_UPGRADE_SPELL"), UI_DIRECTION::Left);
    m_Info.SetButtonInfo(0, Word("UI_WORD_UPGRADE"), GAME_RESOURCE::UnitPoint, [this] { OnUpgrade(); });

    for (const UpgradeUnitHeroPositionNode& place : ConfigUpgradeHero::Instance().GetPositionNodes()) {
        BaseButton& button = Slot(place.Index).Get<BaseButton>("Button");
        button.OnClick = [this, slot = place.Index] {
            m_Select = slot;
            UpdateView();
        };
        button.OnDoubleClick = [this] { OnUpgrade(); };
        for (const int neighbour : place.ListAround)
            if (neighbour > place.Index) AddLink(place.Index, neighbour);
    }
}

void UpgradeHero::SetData(BaseUnit& hero) {
    m_Unit = &hero;
    m_Select = FIRST_SELECTED;
    m_Face.SetObject(hero);
    UpdateView();
}

void UpgradeHero::UpdateView(const ViewParts&) {
    m_Face.UpdateView();
    m_Attributes.Show(*m_Unit);

    const int points = HelperUnit::GetRemainUpgradeExpPoint(*m_Unit);
    SetText("ImageNode/Text", ToText(points));
    for (int slot = 0; slot < HERO_BOARD_SLOTS; ++slot) ShowSlot(slot);
    for (const Link& link : m_ListLink)
        link.Line->Tint = IsTaken(link.From) && IsTaken(link.To) ? Palette::MARK : LINK_COLOR;

    const bool isOwn = IsInCharge(*m_Unit);
    m_Info.SetUpgradeUnitExp(m_Unit->DataVariable().UpgradeHeroPoint[m_Select], 1);
    m_Info.SetAffordable(points > 0);
    m_Info.SetButtonNumber(isOwn && IsInReach(m_Select) ? 1 : 0);
    Child("Button").SetActive(isOwn && ManagerLocalData::Instance().GetLocalSetting().AdOption);

    const std::optional<int> advice = ManagerAdvisor::Instance().GetNextCanUpgradeUnit(*m_Unit);
    PlaceAdvisorMark(Child("ImageNode/ButtonAdvisor"), advice && isOwn ? &Slot(*advice) : nullptr);
}

Node& UpgradeHero::Slot(int slot) const { return Child(Format("ImageNode/Image ({0})", slot + 1)); }

void UpgradeHero::AddLink(int from, int to) {
    const Vector2 start = Slot(from).LocalPosition().XY();
    const Vector2 way = Slot(to).LocalPosition().XY() - start;
    Node& line = Node::Create("Link", &Child("ImageNode/Links"));
    line.SetSize({std::hypot(way.x, way.y), LINK_WIDTH});
    line.SetRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    line.SetLocalPosition({start.x + way.x / 2, start.y + way.y / 2, 0});
    Image& image = line.Add<Image>();
    image.IsPlain = true;
    m_ListLink.push_back({from, to, &image});
}

bool UpgradeHero::IsTaken(int slot) const { return m_Unit->DataVariable().UpgradeHeroSelect[slot]; }

bool UpgradeHero::IsInReach(int slot) const {
    const std::vector<bool>& taken = m_Unit->DataVariable().UpgradeHeroSelect;
    return std::ranges::binary_search(ManagerUpgradeHero::Instance().GetCanBeUpgradePoint(taken), slot);
}

void UpgradeHero::ShowSlot(int slot) {
    const UpgradeUnitHeroPoint& point =
        ConfigUpgradeHero::Instance().GetUpgradePoint(m_Unit->DataVariable().UpgradeHeroPoint[slot]);
    const UpgradePicture picture = GetUpgradePicture(point);
    Node& node = Slot(slot);
    node.Get<Image>().SetSprite(GetGround(point, IsTaken(slot)));
    node.Get<Image>("Image").SetSprite(slot == m_Select ? picture.GetFrame("_xz2") : nullptr);

    Node& icon = node.Child("Button");
    icon.SetActive(IsTaken(slot) || IsInReach(slot));
    icon.Alpha = IsTaken(slot) ? 1 : 0.5f;
    icon.Get<Image>().SetSprite(picture.Icon);
    icon.Get<Image>().Filter = IsTaken(slot) ? FILTER::None : FILTER::Gray;
}

void UpgradeHero::OnUpgrade() {
    if (!IsInCharge(*m_Unit) || !IsInReach(m_Select) || !HelperUnit::CanUpgradeUnit(*m_Unit)) return;
    CurrentGame().Action.UpgradeUnitHero(*m_Unit, m_Select);
    ShowPurchase();
    UpdateView();
}

void UpgradeHero::OnTapRefresh() {
    CurrentGame().Action.ResetUpgradeUnitHero(*m_Unit);
    SetData(*m_Unit);
}
