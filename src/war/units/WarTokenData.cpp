#include "war/units/WarTokenData.h"

void WarTokenData::Describe(Description<WarTokenData>& description) {
    description.Field("startingTileName", &WarTokenData::startingTileName)
        .Field("unitType", &WarTokenData::unitType)
        .Field("allegiance", &WarTokenData::allegiance)
        .Field("guid", &WarTokenData::guid)
        .Field("isDeployedWithInstruction", &WarTokenData::isDeployedWithInstruction);
}

void ConditionalWarTokenData::Describe(Description<ConditionalWarTokenData>& description) {
    description.Field("condition", &ConditionalWarTokenData::condition)
        .Field("tokens", &ConditionalWarTokenData::tokens);
}
