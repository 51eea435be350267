#include "narrative/records/hud/HUDPanelData.h"

const FieldTable HUDPanelProperties::table = {
    TextList<&HUDPanelProperties::hudSlots>("HUDSlot", 6, Means::Record("HUDStat HUDTextStat")),
};

const RecordKind HUDPanelData::kind = {
    "IsHUDPanel",
    New<HUDPanelData>,
    {Block<&HUDPanelData::hudPanelProperties>(), Block<&HUDPanelData::appBundleProperties>()}};
