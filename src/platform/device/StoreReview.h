#pragma once

#include "platform/device/DeviceService.h"
#include "platform/scene/Task.h"

#include <string>

// The system's own question for a rating in its store. Both steps end with the name of an error, or nothing.
class StoreReview : public DeviceService<StoreReview> {
public:
    virtual Task<std::string> Request() = 0;
    virtual Task<std::string> Launch() = 0;
};
