/*
 * Loads small stories written as XML and checks the records that come out of them: how fields are
 * parsed and paired, which mistakes throw and which are just reported, and how records answer
 * while the story goes on. Most tests get their record through Only, which loads the story and
 * hands back its single record of a type. Three channels of the fixture and the platform tell what
 * happened besides: messages collects complaints, updates the field changes that are reported for
 * saving, and DialogueState holds the variables. StoryHost supplies the hooks that a running game
 * would answer, and tests set them before they ask the record.
 */
#include "narrative/StoryFixture.h"
#include "narrative/records/DataHandler.h"
#include "narrative/records/choices/DecreeApprovalData.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/flow/ConditionalInstructionData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryDetailsDemographicData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/records/map/MapSegmentData.h"
#include "narrative/records/people/CharacterDetailsSectionData.h"
#include "narrative/records/people/CompositionData.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/records/reading/CollectionItemData.h"

class RecordsTest : public StoryFixture {
protected:
    // Gives null unless the story holds exactly one record of the type. Some tests call it
    // repeatedly for one type, which works because the records of the story before no longer
    // count.
    template <typename Record>
    static Ref<Record> Only(const std::string& story) {
        Load(story);
        const std::vector<Ref<Record>> records = DataHandler::GetData<Record>();
        return records.size() == 1 ? records.front() : nullptr;
    }

