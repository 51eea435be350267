#include "ui/hud/NotificationPanel.h"
#include "ui/hud/SidesFixture.h"
#include "ui/hud/connections/ConnectionsPanel.h"
#include "ui/hud/journal/JournalPanel.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/story/FragmentPictures.h"

// What the country prints and the president writes, at its emptiest and fullest.
class PrintPictures : public FragmentPictures {
protected:
    struct Printed : PictureWindow, SidesFixture {
        Printed() : PictureWindow(GetParam()), SidesFixture({"Connections Panel", "Journal Panel"}) {
            game.Build("<Object name=\"Camera\"><Camera/></Object>");
            Begin("", {"tests/story/Printed Matter.xml"});
            ScaleAsByDefault();
            game.Wait(3.0);
        }
        void TestBody() override {}
        void GoToTurn(int turnNo) {
            Flow().SetCurrentTurnNo(turnNo);
            if (turnNo < 3) // the last prints nothing, and would end at once
                Flow().InitializeTurnData();
        }
        using SidesFixture::game;
    };
};

TEST_P(PrintPictures, Newspaper) {
    Printed play;
    const Ref<NewsPanel> paper = Panels::Instance()->NewsPanel();
    for (const int turnNo : {1, 2, 3}) {
        play.GoToTurn(turnNo);
        paper->Show();
        play.game.Wait(1.5);
        Save("newspaper " + std::to_string(turnNo));
        paper->Hide();
        play.game.Wait(1.0);
    }
}

TEST_P(PrintPictures, Connections) {
    Printed play;
    const Ref<ConnectionsPanel> people = Panels::Instance()->ConnectionsPanel();
    people->Setup();
    for (const char* page : {"The cabinet", "Who has to be asked", "The Assembly"}) {
        people->GoToConnectionsPage(page);
        play.game.Wait(1.5);
        Save(page);
    }
}

TEST_P(PrintPictures, Journal) {
    Printed play;
    const Ref<JournalPanel> journal = Panels::Instance()->JournalPanel();
    play.GoToTurn(2);
    journal->Show();
    play.game.Wait(1.5);
    Save("journal");
    play.game.Click("Turn 1");
    play.game.Wait(1.0);
    Save("journal full");
    play.game.Click("Journal/Header/Notepad");
    play.game.Wait(1.0);
    Save("notes empty");
    play.game.Click("Notes");
    play.game.Type("What does the third key open? Ask Orl. He won't know either.");
    play.game.Wait(0.2);
    Save("notes");
}

INSTANTIATE_TEST_SUITE_P(Sizes, PrintPictures, screens, nameOfSize);
