#include "narrative/records/reading/CodexEntryData.h"

const FieldTable CodexEntryProperties::table = {
    Text<&CodexEntryProperties::isEnabledVariable>("IsEnabledVariable", Means::Variable),
    Required(Text<&CodexEntryProperties::topic>("CodexTopic", Means::Record("CodexTopic"))),
    Required(Text<&CodexEntryProperties::category>("CodexCategory", Means::Record("CodexCategory"))),
    Text<&CodexEntryProperties::title>("Title"),
    Text<&CodexEntryProperties::description>("Description"),
    TextList<&CodexEntryProperties::keywords>("Keyword", 6),
    Picture<&CodexEntryProperties::imagePath>("CodexImageName", "Codex Entries"),
    Bool<&CodexEntryProperties::isNotificationActive>("IsNotificationActive"),
};

const RecordKind CodexEntryData::kind = {"IsCodexEntry",
                                         New<CodexEntryData>,
                                         {Block<&CodexEntryData::codexEntryProperties>(),
                                          Block<&CodexEntryData::appBundleProperties>(),
                                          Block<&CodexEntryData::tagsProperties>()}};
