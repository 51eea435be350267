#include "platform/dialogue/DialogueState.h"
#include "platform/input/Input.h"
#include "platform/scene/Time.h"
#include "saves/SaveFile.h"
#include "startup/GameFixture.h"
#include "support/ScreenReader.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/screens/EscapeMenuPanel.h"

// What covers one scene giving way to the next, on the small story of the core's tests.
class SceneChangeTest : public GameFixture {
protected:
    static void Build(const std::string& file) {
        SceneFile::BuildText("<Object name=\"Added\"> <Include file=\"" + file + "\"/> </Object>", "test")
            .Awaken();
    }
    void WaitForScene(const std::string& scene) {
        for (int frame = 0; frame < 600 && (GameManager::IsChangingScene() || !GameManager::IsReady());
             ++frame)
            Step();
        Wait(0.5);
        ASSERT_EQ(Scenes::CurrentName(), scene);
    }
    void Answer(const std::string& button) {
        const std::vector<ScreenReader::Place> places = ScreenReader::Find(button);
        ASSERT_FALSE(places.empty()) << button << " in\n" << ScreenReader::Describe();
        Input::Send({Time::RealSeconds(), Control::MousePosition, places.front().Middle()});
        Input::Press(Control::MouseLeft);
        Step();
        Input::Release(Control::MouseLeft);
        Wait(1.0);
    }
};

TEST_F(SceneChangeTest, AFadeCoversTheChangeAndGoesByItself) {
    Start();
    Build("panels/Fade Panel.xml");
    Step();
    GameManager::Instance()->LoadScene("Kastmoor");
    const Ref<FadePanel> fade = FadePanel::Instance();
    ASSERT_TRUE(fade->IsShowing());
    Wait(fade->GetFadeTime() * 0.5);
    EXPECT_EQ(Scenes::CurrentName(), "Main Menu") << "nobody sees it go";
    WaitForScene("Kastmoor");
    EXPECT_TRUE(fade->IsShowing());
    Wait(4.0 + fade->GetFadeTime());
    EXPECT_FALSE(fade->IsShowing());
}

// The menu that asked for it goes with its scene.
TEST_F(SceneChangeTest, TheCheckpointIsBackAfterTheChange) {
    Start();
    Saves().CreateNewCampaign("Spring");
    Wait(1.0);
    Enter("Kastmoor");
    Build("panels/Fade Panel.xml");
    Build("panels/Pause Menu.xml");
    Panels::Instance()->Initialize();
    Saves().ActiveSaveFile()->saveData.sceneBuildIndex = 1;
    DialogueState::WriteVariable("Game.Gold", 77);
    Saves().Autosave();
    Wait(1.0);
    Saves().CreateCheckpoint();
    DialogueState::WriteVariable("Game.Gold", 3);

    Panels::Instance()->EscapeMenuPanel()->Show();
    Wait(1.0);
    Answer("Load last checkpoint");
    Answer("Yes");
    WaitForScene("Kastmoor");
    EXPECT_EQ(DialogueState::ReadVariable("Game.Gold").AsInt(), 77);
}
