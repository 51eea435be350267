#include "core/settings/BuildConfiguration.h"
#include "core/settings/LocalPlayerSettings.h"
#include "online/ui/WelcomePanel.h"
#include "startup/GameFixture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"

namespace {

int welcomes = 0;

class TestWelcomePanel : public WelcomePanel {
public:
    void Show() override { ++welcomes; }

protected:
    void OnCreated() override {}
};

class MainMenuStartupManagerTest : public GameFixture {
protected:
    void SetUp() override {
        welcomes = 0;
        BuildConfiguration::Instance()->featureFlags.WelcomePanel = true;
        Start();
        SceneObject& panels = SceneObject::Create("Panels of the menu");
        panels.Add<TestWelcomePanel>();
        panels.Survive();
    }
    void TearDown() override {
        BuildConfiguration::Instance()->featureFlags.WelcomePanel = false;
        GameFixture::TearDown();
    }
};

} // namespace

TEST_F(MainMenuStartupManagerTest, GreetsOnceAnInstallation) {
    LocalPlayerSettings::DeleteKey("WelcomePanelShown"); // the start without panels has set it
    Enter("Main Menu");
    Wait(0.5);
    EXPECT_EQ(welcomes, 0) << "the title page comes first";
    Wait(1.0);
    Enter("Main Menu");
    Wait(2.0);
    EXPECT_EQ(welcomes, 1);
}

// It lay under whatever had come first, and counted as read.
TEST_F(MainMenuStartupManagerTest, GreetsOnceThePageIsFree) {
    LocalPlayerSettings::DeleteKey("WelcomePanelShown");
    Enter("Main Menu", [] { PlayerPrompt::Warn("The disk is full", "Nothing is saved."); });
    Wait(2.0);
    EXPECT_EQ(welcomes, 0);
    Told();
    Wait(1.0);
    EXPECT_EQ(welcomes, 1);
}
