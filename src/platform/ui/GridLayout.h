#pragma once

#include "platform/ui/LayoutGroup.h"

// Children in cells of one size, row by row.
class GridLayout : public LayoutGroup {
public:
    static void Describe(Description<GridLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    int ColumnsIn(float width) const;

    glm::vec2 cell{100.0f};
    int columns = 0; // 0: as many as fit
};
