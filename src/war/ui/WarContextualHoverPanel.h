#pragma once

#include "platform/scene/Component.h"

class WarToken;

// Tells about the unit under the pointer.
class WarContextualHoverPanel : public Component {
public:
    virtual void Setup(const Ref<WarToken>& unit) = 0;
    virtual void Hide() = 0;
};
