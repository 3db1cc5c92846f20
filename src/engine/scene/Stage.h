#pragma once

#include <memory>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/scene/Node.h"

class Camera;
class Painter;

// All nodes there are: the open scenes, and what outlasts them. It updates, lays out and draws them,
// the world first and then the canvases.
class Stage : public BaseSingleton<Stage> {
public:
    // The parent of the scenes. Destroying a scene's node unloads it.
    Node& Root() { return m_Root; }
    // Where nodes without a parent go. There always is one.
    Node& ActiveScene();
    void SetActiveScene(Node& root) { m_ActiveScene = &root; }
    void RemoveScenes();
    // What is below this node survives changes of scene.
    Node& Persistent();
    // Like a node's; the active scene is searched first.
    Node* Search(std::string_view path);
    // Removes the persistent nodes too.
    void Clear();

    // The frontmost node of the interface that catches the pointer at this pixel.
    Node* HitTest(Vector2 screen);
    // Whether a click in its middle would reach it.
    bool IsInReach(const Node& node);

    void Update(float dt);
    void FreeDestroyed() { m_Destroyed.clear(); }
    void FitScreen();
    void SettleLayout() {
        if (!m_DirtyLayouts.empty() && !m_IsSettling) ArrangeDirty();
    }
    void Draw(Painter& painter);

    Handle<Camera> MainCamera;

private:
    friend class Canvas;
    friend class Component;
    friend class Node;

    struct WorldItem {
        float Z;
        float Alpha;
        Drawable* What;
        Affine ToScreen;
    };

    void AddUpdate(Component& component) { m_Updates.emplace_back(&component); }
    void AddCanvas(Canvas& canvas);
    void AddDirtyLayout(Node& node) { m_DirtyLayouts.emplace_back(&node); }
    void Bury(std::unique_ptr<Node> node) { m_Destroyed.push_back(std::move(node)); }
    bool IsSettling() const { return m_IsSettling; }
    void ArrangeDirty();

    // Back to front.
    std::vector<Canvas*> ShownCanvases();
    void CollectWorld(const Node& parent, const Affine& toScreen, float z, float alpha, const Rect& screen);
    static void DrawInterface(Painter& painter, const Node& node, const Affine& toScreen, float alpha,
                              const Rect& clip);
    static void DrawOne(Painter& painter, Drawable& drawable, const Affine& toScreen, float alpha);
    static Node* HitTest(Node& node, const Affine& toScreen, Vector2 screen);

    Node m_Root{""};
    Handle<Node> m_Persistent;
    Handle<Node> m_ActiveScene;
    std::vector<Handle<Component>> m_Updates;
    std::vector<Handle<Canvas>> m_Canvases;
    std::vector<Handle<Node>> m_DirtyLayouts;
    std::vector<std::unique_ptr<Node>> m_Destroyed;
    std::vector<WorldItem> m_WorldItems;  // kept for its memory
    bool m_IsSettling = false;
};
