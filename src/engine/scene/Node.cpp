#include "engine/scene/Node.h"

#include <algorithm>
#include <cassert>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Stage.h"

namespace {

Vector2 Times(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }

Vector2 WorldScale(const Node* node) {
    Vector2 scale{1, 1};
    for (; node; node = node->Parent()) scale = Times(scale, node->Scale);
    return scale;
}

}  // namespace

void Component::EnableUpdate() { Stage::Instance().AddUpdate(*this); }

Node& Node::Create(std::string name, Node* parent) {
    Node& holder = parent ? *parent : Stage::Instance().ActiveScene();
    return holder.Adopt(std::make_unique<Node>(std::move(name)));
}

Node::Node(std::string name) : Name(std::move(name)) {}

Node::~Node() {
    // Later components may use earlier ones, and all may use the children.
    while (!m_Components.empty()) m_Components.pop_back();
}

void Node::Destroy() {
    if (m_IsDestroyed) return;
    NotifyDestroyed();
    Stage::Instance().Bury(Detach());
}

void Node::DestroyChildren() {
    while (!m_Children.empty() && !m_Children.back()->m_IsDestroyed) m_Children.back()->Destroy();
}

void Node::SetParent(Node& parent) {
    assert(!parent.IsWithin(*this));
    if (m_IsDestroyed) return;
    const Vector3 position = WorldPosition();
    const Vector2 scale = WorldScale(this), parentScale = WorldScale(&parent);
    const bool wasShown = IsActiveInScene();

    parent.Adopt(Detach());
    if (parentScale.x != 0 && parentScale.y != 0) Scale = {scale.x / parentScale.x, scale.y / parentScale.y};
    SetWorldPosition(position);
    MarkLayoutDirty();
    if (wasShown && !IsActiveInScene()) NotifyDisabled();
}

int Node::SiblingIndex() const {
    if (!m_Parent) return 0;
    const auto& siblings = m_Parent->m_Children;
    // From the back: what is moved or removed is mostly what came last.
    const auto found = std::find_if(siblings.rbegin(), siblings.rend(), [&](const auto& s) { return s.get() == this; });
    return static_cast<int>(siblings.rend() - found) - 1;
}

void Node::SetSiblingIndex(int index) {
    if (!m_Parent) return;
    auto& siblings = m_Parent->m_Children;
    const auto from = siblings.begin() + SiblingIndex();
    const auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    MarkParentDirty();
}

bool Node::IsWithin(const Node& ancestor) const {
    for (const Node* node = this; node; node = node->m_Parent)
        if (node == &ancestor) return true;
    return false;
}

Node* Node::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    for (const auto& child : m_Children) {
        if (child->Name != path.substr(0, slash)) continue;
        return slash == std::string_view::npos ? child.get() : child->Find(path.substr(slash + 1));
    }
    return nullptr;
}

Node& Node::Child(std::string_view path) {
    if (path.empty()) return *this;
    if (Node* child = Find(path)) return *child;

    const std::size_t slash = path.rfind('/');
    if (slash != std::string_view::npos) return Child(path.substr(0, slash)).Child(path.substr(slash + 1));
    const std::string name(path);
    ReportMissing("a child \"" + name + '"');
    Node& standIn = Create(name, this);
    standIn.SetActive(false);
    return standIn;
}

Node* Node::Search(std::string_view path) const {
    const std::size_t slash = path.find('/');
    std::vector<const Node*> queue{this};
    for (std::size_t i = 0; i < queue.size(); ++i) {
        for (const auto& child : queue[i]->m_Children) {
            if (child->Name == path.substr(0, slash))
                return slash == std::string_view::npos ? child.get() : child->Find(path.substr(slash + 1));
            queue.push_back(child.get());
        }
    }
    return nullptr;
}

std::string Node::Path() const { return m_Parent && m_Parent->m_Parent ? m_Parent->Path() + '/' + Name : Name; }

void Node::ReportMissing(std::string_view what) const {
    Log::Error("node \"{0}\" lacks {1}, a stand-in is used", Path(), what);
}

void Node::SetActive(bool active) {
    if (active == m_IsActive) return;
    const bool wasShown = IsActiveInScene();
    m_IsActive = active;
    MarkParentDirty();
    if (wasShown) NotifyDisabled();
}

bool Node::IsActiveInScene() const {
    for (const Node* node = this; node; node = node->m_Parent)
        if (!node->m_IsActive || node->m_IsDestroyed) return false;
    return true;
}

Vector3 Node::LocalPosition() const {
    Stage::Instance().SettleLayout();
    const Vector2 anchor = AnchorPoint();
    return {anchor.x + m_Offset.x, anchor.y + m_Offset.y, m_Offset.z};
}

void Node::SetLocalPosition(Vector3 position) {
    const Vector2 anchor = AnchorPoint();
    m_Offset = {position.x - anchor.x, position.y - anchor.y, position.z};
}

Vector3 Node::WorldPosition() const {
    const Affine toWorld = ToWorld();
    float z = 0;
    for (const Node* node = this; node; node = node->m_Parent) z += node->m_Offset.z;
    return {toWorld.X, toWorld.Y, z};
}

