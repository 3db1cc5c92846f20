#include "ui/play_popups/Teach.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "engine/widgets/Image.h"
#include "progress/ManagerTeach.h"
#include "ui/common/BaseButton.h"

namespace {

constexpr int MAX_PAGES = 4;

const RegisterPopUp<Teach> REGISTER_TEACH;

}  // namespace

Teach::Teach() : BaseUIPopUp(NAME, "ScenePlay/Teach") {
    Get<BaseButton>("Image/Button").OnClick = [this] { Close(); };
    Get<BaseButton>("Image/Button (1)").OnClick = [this] { ShowPage(m_Index + 1); };
    Get<BaseButton>("Image/Button (2)").OnClick = [this] { ShowPage(m_Index - 1); };
}

void Teach::SetTeach(TEACH_ACTION action) {
    m_Config = &ConfigTeach::GetConfig(action);
    SetText("Image/Text", HelperWord::GetNameTeach(action));
    ShowPage(0);
}

void Teach::ShowPage(int page) {
    m_Index = page;
    const auto pages = std::ssize(m_Config->ArrayImage);
    SetText("Image/Text (1)", HelperWord::GetInfoTeach(m_Config->Action, page + 1));
    Child("Image/Button (1)").SetActive(page + 1 < pages);
    Child("Image/Button (2)").SetActive(page > 0);

    const Sprite* picture = ManagerTexture::Instance().GetSprite(
        Format("Image/{0}/{1}", HelperWord::IsChinese() ? "TeachCN" : "Teach", m_Config->ArrayImage[page]));
    Get<Image>("Image/Image").SetSprite(picture);

    for (int dot = 0; dot < MAX_PAGES; ++dot) {
        Node& node = Child(Format("Image/Panel/Image ({0})", dot));
        node.SetActive(dot < pages);
        node.Get<Image>().SetSprite("UI/Game", dot == page ? "dian_jiaocheng1" : "dian_jiaocheng2");
    }
}
