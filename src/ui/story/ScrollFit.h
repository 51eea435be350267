#pragma once

#include "platform/scene/Component.h"

class RectTransform;

// Makes the scroll view beside it as high as what it shows, as long as the sheet around it has room in its
// parent.
class ScrollFit : public Component {
public:
    static void Describe(Description<ScrollFit>& description);

protected:
    void OnLateFrame() override;

private:
    Ref<RectTransform> sheet; // as high as its content
    float minimum = 120.0f;
};
