/*
 * Describes the record that sets up a compass: the variables for both axes and the grid, the
 * limits, the flips and the four titles.
 */
#include "narrative/records/CompassConfigurationData.h"

// The quoted names are those of the database fields. An export takes its names from the members
// instead, so renaming a member such as minX changes the JSON files.
const FieldTable CompassConfigurationProperties::table = {
    Text<&CompassConfigurationProperties::xVariable>("XVariable", Means::Variable),
    Text<&CompassConfigurationProperties::yVariable>("YVariable", Means::Variable),
    WholeNumber<&CompassConfigurationProperties::minX>("MinX"),
    WholeNumber<&CompassConfigurationProperties::maxX>("MaxX"),
    WholeNumber<&CompassConfigurationProperties::minY>("MinY"),
    WholeNumber<&CompassConfigurationProperties::maxY>("MaxY"),
    Text<&CompassConfigurationProperties::gridXVariable>("GridXVariable", Means::Variable),
    Text<&CompassConfigurationProperties::gridYVariable>("GridYVariable", Means::Variable),
    Bool<&CompassConfigurationProperties::flipPlayerXAxis>("FlipPlayerXAxis"),
    Bool<&CompassConfigurationProperties::flipPlayerYAxis>("FlipPlayerYAxis"),
    Text<&CompassConfigurationProperties::topTitle>("TopTitle"),
    Text<&CompassConfigurationProperties::bottomTitle>("BottomTitle"),
    Text<&CompassConfigurationProperties::leftTitle>("LeftTitle"),
    Text<&CompassConfigurationProperties::rightTitle>("RightTitle"),
};

// The marker also determines the name of the export file, and the order of the blocks is their
// order in the JSON object.
const RecordKind CompassConfigurationData::kind = {
    "IsCompassConfiguration",
    New<CompassConfigurationData>,
    {Block<&CompassConfigurationData::compassConfigurationProperties>(),
     Block<&CompassConfigurationData::appBundleProperties>()}};
