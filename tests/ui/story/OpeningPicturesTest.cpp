#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "support/ScreenReader.h"
#include "ui/framework/Panels.h"
#include "ui/story/OpeningFixture.h"
#include "ui/story/PrologueEpiloguePanel.h"

#include <cstdlib>
#include <filesystem>

// The first minutes of the real story, on a phone's screen and on two of a desk. With a folder in
// VELMARCH_SHOTS it keeps pictures there: look at them after every change of these panels or of the prologue.
class OpeningPicturesTest : public OpeningFixture, public testing::WithParamInterface<glm::ivec2> {
protected:
    OpeningPicturesTest() : OpeningFixture(true) {
        if (std::getenv("VELMARCH_SHOTS")) {
            setenv("SDL_VIDEODRIVER", "offscreen", 0);
            Window::Open("Opening", GetParam());
            Screen::SetDrawing(false);
        }
        Screen::SetSize(GetParam());
    }
    ~OpeningPicturesTest() override {
        Screen::SetDrawing(true);
        Window::Close();
        Screen::SetSize({1920, 1080});
    }

    void Shoot(const std::string& name) {
        const char* folder = std::getenv("VELMARCH_SHOTS");
        if (!folder || !Window::IsOpen())
            return;
        Window::SetMode(GetParam(), Window::Mode::Windowed); // the options have their own mind
        Screen::SetDrawing(true);
        Step(2);
        const std::string size = std::to_string(GetParam().x) + "x" + std::to_string(GetParam().y);
        std::filesystem::create_directories(folder);
        Screen::Capture()->SavePng(std::string(folder) + "/opening " + size + " " + name + ".png");
        Screen::SetDrawing(false);
    }
};

TEST_P(OpeningPicturesTest, ThePrologueLeadsToThePhotograph) {
    if (!std::getenv("VELMARCH_SHOTS"))
        GTEST_SKIP() << "nobody asked for pictures";
    BeginCampaign("Spring");
    Wait(5.0);
    Shoot("quote");
    Wait(8.0);
    const char* answers[] = {"Tamsk. Put down the second chimney.",
                             "Debts.",
                             "I taught forty children to read, from one book.",
                             "I walked out with the others.",
                             "None in writing.",
                             "I was there. I remember the gulls.",
                             "Only ours. I nod well.",
                             "I was asked. Nobody has admitted to it since.",
                             "Trains to Merrowick by the first of May.",
                             "Write sixty. He will.",
                             "My sister Ida. Before noon, she works nights.",
                             "Keep it."};
    int box = 0;
    for (const char* answer : answers) {
        Shoot("box " + std::to_string(++box));
        Press(answer);
    }
    EXPECT_FALSE(Panels::Instance()->PrologueEpiloguePanel()->IsShowing());
    Wait(5.0);
    Expect("The official photograph");
    Shoot("photograph");
    Press("Surprise me");
    Shoot("photograph, surprised");
    Press("Done");
    Shoot("sure");
    Press("Yes");
    EXPECT_FALSE(ScreenReader::Shows("The official photograph"));
}

INSTANTIATE_TEST_SUITE_P(Screens, OpeningPicturesTest,
                         testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720),
                                         glm::ivec2(2400, 1080)),
                         [](const auto& info) { return "Width" + std::to_string(info.param.x); });
