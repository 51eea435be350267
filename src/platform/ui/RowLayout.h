#pragma once

#include "platform/ui/LayoutGroup.h"

// Children side by side. They are as high as the row unless it is told otherwise.
class RowLayout : public LayoutGroup {
public:
    static void Describe(Description<RowLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    std::vector<float> Widths(const std::vector<RectTransform*>& children, float width) const;

    bool fillsHeight = true;
    bool sharesWidth = false; // all get the same width
};
