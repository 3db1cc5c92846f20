#pragma once

#include "engine/scene/Node.h"

// Makes its node cover the screen, in units of the interface, with the origin in the middle.
class Canvas : public Component {
public:
    explicit Canvas(Node& node, int order = 0);

    // Higher is in front and hit first. Of two with the same order, the one that changed last is.
    int Order() const { return m_Order; }
    void SetOrder(int order);
    bool IsBehind(const Canvas& other) const;
    void FitScreen();

private:
    int m_Order;
    int m_ChangeNumber;
};
