#include "checks/ArticyDiagnostics.h"

#include "checks/GameScenes.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryFixture.h"
#include "platform/assets/AssetFiles.h"

#include <memory>

TEST(ArticyDiagnosticsFormattingTest, SignsNeedABlankOnEachSide) {
    const std::pair<std::string, std::string> cases[] = {
        {"a+=1", "Incorrect spacing around +="},
        {"a +=1", "Missing space after +="},
        {"a+= 1", "Missing space before +="},
        {"a += 1", ""},
        {"a-=1", "Incorrect spacing around -="},
        {"a=1", "Incorrect spacing around ="},
        {"a =1", "Missing space after ="},
        {"a= 1", "Missing space before ="},
        {"a = 1", ""},
        {"=1", ""},
        {"a>=1", ""},
        {"a=1 && b", ""},
        {"<color=red>1", ""},
        {"a= \"text\"", ""},
        {"b=2; a = 1", "Incorrect spacing around ="},
        {std::string(50'000, 'x') + "=1", "Incorrect spacing around ="},
    };
    for (const auto& [text, issue] : cases) {
        const auto errors = ArticyDiagnostics::CheckTextForFormattingErrors(text);
        EXPECT_EQ(errors.empty() ? "" : errors[0].issue, issue) << text.substr(0, 40);
    }
}

// Story files can form neither dead ends nor broken conditions, so this one is made by hand.
class ArticyDiagnosticsTest : public StoryFixture {
protected:
    ArticyDiagnosticsTest() {
        AssetFiles::SetRoots({VELMARCH_SOURCE_DIR "/assets", VELMARCH_SOURCE_DIR "/build/art"});
        GameScenes::Functions();
    }
    ~ArticyDiagnosticsTest() override { AssetFiles::SetRoots({}); }

    void AddEntry(std::string_view script, std::vector<int> links, bool isGroup = false,
                  std::string_view condition = "") {
        DialogueEntry entry;
        entry.id = static_cast<int>(conversation.entries.size());
        entry.script = script;
        entry.mark = "0x1";
        entry.links = story->Keep(links);
        entry.isGroup = isGroup;
        entry.condition = condition;
        conversation.entries.push_back(entry);
    }
    void AddActor(std::string_view name, const std::vector<DialogueField>& fields) {
        story->actors.push_back({name, story->Keep(fields)});
    }
    std::string Report() {
        story->conversations.push_back(std::move(conversation));
        DialogueState::Reset();
        DialogueState::AddDatabase(story);
        DialogueState::ResetKeepingDatabases();
        ArticyDataManager::Initialize("");
        return ArticyDiagnostics(*story).Report();
    }

    std::shared_ptr<DialogueDatabase> story = std::make_shared<DialogueDatabase>();
    DialogueConversation conversation{"Audit", {}};
};

TEST_F(ArticyDiagnosticsTest, NamesWhatIsWrongSectionBySection) {
    AddEntry("start", {1});
    AddEntry("both end", {2, 3}, true);
    AddEntry("yes", {}, true, "a");
    AddEntry("no", {}, true, "b");
    AddEntry("dead end", {});
    AddEntry("End();", {});
    AddEntry("EnableToken(\"Nowhere\")", {1});
    AddActor("Twice", {});
    AddActor("Twice", {{"Articy Id", "0x2"}});
    AddActor("Alone", {{"IsDecision", "True"}, {"Articy Id", "0x3"}, {"StoryFragmentCondition", ""}});
    AddActor("Started", {{"IsBill", "True"}, {"SignVariables", "ForceStartBill(\"Started\"); Gold+=1"}});
    AddActor("Floating_Talk", {{"IsConversation", "True"}});
    for (const char* openedByTheWar : {"Vexla_Event_Quay", "OP_Tutorial_Turn1"})
        AddActor(openedByTheWar, {{"IsDecision", "True"}});
    AddActor("In The Trench", {{"IsConversation", "True"}, {"Tags", "Landing"}});

    const std::string report = Report();
    for (const char* part :
         {"                   NARRATIVE SYSTEM DIAGNOSTICS                     \n",
          "► Conversation: Audit (2 issues)\n  [Broken Condition Links]\n    • [ID: 0x1] both end\n",
          "  [Broken Links]\n    • [ID: 0x1] dead end\n",
          "    • Twice\n        - [ID: No ID found]\n        - [ID: 0x2]\n\n",
          "► Actor: Started (1 issues)\n    • [ID: Started] Incorrect spacing around += in SignVariables\n",
          "► Decisions (1)\n    • [ID: 0x3] Alone\n",
          "► Entity: Audit (1 issues)\n    • [ID: 0x1] Invalid parameter: \"Nowhere\"\n"
          "      Field: Dialogue Instruction\n",
          "• Total Unassigned Fragments: 1\n"})
        EXPECT_NE(report.find(part), std::string::npos) << part << "\nin:\n" << report;
}

TEST_F(ArticyDiagnosticsTest, AStoryInOrderHasOnlyHeadersAndZeros) {
    AddEntry("start", {1});
    AddEntry("End();", {});
    const std::string report = Report();
    for (const char* part :
         {"    No duplicate names found.\n", "    No incorrect variable formatting found.\n\n",
          "• Actor Variable Format Errors: 0\n• Broken Condition Links: 0\n• Broken Links: 0\n"
          "• Dialogue Variable Format Errors: 0\n• Incorrect Dialogue Parameters: 0\n"
          "• Incorrect Entity Parameters: 0\n• Total Incorrect Parameters: 0\n"
          "• Total Unassigned Fragments: 0\n• Total Variable Format Errors: 0\n"})
        EXPECT_NE(report.find(part), std::string::npos) << part << "\nin:\n" << report;
    EXPECT_EQ(report.find("►"), std::string::npos) << report;
}
