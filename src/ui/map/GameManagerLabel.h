#pragma once

#include <map>
#include <string>

#include "core/ConfigGame.h"
#include "engine/scene/Node.h"

// The numbers that pop up over map objects, rise and fade. Those of one object follow each other.
class GameManagerLabel : public Component {
public:
    using Component::Component;

    // `place` is where the object is seen.
    void AddDamageLabel(int value, int objectId, Vector2 place, bool isCrit);
    void AddExpLabel(int value, int objectId, Vector2 place);
    void CleanAllLabel();

private:
    void AddLabel(const std::string& words, int objectId, Vector2 place, COLOR_GAME color, float size);

    std::map<int, int> m_DicLabel;  // how many are running, by object
};
