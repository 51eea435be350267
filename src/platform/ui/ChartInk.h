#pragma once

#include "platform/ui/Graphic.h"

// Draws the bars and lines of the chart beside it.
class ChartInk : public Graphic {
public:
    static void Describe(Description<ChartInk>& description);

    void Draw(Renderer& renderer, const Brush& brush) const override;
};
