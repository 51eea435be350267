#pragma once

#include "platform/scene/Component.h"

// How many units the canvas beside it is high at least, on a desktop and on a phone.
class OverlayCanvas : public Component {
public:
    static void Describe(Description<OverlayCanvas>& description);

protected:
    void OnCreated() override;

private:
    float defaultWidth = 1420.0f;
    float mobileWidth = 1080.0f;
};
