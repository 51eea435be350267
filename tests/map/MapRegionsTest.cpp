#include "map/MapConfiguration.h"
#include "map/MapFixture.h"
#include "map/MapManager.h"
#include "map/panels/TokenProgressPanel.h"
#include "map/view/FlagOverlay.h"
#include "map/view/MapLayerManager.h"
#include "map/view/MapOverlayRaycaster.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/MapSegmentData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Transform.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"

#include <glm/trigonometric.hpp>

#include <cmath>
#include <optional>
#include <string>
#include <utility>

namespace {

using Map = MapConfiguration::MapType;

class MapRegionsTest : public MapFixture {
protected:
    static MapOverlayRaycaster& Regions() { return *Managers::Instance()->MapOverlayRaycaster(); }
    static MeshRenderer& Overlay() {
        return *Scenes::FindAll<FlagOverlay>().at(0)->Object().Get<MeshRenderer>();
    }
    static std::string Lit() {
        const Ref<MapSegmentData>& lit = Regions().GetCurrentMapSegmentData();
        return lit ? lit->nameInDatabase : "";
    }
    static std::string Selected() {
        for (const Ref<Token>& token : Tokens().GetAllTokens())
            if (token->IsSelected())
                return token->GetTokenDataEntityName();
        return "";
    }

    void Show(Map map) {
        Managers::Instance()->MapManager()->LoadMap(map);
        game->Wait(1.0);
    }
    // A place inside the region near its token, as the mask has it; nothing for a region of the other map.
    static std::optional<glm::vec3> FindPlace(const MapSegmentData& region) {
        const Texture& mask = *Overlay().GetMaterial().TextureOf("_TileMask");
        const auto isInside = [&](glm::ivec2 pixel) {
            return MapOverlayRaycaster::CompareRGB(mask.PixelAt(pixel), region.mapSegmentProperties.color);
        };
        const std::string& token = region.mapSegmentProperties.focusTokenOnClick;
        const glm::vec3 seat = Tokens().GetTokenByTokenDataNameInDatabase(token)->Transform().Position();
        const glm::vec2 middle =
            glm::vec2(Overlay().Transform().ToLocal(seat).x, Overlay().Transform().ToLocal(seat).z) + 0.5f;
        for (int reach = 50; reach < 90; reach += 10)
            for (int angle = 0; angle < 360; angle += 20) {
                const float turn = glm::radians(static_cast<float>(angle));
                const glm::vec2 away = glm::vec2(std::cos(turn), std::sin(turn)) * static_cast<float>(reach);
                const glm::ivec2 pixel(middle * glm::vec2(mask.Size()) + away);
                const glm::vec2 share = glm::vec2(pixel) / glm::vec2(mask.Size()) - 0.5f;
                if (isInside(pixel) && isInside(pixel + 12) && isInside(pixel - 12))
                    return Overlay().Transform().ToWorld({share.x, 0.0f, share.y});
            }
        return std::nullopt;
    }
    void PointAt(const glm::vec3& place) {
        Camera().GoToPosition(place - glm::vec3(0.02f, 0.0f, 0.05f));
        game->Wait(0.8);
        Point(::Camera::Main()->ToScreen(place));
    }
    void Point(glm::vec2 pixel) {
        Send(Control::MousePosition, pixel);
        game->Wait(0.6);
    }
    void Press(Control button, bool isHeld) {
        Send(button, {isHeld ? 1.0f : 0.0f, 0.0f});
        game->Step(2);
    }
    void Click() {
        Press(Control::MouseLeft, true);
        Press(Control::MouseLeft, false);
        game->Wait(0.3);
    }
    void PointAtCapital() {
        PointAt(FindToken("City_Qoll")->Transform().Position() + glm::vec3(0.03f, 0.0f, 0.0f));
        ASSERT_EQ(Lit(), "Kastmoor_Region_Qoll");
    }
};

} // namespace

