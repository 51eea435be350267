#pragma once

#include "platform/scene/Component.h"

// Marks a control that the gamepad never moves to.
class NotNavigatable : public Component {
public:
    static void Describe(Description<NotNavigatable>& description);

protected:
    void OnCreated() override;
};
