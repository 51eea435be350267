#include "map/MapFixture.h"

using MapPicturesTest = MapFixture;

// Draws the map at the sizes that matter, for those who change it:
//   VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='MapPictures*'
TEST_F(MapPicturesTest, TheMapIsDrawn) {
    Draw({{1920, 1080}, {1280, 720}, {2560, 1440}, {2400, 1080}}, [this] {
        Keep("map country");
        Tokens().HoverOverToken(FindToken("City_Tamsk"));
        game->Wait(0.5);
        Keep("map hover");
        Tokens().StopHoverOverToken(FindToken("City_Tamsk"));
        Tokens().SelectToken(FindToken("City_Qoll"));
        game->Wait(1.5);
        Keep("map token");
        Tokens().DeselectAllTokens();
        Camera().SetVirtualCameraZoomToValue(0.07f);
        game->Wait(1.5);
        Keep("map near");
        Camera().SetVirtualCameraZoomToValue(0.15f);
        Camera().GoToWorldMapCenter();
        game->Wait(2.5);
        Keep("map region");
    });
}
