#include "core/startup/Managers.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/GraphPanelData.h"
#include "narrative/records/ReminderPanelData.h"
#include "narrative/records/ReportData.h"
#include "narrative/records/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/FragmentPictures.h"
#include "ui/story/ReportPanel.h"
#include "ui/story/closing/SummaryPanel.h"
#include "ui/story/details/GraphPanel.h"
#include "ui/story/details/ReminderPanel.h"

namespace {

// As they look near the end of an evening.
class DetailPictures : public FragmentPictures {
protected:
    struct Evening : Game {
        Evening() {
            game.Build(R"(<Object name="End"> <Camera/>
                <TokenManager statusEffectColors="soft, good, brass, bad, notice, accent, accentVexla, ink"/>
                <Include file="panels/Summary.xml"/> </Object>)");
            Managers::Instance()->Initialize();
            Panels::Instance()->AcquireReferences();
            DialogueState::Reset();
            DialogueState::AddDatabase(std::make_shared<DialogueDatabase>(StoryReader::ReadFolder(
                "assets/story", [](std::string_view text, const StoryReader::IsVariable& isVariable) {
                    return ArticyLuaHelper::ConvertExpression(text, isVariable);
                })));
            DialogueState::ResetKeepingDatabases();
            ArticyDataManager::Initialize("Kastmoor");
            ArticyLuaHelper::RunInstant(
                "BaseGamePast.Birthplace = \"Merrowick\"; BaseGamePast.Strike = 2; BaseGamePast.War = 1; "
                "BaseGamePast.IsPenKept = true; BaseGamePast.IsMayPromised = true; "
                "BaseGamePast.IsSpeakingVexlan = true; BaseGameDeeds.IsTreasuryHeard = true; "
                "BaseGameDeeds.IsChristmasPromised = true; BaseGameDeeds.IsMerrowickPaid = true; "
                "BaseGameDeeds.AreMenPaid = true; BaseGameDeeds.IsWordGiven = true; "
                "BaseGameDeeds.IsRailwayActSigned = true; BaseGameDeeds.IsSpikeDriven = true; "
                "BaseGameDeeds.IsLampShared = true; BaseGameDeeds.IsNothingForSale = true; "
                "BaseGameDeeds.IsHourShared = true; BaseGameDeeds.IsPressActVetoed = true; "
                "BaseGameEnd.IsVoteWon = true; BaseGameEnd.IsRailwayFinished = true; "
                "BaseGameEnd.Title = \"The one with the railway\"; BaseGameEnd.Saving = -6; "
                "BaseGameEnd.Ordering = -9; BaseGameCountry.Votes = 54; BaseGameLooks.Attire = 6; "
                "BaseGameLooks.Hair = 6; BaseGameYearbook.Votes = \"51,47,50,48,49,44,54\"");
        }
    };
};

} // namespace

TEST_P(DetailPictures, Summary) {
    PictureWindow window(GetParam());
    Evening play;
    Panels::Instance()->SummaryPanel()->Setup();
    play.game.Wait(2.0);
    Save("summary details");
    play.game.Click("Next/Text");
    play.game.Hover("People/Person");
    play.game.Wait(1.0);
    Save("summary");
}

TEST_P(DetailPictures, President) {
    PictureWindow window(GetParam());
    Evening play;
    Panels::Instance()->CharacterDetailsPanel()->Setup();
    Panels::Instance()->CharacterDetailsPanel()->Show();
    play.game.Wait(1.0);
    Save("president");
}

TEST_P(DetailPictures, Country) {
    PictureWindow window(GetParam());
    Evening play;
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    const auto effects = ArticyDataManager::TokenStatusEffectsData();
    for (std::size_t i = 0; i < effects.size() && i < 4; ++i)
        country->AddPlayerCountryStatus(effects[i]->nameInDatabase);
    country->Setup();
    country->Show();
    play.game.Wait(1.0);
    Save("country");
    if (GetParam() == phone) {
        play.game.Click("In figures");
        play.game.Wait(0.5);
        Save("country figures");
    }
}

TEST_P(DetailPictures, GraphReminderAndReport) {
    PictureWindow window(GetParam());
    Evening play;
    Panels::Instance()->GraphPanel()->Setup(ArticyDataManager::GraphPanelData().front());
    play.game.Wait(1.0);
    Save("graph");
    Panels::Instance()->ReminderPanel()->Setup(ArticyDataManager::ReminderPanelData().front());
    play.game.Wait(1.0);
    Save("reminder");
    Panels::Instance()->ReminderPanel()->Hide();
    Panels::Instance()->ReportPanel()->SetupWithoutCycling(ArticyDataManager::ReportsData().front());
    play.game.Wait(1.0);
    Save("report");
}

INSTANTIATE_TEST_SUITE_P(Sizes, DetailPictures,
                         testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720), phone));