// Regions without a token of their own on the map once took the click of the one that was lit before.
TEST_F(MapRegionsTest, EveryRegionThatLightsUpLeadsToItsToken) {
    Enter();
    ArticyLuaHelper::Run("EnableToken(\"Kastmoor_City_Orlow\"); SetTokenObjectStates(); "
                         "EnableMapSegment(\"Kastmoor_Region_LowFields\")");
    int found = 0;
    for (const Map map : {Map::Base, Map::World}) {
        Show(map);
        for (const Ref<MapSegmentData>& region : ArticyDataManager::MapSegmentData()) {
            const std::optional<glm::vec3> place = FindPlace(*region);
            if (!place)
                continue;
            ++found;
            PointAt(*place);
            EXPECT_EQ(Lit(), region->IsEnabled() ? region->nameInDatabase : "");
            EXPECT_EQ(Overlay().IsEnabled(), region->IsEnabled()) << region->nameInDatabase;
            Click();
            EXPECT_EQ(Selected(), region->IsEnabled() ? region->mapSegmentProperties.focusTokenOnClick : "");
            Tokens().DeselectAllTokens();
            game->Wait(0.6);
        }
    }
    EXPECT_EQ(found, 10); // a colour that no mask has would find nothing
}

TEST_F(MapRegionsTest, DragsLongPressesAndWhatLiesOnTopLeadNowhere) {
    Enter();
    PointAtCapital();
    const glm::vec2 inside = Input::PointerPosition();
    const glm::vec2 tokenPlace = ::Camera::Main()->ToScreen(FindToken("City_Qoll")->Transform().Position());

    Press(Control::MouseRight, true);
    Press(Control::MouseRight, false);
    EXPECT_EQ(Selected(), "");
    Press(Control::MouseLeft, true);
    game->Wait(0.7);
    EXPECT_EQ(Lit(), "");
    Press(Control::MouseLeft, false);
    EXPECT_EQ(Selected(), "");
    Point(inside);
    Press(Control::MouseLeft, true);
    Send(Control::MousePosition, inside + glm::vec2(40.0f, 0.0f));
    game->Step(2);
    EXPECT_EQ(Lit(), "Kastmoor_Region_Qoll");
    Press(Control::MouseLeft, false);
    EXPECT_EQ(Selected(), "") << "a drag within the region";

    Point(tokenPlace + glm::vec2(0.0f, 10.0f));
    EXPECT_EQ(Lit(), ""); // the token has the pointer
    Press(Control::MouseLeft, true);
    Send(Control::MousePosition, inside);
    game->Wait(0.2);
    Press(Control::MouseLeft, false);
    EXPECT_EQ(Selected(), "");

    Point(inside);
    EXPECT_EQ(Lit(), "Kastmoor_Region_Qoll");
    ArticyLuaHelper::Run("DisableMapSegment(\"Kastmoor_Region_Qoll\")");
    game->Wait(0.6);
    EXPECT_EQ(Lit(), "");
    EXPECT_FALSE(Overlay().IsEnabled()); // an unlit map costs nothing
}

