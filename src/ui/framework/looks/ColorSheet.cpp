#include "ui/framework/looks/ColorSheet.h"

#include "platform/scene/Description.h"

void ColorSheet::Describe(Description<ColorSheet>& description) {
    description.Field("defaultHyperlinkColor", &ColorSheet::defaultHyperlinkColor)
        .Field("hoverHyperlinkColor", &ColorSheet::hoverHyperlinkColor);
}
