#include "narrative/records/flow/ConversationData.h"

const FieldTable ConversationProperties::table = {
    Enumeration<&ConversationProperties::type>("ConversationType"),
    Required(Text<&ConversationProperties::dialogue>("Dialogue", Means::Conversation)),
    Text<&ConversationProperties::title>("ConversationTitle"),
    Text<&ConversationProperties::subtitle>("ConversationSubtitle"),
    Bool<&ConversationProperties::isOnStart>("IsOnStart"),
};

const RecordKind ConversationData::kind = {
    "IsConversation",
    New<ConversationData>,
    {Block<&ConversationData::assignedTokenProperties>(), Block<&ConversationData::storyFragmentProperties>(),
     Block<&ConversationData::conversationProperties>(), Block<&ConversationData::appBundleProperties>(),
     Block<&ConversationData::tagsProperties>()}};
