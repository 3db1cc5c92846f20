#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"

class Node;
class SceneBase;

// Changes scenes, and knows which one is running. Without the screens only the name changes.
class ManagerScene : public BaseSingleton<ManagerScene> {
public:
    // Puts the controller on the root of a scene that has just been built from "Scene/<name>".
    using Creator = std::function<SceneBase&(Node& root)>;
    void Register(const std::string& name, Creator creator) { m_Creators[name] = std::move(creator); }
    const std::map<std::string, Creator>& Scenes() const { return m_Creators; }

    // Closes the curtain, then loads `next`; "PlayScene" and "EditorScene" by way of the loading scene.
    // False, with nothing changed, while a curtain moves or if there is no such scene (a tip says so).
    bool LoadScene(const std::string& next);
    // Builds a scene beside those that are open and makes it the active one.
    SceneBase& AddScene(const std::string& name);
    // Null while none is running.
    SceneBase* CurrentScene() const;
    void SetCurrentScene(SceneBase& scene);

    std::string NextScene;         // what the loading scene is to open
    std::string CurrentSceneName;  // from the moment it is asked for

private:
    void ReplaceScenes(const std::string& name);

    std::map<std::string, Creator> m_Creators;
    Handle<SceneBase> m_CurrentScene;
};