void Node::SetWorldPosition(Vector3 position) {
    if (!m_Parent) return SetLocalPosition(position);
    const Vector2 local = m_Parent->ToWorld().Inverse()({position.x, position.y});
    SetLocalPosition({local.x, local.y, 0});
    SetZorder(position.z);
}

void Node::SetZorder(float z) {
    for (const Node* node = m_Parent; node; node = node->m_Parent) z -= node->m_Offset.z;
    m_Offset.z = z;
}

void Node::SetRotation(float degrees) { m_Rotation = degrees - 360 * std::floor(degrees / 360); }

Affine Node::ToWorld() const {
    Stage::Instance().SettleLayout();
    Affine toWorld = ToParent();
    for (const Node* node = m_Parent; node; node = node->m_Parent) toWorld = node->ToParent() * toWorld;
    return toWorld;
}

Vector2 Node::Size() const {
    Stage::Instance().SettleLayout();
    return CurrentSize();
}

void Node::SetSize(Vector2 size) {
    const Vector2 current = CurrentSize();
    if (size == current) return;
    m_SizeDelta = size - (current - m_SizeDelta);
    MarkLayoutDirty();
}

void Node::SetAnchors(Vector2 min, Vector2 max) {
    const Vector3 position = LocalPosition();
    const Vector2 size = CurrentSize();
    m_AnchorMin = min;
    m_AnchorMax = max;
    SetSize(size);
    SetLocalPosition(position);
}

Rect Node::LocalRect() const {
    Stage::Instance().SettleLayout();
    return CurrentRect();
}

void Node::SetRect(const Rect& rect) {
    SetSize(rect.Size());
    const Vector2 pivot = rect.At(m_Pivot);
    SetLocalPosition({pivot.x, pivot.y, m_Offset.z});
}

// A change concerns the groups that the node is in, as far up as they are in groups themselves.
void Node::MarkLayoutDirty() {
    if (Stage::Instance().IsSettling()) return;
    Node* top = this;
    for (; top->m_Parent && top->m_Parent->ArrangesItself; top = top->m_Parent) top->m_IsLayoutDirty = true;
    if (!std::exchange(top->m_IsLayoutDirty, true)) Stage::Instance().AddDirtyLayout(*top);
}

void Node::Arrange() {
    if (!m_IsLayoutDirty && CurrentSize() == m_ArrangedSize) return;
    m_IsLayoutDirty = false;
    if (ArrangesItself)
        for (const auto& component : m_Components) component->OnLayout();
    m_ArrangedSize = CurrentSize();
    for (const auto& child : m_Children) child->Arrange();
}

void Node::Keep(std::unique_ptr<Component> component) {
    if (auto* drawable = dynamic_cast<Drawable*>(component.get())) m_Drawables.push_back(drawable);
    if (auto* canvas = dynamic_cast<Canvas*>(component.get())) m_Canvas = canvas;
    m_Components.push_back(std::move(component));
}

Node& Node::Adopt(std::unique_ptr<Node> child) {
    Node& adopted = *m_Children.emplace_back(std::move(child));
    adopted.m_Parent = this;
    adopted.MarkParentDirty();
    return adopted;
}

std::unique_ptr<Node> Node::Detach() {
    MarkParentDirty();
    auto& siblings = m_Parent->m_Children;
    const auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<Node> self = std::move(*place);
    siblings.erase(place);
    m_Parent = nullptr;
    m_IsLayoutDirty = false;  // the old parent will not see to it any more
    return self;
}

// The hooks may add and remove nodes, hence the indices.
void Node::NotifyDisabled() {
    for (std::size_t i = 0; i < m_Components.size(); ++i) m_Components[i]->OnDisable();
    for (std::size_t i = 0; i < m_Children.size(); ++i)
        if (m_Children[i]->m_IsActive) m_Children[i]->NotifyDisabled();
}

void Node::NotifyDestroyed() {
    m_IsDestroyed = true;
    for (std::size_t i = 0; i < m_Components.size(); ++i) m_Components[i]->OnDestroy();
    for (const auto& component : m_Components) component->ExpireHandles();
    ExpireHandles();
    for (std::size_t i = m_Children.size(); i-- > 0;)
        if (i < m_Children.size() && !m_Children[i]->m_IsDestroyed) m_Children[i]->NotifyDestroyed();
}

void Node::MarkParentDirty() {
    if (m_Parent && m_Parent->ArrangesItself) m_Parent->MarkLayoutDirty();
}

Vector2 Node::CurrentSize() const {
    if (!m_Parent || (!StretchesX() && !StretchesY())) return m_SizeDelta;
    return m_SizeDelta + Times(m_Parent->CurrentSize(), m_AnchorMax - m_AnchorMin);
}

Rect Node::CurrentRect() const {
    const Vector2 size = CurrentSize(), below = Times(size, m_Pivot);
    return {{-below.x, -below.y}, size - below};
}

Vector2 Node::AnchorPoint() const {
    if (!m_Parent) return {};
    return Times(m_Parent->CurrentSize(), Rect{m_AnchorMin, m_AnchorMax}.At(m_Pivot) - m_Parent->m_Pivot);
}

Affine Node::ToParent() const {
    return Affine::Place(AnchorPoint() + Vector2{m_Offset.x, m_Offset.y}, m_Rotation, Scale);
}
