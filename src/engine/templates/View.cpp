/*
 * Sets a text found by its path below the view's widgets.
 */
#include "engine/templates/View.h"

#include "engine/widgets/Text.h"

void View::SetText(std::string_view path, std::string_view text) const { Get<Text>(path).SetText(text); }
