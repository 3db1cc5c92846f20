#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Handle.h"
#include "engine/draw/Geometry.h"

class Canvas;
class Drawable;
class Node;

// Something a node does or shows. The node owns it; as an Owner it takes its timers and listeners with it.
class Component : public Owner {
public:
    explicit Component(Node& node) : m_Node(node) {}
    virtual ~Component() = default;

    Node& GetNode() const { return m_Node; }

    // Once a frame while the node is active in the scene, after `EnableUpdate`.
    virtual void OnUpdate(float /*dt*/) {}
    // The node or one of its ancestors has been hidden.
    virtual void OnDisable() {}
    // The node is being destroyed. It is still whole; the destructor runs later, before drawing.
    virtual void OnDestroy() {}
    // Places the children or sizes the node, while `Node::ArrangesItself` is set.
    virtual void OnLayout() {}

protected:
    void EnableUpdate();

private:
    Node& m_Node;
};

// One thing in a scene: a place, a rectangle around it, children, and components that give it a look and a behaviour.
// Below a canvas it is part of the interface, and its world position is a screen pixel from the lower left.
// Elsewhere it is part of the world, which the camera shows and z sorts. y always points up.
class Node final : public Owner {
public:
    // A new last child of `parent`; without one, of the active scene.
    static Node& Create(std::string name, Node* parent = nullptr);
    explicit Node(std::string name);
    ~Node();

    // Its handles, timers and tweens end at once, with those of all below it; the memory goes before drawing.
    void Destroy();
    void DestroyChildren();
    bool IsDestroyed() const { return m_IsDestroyed; }

    Node* Parent() const { return m_Parent; }
    const std::vector<std::unique_ptr<Node>>& Children() const { return m_Children; }
    // Keeps the world position and scale.
    void SetParent(Node& parent);
    int SiblingIndex() const;
    // Later siblings are drawn on top and hit first. Too large an index means last.
    void SetSiblingIndex(int index);
    bool IsWithin(const Node& ancestor) const;

    // Follows "A/B" through direct children, hidden ones included.
    Node* Find(std::string_view path) const;
    // The same for a child that must be there. A missing one is logged, and a hidden stand-in takes its place.
    Node& Child(std::string_view path);
    // The same, but the path may start at any depth: at the nearest node of its first name.
    Node* Search(std::string_view path) const;
    std::string Path() const;

    template <class T, class... Args>
    T& Add(Args&&... args) {
        return Attach(std::make_unique<T>(*this, std::forward<Args>(args)...));
    }
    template <class T>
    T& Attach(std::unique_ptr<T> component) {
        T& attached = *component;
        Keep(std::move(component));
        return attached;
    }
    template <class T>
    T* TryGet() const {
        for (const auto& component : m_Components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    // The component of the child at `path`, or of this node. A missing one is logged and made.
    template <class T>
    T& Get(std::string_view path = {}) {
        Node& node = Child(path);
        if (T* found = node.TryGet<T>()) return *found;
        node.ReportMissing("the expected widget");
        return node.Add<T>();
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_Components; }

    void SetActive(bool active);
    bool IsActive() const { return m_IsActive; }
    bool IsActiveInScene() const;

    // Of the pivot, from the parent's pivot. Reading a place or a size settles pending layouts first.
    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 position);
    Vector3 WorldPosition() const;
    void SetWorldPosition(Vector3 position);
    // The world z, which alone sorts the world: smaller is in front.
    void SetZorder(float z);
    // Degrees, counter-clockwise, 0 to 360.
    float Rotation() const { return m_Rotation; }
    void SetRotation(float degrees);
    void SetScale(float scale) { Scale = {scale, scale}; }
    Affine ToWorld() const;

    Vector2 Size() const;
    void SetSize(Vector2 size);
    Vector2 Pivot() const { return m_Pivot; }
    // The shares of the parent's rectangle that the node's edges follow. Its place and size stay as they are.
    void SetAnchors(Vector2 min, Vector2 max);
    // Around the pivot, in the node's own units.
    Rect LocalRect() const;
    Rect WorldRect() const { return ToWorld().Around(LocalRect()); }
    bool StretchesX() const { return m_AnchorMin.x != m_AnchorMax.x; }
    bool StretchesY() const { return m_AnchorMin.y != m_AnchorMax.y; }
    // Puts the node's rectangle there, in the parent's units.
    void SetRect(const Rect& rect);

    void MarkLayoutDirty();
    // Brings the sizes and places below this node up to date; for components that lay out.
    void Arrange();

    std::string Name;
    Vector2 Scale{1, 1};
    float Alpha = 1;              // fades the node with all below it
    bool CatchesPointer = false;  // in the interface only
    bool ClipsChildren = false;   // in the interface only
    bool ArrangesItself = false;  // one of its components has an OnLayout
    bool IgnoresLayout = false;   // the parent's group leaves it where it is
    // In the world: a promise that all below this node stays inside, so that it is skipped while out of sight.
    std::optional<Rect> Extent;

private:
    friend class Stage;
    friend class TemplateBuilder;

    void ReportMissing(std::string_view what) const;
    void Keep(std::unique_ptr<Component> component);
    Node& Adopt(std::unique_ptr<Node> child);
    std::unique_ptr<Node> Detach();
    void NotifyDisabled();
    void NotifyDestroyed();
    void MarkParentDirty();
    // These four don't settle layouts.
    Vector2 CurrentSize() const;
    Rect CurrentRect() const;
    Vector2 AnchorPoint() const;
    Affine ToParent() const;

    Node* m_Parent = nullptr;
    std::vector<std::unique_ptr<Node>> m_Children;
    std::vector<std::unique_ptr<Component>> m_Components;
    std::vector<Drawable*> m_Drawables;
    Canvas* m_Canvas = nullptr;
    Vector3 m_Offset{};     // of the pivot from the anchor point
    Vector2 m_SizeDelta{};  // what the size adds to the span between the anchors
    Vector2 m_AnchorMin{0.5f, 0.5f};
    Vector2 m_AnchorMax{0.5f, 0.5f};
    Vector2 m_Pivot{0.5f, 0.5f};
    Vector2 m_ArrangedSize{};
    float m_Rotation = 0;
    bool m_IsActive = true;
    bool m_IsDestroyed = false;
    bool m_IsLayoutDirty = false;
};
