#pragma once

#include <functional>
#include <string>

#include "core/BaseUI.h"
#include "core/GameLanguage.h"
#include "engine/base/OrderedMap.h"

struct TriggerEffectDialog;

// In the player's language, or else in the first one that the map's author wrote.
std::string GetAuthorsText(const OrderedMap<GAME_LANGUAGE, std::string>& words);

// A unit speaks a line of a map's story. The template, "DialogLeft" or "DialogRight", decides where it stands.
class Dialog : public BaseUI {
public:
    Dialog(const std::string& name, Node& parent);

    // The game waits until a press calls `done`.
    void Open(const TriggerEffectDialog& dialog, std::function<void()> done);

private:
    void ShowLine(const std::string& line);
};
