/*
 * Lays out children in lines from top to bottom, with y growing upwards. BreakIntoLines arranges
 * and measures the children; OnLayout then fits the node to them where asked, and places them last
 * because their places depend on the node's final size.
 */
#include "engine/widgets/Group.h"

#include <algorithm>

Group::Group(Node& node, GROUP_KIND kind) : Component(node), Kind(kind) {
    node.ArrangesItself = true;
    node.MarkLayoutDirty();
}

void Group::OnLayout() {
    Node& node = GetNode();
    const std::vector<Line> lines = BreakIntoLines();
    Vector2 content{0, lines.empty() ? 0 : -Spacing.y};
    for (const Line& line : lines) {
        // What stretches with the node cannot tell it how wide to be.
        if (!line.Members.front()->StretchesX()) content.x = std::max(content.x, line.Size.x);
        content.y += line.Size.y + Spacing.y;
    }
    node.SetSize({FitsWidth ? content.x + Padding.Left + Padding.Right : node.Size().x,
                  FitsHeight ? content.y + Padding.Top + Padding.Bottom : node.Size().y});

    const Rect outer = node.LocalRect();
    const Rect room{outer.Min + Vector2{Padding.Left, Padding.Bottom}, outer.Max - Vector2{Padding.Right, Padding.Top}};
    // With 40 to spare, an Align.y of 1 starts at the upper edge and 0.5 starts 20 below it.
    float top = room.Max.y - (room.Height() - content.y) * (1 - Align.y);
    for (const Line& line : lines) {
        // SetSize above may have changed the width of a member that stretches, so the measured one
        // can be out of date.
        const float width = Kind == GROUP_KIND::Column ? line.Members.front()->Size().x : line.Size.x;
        float left = room.Min.x + (room.Width() - width) * Align.x;
        for (Node* member : line.Members) {
            const Vector2 size = member->Size();
            const float bottom = top - line.Size.y + (line.Size.y - size.y) * Align.y;
            member->SetLocalPosition(
                {left + size.x * member->Pivot().x, bottom + size.y * member->Pivot().y, member->LocalPosition().z});
            left += size.x + Spacing.x;
        }
        top -= line.Size.y + Spacing.y;
    }
}

std::vector<Group::Line> Group::BreakIntoLines() const {
    const float room = GetNode().Size().x - Padding.Left - Padding.Right + 0.5f;
    std::vector<Line> lines;
    for (const auto& child : GetNode().Children()) {
        if (!child->IsActive() || child->IgnoresLayout) continue;
        // Comes before the size is read, as a group on the child may change it.
        child->Arrange();
        const Vector2 size = child->Size();
        // A line is opened only for a child that joins it at once, so none is empty and front() is
        // valid.
        if (lines.empty() || Kind == GROUP_KIND::Column ||
            (Kind == GROUP_KIND::Flow && lines.back().Size.x + Spacing.x + size.x > room))
            lines.push_back({{}, {-Spacing.x, 0}});

        Line& line = lines.back();
        line.Members.push_back(child.get());
        line.Size = {line.Size.x + Spacing.x + size.x, std::max(line.Size.y, size.y)};
    }
    return lines;
}
