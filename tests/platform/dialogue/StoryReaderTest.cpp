#include "platform/dialogue/StoryReader.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

static const std::string samplePath = VELMARCH_SOURCE_DIR "/tests/platform/dialogue/sample.xml";

// One line an entry: id, speaker, text, what it needs and does, where it leads.
static std::string Print(const DialogueConversation& conversation) {
    std::string printed;
    for (const DialogueEntry& entry : conversation.entries) {
        printed += std::to_string(entry.id) + ' ' + std::string(entry.speaker) +
                   (entry.isGroup ? "group" : "") + '|' + std::string(entry.text) + '|' +
                   std::string(entry.condition) + '|' + std::string(entry.script) + " ->";
        for (const int link : entry.links)
            printed += ' ' + std::to_string(link);
        printed += '\n';
    }
    return printed;
}

TEST(StoryReaderTest, ReadsActorsExactlyAsWritten) {
    const DialogueDatabase story = StoryReader::ReadFiles({samplePath});
    std::string printed;
    for (const DialogueActor& actor : story.actors) {
        printed += std::string(actor.name) + '\n';
        for (const DialogueField& field : actor.fields)
            printed += "  " + std::string(field.title) + '=' + std::string(field.text) + '\n';
    }
    EXPECT_EQ(printed, R"(Narrator
President
  IsCharacter=True
  CharacterName=You
  IsPlayer=True
Ada
  IsCharacter=True
  Articy Id=0x01
  CharacterName=Ada Voss
  Prefix= Minister
  Share=3.0
  Biography=Ada Voss kept the books of three governments and <i>none</i> of their secrets.

She takes her coffee black.
Always.
SchoolRoofs
  IsDecision=True
  DecisionName=The school roofs
  DecisionOptionText_1=The cities
  DecisionOptionInstruction_1=Treasury.Gold -= 2
  Step_1=Autumn
  DecisionOptionText_2=The villages
  DecisionOptionInstruction_2=Treasury.Gold -= 3; // https would be no comment
Treasury.IsAudited = true
)");
}

TEST(StoryReaderTest, TurnsAConversationIntoEntriesThatLeadOn) {
    const DialogueDatabase story = StoryReader::ReadFiles({samplePath});
    ASSERT_EQ(story.conversations.size(), 1u);
    EXPECT_EQ(Print(story.conversations[0]), R"(0 ||| -> 1
1 Narrator|The cabinet room smells of wet coats.|| -> 2
2 Ada|We have little left.||Treasury.IsAudited = true -> 3 5
3 President|Pay the teachers first.||Treasury.Gold -= 5 -> 4
4 Ada|They will remember it.|| -> 8 10
5 group||Treasury.Gold < 20 && Treasury.IsAudited| -> 6 7
6 President|Say that again?|| -> 2
7 President|Nobody gets a crown.|| -> 8 10
8 ||Treasury.Gold > 10| -> 9
9 Ada|Then we are done.|| -> 11
10 |||Treasury.Minister = "nobody" -> 11
11 |||End(); ->
)");
    const DialogueEntry* choice = story.conversations[0].FindEntry(3);
    EXPECT_EQ(choice->menuText, "Teachers");
    // Saves know the lines by these marks.
    EXPECT_EQ(story.conversations[0].MarkOf(*story.conversations[0].FindEntry(1)), "0x3D28D5392773C940");
}

