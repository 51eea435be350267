#include "narrative/records/reading/CodexTopicData.h"

const FieldTable CodexTopicProperties::table = {
    Text<&CodexTopicProperties::title>("TopicName"),
};

const RecordKind CodexTopicData::kind = {
    "IsCodexTopic", New<CodexTopicData>, {Block<&CodexTopicData::codexTopicProperties>()}};
