#pragma once

#include "platform/ui/Graphic.h"
#include "platform/ui/LayoutWatch.h"

class ScrollView;

// The edge under which a scroll view's content disappears softly: the paper's colour on one side, nothing on
// the other. It is seen only where the content goes on, and so are the objects on it. Stands in the scroll
// view, after the content.
class SoftEdge : public Graphic {
public:
    static void Describe(Description<SoftEdge>& description);

    void Draw(Renderer& renderer, const Brush& brush) const override;

    // Shows what lies beyond the lower edge.
    void ReadOn();

protected:
    void OnLateFrame() override;

private:
    ScrollView& View() const;
    float HiddenLength() const; // of the content, beyond this edge

    bool isAtBottom = false;
    LayoutWatch layout;
};
