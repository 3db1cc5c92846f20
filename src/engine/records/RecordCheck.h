#pragma once

#include <optional>
#include <string>

#include "engine/records/RecordType.h"

std::optional<std::string> FindSenselessValue(const RecordType& type, const void* value);

// Looks through all of a record that was read from a file for what no game writes: a number that its enum does not
// have, a float that is not finite, or an endless text. Names the first one it finds.
template <class T>
std::optional<std::string> FindSenselessValue(const T& record) {
    return FindSenselessValue(RecordTypeOf<T>(), &record);
}
