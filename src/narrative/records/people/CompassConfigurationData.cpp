#include "narrative/records/people/CompassConfigurationData.h"

#include <algorithm>
#include <cstdlib>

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

const RecordKind CompassConfigurationData::kind = {
    "IsCompassConfiguration",
    New<CompassConfigurationData>,
    {Block<&CompassConfigurationData::compassConfigurationProperties>(),
     Block<&CompassConfigurationData::appBundleProperties>()}};

static int GridPlace(int value, int minimum, int maximum, bool isFlipped, int gridElementCount) {
    const long long span = std::llabs(minimum) + std::llabs(maximum);
    const long long place = span == 0 ? 0 : static_cast<long long>(value) * gridElementCount / span;
    const int outermost = gridElementCount / 2;
    const int within = static_cast<int>(std::clamp<long long>(place, -outermost, outermost));
    return isFlipped ? -within : within;
}

int CompassConfigurationData::GridX(int value, int gridElementCount) const {
    const CompassConfigurationProperties& axes = compassConfigurationProperties;
    return GridPlace(value, axes.minX, axes.maxX, axes.flipPlayerXAxis, gridElementCount);
}

int CompassConfigurationData::GridY(int value, int gridElementCount) const {
    const CompassConfigurationProperties& axes = compassConfigurationProperties;
    return GridPlace(value, axes.minY, axes.maxY, axes.flipPlayerYAxis, gridElementCount);
}