    template <typename Record>
    static std::string FailureOf(const std::string& story) {
        try {
            Only<Record>(story);
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        // Reached just when nothing was thrown, so a test that expects a failure shows this text
        // in its place.
        return "it was read";
    }

    // Pairs as "first>second".
    template <typename Pair, typename First, typename Second>
    static std::string Join(const std::vector<Pair>& pairs, First Pair::*first, Second Pair::*second) {
        // Each pair ends in a blank, the last one too, which is why the expected texts end in one.
        std::ostringstream text;
        for (const Pair& pair : pairs)
            text << pair.*first << '>' << pair.*second << ' ';
        return text.str();
    }
};

TEST_F(RecordsTest, MarkedActorsAreRecordsWhateverTheMarkerHolds) {
    Load(R"(<actor name="Nobody"/>
            <Turn name="One" IsTurn="False" IsStep="True" id="7"/>
            <Turn name="One"/>)");
    // What makes the record is the marker, not its value: IsTurn="False" still yields a turn, and
    // the plain actor yields none. Two actors of the same name both stay, and one without an id
    // takes its name for it.
    const auto turns = DataHandler::GetData<TurnData>();
    ASSERT_EQ(turns.size(), 2u);
    EXPECT_EQ(turns[0]->nameInDatabase, "One");
    EXPECT_EQ(turns[0]->id, "7");
    EXPECT_EQ(turns[1]->id, "One");
}

TEST_F(RecordsTest, ATurnWithAStepTwiceIsReported) {
    const auto turn = Only<TurnData>(R"(<Turn name="One" TurnNo="4" Step_1="A" Step_2="B" Step_3="A"/>)");
    // The doubled step is reported but not removed, so the list keeps its three entries.
    EXPECT_EQ(turn->turnProperties.steps.size(), 3u);
    EXPECT_NE(messages.find("Steps in turn 4 are not unique!"), std::string::npos);
}

TEST_F(RecordsTest, ValuesAreReadByTheirForm) {
    // Decimals take a comma or a point, a sign, an exponent and blanks around them: " +2.5e3 " is
    // 2500. A truth value may be written in capitals, but "1" does not count as true. Titles lose
    // their outer blanks, whereas a picture's name keeps them behind its folder, and a blank
    // status effect is left out of the list.
    const auto city = Only<CityTokenData>(
        R"(<CityToken name="Ostwall" Title=" Ostwall " Population="1,5" GDP=" +2.5e3 " IsTokenEnabled="TRUE"
            HasNewStatusEffect="1" CityImageName=" wall.png" StatusEffect_1="Strike" StatusEffect_2="  "
            StatusEffect_3="Fair"/>)");
    EXPECT_EQ(city->Title(), "Ostwall");
    EXPECT_EQ(city->Population(), 1.5);
    EXPECT_EQ(city->GDP(), 2500);
    EXPECT_TRUE(city->IsTokenEnabled());
    EXPECT_FALSE(city->HasNewStatusEffect());
    EXPECT_EQ(city->cityTokenProperties.imagePath, "Codex Entries/ wall.png");
    EXPECT_EQ(city->TokenStatusEffects(), (std::vector<std::string>{"Strike", "Fair"}));

    const auto country = Only<CountryTokenData>(
        R"(<CountryToken name="Orrisk" Population="3" GDPWorldRank="3.0" Relations="7"/>)");
    // "3.0" is no whole number; it leaves 0 and throws nothing, unlike an unreadable decimal.
    EXPECT_EQ(country->GDPWorldRank(), 0);
    EXPECT_EQ(country->Relations(), CountryTokenProperties().relations) << "no member has that number";
    EXPECT_EQ(EnumName(CountryTokenProperties::RelationsType::AtWar), "AtWar");
}

TEST_F(RecordsTest, AnUnreadableNumberNamesActorFieldAndValue) {
    EXPECT_EQ(FailureOf<CityTokenData>(R"(<CityToken name="Ostwall" Population="many" GDP="1"/>)"),
              "The field Population of Ostwall should hold a number, but holds \"many\".");
    // A decimal that is missing fails like an unreadable one, with an empty text as its value.
    EXPECT_EQ(FailureOf<CityTokenData>(R"(<CityToken name="Ostwall" Population="1"/>)"),
              "The field GDP of Ostwall should hold a number, but holds \"\".");
    // A name without its value is a failure as well, and the message gives the number of the field
    // and the name that waits for it.
    EXPECT_EQ(FailureOf<CityTokenData>(
                  R"(<CityToken name="Ostwall" Population="1" GDP="1" EthnicityName_1="Velmar"/>)"),
              "The field EthnicityValue_1 of Ostwall should hold something for \"Velmar\", but holds \"\".");
}

TEST_F(RecordsTest, MapSegmentsForgiveEmptyNumbersAndOddColours) {
    const auto segment = Only<MapSegmentData>(
        R"(<MapSegment name="Coast" UVRotation="90" OffsetX="0,5" OffsetY="1" TilingX="1" TilingY="1"
            InputHexColor="#0F08" OutlineHexColor="green"/>)");
    // Opacity is not in the story. For a map segment that means 0 and a message, where a city
    // token would throw.
    EXPECT_EQ(segment->mapSegmentProperties.opacity, 0);
    EXPECT_NE(messages.find("Coast and field name: Opacity"), std::string::npos);
    // The short form has one digit for each channel: 0, F and 0 make red 0, green 1 and blue 0. A
    // colour given by its name is not understood and becomes black.
    EXPECT_EQ(segment->mapSegmentProperties.color, Color(0, 1, 0));
    EXPECT_EQ(segment->mapSegmentProperties.outlineColor, Color(0, 0, 0));
}

// What stands side by side in the numbered fields, and what becomes of gaps.
TEST_F(RecordsTest, NumberedFieldsArePaired) {
    // The text decides whether an option exists. The second has just a condition and goes; the
    // third has a blank for its text, which is enough to stay, so Join prints that blank before
    // ">third".
    const auto decision = Only<DecisionData>(
        R"(<Decision name="Roofs" DecisionOptionText_1="Cities" DecisionOptionCondition_2="gone"
            DecisionOptionText_3=" " DecisionOptionCondition_3="third"/>)");
    using Option = DecisionProperties::DecisionOption;
    EXPECT_EQ(Join(decision->decisionProperties.options, &Option::text, &Option::condition),
              "Cities>  >third ");

    // Conditions keep their places and instructions close up. The missing Condition_1 leaves i1
    // without a condition, i3 moves up beside c2, and c3 goes because no instruction is left for
    // it.
    const auto rule = Only<ConditionalInstructionData>(
        R"(<ConditionalInstruction name="Tax" Condition_2="c2" Condition_3="c3" Instruction_1="i1"
            Instruction_3="i3"/>)");
    using Rule = ConditionalInstructionProperties::ConditionalInstruction;
    EXPECT_EQ(Join(rule->conditionalInstructionProperties.conditionalInstructions, &Rule::condition,
                   &Rule::instruction),
              ">i1 c2>i3 ");

    using Approval = DecreeApprovalProperties::DecreeApprovalCondition;
    const auto approvals = [](const std::string& conditions) {
        const auto approval = Only<DecreeApprovalData>("<DecreeApproval name=\"Ada\" Approval_1=\"2\" "
                                                       "Approval_2=\"-1\" " +
                                                       conditions + "/>");
        return Join(approval->decreeApprovalProperties.decreeApprovalConditions, &Approval::condition,
                    &Approval::approval);
    };
    // With no conditions at all, just the first approval remains and its condition is empty.
    EXPECT_EQ(approvals(""), ">2 ");
    // Here both sides close up: c2 is the first condition there is and meets the first approval,
    // 2.
    EXPECT_EQ(approvals("Condition_2=\"c2\" Condition_3=\"c3\""), "c2>2 c3>-1 ");

    using Value = CharacterDetailsSectionProperties::CharacterDetailsSectionValue;
    const auto values = [](const std::string& fields) {
        const auto section =
            Only<CharacterDetailsSectionData>("<CharacterDetailsSection name=\"Past\" " + fields + "/>");
        return Join(section->characterDetailsSectionProperties.sectionValues, &Value::condition,
                    &Value::value);
    };
    // Several values without any condition leave the first, and nothing is reported.
    EXPECT_EQ(values("Value_1=\"v1\" Value_2=\"v2\""), ">v1 ");
    EXPECT_EQ(values("Value_1=\"v1\" Value_2=\"v2\" Condition_1=\"c1\" Condition_3=\"c3\""), "c1>v1 c3>v2 ");
    EXPECT_EQ(messages, "");
    // Two values and one condition cannot be paired, so the section ends up with no values and a
    // message says so.
    EXPECT_EQ(values("Value_1=\"v1\" Value_2=\"v2\" Condition_1=\"c1\""), "");
    EXPECT_NE(messages.find("Past has more than one possible value"), std::string::npos);

    // Group names close up before elements are dealt out. "Right" has the number 3 but is the
    // second name there is, so the fields that begin with Group_2 belong to it. Elements close up
    // too, which puts Guilds, the third, beside the second value, 5.
    const auto composition = Only<CompositionData>(
        R"(<Composition name="Senate" GroupName_1="Left" GroupName_3="Right" Group_2_Element_1="Crown"
            Group_2_Element_3="Guilds" Group_2_Value_1="4" Group_2_Value_2="5" Group_2_Icon_1="a" Group_2_Icon_2="b"/>)");
    const auto& groups = composition->compositionProperties.compositionGroups;
    ASSERT_EQ(groups.size(), 2u);
    using Element = CompositionProperties::CompositionGroupElement;
    EXPECT_EQ(groups[1].groupName, "Right");
    EXPECT_EQ(Join(groups[1].groupElements, &Element::elementName, &Element::elementValue),
              "Crown>4 Guilds>5 ");
}

TEST_F(RecordsTest, FragmentsThatAreDoneStayEnabled) {
    const auto decision = Only<DecisionData>(R"(<Decision name="Roofs" StoryFragmentCondition="false"/>)");
    EXPECT_FALSE(decision->IsEnabled());
    // Being done outweighs the condition, which is still false.
    decision->SetIsDone(true);
    EXPECT_TRUE(decision->IsEnabled());
}

TEST_F(RecordsTest, AFinishedOperationIsSavedAndClearedAway) {
    const auto operation = Only<OperationData>(R"(<Operation name="Landing"/>)");
    // The hook writes into the same list as the reported updates, so the comparison proves the
    // order too: the operation is reported as finished before it is cleared away.
    StoryHost::Instance().endOperation = [this] { updates.push_back("cleared"); };
    operation->FinishOperation();
    EXPECT_EQ(updates, (std::vector<std::string>{"Landing.IsFinished=True", "cleared"}));
}

TEST_F(RecordsTest, MilitaryStrengthFollowsTheStory) {
    // The first result whose condition is not false wins, and a missing condition counts as met.
    // With Condition_1 false and no Condition_2, the second result, 1, gives Equivalent; with no
    // conditions, the first, 3, gives Overwhelming. When all conditions are false, Weak is the
    // answer.
    const struct {
        const char* fields;
        const char* strength;
    } cases[] = {
        {R"(MilitaryStrength_Condition_1="false" MilitaryStrength_Condition_2="true")", "Equivalent"},
        {R"(MilitaryStrength_Condition_1="false")", "Equivalent"},
        {R"(MilitaryStrength_Condition_3="true")", "Overwhelming"},
        {R"(MilitaryStrength_Condition_1="false" MilitaryStrength_Condition_2="false"
            MilitaryStrength_Condition_3="false" MilitaryStrength_Condition_4="false")",
         "Weak"},
        {"", "Overwhelming"},
    };
    for (const auto& [fields, strength] : cases) {
        const auto country = Only<CountryTokenData>(
            std::string(R"(<CountryToken name="Orrisk" Population="1" MilitaryStrength_Result_1="3"
                MilitaryStrength_Result_2="1" MilitaryStrength_Result_3="2" )") +
            fields + "/>");
        EXPECT_EQ(EnumName(country->MilitaryStrength()), strength) << fields;
    }
}

