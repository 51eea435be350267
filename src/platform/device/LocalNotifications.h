#pragma once

#include "platform/device/DeviceService.h"

#include <chrono>
#include <string>

// Messages that a phone shows at a later time, also when the game isn't running.
class LocalNotifications : public DeviceService<LocalNotifications> {
public:
    struct Notification {
        std::chrono::hours delay;
        std::string title;
        std::string text;
        std::string smallIcon;
        std::string largeIcon;
        std::string payload;
    };

    virtual void Initialize() = 0;
    virtual void Schedule(const Notification& notification) = 0;
    virtual void CancelAll() = 0;
    // Of the message that opened the game, or empty.
    virtual std::string OpeningPayload() = 0;
};
