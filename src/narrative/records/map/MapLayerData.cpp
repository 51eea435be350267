#include "narrative/records/map/MapLayerData.h"

const FieldTable MapLayerProperties::table = {
    Required(Text<&MapLayerProperties::condition>("Condition", Means::Condition)),
    Text<&MapLayerProperties::assignedStoryPack>("AssignedStoryPack", Means::Record("StoryPack")),
};

const RecordKind MapLayerData::kind = {
    "IsMapLayer",
    New<MapLayerData>,
    {Block<&MapLayerData::mapLayerProperties>(), Block<&MapLayerData::appBundleProperties>()}};
