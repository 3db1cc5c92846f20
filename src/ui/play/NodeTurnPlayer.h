#pragma once

#include "ui/common/BaseViewObject.h"

// Says whose turn it is while the computer plays. Pressing it skips what there is to watch.
class NodeTurnPlayer : public BaseViewObject {
public:
    explicit NodeTurnPlayer(Node& node);

    void UpdateView(const ViewParts& = {}) override;
};
