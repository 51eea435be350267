#include "narrative/records/hud/WarProductionPanelData.h"

const FieldTable WarProductionPanelProperties::table = {
    Text<&WarProductionPanelProperties::panelCondition>("PanelCondition", Means::Condition),
    Text<&WarProductionPanelProperties::title>("PanelTitle"),
    Text<&WarProductionPanelProperties::subtitle>("PanelSubtitle"),
};

const RecordKind WarProductionPanelData::kind = {
    "IsWarProductionPanel",
    New<WarProductionPanelData>,
    {Block<&WarProductionPanelData::warProductionPanelProperties>(),
     Block<&WarProductionPanelData::appBundleProperties>()}};
