#include "map/MapConfiguration.h"
#include "map/MapContainer.h"
#include "map/MapFixture.h"
#include "map/MapGround.h"
#include "map/MapManager.h"
#include "map/things/CollectionItem.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Transform.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/GamepadMenuPanel.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "war/tiles/WarTile.h"

#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

class MapViewTest : public MapFixture {
protected:
    void SetUp() override { Enter(); }

    // The place of the map that is seen at a point of the screen.
    static glm::vec3 GroundAt(glm::vec2 point) {
        const Ray ray = ::Camera::Main()->RayThrough(point);
        return ray.At(-ray.origin.y / ray.direction.y);
    }
    static float Zoom() { return ::Camera::Main()->OrthographicSize(); }
    float TurnWheel(float notches) {
        Send(Control::MousePosition, {600.0f, 400.0f});
        for (int i = 0; i < 40; ++i)
            game->Scroll(notches);
        return Zoom();
    }
    static float PixelsBetween(const glm::vec3& one, const glm::vec3& other) {
        const ::Camera& camera = *::Camera::Main();
        return glm::distance(glm::vec2(camera.ToScreen(one)), glm::vec2(camera.ToScreen(other)));
    }
};

constexpr glm::vec2 from(900.0f, 500.0f);
constexpr glm::vec2 to(700.0f, 620.0f);

} // namespace

// The map is moved by its picture, not by its ground: only the right angle brings the one under the pointer
// that was grabbed.
TEST_F(MapViewTest, TheGroundComesToRestUnderTheMouse) {
    Send(Control::MousePosition, from);
    Send(Control::MouseRight, {1.0f, 0.0f});
    game->Step();
    const glm::vec3 grabbed = GroundAt(from);
    Send(Control::MousePosition, to);
    game->Step(11);
    EXPECT_LT(PixelsBetween(grabbed, GroundAt(to)), 1.0f);

    // Letting go moves nothing.
    Send(Control::MouseRight, {0.0f, 0.0f});
    game->Wait(1.0);
    EXPECT_LT(PixelsBetween(grabbed, GroundAt(to)), 2.0f);
    EXPECT_TRUE(Camera().CameraFollowTarget());
}

TEST_F(MapViewTest, AFingerDragsTheMapAndTwoZoom) {
    TakeUpTouch();
    Send(Control::TouchPosition, from);
    Send(Control::TouchPress, {1.0f, 0.0f});
    const glm::vec3 touched = GroundAt(from);
    Send(Control::TouchPosition, from + glm::vec2(5.0f, 0.0f));
    game->Wait(0.3);
    EXPECT_LT(PixelsBetween(touched, GroundAt(from)), 1.0f) << "it only trembles";
    const glm::vec2 begun = from - glm::vec2(20.0f, 0.0f);
    Send(Control::TouchPosition, begun);
    game->Step();
    const glm::vec3 grabbed = GroundAt(begun);
    Send(Control::TouchPosition, to);
    game->Step(11);
    EXPECT_LT(PixelsBetween(grabbed, GroundAt(to)), 1.0f);

    const float zoom = Zoom();
    Send(Control::TouchPosition, to + glm::vec2(50.0f, 0.0f), 1);
    Send(Control::TouchPress, {1.0f, 0.0f}, 1);
    for (int i = 2; i < 30; ++i) {
        Send(Control::TouchPosition, to + glm::vec2(50.0f * i, 0.0f), 1);
        game->Step();
    }
    EXPECT_LT(Zoom(), zoom * 0.8f);
    for (const int finger : {1, 0}) // a finger outlives the game
        Send(Control::TouchPress, {0.0f, 0.0f}, finger);
    game->Step();
}

