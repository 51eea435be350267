#pragma once

#include "platform/device/DeviceService.h"

#include <string>

// The store through which a desktop build was bought. It shows friends what the player is doing.
class DesktopStore : public DeviceService<DesktopStore> {
public:
    virtual void SetRichPresence(const std::string& text) = 0;
    virtual void ClearRichPresence() = 0;
};
