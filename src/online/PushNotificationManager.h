#pragma once

#include "platform/scene/Component.h"

// Reminds the player of the game, on phones.
class PushNotificationManager : public Component {
public:
    virtual void Initialize() = 0;
    virtual void OnFocusChanged(bool focus) = 0;
};
