#include "core/util/Platform.h"
#include "map/MapFixture.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Image.h"

namespace {

class PausedMapTest : public MapFixture {
protected:
    void SetUp() override {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Platform::forceEnableMobileBackend = true;
        Enter({}, true);
    }
    void TearDown() override { Platform::forceEnableMobileBackend = false; }
};

} // namespace

// It was stretched, and black once the graphics card had lost it.
TEST_F(PausedMapTest, ThePictureBehindAMenuFollowsTheWindow) {
    game->Tap("Menu Button");
    game->Wait(1.0);
    const Image& shown = *Scenes::Find("Kastmoor/Story/Story Common/Paused Map/Picture")->Get<Image>();
    for (const glm::ivec2 size : {glm::ivec2(1280, 720), glm::ivec2(1000, 700)}) {
        Window::Close();
        ASSERT_TRUE(Window::Open("Paused map", size));
        game->Step(5);
        ASSERT_TRUE(shown.Picture());
        EXPECT_EQ(shown.Picture()->Size(), Screen::CameraSize());
        EXPECT_GT(shown.Picture()->PixelAt(Screen::CameraSize() / 2).r, 0.1f);
    }
}
