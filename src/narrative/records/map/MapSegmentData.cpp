#include "narrative/records/map/MapSegmentData.h"

const FieldTable MapSegmentProperties::table = {
    Bool<&MapSegmentProperties::isEnabled>("IsEnabled"),
    Picture<&MapSegmentProperties::texture>("TextureName", "Maps"),
    OptionalDecimal<&MapSegmentProperties::uvRotation>("UVRotation"),
    OptionalDecimal<&MapSegmentProperties::opacity>("Opacity"),
    Colour<&MapSegmentProperties::color>("InputHexColor"),
    Colour<&MapSegmentProperties::outlineColor>("OutlineHexColor"),
    Vector<&MapSegmentProperties::offset>("Offset"),
    Vector<&MapSegmentProperties::tiling>("Tiling"),
    Text<&MapSegmentProperties::focusTokenOnClick>("FocusTokenOnClick", Means::Token),
};

const RecordKind MapSegmentData::kind = {
    "IsMapSegment",
    New<MapSegmentData>,
    {Block<&MapSegmentData::mapSegmentProperties>(), Block<&MapSegmentData::appBundleProperties>()}};
