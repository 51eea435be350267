#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

// Knows who is signed in.
class AuthManager : public Component {
public:
    static bool IsSignedIn();

    virtual Task<bool> InitializeAsync() = 0;
};
