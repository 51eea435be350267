#pragma once

#include "platform/ui/LayoutGroup.h"

// Children side by side, each as high as it asks for, or all as high as the row.
class RowLayout : public LayoutGroup {
public:
    static void Describe(Description<RowLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    // Answers the room that is left over.
    float FindWidths(const std::vector<RectTransform*>& children, float room,
                     std::vector<Share>& widths) const;

    bool fillsHeight = false;
    bool hasEqualWidths = false;
};