// It jumped along once the finger had left the list.
TEST_F(MapViewTest, AFingerThatScrollsAPanelLeavesTheMapAlone) {
    game->Click("Toggles/Codex");
    game->Wait(1.5);
    TakeUpTouch();
    const glm::vec3 seen = GroundAt(to);
    Send(Control::TouchPosition, ScreenReader::Find("Gen. Halvar").front().Middle());
    Send(Control::TouchPress, {1.0f, 0.0f});
    for (const float way : {0.0f, 200.0f}) {
        game->Step();
        Send(Control::TouchPosition, to - glm::vec2(way, 0.0f));
    }
    game->Step(11);
    EXPECT_LT(PixelsBetween(seen, GroundAt(to)), 1.0f);
    Send(Control::TouchPress, {0.0f, 0.0f});
    game->Step();
}

TEST_F(MapViewTest, TheWheelZoomsWithinTheLimitsOfTheMap) {
    EXPECT_NEAR(TurnWheel(1.0f), 0.07f, 0.001f);
    EXPECT_NEAR(TurnWheel(-1.0f), 0.15f, 0.001f);
    Screen::SetSize({1024, 768});
    EXPECT_NEAR(TurnWheel(-1.0f), 0.2f, 0.001f) << "as wide as before";
    Screen::SetSize({1920, 1080});
    EXPECT_NEAR(TurnWheel(-1.0f), 0.15f, 0.001f);
}

// The first touch of a touchpad went all the way.
TEST_F(MapViewTest, ANotchInSmallPartsZoomsAsFarAsAWholeOne) {
    Send(Control::MousePosition, {600.0f, 400.0f});
    game->Scroll(1.0f);
    const float whole = Zoom();
    TurnWheel(-1.0f);
    for (int i = 0; i < 10; ++i)
        game->Scroll(0.1f);
    EXPECT_NEAR(Zoom(), whole, 0.005f);
}

// At the edge of the screen the mouse moves the map; for a gamepad it lies there without a meaning.
TEST_F(MapViewTest, EdgesScrollForTheMouseOnly) {
    Send(Control::MousePosition, {900.0f, 3.0f});
    const glm::vec3 start = GroundAt(from);
    game->Wait(0.5);
    EXPECT_GT(PixelsBetween(start, GroundAt(from)), 100.0f);

    TakeUpGamepad();
    const glm::vec3 left = GroundAt(from);
    game->Wait(0.5);
    EXPECT_LT(PixelsBetween(left, GroundAt(from)), 1.0f);
    Send(Control::RightStick, {1.0f, 0.0f});
    game->Wait(0.5);
    EXPECT_GT(PixelsBetween(left, GroundAt(from)), 100.0f);
}

// A thing near the edge ran away under the mouse that was to press it.
TEST_F(MapViewTest, TheMapWaitsForWhoeverPointsAtAThing) {
    const glm::vec2 size = Screen::Size();
    const auto place = [] { return ScreenReader::Find("Things/Notebook").front().Middle(); };
    while (place().x < size.x * 0.96f) {
        Send(Control::MousePosition, {2.0f, size.y * 0.5f});
        game->Step();
        Send(Control::MousePosition, size * 0.5f);
        game->Wait(0.5);
    }
    const glm::vec2 start = place();
    Send(Control::MousePosition, start);
    game->Wait(1.0);
    EXPECT_LT(glm::distance(place(), start), 5.0f);
    Send(Control::MousePosition, {size.x - 2.0f, size.y * 0.2f});
    game->Wait(0.5);
    EXPECT_GT(glm::distance(place(), start), 50.0f);
}

// Whoever has pressed a button leaves the mouse there, and a key may be down before a panel has gone.
TEST_F(MapViewTest, KeysMoveTheMapWhereverTheMouseLies) {
    game->Hover("Budget");
    const glm::vec3 start = GroundAt(from);
    game->HoldKey("d", 0.5);
    EXPECT_GT(PixelsBetween(start, GroundAt(from)), 50.0f);

    game->Press("escape");
    game->Wait(1.0);
    const glm::vec3 covered = GroundAt(from);
    Send(Control::A, {1.0f, 0.0f});
    game->Wait(0.5);
    EXPECT_LT(PixelsBetween(covered, GroundAt(from)), 1.0f);
    game->Click("Return");
    game->Wait(1.5);
    EXPECT_GT(PixelsBetween(covered, GroundAt(from)), 50.0f);
}

