#pragma once

#include "platform/scene/Component.h"

// Tells about the president.
class CharacterDetailsPanel : public Component {
public:
    virtual void Setup() = 0;
};
