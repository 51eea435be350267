#pragma once

#include "platform/scene/Task.h"

// Starts the services of the cloud, as far as there are any.
class CloudServices {
public:
    static Task<> InitializeAsync();
};
