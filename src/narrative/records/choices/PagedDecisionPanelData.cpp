#include "narrative/records/choices/PagedDecisionPanelData.h"

const FieldTable PagedDecisionPanelProperties::table = {
    Text<&PagedDecisionPanelProperties::title>("Title"),
    Text<&PagedDecisionPanelProperties::description>("Description"),
    Text<&PagedDecisionPanelProperties::panelCounterText>("PanelCounterText"),
    Text<&PagedDecisionPanelProperties::panelCounterVariable>("PanelCounterVariable", Means::Variable),
    Text<&PagedDecisionPanelProperties::panelBarText>("PanelBarText"),
    Text<&PagedDecisionPanelProperties::panelBarVariable>("PanelBarVariable", Means::Variable),
    WholeNumber<&PagedDecisionPanelProperties::panelBarMin>("PanelBarMin"),
    WholeNumber<&PagedDecisionPanelProperties::panelBarMax>("PanelBarMax"),
    Bool<&PagedDecisionPanelProperties::preventFinishOnNoChange>("PreventFinishOnNoChange"),
    Text<&PagedDecisionPanelProperties::conversationOnFinish>("ConversationOnFinish",
                                                              Means::Record("Conversation")),
    Text<&PagedDecisionPanelProperties::pagedDecisionPanelOnFinish>("PagedDecisionPanelOnFinish",
                                                                    Means::Record("PagedDecisionPanel")),
    TextList<&PagedDecisionPanelProperties::pages>("Page", 24,
                                                   Means::Record("MultipleChoicePage CarouselChoicePage")),
};

const RecordKind PagedDecisionPanelData::kind = {
    "IsPagedDecisionPanel",
    New<PagedDecisionPanelData>,
    {Block<&PagedDecisionPanelData::pagedDecisionPanelProperties>(),
     Block<&PagedDecisionPanelData::appBundleProperties>()}};
