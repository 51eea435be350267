#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "support/Pictures.h"
#include "ui/framework/PanelsFixture.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/texts/HyperlinksPanel.h"
#include "ui/screens/ContinueCenterPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"

// Opens what all scenes share, on a phone's screen and on two of a desk. Look at the pictures after every
// change of these panels.
class PanelPicturesTest : public PanelsFixture, public testing::WithParamInterface<glm::ivec2> {
protected:
    PanelPicturesTest() {
        Pictures::OpenWindow(GetParam());
        Screen::SetSize(GetParam());
        game.Build(R"(<Object name="Camera"><Camera/></Object>)");
    }
    ~PanelPicturesTest() override { Window::Close(); }

    void Shoot(const std::string& name) {
        game.Wait(1.0);
        Pictures::Save("panels " + name);
    }
};

TEST_P(PanelPicturesTest, LookLikeOneGame) {
    game.Press("escape");
    game.Wait(1.0);
    game.Expect("Return");
    game.ExpectNo("Controls"); // without a gamepad
    game.Hover("Main Menu");
    Shoot("pause menu");
    game.Click("Main Menu");
    game.Expect("Are you sure you want to go back to Main Menu?");
    Shoot("question");
    game.Click("No");
    game.Click("Return");

    struct Case {
        const char* name;
        ConfirmationPanel::SeverityType severity;
        const char* title;
        const char* text;
        std::vector<std::string> answers;
    };
    const Case cases[] = {
        {"plain",
         ConfirmationPanel::SeverityType::Default,
         "Railway Act",
         "The line to Merrowick costs six million. There are four left.",
         {"Sign"}},
        {"info",
         ConfirmationPanel::SeverityType::Info,
         "A new archetype",
         "<br>Your decisions of this winter are kept. You can begin a new story with them.",
         {"Not now", "Begin"}},
        {"warning",
         ConfirmationPanel::SeverityType::Warning,
         "Save File Conflict",
         "There is a version conflict in between the cloud and your local device for a save file.<br><br>"
         "File Name: <b>Winter Cabinet</b><br>Local Last Modified: <b>Mar 5, 2026, 2:07 PM</b>",
         {"Cancel", "Use Local Save", "Use Cloud Save"}},
    };
    for (const Case& shown : cases)
        for (const auto style :
             {ConfirmationPanel::PanelStyle::Wide, ConfirmationPanel::PanelStyle::Narrow}) {
            const auto prompt = MakeShared<Prompt>();
            prompt->severityType = shown.severity;
            prompt->panelStyle = style;
            prompt->titleData = shown.title;
            prompt->subtitleData = shown.text;
            prompt->buttonTextData_1 = shown.answers[0];
            prompt->buttonTextData_2 = shown.answers.size() > 1 ? shown.answers[1] : "";
            prompt->buttonTextData_3 = shown.answers.size() > 2 ? shown.answers[2] : "";
            Registry().ConfirmationPanel()->Setup(prompt);
            game.Expect(shown.title);
            const bool isWide = style == ConfirmationPanel::PanelStyle::Wide;
            Shoot(std::string(shown.name) + (isWide ? " wide" : " narrow"));
            game.Click(shown.answers.back());
        }

    Panel("Act").Setup("The Railway Act");
    Registry().SaveGameVisualPanel()->Show();
    Shoot("centre panel and saving");

    Registry().ContinueCenterPanel()->Setup([] {}, "Return to Bill");
    Registry().HyperlinksPanel()->Setup({{"Merrowick", "town"}, {"Osk Brenn", "man"}},
                                        Panel("Act").GetContainerRect());
    Shoot("links and the way back");
    FadePanel::Instance()->Setup("January. The Ice Holds.", {}, false);
    game.Wait(1.0);
    Shoot("fade");
}

INSTANTIATE_TEST_SUITE_P(Screens, PanelPicturesTest,
                         testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720),
                                         glm::ivec2(2400, 1080)),
                         nameOfSize);
