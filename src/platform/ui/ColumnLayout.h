#pragma once

#include "platform/ui/LayoutGroup.h"

// Children one below the other. They are as wide as the column unless it is told otherwise; wrapped texts
// give them their height.
class ColumnLayout : public LayoutGroup {
public:
    static void Describe(Description<ColumnLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    float WidthOf(const RectTransform& child, float room) const;

    bool fillsWidth = true;
};
