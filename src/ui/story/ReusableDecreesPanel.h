#pragma once

#include "platform/scene/Component.h"

// The decrees that can be signed at any time.
class ReusableDecreesPanel : public Component {
public:
    virtual void Show() = 0;
};
