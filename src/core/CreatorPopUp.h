#pragma once

#include <map>

#include "core/BaseUI.h"

// The table from key to popup. Each popup's own file fills its row.
class CreatorPopUp {
public:
    using Creator = BaseUIPopUp& (*)();

    static std::map<POPUP_NAME, Creator>& Table() {
        static std::map<POPUP_NAME, Creator> table;
        return table;
    }

    // A new popup, not yet on the stack; null for a key without a row.
    static BaseUIPopUp* GetPopUp(POPUP_NAME name) {
        const auto row = Table().find(name);
        return row == Table().end() ? nullptr : &row->second();
    }
};

// In the popup's source file: `const RegisterPopUp<Setting> REGISTER_SETTING;`
template <class... PopUps>
struct RegisterPopUp {
    RegisterPopUp() {
        ((CreatorPopUp::Table()[PopUps::NAME] = []() -> BaseUIPopUp& { return CreateView<PopUps>(); }), ...);
    }
};
