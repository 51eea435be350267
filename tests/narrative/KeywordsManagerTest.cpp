#include "narrative/KeywordsManager.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/StoryFixture.h"
#include "narrative/records/reading/CodexEntryData.h"

class KeywordsManagerTest : public StoryFixture {};

// Otherwise "War" takes the link that belongs to "Great War".
TEST_F(KeywordsManagerTest, LongerKeywordsComeFirst) {
    const std::string ofMain = R"( AppBundle="BaseGame" StoryPack_1="StoryPack_Main")";
    Load(R"(<AppBundle name="BaseGame" IsIncluded="True"/>
            <StoryPack name="StoryPack_Main" EngineSceneName="Kastmoor"/>
            <CodexEntry name="OfTheOther" Keyword_1="Islands" AppBundle="BaseGame" StoryPack_1="StoryPack_Vexla"/>)"
         R"(<CodexEntry name="Wars" Keyword_1="War" Keyword_2="Öre")" +
         ofMain + "/>" + R"(<CodexEntry name="GreatWar" Keyword_1="Great War" Keyword_2="Tax")" + ofMain +
         "/>" + "<Tooltip name=\"Inflation\"" + ofMain + "/>");
    ArticyDataManager::Initialize("Kastmoor");

    KeywordsManager manager;
    manager.SetupKeywords();
    manager.SetupKeywords();
    std::string keywords;
    for (const auto& [entry, keyword] : manager.GetCodexEntryKeywords())
        keywords += keyword + " of " + entry->nameInDatabase + ", ";
    EXPECT_EQ(keywords, "Great War of GreatWar, War of Wars, Öre of Wars, Tax of GreatWar, ");
    EXPECT_EQ(manager.GetTooltipData().size(), 1u);
}
