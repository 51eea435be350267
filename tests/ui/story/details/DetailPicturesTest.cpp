#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/hud/ReminderPanelData.h"
#include "narrative/records/map/CountryDetailsDemographicData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/graphics/Screen.h"
#include "platform/ui/RectTransform.h"
#include "support/ScreenReader.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/FragmentPictures.h"
#include "ui/story/ReportPanel.h"
#include "ui/story/closing/SummaryPanel.h"
#include "ui/story/details/GraphPanel.h"
#include "ui/story/details/ReminderPanel.h"
#include "util/Managers.h"

#include <fstream>

namespace {

// As they look near the end of an evening.
class DetailPictures : public FragmentPictures {
protected:
    struct Evening : Game {
        // With more of a story's elements than Kastmoor has.
        explicit Evening(const std::string& elements = "") {
            game.Build(R"(<Object name="End">
                <TokenManager statusEffectColors="soft, good, brass, bad, notice, accent, accentVexla, ink"/>
                <Include file="panels/Summary.xml"/> </Object>)");
            Managers::Instance()->Initialize();
            Panels::Instance()->AcquireReferences();
            const std::string more = game.DataFolder() + "/more.xml";
            std::ofstream(more) << "<story>" << elements << "</story>";
            DialogueState::Reset();
            DialogueState::AddDatabase(
                std::make_shared<DialogueDatabase>(StoryReader::ReadFolder("assets/story")));
            DialogueState::AddDatabase(std::make_shared<DialogueDatabase>(StoryReader::ReadFiles({more})));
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
    Evening play;
    Panels::Instance()->SummaryPanel()->Setup();
    play.game.Wait(2.0);
    Save("summary details");
    play.game.Click("Next/Text");
    play.game.Hover("People/Person");
    play.game.Wait(1.0);
    Save("summary");
}

// Guests with long names join the cast: in the corners, at the edges, and as near as they may stand.
TEST_P(DetailPictures, CrowdedCompass) {
    const glm::vec2 places[] = {{-10, -10}, {10, -10}, {-10, 10}, {10, 10},
                                {0, -10},   {10, 3},   {-8, -8},  {-6, -4}};
    std::string guests;
    for (const glm::vec2 place : places) {
        const std::string number = std::to_string(guests.size());
        guests += "<Character name=\"Guest" + number +
                  R"(" AppBundle="BaseGame" StoryPack_1="StoryPack_Main" PortraitImageName="odile_tibaud"
                  CharacterName="Countess Wilhelmina von Aschenbrück" CharacterTitle="Extraordinary Envoy of the Northern League"/>
                  <CompassCharacter name="Place)" +
                  number + R"(" AppBundle="BaseGame" StoryPack_1="StoryPack_Main" Character="Guest)" +
                  number + "\" GridX=\"" + std::to_string(static_cast<int>(place.x)) + "\" GridY=\"" +
                  std::to_string(static_cast<int>(place.y)) + "\"/>";
    }
    Evening play(guests);
    Panels::Instance()->SummaryPanel()->Setup();
    play.game.Wait(2.0);
    const Rectangle grid = RectTransform::Of(*ScreenReader::Find("Grid/People").at(0).object).WorldArea();
    for (const glm::vec2 place : places) {
        const glm::vec2 point = grid.Center() + place * grid.Width() / 21.0f;
        play.game.Point({point.x, static_cast<float>(Screen::Size().y) - point.y});
        play.game.Wait(0.3);
        Save("compass " + std::to_string(static_cast<int>(place.x)) + " " +
             std::to_string(static_cast<int>(place.y)));
    }
}

TEST_P(DetailPictures, President) {
    Evening play;
    Panels::Instance()->CharacterDetailsPanel()->Setup();
    Panels::Instance()->CharacterDetailsPanel()->Show();
    play.game.Wait(1.0);
    Save("president");
}

TEST_P(DetailPictures, Country) {
    Evening play;
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    const auto& effects = ArticyDataManager::TokenStatusEffectsData();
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

TEST_P(DetailPictures, FiguresAtTheirFullest) {
    Evening play;
    for (const Ref<CountryDetailsDemographicData>& chart :
         ArticyDataManager::CountryDetailsDemographicData()) {
        auto& properties = chart->countryDetailsDemographicProperties;
        properties.title = "Who has asked for coal since the first frost, and was told that it is on its way";
        properties.graphFunctionalityType = {};
        properties.demographicValues = {{"The League of the Free Northern Cities", 47.1},
                                        {"The Provisional Committee for Permanent Repairs", 31.0},
                                        {"Widows and Orphans of the Lighthouse Service", 15.9},
                                        {"Nobody", 3.0},
                                        {"Those who haven't been asked yet, or weren't in", 3.0}};
    }
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    for (const Ref<TokenStatusEffectData>& effect : ArticyDataManager::TokenStatusEffectsData())
        country->AddPlayerCountryStatus(effect->nameInDatabase);
    country->Setup();
    country->Show();
    play.game.Wait(1.0);
    Save("full country");
    if (GetParam() == phone) {
        play.game.Click("In figures");
        play.game.Wait(0.5);
        Save("full country figures");
    }
    country->Hide();

    std::string votes = "50";
    for (int change = 1; change < 300; ++change)
        votes += "," + std::to_string(50 + change * 37 % 11 - change % 7);
    for (const auto& [name, history] : {std::pair("one", std::string("51")), std::pair("long", votes)}) {
        DialogueState::WriteVariable("BaseGameYearbook.Votes", history);
        Panels::Instance()->GraphPanel()->Setup(ArticyDataManager::GraphPanelData().front());
        play.game.Wait(1.0);
        play.game.Click("Previous Option"); // "All Time"
        play.game.Wait(0.5);
        Save(std::string("graph ") + name);
    }
}

TEST_P(DetailPictures, GraphReminderAndReport) {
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

INSTANTIATE_TEST_SUITE_P(Sizes, DetailPictures, screens, nameOfSize);
