#pragma once

#include "editor/TriggerInfo.h"

class Node;

// Builds the parameter screen of the record's kind at the end of `parent`. It edits that very record.
// False for the kinds that have no parameters.
bool CreateTriggerScreen(Node& parent, TriggerCondition& condition);
bool CreateTriggerScreen(Node& parent, TriggerEffect& effect);
