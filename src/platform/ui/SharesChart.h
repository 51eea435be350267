#pragma once

#include "platform/ui/Chart.h"

// Shares of a whole, a row each: its category, a hatched bar, and how many per cent that is. All bars begin
// at zero and have one scale. A row shows the first point of its series.
class SharesChart : public Chart {
public:
    static void Describe(Description<SharesChart>& description);

    void Redraw() override;
    void DrawInk(InkShapes& shapes) const override;
    void PlaceChildren(glm::vec2 size) const override;
    float HeightFor(float width) const override;

private:
    float ShareOf(std::size_t row) const;
    float NameWidth(float width) const;
    float RowHeight(std::size_t row, float nameWidth) const;
    // From the axis to the end of a bar.
    float BarLength(std::size_t row, float width) const;

    Texts names;
    Texts shares;
};
