#include "narrative/StoryFixture.h"
#include "narrative/records/DataHandler.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/flow/ConditionalInstructionData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/StepData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/hud/ReminderPanelSegmentData.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryDetailsDemographicData.h"
#include "narrative/records/map/CountryDetailsPanelData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/records/map/EventTokenData.h"
#include "narrative/records/map/MapSegmentData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "narrative/records/people/CharacterData.h"
#include "narrative/records/people/CompositionPageData.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "narrative/records/reading/JournalEntryData.h"
#include "narrative/records/reading/NewsData.h"
#include "narrative/records/reading/PolicyData.h"
#include "narrative/records/reading/SituationData.h"

class RecordSettersTest : public StoryFixture {
protected:
    RecordSettersTest() { LoadFile(VELMARCH_SOURCE_DIR "/tests/narrative/records/AllKinds.xml"); }

    // The new value must stand in the record, in the live story and in what is saved, and be there after the
    // next load.
    template <typename Record, typename Setter, typename Getter, typename Value>
    void Check(Setter set, Getter get, Value value, const std::string& field, const std::string& saved) {
        const Ref<Record> record = DataHandler::GetData<Record>().front();
        SCOPED_TRACE(record->nameInDatabase + "." + field);
        EXPECT_NE(((*record).*get)(), value) << "the test sets what was there";
        updates.clear();
        ((*record).*set)(value);
        EXPECT_EQ(((*record).*get)(), value);
        EXPECT_EQ(DialogueState::ReadField(record->nameInDatabase, field).AsText(), saved);
        EXPECT_EQ(updates, std::vector{record->nameInDatabase + "." + field + "=" + saved});
        const Ref<Record> reloaded = DataHandler::GetData<Record>().front();
        EXPECT_EQ(((*reloaded).*get)(), value);
    }

    // All slots are written: the first ones with the names, the others empty.
    template <typename Record, typename Setter, typename Getter>
    void CheckList(Setter set, Getter get, const std::string& field, int slots) {
        const std::vector<std::string> names = {"One", "Two"};
        const Ref<Record> record = DataHandler::GetData<Record>().front();
        updates.clear();
        ((*record).*set)(names);
        EXPECT_EQ(((*record).*get)(), names);
        std::vector<std::string> expected;
        for (int slot = 1; slot <= slots; ++slot)
            expected.push_back(record->nameInDatabase + "." + field + "_" + std::to_string(slot) + "=" +
                               (slot <= 2 ? names[slot - 1] : ""));
        EXPECT_EQ(updates, expected);
        EXPECT_EQ(((*DataHandler::GetData<Record>().front()).*get)(), names);
    }
};

