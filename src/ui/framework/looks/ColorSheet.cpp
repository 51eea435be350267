#include "ui/framework/looks/ColorSheet.h"

#include "platform/scene/Description.h"

void ColorSheet::Describe(Description<ColorSheet>& description) {
    description.Fields<&ColorSheet::defaultHyperlinkColor, &ColorSheet::hoverHyperlinkColor>();
}
