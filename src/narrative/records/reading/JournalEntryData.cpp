#include "narrative/records/reading/JournalEntryData.h"

const FieldTable JournalEntryProperties::table = {
    Required(WholeNumber<&JournalEntryProperties::turnNo>("TurnNo")),
    Bool<&JournalEntryProperties::isNotificationActive>("IsNotificationActive"),
    Text<&JournalEntryProperties::isEnabledVariable>("IsEnabledVariable", Means::Variable),
    Text<&JournalEntryProperties::description>("Description"),
    WholeNumber<&JournalEntryProperties::index>("Index"),
};

const RecordKind JournalEntryData::kind = {"IsJournalEntry",
                                           New<JournalEntryData>,
                                           {Block<&JournalEntryData::journalEntryProperties>(),
                                            Block<&JournalEntryData::appBundleProperties>(),
                                            Block<&JournalEntryData::tagsProperties>()}};
