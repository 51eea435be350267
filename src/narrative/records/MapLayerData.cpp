#include "narrative/records/MapLayerData.h"

const FieldTable MapLayerProperties::table = {
    Text<&MapLayerProperties::condition>("Condition"),
    Text<&MapLayerProperties::assignedStoryPack>("AssignedStoryPack"),
};

const RecordKind MapLayerData::kind = {
    "IsMapLayer",
    New<MapLayerData>,
    {Block<&MapLayerData::mapLayerProperties>(), Block<&MapLayerData::appBundleProperties>()}};