TEST_F(MapRegionsTest, TheOpenSeaLeadsNowhereButLetsGoOfThePickedToken) {
    Enter();
    const glm::vec3 sea = FindToken("City_Merrowick")->Transform().Position() + glm::vec3(0.0f, 0.0f, 0.07f);
    const auto expectNothing = [] {
        EXPECT_EQ(Lit(), "");
        EXPECT_EQ(Selected(), "");
        EXPECT_FALSE(Panels::Instance()->IsAnyCenterPanelShowing());
        EXPECT_FALSE(Panels::Instance()->IsAnyRightPanelShowing());
    };
    const auto pick = [this] {
        Tokens().SelectToken(FindToken("City_Merrowick"));
        game->Wait(1.0);
        ASSERT_EQ(Selected(), "Kastmoor_City_Merrowick");
    };

    PointAt(sea);
    Click();
    expectNothing();
    pick();
    PointAt(sea);
    Click();
    expectNothing();

    Camera().GoToToken(FindToken("City_Qoll"));
    game->Wait(1.0);
    TakeUpTouch();
    pick();
    const glm::vec2 finger = ::Camera::Main()->ToScreen(sea);
    Send(Control::TouchPosition, finger);
    Press(Control::TouchPress, true);
    Press(Control::TouchPress, false);
    game->Wait(0.3);
    expectNothing();

    TakeUpGamepad();
    Camera().GoToPosition(sea - glm::vec3(0.0f, 0.0f, 0.0596f));
    game->Wait(1.5);
    game->Pad("south");
    game->Wait(0.3);
    expectNothing();
    pick();
    game->Pad("east");
    game->Wait(0.3);
    expectNothing();
}

// The map slides to a picked town: its neighbour's region lit up, which came to lie under the resting mouse.
TEST_F(MapRegionsTest, ARegionThatSlidesUnderTheMouseStaysDark) {
    Enter();
    Camera().GoToToken(FindToken("City_Brannoc"));
    Camera().GoToToken(nullptr);
    game->Wait(1.5);
    const glm::vec2 town = ::Camera::Main()->ToScreen(FindToken("City_Qoll")->Transform().Position());
    Point(town);
    Click();
    game->Wait(1.5);
    EXPECT_EQ(Selected(), "Kastmoor_City_Qoll");
    EXPECT_EQ(Lit(), "");
    Point(town + glm::vec2(1.0f, 1.0f));
    EXPECT_EQ(Lit(), "") << "a hand trembles";

    Point(town + glm::vec2(30.0f, 30.0f));
    EXPECT_EQ(Lit(), "Kastmoor_Region_Merrowick") << "it is pointed at";
    Click();
    EXPECT_EQ(Selected(), "Kastmoor_City_Merrowick");
}

// The region under the mouse stayed lit behind the menu, and Submit picked its token from there.
TEST_F(MapRegionsTest, ARegionGoesDarkBehindAMenuAndWithAnotherDevice) {
    Enter();
    PointAtCapital();
    game->Press("escape");
    game->Wait(1.0);
    EXPECT_EQ(Lit(), "");
    game->Press("escape");
    game->Wait(1.0);
    EXPECT_EQ(Lit(), "Kastmoor_Region_Qoll");

    TakeUpGamepad();
    Camera().GoToPosition(FindToken("City_Tamsk")->Transform().Position() - glm::vec3(0.06f, 0.0f, 0.0596f));
    game->Wait(1.5);
    EXPECT_EQ(Lit(), "Kastmoor_Region_Tamsk"); // under the middle of the screen, not under the mouse
    game->Pad("south");
    game->Wait(0.3);
    EXPECT_EQ(Selected(), "Kastmoor_City_Tamsk");

    game->Pad("east");
    TakeUpTouch();
    EXPECT_EQ(Lit(), "");
}

// A click on the picture went through it, and a place's card was open when it had gone.
TEST_F(MapRegionsTest, UnderAMonthsPictureNoRegionIsPicked) {
    Enter();
    PointAtCapital();
    FadePanel::Instance()->Setup("December", {}, true);
    game->Step(2);
    Click();
    EXPECT_EQ(Selected(), "");
    game->WaitUntil([] { return !FadePanel::IsOverScreen(); }, "the map to appear");
    game->Wait(0.6);
    Click();
    EXPECT_EQ(Selected(), "Kastmoor_City_Qoll") << "it hears again";
}

