#pragma once

#include "platform/ui/LayoutGroup.h"

// Children in cells of one size, row by row, or column by column where the height is given.
class GridLayout : public LayoutGroup {
public:
    static void Describe(Description<GridLayout>& description);

    float MinimumWidth() const override;
    float PreferredWidth() const override;
    float HeightFor(float width) const override;
    void PlaceChildren(glm::vec2 size) const override;

private:
    int ColumnsIn(float width) const;
    int RowsIn(float height) const;

    // What is asked for, or as high as the highest child needs.
    glm::vec2 Cell() const;

    glm::vec2 cell{100.0f};
    bool growsCells = false;
    int columns = 0;          // 0: as many as fit
    bool isDownwards = false; // a column is filled before the next one begins
};
