#include "narrative/records/choices/ReusableDecreesPanelData.h"

const FieldTable ReusableDecreesPanelProperties::table = {
    Text<&ReusableDecreesPanelProperties::panelCondition>("PanelCondition", Means::Condition),
    Text<&ReusableDecreesPanelProperties::title>("Title"),
    Text<&ReusableDecreesPanelProperties::conversationOnFinish>("ConversationOnFinish",
                                                                Means::Record("Conversation")),
    Text<&ReusableDecreesPanelProperties::pagedDecisionPanelOnFinish>("PagedDecisionPanelOnFinish",
                                                                      Means::Record("PagedDecisionPanel")),
};

const RecordKind ReusableDecreesPanelData::kind = {
    "IsReusableDecreesPanel",
    New<ReusableDecreesPanelData>,
    {Block<&ReusableDecreesPanelData::reusableDecreesPanelProperties>(),
     Block<&ReusableDecreesPanelData::appBundleProperties>()}};
