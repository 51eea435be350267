#include "narrative/records/ReusableDecreesPanelData.h"

const FieldTable ReusableDecreesPanelProperties::table = {
    Text<&ReusableDecreesPanelProperties::panelCondition>("PanelCondition"),
    Text<&ReusableDecreesPanelProperties::title>("Title"),
    Text<&ReusableDecreesPanelProperties::conversationOnFinish>("ConversationOnFinish"),
    Text<&ReusableDecreesPanelProperties::pagedDecisionPanelOnFinish>("PagedDecisionPanelOnFinish"),
};

const RecordKind ReusableDecreesPanelData::kind = {
    "IsReusableDecreesPanel",
    New<ReusableDecreesPanelData>,
    {Block<&ReusableDecreesPanelData::reusableDecreesPanelProperties>(),
     Block<&ReusableDecreesPanelData::appBundleProperties>()}};
