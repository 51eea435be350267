#pragma once

#include "platform/ui/Graphic.h"

// The edge under which scrolled text disappears softly: the paper's colour on one side, nothing on the other.
class SoftEdge : public Graphic {
public:
    static void Describe(Description<SoftEdge>& description);

    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    bool isAtBottom = false;
};
