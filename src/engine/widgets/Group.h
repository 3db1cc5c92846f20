#pragma once

#include <vector>

#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

enum class GROUP_KIND {
    Column,
    Row,
    Flow,  // rows, as many as it takes
};

// Lines up the children of its node from the upper left; hidden ones take no room.
// Call `MarkLayoutDirty` on the node after changing a field.
class Group : public Component {
public:
    explicit Group(Node& node, GROUP_KIND kind = GROUP_KIND::Column);

    void OnLayout() override;

    GROUP_KIND Kind;
    Vector2 Spacing;
    Insets Padding;
    Vector2 Align{0, 1};  // shares of the spare room to the left and below
    bool FitsWidth = false;
    bool FitsHeight = false;

private:
    struct Line {
        std::vector<Node*> Members;
        Vector2 Size;
    };

    std::vector<Line> BreakIntoLines() const;
};