// It scrolls what is read there.
TEST_F(MapViewTest, TheGamepadLeavesTheMapAloneUnderAMenuOrAPanel) {
    TakeUpGamepad();
    const Ref<Panels> panels = Panels::Instance();
    for (const Ref<IUIPanel>& panel : {RefCast<IUIPanel>(panels->GamepadMenuPanel()),
                                       RefCast<IUIPanel>(panels->CharacterDetailsPanel())}) {
        panel->Show();
        game->Wait(1.0);
        const glm::vec3 covered = GroundAt(from);
        Send(Control::RightStick, {1.0f, 0.0f});
        Send(Control::RightTrigger, {1.0f, 0.0f});
        game->Wait(0.5);
        EXPECT_LT(PixelsBetween(covered, GroundAt(from)), 1.0f);
        Send(Control::RightStick, {0.0f, 0.0f});
        Send(Control::RightTrigger, {0.0f, 0.0f});
        panel->Hide();
        game->Wait(1.0);
    }
}

// The view once hung on the token that the shoulder button had found.
TEST_F(MapViewTest, TheStickMovesOnFromTheTokenThatTheGamepadJumpedTo) {
    TakeUpGamepad();
    game->Pad("rightShoulder");
    game->Wait(1.5);
    const glm::vec3 found = GroundAt(from);
    Send(Control::RightStick, {1.0f, 0.0f});
    game->Wait(0.5);
    EXPECT_GT(PixelsBetween(found, GroundAt(from)), 100.0f);
}

// It lay under the panel that speaks of it.
TEST_F(MapViewTest, WhatAConversationLooksAtLiesBesideItsPanel) {
    Camera().LookAt(FindToken("City_Tamsk"));
    game->Wait(2.5);
    const glm::vec3 seen = ::Camera::Main()->ToScreen(FindToken("City_Tamsk")->Transform().Position());
    const float panelBegins = Screen::Size().x * (1.0f - 900.0f / 1920.0f);
    EXPECT_GT(seen.x, 0.1f * panelBegins);
    EXPECT_LT(seen.x, 0.9f * panelBegins);
}

// The drawings say where their places lie; the tokens stand in the scene.
TEST_F(MapViewTest, TokensStandWhereTheirPlacesAreDrawn) {
    const std::pair<const char*, const char*> places[] = {
        {"Base/Qoll", "City_Qoll"},           {"Base/Tamsk", "City_Tamsk"},
        {"Base/Merrowick", "City_Merrowick"}, {"Base/Brannoc", "City_Brannoc"},
        {"Base/Merrow Sound", "Event_Ship"},  {"World/Vexla", "Country_Vexla"},
        {"World/Qdn", "Country_Qdn"},
    };
    for (const auto& [place, tokenName] : places) {
        const std::string path = place;
        const std::string map = path.substr(0, path.find('/'));
        const auto drawn = nlohmann::json::parse(*Assets::ReadText("loadable/Maps/" + map + ".json"));
        const Ref<Token> token = FindToken(tokenName);
        Camera().GoToToken(token);
        Camera().GoToToken(nullptr);
        game->Step(3);
        const SceneObject* sheet =
            Scenes::Find(map == "Base" ? "Kastmoor/Story/Map/Country/Country Map/Sheet/Drawing"
                                       : "Kastmoor/Story/Map/Region/Region Map/Sheet/Drawing");
        ASSERT_TRUE(sheet) << place;
        bool isFound = false;
        for (const auto& entry : drawn["places"]) {
            if (entry["name"] != path.substr(path.find('/') + 1))
                continue;
            isFound = true;
            const glm::vec3 onSheet(entry["x"].get<float>() - 0.5f, 0.0f, 0.5f - entry["y"].get<float>());
            const glm::vec3 expected = const_cast<SceneObject*>(sheet)->Transform().ToWorld(onSheet);
            EXPECT_LT(glm::distance(token->Transform().Position(), expected), 0.001f) << place;
        }
        EXPECT_TRUE(isFound) << place;
    }
}

