#include "core/util/Platform.h"
#include "map/MapFixture.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/Window.h"

#include <cstdlib>

using MapPicturesTest = MapFixture;

// Draws the map at the sizes that matter, for those who change it:
//   VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='MapPictures*'
TEST_F(MapPicturesTest, TheMapIsDrawn) {
    const char* folder = std::getenv("VELMARCH_SHOTS");
    if (!folder)
        GTEST_SKIP() << "no folder for pictures was named";
    Screen::SetDrawing(false);
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    const auto keep = [&](const std::string& name) {
        game->Step(2);
        Screen::Capture()->SavePng(std::string(folder) + "/map " + name + " " +
                                   std::to_string(Screen::Size().x) + ".png");
    };
    for (const glm::ivec2 size :
         {glm::ivec2(1920, 1080), glm::ivec2(1280, 720), glm::ivec2(2560, 1440), glm::ivec2(2400, 1080)}) {
        ProgramOptions options;
        options.size = size;
        Platform::forceEnableMobileBackend = size.x == 2400;
        Enter(options, true);
        Window::SetMode(size, Window::Mode::Windowed); // the game has its own opinion
        keep("country");
        Tokens().HoverOverToken(FindToken("City_Tamsk"));
        game->Wait(0.5);
        keep("hover");
        Tokens().StopHoverOverToken(FindToken("City_Tamsk"));
        Tokens().SelectToken(FindToken("City_Qoll"));
        game->Wait(1.5);
        keep("token");
        Tokens().DeselectAllTokens();
        Camera().SetVirtualCameraZoomToValue(0.07f);
        game->Wait(1.5);
        keep("near");
        Camera().SetVirtualCameraZoomToValue(0.15f);
        Camera().GoToWorldMapCenter();
        game->Wait(2.5);
        keep("region");
        for (const std::string& error : game->Log().Errors())
            ADD_FAILURE() << error;
        game.reset();
    }
    Platform::forceEnableMobileBackend = false;
}