// Draws the traces of the story and every region lit, for those who change them:
//   VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='*RegionsAreDrawn'
TEST_F(MapRegionsTest, RegionsAreDrawn) {
    Draw({{1920, 1080}, {1280, 720}, {2560, 1440}, {2400, 1080}, {1334, 750}}, [this] {
        for (const char* deed : {"BaseGameDeeds.AreMenPaid", "BaseGameLaws.IsStrikeOn"})
            DialogueState::WriteVariable(deed, true);
        DialogueState::WriteVariable("BaseGameSetup.TurnNo", 3);
        Managers::Instance()->MapLayerManager()->Setup();
        Camera().SetVirtualCameraZoomToValue(0.07f);
        for (const char* port : {"City_Merrowick", "City_Brannoc"}) {
            Camera().GoToToken(FindToken(port));
            game->Wait(1.5);
            Keep(port);
        }
        Camera().GoToToken(nullptr);
        Camera().SetVirtualCameraZoomToValue(0.15f);
        ArticyLuaHelper::Run(
            "EnableToken(\"Kastmoor_Event_Ship\"); SetTokenObjectStates(); "
            "AddTokenStatusImmediately(\"Kastmoor_City_Merrowick\", \"Kastmoor_Works_Rails\"); "
            "AddTokenStatusImmediately(\"Kastmoor_City_Merrowick\", \"Kastmoor_Works_Battery\"); "
            "AddTokenStatusImmediately(\"Kastmoor_City_Qoll\", \"Kastmoor_Works_Cellars\")");
        ArticyDataManager::Find<TokenStatusEffectData>("Kastmoor_Works_Rails")->SetProgressPercentage(50);
        Panels::Instance()->TokenProgressPanel()->Setup();
        Camera().GoToPosition({0.15f, 0.0f, -0.16f});
        game->Wait(3.0);
        Keep("works");
        for (const Map map : {Map::Base, Map::World}) {
            Show(map);
            for (const Ref<MapSegmentData>& region : ArticyDataManager::MapSegmentData()) {
                ArticyLuaHelper::Run("EnableMapSegment(\"" + region->nameInDatabase + "\"); EnableToken(\"" +
                                     region->mapSegmentProperties.focusTokenOnClick +
                                     "\"); SetTokenObjectStates()");
                const std::optional<glm::vec3> place = FindPlace(*region);
                if (!place)
                    continue;
                PointAt(*place);
                Keep(region->nameInDatabase);
            }
        }
    });
}

// The Gull Rocks and a town were pointed to in another country, and a beach in the sea.
TEST_F(MapRegionsTest, VexlasPlacesLieWhereTheRegionShowsThem) {
    Enter();
    game->Load("scenes/Vexla.xml");
    game->Wait(1.0);
    Show(Map::World);
    SceneObject* region = Scenes::Find("Vexla/Story/Map/Region");
    ASSERT_TRUE(region);
    const FlagOverlay* overlay = region->GetInChildren<FlagOverlay>().at(0);
    const Texture& mask = *overlay->Object().Get<MeshRenderer>()->GetMaterial().TextureOf("_TileMask");

    const char* const vexla = "#90D0A0";
    const char* const kastmoor = "#804020";
    const char* const sea = "#000000";
    const std::pair<const char*, const char*> places[] = {
        {"Saint Orne", vexla}, {"Osterholt", vexla}, {"Stenna", kastmoor}, {"Gull Rocks", sea}};
    for (const auto& [name, colour] : places) {
        SceneObject* token = Scenes::Find("Vexla/Story/Map/Country/Tokens/" + std::string(name));
        ASSERT_TRUE(token) << name;
        const glm::vec3 place = region->Get<MapConfiguration>()->PlaceFrom(
            *token->Get<Token>()->GetMapConfiguration(), token->Transform().Position());
        const glm::vec3 onMask = overlay->Transform().ToLocal(place);
        const glm::ivec2 pixel((glm::vec2(onMask.x, onMask.z) + 0.5f) * glm::vec2(mask.Size()));
        EXPECT_TRUE(MapOverlayRaycaster::CompareRGB(mask.PixelAt(pixel), *Color::FromHex(colour))) << name;
    }
}
