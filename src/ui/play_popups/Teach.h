#pragma once

#include "core/BaseUI.h"

struct TeachConfig;
enum class TEACH_ACTION : int;

// Explains one goal of the tutorial, on up to four pages.
class Teach : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Teach;

    Teach();
    void SetTeach(TEACH_ACTION action);

private:
    void ShowPage(int page);

    const TeachConfig* m_Config = nullptr;
    int m_Index = 0;
};