TEST_F(RecordsTest, DecreesWaitForTheirTurnAndTheirCondition) {
    const auto decree = Only<DecreeData>(
        R"(<variables set="Crown"><flag name="IsRich"/></variables>
           <Decree name="Bridges" HiddenUntilTurnNo="3" HiddenUntilStepNo="2" IsEnabled="Crown.IsRich"
            ErrorCondition_1="Crown.IsRich" ErrorMessage_1="Too rich"/>)");
    // The hooks hold these two by reference, so a new value counts from the next question on,
    // without setting the hooks again.
    int turn = 3;
    int step = 2;
    StoryHost::Instance().currentTurnNo = [&] { return turn; };
    StoryHost::Instance().currentStepNo = [&] { return step; };
    // The bound itself is still hidden: at turn 3, step 2 the decree waits, and step 3 is the
    // first that shows it.
    EXPECT_FALSE(decree->IsEnabledInFlow());
    step = 3;
    EXPECT_TRUE(decree->IsEnabledInFlow());
    // The flow lets the decree through now, but IsEnabled asks for its condition as well, and the
    // flag starts out false.
    EXPECT_FALSE(decree->IsEnabled());
    EXPECT_TRUE(decree->IsValid());
    DialogueState::WriteVariable("Crown.IsRich", true);
    EXPECT_TRUE(decree->IsEnabled());
    // An error condition that holds makes the decree invalid. Here the same flag both enables the
    // decree and spoils it.
    EXPECT_FALSE(decree->IsValid());
    turn = 4;
    // A later turn is enough whatever its step: turn 4, step 1 comes after turn 3, step 2, though
    // 1 is less than 2.
    step = 1;
    EXPECT_TRUE(decree->IsEnabled());
}

