#include "war/units/WarTokenData.h"

void WarTokenData::Describe(Description<WarTokenData>& description) {
    using Self = WarTokenData;
    description.Fields<&Self::startingTileName, &Self::unitType, &Self::allegiance, &Self::guid,
                       &Self::isDeployedWithInstruction>();
}

void ConditionalWarTokenData::Describe(Description<ConditionalWarTokenData>& description) {
    description.Fields<&ConditionalWarTokenData::condition, &ConditionalWarTokenData::tokens>();
}
