#pragma once

#include "platform/ui/Chart.h"

// The paper of a compass: faint cells, and two axes in ink through its middle. A ChartInk beside it draws it.
class CompassGrid : public Chart {
public:
    static void Describe(Description<CompassGrid>& description);

    void Redraw() override {}
    void DrawInk(InkShapes& shapes) const override;
    void PlaceChildren(glm::vec2) const override {}
    float HeightFor(float) const override { return 0.0f; }

private:
    int gridElementCount = 21; // along each side
    float overhang = 12.0f;    // of the axes, beyond the cells
};
