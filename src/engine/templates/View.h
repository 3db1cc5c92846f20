#pragma once

#include <algorithm>
#include <initializer_list>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

// Which parts of a view are to be refreshed, by names that the view chooses; all of them by default.
class ViewParts {
public:
    ViewParts() = default;
    ViewParts(std::initializer_list<std::string_view> names) : m_IsAll(false), m_Names(names) {}

    bool Has(std::string_view name) const { return m_IsAll || std::ranges::find(m_Names, name) != m_Names.end(); }

private:
    bool m_IsAll = true;
    std::vector<std::string_view> m_Names;
};

// The code behind a tree of nodes. Its root owns it, so make it with `CreateView`; others keep a reference,
// or a handle if it may go before them.
class View : public Component {
public:
    // Paths are looked up below `widgets`.
    View(Node& root, Node& widgets) : Component(root), m_Widgets(widgets) {}
    explicit View(Node& root) : View(root, root) {}

    virtual void UpdateView(const ViewParts& = {}) {}
    // However it goes: by `RemoveSelf`, with its parent or with its scene.
    virtual void OnRemove() {}
    void RemoveSelf() { GetNode().Destroy(); }

    void SetActive(bool active) { GetNode().SetActive(active); }
    bool IsActive() const { return GetNode().IsActive(); }

    Node& Child(std::string_view path) const { return m_Widgets.Child(path); }
    template <class T>
    T& Get(std::string_view path = {}) const {
        return m_Widgets.Get<T>(path);
    }
    void SetText(std::string_view path, std::string_view text) const;

private:
    void OnDestroy() final { OnRemove(); }

    Node& m_Widgets;
};

template <class T, class... Args>
T& CreateView(Args&&... args) {
    auto view = std::make_unique<T>(std::forward<Args>(args)...);
    Node& root = view->GetNode();
    return root.Attach(std::move(view));
}
