#include "core/SceneBase.h"
#include "ui/common/BaseButton.h"

namespace {

class SceneCredit : public SceneBase {
public:
    explicit SceneCredit(Node& root) : SceneBase(root) {
        StartScene();
        Search("ButtonBack").Get<BaseButton>().OnClick = [] { ManagerScene::Instance().LoadScene("MainScene"); };
    }
};

const RegisterScene<SceneCredit> REGISTER_SCENE_CREDIT("CreditScene");

}  // namespace
