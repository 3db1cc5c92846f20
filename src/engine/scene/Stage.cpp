#include "engine/scene/Stage.h"

#include <algorithm>
#include <ranges>

#include "engine/Window.h"
#include "engine/base/Log.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Drawable.h"

namespace {

template <class T>
void DropDead(std::vector<Handle<T>>& handles) {
    std::erase_if(handles, [](const Handle<T>& handle) { return !handle.Get(); });
}

}  // namespace

Node& Stage::ActiveScene() {
    if (!m_ActiveScene) m_ActiveScene = Node::Create("Scene", &m_Root);
    return *m_ActiveScene.Get();
}

void Stage::RemoveScenes() {
    Persistent().SetSiblingIndex(0);
    while (m_Root.Children().size() > 1) m_Root.Children().back()->Destroy();
}

Node& Stage::Persistent() {
    if (!m_Persistent.Get()) m_Persistent = &Node::Create("Persistent", &m_Root);
    return *m_Persistent.Get();
}

Node* Stage::Search(std::string_view path) {
    Node* found = ActiveScene().Search(path);
    return found ? found : m_Root.Search(path);
}

void Stage::Clear() {
    m_Root.DestroyChildren();
    FreeDestroyed();
}

Node* Stage::HitTest(Vector2 screen) {
    const std::vector<Canvas*> canvases = ShownCanvases();
    for (const Canvas* canvas : canvases | std::views::reverse)
        if (Node* hit = HitTest(canvas->GetNode(), canvas->GetNode().ToWorld(), screen)) return hit;
    return nullptr;
}

bool Stage::IsInReach(const Node& node) {
    if (!node.IsActiveInScene()) return false;
    const Node* hit = HitTest(node.WorldRect().Centre());
    return hit && hit->IsWithin(node);
}

Node* Stage::HitTest(Node& node, const Affine& toScreen, Vector2 screen) {
    const bool isInside = (node.CatchesPointer || node.ClipsChildren) && toScreen.Magnification() > 0 &&
                          node.CurrentRect().Contains(toScreen.Inverse()(screen));
    if (node.ClipsChildren && !isInside) return nullptr;
    for (const auto& child : node.m_Children | std::views::reverse) {
        if (!child->m_IsActive || child->m_Canvas) continue;
        if (Node* hit = HitTest(*child, toScreen * child->ToParent(), screen)) return hit;
    }
    return node.CatchesPointer && isInside ? &node : nullptr;
}

void Stage::Update(float dt) {
    DropDead(m_Updates);
    // What is added on the way starts in the next frame.
    for (std::size_t i = 0, count = m_Updates.size(); i < count; ++i) {
        Component* component = m_Updates[i].Get();
        if (component && component->GetNode().IsActiveInScene())
            RunLogged("the update of a node", [&] { component->OnUpdate(dt); });
    }
}

void Stage::FitScreen() {
    DropDead(m_Canvases);
    for (const Handle<Canvas>& canvas : m_Canvases) canvas.Get()->FitScreen();
}

void Stage::AddCanvas(Canvas& canvas) { m_Canvases.emplace_back(&canvas); }

void Stage::ArrangeDirty() {
    m_IsSettling = true;
    for (const Handle<Node>& dirty : m_DirtyLayouts)
        if (Node* node = dirty.Get()) node->Arrange();
    m_DirtyLayouts.clear();
    m_IsSettling = false;
}

std::vector<Canvas*> Stage::ShownCanvases() {
    DropDead(m_Canvases);
    std::vector<Canvas*> shown;
    for (const Handle<Canvas>& canvas : m_Canvases)
        if (canvas.Get()->GetNode().IsActiveInScene()) shown.push_back(canvas.Get());
    std::ranges::sort(shown, [](const Canvas* a, const Canvas* b) { return a->IsBehind(*b); });
    return shown;
}

void Stage::Draw(Painter& painter) {
    SettleLayout();
    const Rect screen{{0, 0}, Window::Instance().Size()};

    if (const Camera* camera = MainCamera.Get()) {
        m_WorldItems.clear();
        CollectWorld(m_Root, camera->WorldToScreen(), 0, 1, screen);
        std::ranges::stable_sort(m_WorldItems, std::greater{}, &WorldItem::Z);
        for (const WorldItem& item : m_WorldItems) DrawOne(painter, *item.What, item.ToScreen, item.Alpha);
    }
    for (const Canvas* canvas : ShownCanvases()) {
        float alpha = 1;
        for (const Node* node = &canvas->GetNode(); node; node = node->Parent()) alpha *= node->Alpha;
        DrawInterface(painter, canvas->GetNode(), canvas->GetNode().ToWorld(), alpha, screen);
    }
}

void Stage::CollectWorld(const Node& parent, const Affine& toScreen, float z, float alpha, const Rect& screen) {
    for (const auto& child : parent.m_Children) {
        if (!child->m_IsActive || child->m_Canvas || child->Alpha <= 0) continue;
        const Affine place = toScreen * child->ToParent();
        if (child->Extent && !place.Around(*child->Extent).Overlaps(screen)) continue;

        const float childZ = z + child->m_Offset.z, childAlpha = alpha * child->Alpha;
        for (Drawable* drawable : child->m_Drawables)
            if (place.Around(drawable->Bounds()).Overlaps(screen))
                m_WorldItems.push_back({childZ, childAlpha, drawable, place});
        if (!child->m_Children.empty()) CollectWorld(*child, place, childZ, childAlpha, screen);
    }
}

void Stage::DrawInterface(Painter& painter, const Node& node, const Affine& toScreen, float alpha, const Rect& clip) {
    if (alpha <= 0) return;
    for (Drawable* drawable : node.m_Drawables)
        if (toScreen.Around(drawable->Bounds()).Overlaps(clip)) DrawOne(painter, *drawable, toScreen, alpha);

    const Rect inner = node.ClipsChildren ? clip.Intersection(toScreen.Around(node.CurrentRect())) : clip;
    if (inner.Width() < 1 || inner.Height() < 1) return;
    if (node.ClipsChildren) painter.SetClip(inner);
    for (const auto& child : node.m_Children)
        if (child->m_IsActive && !child->m_Canvas)
            DrawInterface(painter, *child, toScreen * child->ToParent(), alpha * child->Alpha, inner);
    if (node.ClipsChildren) painter.SetClip(clip);
}

void Stage::DrawOne(Painter& painter, Drawable& drawable, const Affine& toScreen, float alpha) {
    painter.ToScreen = toScreen;
    painter.Tint = drawable.Tint;
    painter.Tint.a *= alpha;
    painter.IsAdditive = false;
    if (painter.Tint.a > 0) drawable.Draw(painter);
}
