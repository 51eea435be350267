#include "platform/ui/FoldLayout.h"

#include "platform/scene/Description.h"

static const ComponentClass<FoldLayout> registration;

void FoldLayout::Describe(Description<FoldLayout>& description) {
    description.Inherits<ColumnLayout>().Fields<&FoldLayout::openness>();
}

void FoldLayout::SetOpenness(float value) {
    if (openness == value)
        return;
    openness = value;
    Changed();
}

float FoldLayout::HeightFor(float width) const {
    return ColumnLayout::HeightFor(width) * openness;
}

void FoldLayout::PlaceChildren(glm::vec2 size) const {
    ColumnLayout::PlaceChildren({size.x, ColumnLayout::HeightFor(size.x)});
}
