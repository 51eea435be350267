#include "narrative/records/PagedDecisionPanelData.h"

const FieldTable PagedDecisionPanelProperties::table = {
    Text<&PagedDecisionPanelProperties::title>("Title"),
    Text<&PagedDecisionPanelProperties::description>("Description"),
    Text<&PagedDecisionPanelProperties::panelCounterText>("PanelCounterText"),
    Text<&PagedDecisionPanelProperties::panelCounterVariable>("PanelCounterVariable"),
    Text<&PagedDecisionPanelProperties::panelBarText>("PanelBarText"),
    Text<&PagedDecisionPanelProperties::panelBarVariable>("PanelBarVariable"),
    WholeNumber<&PagedDecisionPanelProperties::panelBarMin>("PanelBarMin"),
    WholeNumber<&PagedDecisionPanelProperties::panelBarMax>("PanelBarMax"),
    Bool<&PagedDecisionPanelProperties::preventFinishOnNoChange>("PreventFinishOnNoChange"),
    Text<&PagedDecisionPanelProperties::conversationOnFinish>("ConversationOnFinish"),
    Text<&PagedDecisionPanelProperties::pagedDecisionPanelOnFinish>("PagedDecisionPanelOnFinish"),
    TextList<&PagedDecisionPanelProperties::pages>("Page", 24),
};

const RecordKind PagedDecisionPanelData::kind = {
    "IsPagedDecisionPanel",
    New<PagedDecisionPanelData>,
    {Block<&PagedDecisionPanelData::pagedDecisionPanelProperties>(),
     Block<&PagedDecisionPanelData::appBundleProperties>()}};
