#pragma once

#include "core/BaseUI.h"

enum class PLAYER_COLOR : int;

// Where several persons share a screen, it covers everything when their turns change, until the next one is there. The
// game goes on below it.
class NextPerson : public BaseUI {
public:
    explicit NextPerson(Node& parent);

    void Open(PLAYER_COLOR color);

private:
    void Close();
};
