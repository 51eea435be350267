#include "war/tiles/WarGround.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Transform.h"
#include "support/VexlaEvening.h"
#include "util/Managers.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <glm/common.hpp>
#include <glm/matrix.hpp>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

// The shipped operation on its drawn map, as it is shown.
class WarGroundTest : public testing::Test {
protected:
    void SetUp() override {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Screen::SetDrawing(false); // but for the pictures that are looked at
        game.Start({}, true);
        EnterWar(game, "Vexla_Merrowick_1");
        game.Listen();
        WarFlow().OnInitialDeploymentFinished();
        game.Wait(1.0);
    }
    void TearDown() override { Screen::SetDrawing(true); }

    static WarFlowManager& WarFlow() { return *Managers::Instance()->WarFlowManager(); }
    static WarTileManager& Tiles() { return *Managers::Instance()->WarTileManager(); }

    TestGame game;
};

} // namespace

TEST_F(WarGroundTest, ATileShowsWhoHoldsIt) {
    if (!Window::IsOpen())
        GTEST_SKIP() << "this machine has no OpenGL";
    WarTile& tile = *Tiles().GetTileByName("West Cliffs");
    const auto redness = [&] {
        game.Step(2);
        const Color seen = Screen::Capture()->PixelAt(Camera::Main()->ToScreen(tile.GetTilePosition()));
        return seen.r - seen.g;
    };
    EXPECT_LT(redness(), 0.0f);
    tile.SetTileAllegiance(WarAllegiance::Enemy, false);
    EXPECT_GT(redness(), 0.05f);
    tile.SetTileAllegiance(WarAllegiance::Player, false);
    EXPECT_LT(redness(), 0.0f);
}

// Empty ground looked as if no bomb could fall there.
TEST_F(WarGroundTest, WhatCanBeBombedIsOutlined) {
    Managers::Instance()->WarTokenManager()->ToggleBombingMode(true);
    game.Step(2);
    const auto outlineOf = [](const WarTile& tile) {
        const Ref<MeshRenderer> renderer = tile.Object().Get<MeshRenderer>();
        return renderer->IsEnabled() ? renderer->GetMaterial().ColorOf("_Outline_Colour") : Color();
    };
    const Color target = outlineOf(*Tiles().GetTileByName("Mill Hill"));
    EXPECT_EQ(Tiles().GetTileByName("Marsh")->GetTileActionType(), TileActionType::Bomb);
    for (const Ref<WarTile>& tile : Tiles().GetEnabledTiles())
        EXPECT_EQ(outlineOf(*tile) == target, tile->GetTileActionType() == TileActionType::Bomb)
            << tile->TileName();
}

// Two of them once ended in a straight line: their washes show only on the sheet.
TEST_F(WarGroundTest, TheSheetHoldsAllTiles) {
    const glm::mat4 toSheet = glm::inverse(Scenes::FindAll<WarGround>().front()->Transform().WorldMatrix());
    for (const Ref<WarTile>& tile : Tiles().GetEnabledTiles())
        for (const Mesh::Corner& corner : tile->Object().Get<MeshRenderer>()->GetMesh()->Corners()) {
            const glm::vec4 place =
                toSheet * tile->Transform().WorldMatrix() * glm::vec4(corner.position, 1.0f);
            EXPECT_LE(std::max(std::abs(place.x), std::abs(place.z)), 0.5f) << tile->TileName();
        }
}
