#include "narrative/records/CompassConfigurationData.h"

const FieldTable CompassConfigurationProperties::table = {
    Text<&CompassConfigurationProperties::xVariable>("XVariable"),
    Text<&CompassConfigurationProperties::yVariable>("YVariable"),
    WholeNumber<&CompassConfigurationProperties::minX>("MinX"),
    WholeNumber<&CompassConfigurationProperties::maxX>("MaxX"),
    WholeNumber<&CompassConfigurationProperties::minY>("MinY"),
    WholeNumber<&CompassConfigurationProperties::maxY>("MaxY"),
    Text<&CompassConfigurationProperties::gridXVariable>("GridXVariable"),
    Text<&CompassConfigurationProperties::gridYVariable>("GridYVariable"),
    Bool<&CompassConfigurationProperties::flipPlayerXAxis>("FlipPlayerXAxis"),
    Bool<&CompassConfigurationProperties::flipPlayerYAxis>("FlipPlayerYAxis"),
    Text<&CompassConfigurationProperties::topTitle>("TopTitle"),
    Text<&CompassConfigurationProperties::bottomTitle>("BottomTitle"),
    Text<&CompassConfigurationProperties::leftTitle>("LeftTitle"),
    Text<&CompassConfigurationProperties::rightTitle>("RightTitle"),
};

const RecordKind CompassConfigurationData::kind = {
    "IsCompassConfiguration",
    New<CompassConfigurationData>,
    {Block<&CompassConfigurationData::compassConfigurationProperties>(),
     Block<&CompassConfigurationData::appBundleProperties>()}};
