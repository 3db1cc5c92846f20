#pragma once

#include <functional>
#include <string>

#include "core/ManagerScene.h"
#include "engine/Routine.h"
#include "engine/templates/View.h"

// The controller of a scene, on the root that was built from "Scene/<name>". Its constructor is the scene's start.
// It runs the curtain, if the layout has one.
class SceneBase : public View {
public:
    using Action = std::function<void()>;

    explicit SceneBase(Node& root) : View(root) {}

    // Becomes the current scene behind a closed curtain, which opens a moment later.
    void StartScene(Action action = {});
    void PrepareScene();
    // Both do nothing while the curtain moves; without a curtain the action runs at once.
    void OnAnimationSceneStart(Action action = {});
    void OnAnimationSceneClose(Action action);
    bool IsInAnimation() const { return m_InAnimation; }
    // Whether all of it can be seen: no curtain hides it, and no loading.
    bool IsOpen() const { return m_OpenShare == 1; }

    // What the loading scene runs before it lets this scene open. It ends with `LoadingPer` at 100.
    virtual Routine InitialScene();

    int LoadingPer = 0;

protected:
    // The nearest node of that name in this scene.
    Node& Search(std::string_view name) const;

private:
    void MoveCurtain(bool closes, Action action);
    void PlaceCurtain(float openShare);

    bool m_InAnimation = false;
    float m_OpenShare = 1;
};

// In the scene's source file: `const RegisterScene<SceneMain> REGISTER_SCENE_MAIN("MainScene");`
template <class Scene>
struct RegisterScene {
    explicit RegisterScene(const std::string& name) {
        ManagerScene::Instance().Register(name, [](Node& root) -> SceneBase& { return root.Add<Scene>(); });
    }
};
