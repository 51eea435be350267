#pragma once

#include "platform/scene/Component.h"

// Hands the built-in values to the remote configuration.
class CloudServicesManager : public Component {
public:
    virtual void SetupRemoteConfigValues() = 0;
};
