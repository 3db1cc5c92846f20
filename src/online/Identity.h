#pragma once

#include <string>

struct ConfigPurchase {
    // The device code, 32 upper-case hexadecimal digits. It names this installation to the service and in its maps,
    // and says nothing about the machine.
    static std::string GetMyId();
};
