#include "platform/graphics/Screen.h"

#include "platform/graphics/Window.h"
#include "platform/ui/Image.h"
#include "platform/ui/InterfaceFixture.h"

#include <SDL.h>

#include <chrono>
#include <cstdlib>

class ScreenTest : public InterfaceFixture {
protected:
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Window::Open("Screen test", {200, 100});
    }
    static void TearDownTestSuite() { Window::Close(); }

    void SetUp() override {
        if (!Window::IsOpen())
            GTEST_SKIP() << "this machine has no OpenGL";
        Build(R"(<Object name="Sheet"><RectTransform anchor="fill"/><Image color="#FF0000"/></Object>)");
        Step(2);
    }

    static void Tell(SDL_WindowEventID what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<Uint8>(what);
        Window::Note(event.window);
    }
};

// Where nothing moves nothing is shown again, unless the window may have lost its picture.
TEST_F(ScreenTest, AStillPictureIsShownOnce) {
    Step();
    EXPECT_TRUE(Screen::IsStill());
    Get<Image>("Sheet").SetColor(Color(0.0f, 1.0f, 0.0f));
    Step();
    EXPECT_FALSE(Screen::IsStill());
    for (const SDL_WindowEventID event :
         {SDL_WINDOWEVENT_EXPOSED, SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_SIZE_CHANGED}) {
        Step();
        EXPECT_TRUE(Screen::IsStill());
        Tell(event);
        Step();
        EXPECT_FALSE(Screen::IsStill()) << event;
    }
}

// Walks keep pictures of frames that nobody has seen.
TEST_F(ScreenTest, ACaptureShowsWhatIsThereNow) {
    Get<Image>("Sheet").SetColor(Color(0.0f, 0.0f, 1.0f));
    EXPECT_EQ(Screen::Capture()->PixelAt({100, 50}).ToHex(), "0000FF");
    EXPECT_EQ(Screen::Capture()->PixelAt({100, 50}).ToHex(), "0000FF");
    Step();
    EXPECT_FALSE(Screen::IsStill()) << "the player hasn't seen it yet";
}

// Some graphics cards lose what was drawn. The game's clock rests as long as the machine, the player's goes
// on.
TEST_F(ScreenTest, AllIsDrawnAgainAfterTheMachineHasSlept) {
    Step();
    EXPECT_TRUE(Screen::IsStill());
    clock->Travel(std::chrono::hours(8));
    Step();
    EXPECT_FALSE(Screen::IsStill());
    Step();
    EXPECT_TRUE(Screen::IsStill());
}

TEST_F(ScreenTest, AHiddenWindowDrawsOnlyOnceItIsBack) {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_HideWindow(window);
    Get<Image>("Sheet").SetColor(Color(0.0f, 1.0f, 0.0f));
    Step(2);
    EXPECT_TRUE(Screen::IsStill());
    SDL_ShowWindow(window);
    Step();
    EXPECT_FALSE(Screen::IsStill());
}
