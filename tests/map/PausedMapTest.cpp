#include "map/MapFixture.h"
#include "map/camera/CameraManager.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Image.h"
#include "ui/menus/options/OptionsManager.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <cstdint>
#include <set>

namespace {

class PausedMapTest : public MapFixture {
protected:
    void SetUp() override {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Platform::forceEnableMobileBackend = true;
        Enter({}, true);
    }
    static const Image& Shown() {
        return *Scenes::Find("Kastmoor/Story/Story Common/Paused Map/Picture")->Get<Image>();
    }
    void TearDown() override {
        Platform::forceEnableMobileBackend = false;
        Renderer::isAlwaysFine = false;
    }
};

} // namespace

// It was stretched, and black once the graphics card had lost it.
TEST_F(PausedMapTest, ThePictureBehindAMenuFollowsTheWindow) {
    game->Tap("Menu Button");
    game->Wait(1.0);
    const Image& shown = Shown();
    for (const glm::ivec2 size : {glm::ivec2(1280, 720), glm::ivec2(1000, 700)}) {
        Window::Close();
        ASSERT_TRUE(Window::Open("Paused map", size));
        game->Step(5);
        ASSERT_TRUE(shown.Picture());
        EXPECT_EQ(shown.Picture()->Size(), Screen::CameraSize());
        EXPECT_GT(shown.Picture()->PixelAt(Screen::CameraSize() / 2).r, 0.1f);
    }
}

// It kept the light of before until the menu closed.
TEST_F(PausedMapTest, ThePictureBehindAMenuFollowsTheOptions) {
    Renderer::isAlwaysFine = true;
    game->Tap("Menu Button");
    game->Wait(1.0);
    const long long before = Shown().Picture()->Content();
    Managers::Instance()->OptionsManager()->SetLightingQuality(LightingQualityState::High);
    game->Step(5);
    EXPECT_NE(Shown().Picture()->Content(), before);
}

// The camera stopped on the way there, over nothing. What the war tells first lay over an empty screen.
TEST_F(PausedMapTest, AMapThatWasJustOpenedIsInThePicture) {
    Managers::Instance()->CameraManager()->GoToWorldMapCenter();
    game->Tap("Menu Button");
    game->WaitUntil([] { return static_cast<bool>(Shown().Picture()); }, "the picture of the map");
    const Ref<Texture> picture = Shown().Picture();
    std::set<std::uint32_t> colors;
    for (int i = 1; i < 30; ++i)
        colors.insert(picture->PixelAt(picture->Size() * i / 30).ToBytes());
    EXPECT_GT(colors.size(), 5u);
}
