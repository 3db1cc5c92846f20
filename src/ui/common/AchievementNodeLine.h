#pragma once

#include "ui/common/BaseViewObject.h"

enum class ACHIEVEMENT : int;

// One achievement with its stars and the way to `threshold`. Its icon is grey until every star is earned.
class AchievementNodeLine : public BaseViewObject {
public:
    AchievementNodeLine(Node& parent, ACHIEVEMENT achievement, int value, int threshold, int star);
};