TEST_F(RecordSettersTest, StoreInTheRecordTheStoryAndTheSave) {
#define CHECK_SETTER(Record, Property, value, field, saved)                                                  \
    Check<Record>(&Record::Set##Property, &Record::Property, value, field, saved)
    const std::string text = "New";

    CHECK_SETTER(ConversationData, IsDone, false, "IsDone", "False");
    CHECK_SETTER(ConversationData, StoryFragmentCondition, text, "StoryFragmentCondition", text);
    CHECK_SETTER(OperationData, IsFinished, false, "IsFinished", "False");
    CHECK_SETTER(ConditionalInstructionData, Priority, 12, "Priority", "12");
    CHECK_SETTER(ConditionalInstructionData, CheckOnTurnNo, 12, "CheckOnTurnNo", "12");
    CHECK_SETTER(ConditionalInstructionData, CheckOnStepNo, 12, "CheckOnStepNo", "12");
    CHECK_SETTER(ConditionalInstructionData, IsDone, false, "IsDone", "False");
    CHECK_SETTER(CityTokenData, IsTokenEnabled, false, "IsTokenEnabled", "False");
    CHECK_SETTER(CityTokenData, HasNewStatusEffect, false, "HasNewStatusEffect", "False");
    CHECK_SETTER(CityTokenData, Title, text, "Title", text);
    CHECK_SETTER(CityTokenData, Subtitle, text, "Subtitle", text);
    CHECK_SETTER(CityTokenData, GDP, -0.1, "GDP", "-0.1");
    CHECK_SETTER(CityTokenData, Population, 12000000.0, "Population", "12000000");
    CHECK_SETTER(CountryTokenData, IsTokenEnabled, false, "IsTokenEnabled", "False");
    CHECK_SETTER(CountryTokenData, Relations, CountryTokenProperties::RelationsType::AtWar, "Relations", "5");
    CHECK_SETTER(CountryTokenData, GDPWorldRank, 12, "GDPWorldRank", "12");
    CHECK_SETTER(CountryTokenData, Population, 1.25, "Population", "1.25");
    CHECK_SETTER(CountryTokenData, Capital, text, "Capital", text);
    CHECK_SETTER(CountryTokenData, President, text, "President", text);
    CHECK_SETTER(CountryTokenData, Language, text, "Language", text);
    CHECK_SETTER(CountryTokenData, Government, text, "Government", text);
    CHECK_SETTER(CountryTokenData, HasNewStatusEffect, false, "HasNewStatusEffect", "False");
    CHECK_SETTER(EventTokenData, IsTokenEnabled, false, "IsTokenEnabled", "False");
    CHECK_SETTER(TokenStatusEffectData, ProgressPercentage, 100, "ProgressPercentage", "100");
    CHECK_SETTER(TokenStatusEffectData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(TokenStatusEffectData, StartingTurn, 2, "StartingTurn", "2");
    CHECK_SETTER(TokenStatusEffectData, EndingTurn, 3, "EndingTurn", "3");
    CHECK_SETTER(MapSegmentData, IsEnabled, false, "IsEnabled", "False");
    CHECK_SETTER(CountryDetailsPanelData, Government, text, "Government", text);
    CHECK_SETTER(ConnectionPositionData, AssignedConnection, text, "AssignedConnection", text);
    CHECK_SETTER(ConnectionPositionData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(CompositionPageData, CurrentComposition, text, "CurrentComposition", text);
    CHECK_SETTER(CharacterData, CharacterName, text, "CharacterName", text);
    CHECK_SETTER(CharacterData, CharacterTitle, text, "CharacterTitle", text);
    CHECK_SETTER(CharacterCustomizationPanelData, IsDone, false, "IsDone", "False");
    CHECK_SETTER(CodexEntryData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(PolicyData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(SituationData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(ReminderPanelSegmentData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(CollectionItemData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(CollectionItemData, IsShowing, false, "IsShowing", "False");
    CHECK_SETTER(DecreeData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(DecreeData, IsEnacted, false, "IsEnacted", "False");
    CHECK_SETTER(JournalEntryData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(JournalEntryData, Index, 12, "Index", "12");
    CHECK_SETTER(NewsData, IsRead, false, "IsRead", "False");
    CHECK_SETTER(NewsData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(NewsData, TurnNo, -1, "TurnNo", "-1");
    CHECK_SETTER(NewsData, Index, 12, "Index", "12");
    CHECK_SETTER(ReportData, IsDone, false, "IsDone", "False");
    CHECK_SETTER(ReportData, IsNotificationActive, false, "IsNotificationActive", "False");
    CHECK_SETTER(ReportData, TurnNo, 12, "TurnNo", "12");
#undef CHECK_SETTER

#define CHECK_LIST(Record, Property, field, slots)                                                           \
    CheckList<Record>(&Record::Set##Property, &Record::Property, field, slots)
    CHECK_LIST(StepData, StoryFragments, "StoryFragment", 12);
    CHECK_LIST(CityTokenData, TokenStatusEffects, "StatusEffect", 9);
    CHECK_LIST(CountryTokenData, TokenStatusEffects, "StatusEffect", 9);
    CHECK_LIST(CountryDetailsPanelData, PlayerCountryStatusEffects, "StatusEffect", 9);
#undef CHECK_LIST
}
