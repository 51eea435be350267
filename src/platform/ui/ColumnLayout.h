#pragma once

#include "platform/ui/LayoutGroup.h"

// Children one below the other. Those without a width of their own are as wide as the column, and wrapped
// texts give them their height.
class ColumnLayout : public LayoutGroup {
public:
    static void Describe(Description<ColumnLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;
};
