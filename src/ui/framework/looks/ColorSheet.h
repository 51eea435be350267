#pragma once

#include "platform/graphics/Color.h"

template <typename T>
class Description;

// The colours of links in texts.
struct ColorSheet {
    static void Describe(Description<ColorSheet>& description);

    Color defaultHyperlinkColor;
    Color hoverHyperlinkColor;
};
