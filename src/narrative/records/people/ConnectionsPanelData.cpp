#include "narrative/records/people/ConnectionsPanelData.h"

const FieldTable ConnectionsPanelProperties::table = {
    TextList<&ConnectionsPanelProperties::pages>("Page", 6,
                                                 Means::Record("AdvisorsPage FactionsPage CompositionPage")),
};

const RecordKind ConnectionsPanelData::kind = {"IsConnectionsPanel",
                                               New<ConnectionsPanelData>,
                                               {Block<&ConnectionsPanelData::connectionsPanelProperties>(),
                                                Block<&ConnectionsPanelData::appBundleProperties>()}};
