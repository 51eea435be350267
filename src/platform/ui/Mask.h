#pragma once

#include "platform/scene/Component.h"

// Clips what is below its object to the object's rectangle, for the eye and for the pointer.
class Mask : public Component {
public:
    static void Describe(Description<Mask>& description);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;
};