TEST(StoryReaderTest, TellsFileAndLineOfAMistake) {
    const std::pair<const char*, const char*> cases[] = {
        {"<story>\n<variables set='A'>\n<number/>", "2:<variables> is never closed"},
        {"<story>\n<actor name='A>\n</actor>\n<actor name='B'/></story>", "2:this quote is never closed"},
        {"<story>\n<actor name='A' id='B/>\nIt's</story>", "2:this quote is never closed"},
        {"<story>\n<actor name='A' Title='It's late'/></story>", "2:the text ends at this quote"},
        {"<story>\n<actor name=A'/></story>", "2:an attribute is written name=\"value\""},
        {"<story>\n<actor name=“A”/></story>", "2:this quote is a curly one"},
        {"<story>\n<!-- A ->\n<actor name='A'/>\n<!-- B -->\n</story>", "2:this comment is never closed"},
        {"<story>\n<!-- A ->\n<actor name='A'/>\n</story>", "2:this comment is never closed"},
        {"<story>\n<actor name='A'>\n</actor\n<actor name='B'/></story>", "3:this tag has no end"},
        {"<story>\n<run\nAda</run></story>", "2:this tag has no end"},
        {"<story>\n<Bil name='A'>\n</Bill></story>", "2:<Bil> is closed by the </Bill> of line 3"},
        {"<story>\n<Bill name='A'>\n</slot></Bill></story>", "3:</slot> closes nothing"},
        {"<story>\n<run>2 < 3</run></story>", "2:in a text a \"<\" is written &lt;"},
        {"<story>\n <menu>\n  <choice>\n   <menu>\n   <choice/>\n </menu></story>",
         "4:<menu> isn't closed before the </menu> of line 6"},
        {"<story>\n<Ada/>\n</story>", "2:<Ada> needs a name"},
        {"<story>\n<decision name='A'/></story>", "2:expected <variables>"},
        {"<story><variables set='A'><flag name='B'/>\n<flag name='B'/></variables></story>",
         "2:there is another"},
        {"<story><conversation title='A'>\n\n<Adda>Hello</Adda></conversation></story>",
         "3:there is no actor \"Adda\""},
        {"<story><conversation title='A'>Hello</conversation></story>", "1:a text must stand in a line"},
        {"<story><conversation title='A'>\nHello</conversation></story>", "2:a text must stand in a line"},
        {"<story><conversation title='A'>\n<goto label='x'/></conversation></story>",
         "2:<goto> finds no label \"x\""},
        {"<story><conversation title='A'>\n<run fi='x'>y</run></conversation></story>",
         "2:<run> has no \"fi\""},
        {"<story><conversation title='A'>\n<goto label='b' if='c'/><menu label='b'><choice "
         "say='x'/></menu></conversation>"
         "</story>",
         "2:who speaks?"},
        {"<story player='P'><actor name='P'/><conversation title='A'>\n<menu><choice "
         "say='x'/></menu></conversation></story>",
         "2:a choice is the player's"},
    };
    const std::string path = testing::TempDir() + "story_with_a_mistake.xml";
    for (const auto& [text, expected] : cases) {
        std::ofstream(path) << text;
        try {
            StoryReader::ReadFiles({path});
            ADD_FAILURE() << "taken: " << text;
        } catch (const std::runtime_error& error) {
            // Between line and message stands the column.
            const std::string_view wanted = expected;
            const std::string found = error.what();
            EXPECT_TRUE(found.starts_with(path + ':' + std::string(wanted.substr(0, 2)))) << found;
            EXPECT_NE(found.find(": " + std::string(wanted.substr(2))), std::string::npos) << found;
        }
    }
    std::remove(path.c_str());
}

TEST(StoryReaderTest, FilesOfAStoryKnowEachOther) {
    const std::string one = testing::TempDir() + "story_one.xml";
    const std::string other = testing::TempDir() + "story_other.xml";
    std::ofstream(one) << "<story><conversation title='A'>\n<Ada>Hello</Ada></conversation></story>";
    std::ofstream(other) << "<story><actor name='Ada'/>\n<variables set='Treasury'>\n<number name='Gold'/>"
                            "</variables></story>";
    const DialogueDatabase story = StoryReader::ReadFiles({one, other});
    EXPECT_EQ(story.conversations[0].FindEntry(1)->speaker, story.actors[0].name);

    try {
        StoryReader::ReadFiles({other, one, other});
        ADD_FAILURE() << "a variable was taken twice";
    } catch (const std::runtime_error& error) {
        EXPECT_EQ(error.what(), other + ":3:2: there is another variable Treasury.Gold in " + other);
    }
    std::remove(one.c_str());
    std::remove(other.c_str());
}