TEST_F(RecordsTest, ErrorChecksWithoutAMessageEachAreDropped) {
    const auto decree = Only<DecreeData>(
        R"(<Decree name="Bridges" ErrorCondition_1="true" ErrorCondition_2="true" ErrorMessage_1="No"/>)");
    // Both conditions are true, yet the decree is valid: two conditions and one message do not
    // match, so none of the checks is kept, not even the complete first pair.
    EXPECT_TRUE(decree->IsValid());
    EXPECT_NE(messages.find("count mismatch for Bridges"), std::string::npos);
}

// What lives in variables reaches saves with them: reported as a field too, it would be saved twice.
TEST_F(RecordsTest, VariablesAreWrittenWithoutAnUpdate) {
    const auto storyPack = Only<StoryPackData>(
        R"(<StoryPack name="StoryPack_Main" IsStoryPackCompletedVariable="Main.IsOver"
            IsPrologueCompletedVariable="Main.HasBegun" PrologueSkipVariable="Main.IsSkipped"/>)");
    // None of the three variables has been written yet, and a pack without them counts as not
    // finished.
    EXPECT_TRUE(storyPack->IsPlayable());
    storyPack->SetIsFinished(true);
    storyPack->SetIsPrologueFinished(true);
    storyPack->SetIsPrologueSkipped(true);
    EXPECT_TRUE(DialogueState::ReadVariable("Main.IsOver").AsBool());
    EXPECT_TRUE(storyPack->IsFinished() && storyPack->IsPrologueFinished() && storyPack->IsPrologueSkipped());
    EXPECT_FALSE(storyPack->IsPlayable());

    const auto item = Only<CollectionItemData>(
        R"(<CollectionItem name="Medal" AchievementId="Hero" IsUnlockedVariable="Medal.IsWon"
            ObtainedDateVariable="Medal.Date"/>)");
    EXPECT_FALSE(item->IsUnlocked());
    item->SetIsUnlocked(true);
    // Unlocking goes one way; a later false leaves the variable as it is.
    item->SetIsUnlocked(false);
    EXPECT_TRUE(item->IsUnlocked());
    // Written past the setter, the variable does become false, so the next answer can come just
    // from the achievement.
    DialogueState::WriteVariable("Medal.IsWon", false);
    StoryHost::Instance().isAchievementUnlocked = [](const std::string& id) { return id == "Hero"; };
    EXPECT_TRUE(item->IsUnlocked());
    item->SetObtainedDate("01/02/2031 05:00 PM");
    EXPECT_EQ(item->ObtainedDate(), "01/02/2031 05:00 PM");

    const auto graph = Only<GraphPanelData>(
        R"(<GraphPanel name="Gold" HistoricalDataVariable="Graph.Gold" MainVariable="Treasury.Gold"/>)");
    // The current value is added only if it differs from the last number in the history. 7 after
    // "3,5,,7" changes nothing, not even the empty entry, while 8 is appended. A history without a
    // readable number is replaced by the value, and "3, 4" shows that a blank before the last
    // number does no harm.
    const struct {
        const char* history;
        int value;
        const char* updated;
    } histories[] = {{"3,5,,7", 7, "3,5,,7"},
                     {"3,5,,7", 8, "3,5,,7,8"},
                     {"x", 2, "2"},
                     {"", -1, "-1"},
                     {"3, 4", 4, "3, 4"}};
    for (const auto& [history, value, updated] : histories) {
        DialogueState::WriteVariable("Graph.Gold", history);
        DialogueState::WriteVariable("Treasury.Gold", value);
        graph->UpdateHistoricalData();
        EXPECT_EQ(DialogueState::ReadVariable("Graph.Gold").AsText(), updated);
    }
    // Covers all three records above, as none of their setters may report a field.
    EXPECT_EQ(updates, std::vector<std::string>());
}

