#pragma once

#include "platform/graphics/TextLayout.h"
#include "platform/ui/Graphic.h"

// A light edge around the letters of the text beside it, so that they can be read on any ground. It stands
// before that text in its object, which draws it below.
class TextHalo : public Graphic {
public:
    static void Describe(Description<TextHalo>& description);

    Rectangle DrawnArea() const override;
    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    float width = 3.0f;
    mutable TextLayout layout;
};
