#pragma once

#include "platform/scene/Component.h"

#include <vector>

class RectTransform;

// Keeps what is below it clear of the notch at the left edge of a phone. Backgrounds still reach the edge.
class SafeAreaUI : public Component {
public:
    static void Describe(Description<SafeAreaUI>& description);

protected:
    void OnFirstFrame() override;

private:
    std::vector<Ref<RectTransform>> fullscreenTextureRects; // and the input blockers below this
};
