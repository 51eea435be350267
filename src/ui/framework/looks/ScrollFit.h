#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/LayoutWatch.h"

// Makes the scroll view beside it as high as what it shows, and lower where its column is short of room.
class ScrollFit : public Component {
public:
    static void Describe(Description<ScrollFit>& description);

protected:
    void OnLateFrame() override;

private:
    float minimum = 120.0f;
    LayoutWatch layout;
};