// The queen's capital lay beyond the bounds: a gamepad's cursor, which is the middle of the view, never got
// there.
TEST_F(MapViewTest, EveryPlaceCanBeBroughtToTheMiddleOfTheView) {
    for (const std::string scene : {"Republic", "Vexla"}) {
        game->Load("scenes/" + scene + ".xml");
        SceneObject* map = Scenes::Find((scene == "Vexla" ? scene : "Kastmoor") + "/Story/Map");
        ASSERT_TRUE(map) << scene;
        const std::vector<Token*> tokens = map->GetInChildren<Token>();
        EXPECT_GE(tokens.size(), 7u) << scene;
        for (Token* token : tokens) {
            const glm::vec3 place = token->Transform().Position();
            const glm::vec3 nearest = token->GetMapConfiguration()->GetBounds().Clamp(place);
            EXPECT_LT(glm::distance(place, nearest), 0.002f) << token->Object().Path();
        }
        const MapBounds& country = map->GetInChildren<MapConfiguration>().front()->GetBounds();
        for (const CollectionItem* thing : Scenes::FindAll<CollectionItem>()) {
            const glm::vec3 place = thing->Transform().Position();
            EXPECT_LT(glm::distance(place, country.Clamp(place)), 0.002f) << thing->Object().Path();
        }
        for (const WarTile* tile : Scenes::FindAll<WarTile>()) {
            const MapBounds& bounds = tile->Object().GetInParents<MapConfiguration>()->GetBounds();
            const glm::vec3 place = tile->GetTilePosition();
            EXPECT_LT(glm::distance(place, bounds.Clamp(place)), 0.002f) << tile->Object().Path();
        }
    }
}

// Land broke off in a straight line there, and a strip of plain sea followed.
TEST_F(MapViewTest, TheDrawingGoesOnBeyondEveryView) {
    std::vector<glm::vec3> corners; // of what is seen, from the point that the cameras follow
    const auto addCorners = [&] {
        game->Wait(1.5);
        for (const glm::vec2 corner : {glm::vec2(0.0f, 0.0f), {0.0f, 1.0f}, {1.0f, 0.0f}, {1.0f, 1.0f}})
            corners.push_back(GroundAt(corner * glm::vec2(Screen::Size())) -
                              Camera().CameraFollowTarget()->Transform().Position());
    };
    for (const glm::ivec2 size : {glm::ivec2(3840, 1600), {3840, 1080}, {1024, 768}, {1000, 1000}}) {
        Screen::SetSize(size);
        TurnWheel(-1.0f);
        for (const bool isBesidePanel : {false, true}) {
            Camera().OffsetCamera(isBesidePanel);
            Camera().GoToMainMapCenter();
            addCorners();
            Camera().GoToTokenCentered(nullptr); // as a gamepad does: the view lies farther south
            addCorners();
        }
    }

    for (const std::string scene : {"Republic", "Vexla"}) {
        game->Load("scenes/" + scene + ".xml");
        game->Wait(1.0); // its start exchanges the maps
        for (const std::string map : {"Country", "Region"}) {
            SceneObject* place = Scenes::Find((scene == "Vexla" ? scene : "Kastmoor") + "/Story/Map/" + map);
            ASSERT_TRUE(place) << scene;
            place->Get<MapContainer>()->Load({});
            game->Step(3);
            const Transform& sheet = place->GetInChildren<MapGround>().back()->Transform();
            const MapBounds& bounds = place->Get<MapConfiguration>()->GetBounds();
            for (const glm::vec3 side :
                 {glm::vec3(-1.0f), {-1.0f, 0.0f, 1.0f}, {1.0f, 0.0f, -1.0f}, glm::vec3(1.0f)})
                for (const glm::vec3& corner : corners) {
                    const glm::vec3 seen = sheet.ToLocal(bounds.Clamp(bounds.center + side) + corner);
                    EXPECT_LT(std::max(std::abs(seen.x), std::abs(seen.z)), 0.5f) << scene << " " << map;
                }
        }
    }
}