TEST_F(RecordsTest, OneChangedDemographicValueWritesAllThatThereWere) {
    const auto chart = Only<CountryDetailsDemographicData>(
        R"(<CountryDetailsDemographic name="Work" Name_1="Fields" Name_2="Mills" Value_1="12,5" Value_2="30"/>)");
    // This is a copy, so the change below reaches the record only through SetDemographicValues.
    std::vector<CountryDetailsDemographicValue> values = chart->DemographicValues();
    ASSERT_EQ(values.size(), 2u);
    EXPECT_EQ(values[0].demographicValue, 12.5);
    values[1].demographicValue = 31;
    chart->SetDemographicValues(values);
    // The untouched first value is written too, and with a point, although the story spelled it
    // "12,5".
    EXPECT_EQ(updates, (std::vector<std::string>{"Work.Value_1=12.5", "Work.Value_2=31"}));
    EXPECT_EQ(chart->DemographicValues()[1].demographicValue, 31);
}

TEST_F(RecordsTest, AVacantPositionIsWrittenAsEmpty) {
    const auto position =
        Only<ConnectionPositionData>(R"(<ConnectionPosition name="Mint" AssignedConnection="Ada"/>)");
    // The word "empty" stands for nobody: it is stored and reported as an empty text.
    position->SetAssignedConnection("empty");
    EXPECT_EQ(position->AssignedConnection(), "");
    EXPECT_EQ(updates, std::vector<std::string>{"Mint.AssignedConnection="});
}
