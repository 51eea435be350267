#include "core/flow/GameFlowManager.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/story/FragmentPictures.h"

// What the country prints and the president writes, at its emptiest and fullest.
class PrintPictures : public FragmentPictures {
protected:
    struct Printed : Game {
        Printed() {
            game.Build("<Object name=\"Camera\"><Camera/></Object>");
            Tell("", {"tests/story/Printed Matter.xml"});
            Flow().InitializeTurnData();
        }
    };
};

TEST_P(PrintPictures, Newspaper) {
    PictureWindow window(GetParam());
    Printed play;
    const Ref<NewsPanel> paper = Panels::Instance()->NewsPanel();
    for (const int turnNo : {3, 2, 1}) {
        play.Flow().SetCurrentTurnNo(turnNo);
        play.Flow().InitializeTurnData();
        paper->Show();
        play.game.Wait(1.5);
        Save("newspaper " + std::to_string(turnNo));
        paper->Hide();
        play.game.Wait(1.0);
    }
}

INSTANTIATE_TEST_SUITE_P(Sizes, PrintPictures,
                         testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720), phone));
