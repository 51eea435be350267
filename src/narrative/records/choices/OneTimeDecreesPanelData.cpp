#include "narrative/records/choices/OneTimeDecreesPanelData.h"

const FieldTable OneTimeDecreesPanelProperties::table = {
    Text<&OneTimeDecreesPanelProperties::title>("Title"),
    Text<&OneTimeDecreesPanelProperties::subtitle>("Subtitle"),
    WholeNumber<&OneTimeDecreesPanelProperties::maxNumberOfEnactedDecrees>("MaxNumberOfEnactedDecrees"),
    Text<&OneTimeDecreesPanelProperties::conversationOnFinish>("ConversationOnFinish",
                                                               Means::Record("Conversation")),
    Text<&OneTimeDecreesPanelProperties::pagedDecisionPanelOnFinish>("PagedDecisionPanelOnFinish",
                                                                     Means::Record("PagedDecisionPanel")),
};

const RecordKind OneTimeDecreesPanelData::kind = {
    "IsOneTimeDecreesPanel",
    New<OneTimeDecreesPanelData>,
    {Block<&OneTimeDecreesPanelData::oneTimeDecreesPanelProperties>(),
     Block<&OneTimeDecreesPanelData::appBundleProperties>()}};
