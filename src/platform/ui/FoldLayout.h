#pragma once

#include "platform/ui/ColumnLayout.h"

// A column of which only the upper part is open. A Mask beside it hides the rest.
class FoldLayout : public ColumnLayout {
public:
    static void Describe(Description<FoldLayout>& description);

    // 0 is closed, 1 is as high as the children are.
    float Openness() const { return openness; }
    void SetOpenness(float value);

    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    float openness = 1.0f;
};
