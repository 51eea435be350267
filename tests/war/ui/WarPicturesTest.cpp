#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "support/Pictures.h"
#include "support/VexlaEvening.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/options/OptionsManager.h"
#include "util/Managers.h"
#include "util/Platform.h"
#include "war/WarConfiguration.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTileManager.h"
#include "war/ui/ContextualEffects.h"
#include "war/ui/WarBattlePanel.h"
#include "war/ui/WarContextualHoverPanel.h"
#include "war/ui/WarFloatingTextPanel.h"
#include "war/ui/WarProductionPanel.h"
#include "war/ui/WarTokenCityStatsPanel.h"
#include "war/ui/WarTokenUnitStatsPanel.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarTokenManager.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

WarFlowManager& War() {
    return *Managers::Instance()->WarFlowManager();
}

Ref<WarTile> Tile(const std::string& name) {
    return Managers::Instance()->WarTileManager()->GetTileByName(name);
}

void Deploy(const std::string& type, const std::string& tile) {
    WarDeployment::DeployToken(WarConfiguration::Instance()->FindUnitType(type), Tile(tile));
}

void Act(const std::string& from, const std::string& to) {
    Managers::Instance()->WarTokenManager()->DeselectAllTokens();
    Tile(from)->OnTileCommitAction();
    Tile(to)->OnTileCommitAction();
}

void Train(TestGame& game) {
    const Ref<WarProductionPanel> yard = Panels::Instance()->WarProductionPanel();
    yard->Show();
    for (const char* type : {"Army_Infantry", "Army_Tanks", "Army_Infantry"})
        yard->AddInTrainingUnit(WarConfiguration::Instance()->FindUnitType(type));
    game.Wait(1.0);
}

void BeginOperation(TestGame& game) {
    Panels::Instance()->WarProductionPanel()->Hide();
    game.Wait(1.0);
    War().SetupDebugWar("Vexla_Merrowick_1");
    game.WaitUntil([] { return War().IsSetupFinished(); }, "the operation");
}

// A unit on every tile, and everybody fights who can.
void FillMap() {
    WarTokenManager& units = *Managers::Instance()->WarTokenManager();
    int count = 0;
    for (const Ref<WarTile>& tile : Managers::Instance()->WarTileManager()->GetEnabledTiles()) {
        if (tile->GetCurrentToken())
            continue;
        const bool isPlayers = tile->IsSea() ? ++count % 2 == 0 : tile->IsHeldBy(WarAllegiance::Player);
        const std::string type =
            std::string(isPlayers ? "Army" : "Kastmoor") + (tile->IsSea() ? "_Cruiser" : "_Tanks");
        units.CreateWarToken({.startingTileName = std::string(tile->TileName()),
                              .unitType = WarConfiguration::Instance()->FindUnitType(type),
                              .allegiance = isPlayers ? WarAllegiance::Player : WarAllegiance::Enemy});
    }
    units.ShowArrival();
    const std::vector<Ref<WarToken>> all = units.GetWarTokens();
    for (const Ref<WarToken>& unit : all)
        for (const Ref<WarToken>& other : unit->GetCurrentWarTile()->GetAdjacentTokens())
            if (unit->IsPlayers() && other->IsEnemys() && !unit->IsInBattle() && !other->IsInBattle() &&
                !unit->IsCity())
                Managers::Instance()->WarBattleManager()->StartBattle(unit, other, false);
}

// What it looks like when much is told at once, and much acts on a unit.
void TellMuch() {
    for (const char* news : {"Quay of Merrowick", "Hot Soup at the Ford", "Nobody at the Pass"})
        WarScreen::Tell("New Objective", news, "ui_icon_objective");
    Managers::Instance()->WarTileManager()->SetTileAntiAir("Grey Pass", true);
    const Ref<WarToken> unit = Tile("Grey Pass")->GetCurrentToken();
    unit->SetSuppliedState(true);
    for (const auto effect : {WarTokenStatusEffectType::Fortify, WarTokenStatusEffectType::Bombed,
                              WarTokenStatusEffectType::AirSupported})
        unit->AddTokenStatusEffect(effect);
    EXPECT_GE(ContextualEffects::Of(*unit).size(), 6u);
    Panels::Instance()->WarContextualHoverPanel()->Setup(unit);
}

// Ours stand around the port, on the enemy's line.
void Besiege() {
    WarTokenManager& units = *Managers::Instance()->WarTokenManager();
    for (const char* tile : {"Junction", "Railhead", "High Farms", "Lighthouse Beach"}) {
        if (const Ref<WarToken> there = Tile(tile)->GetCurrentToken())
            there->Kill(false);
        units.CreateWarToken({.startingTileName = tile,
                              .unitType = WarConfiguration::Instance()->FindUnitType("Army_Tanks"),
                              .allegiance = WarAllegiance::Player});
    }
    units.ShowArrival();
    Act("Railhead", "Merrowick");
    WarScreen::LookAt(Tile("Railhead"));
}

struct View {
    glm::ivec2 size;
    bool isMobile = false;
    float interfaceScale = 0.0f;

    std::string Name() const {
        return std::string(isMobile ? " mobile" : "") + (interfaceScale > 0 ? " large" : "");
    }
};

const View views[] = {{{1280, 720}},        {{1280, 720}, false, 10.0f}, {{1920, 1080}},    {{2560, 1440}},
                      {{2400, 1080}, true}, {{1280, 720}, true},         {{844, 390}, true}};

struct Mode {
    const char* name;
    void (WarTokenManager::*toggle)(bool state);
};

constexpr Mode modes[] = {{"air strike", &WarTokenManager::ToggleBombingMode},
                          {"air support", &WarTokenManager::ToggleAirSupportMode},
                          {"paratroopers", &WarTokenManager::ToggleParatrooperMode},
                          {"landing", &WarTokenManager::ToggleNavalInvasionMode}};

} // namespace

// Draws what stands over the war map at the sizes that matter, for those who change it:
//   VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='WarPictures*'
TEST(WarPicturesTest, TheWarIsDrawn) {
    if (!Pictures::AreWanted())
        GTEST_SKIP() << "no folder for pictures was named";
    Screen::SetDrawing(false);
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    for (const View& view : views) {
        ProgramOptions options;
        options.size = view.size;
        Platform::forceEnableMobileBackend = view.isMobile;
        TestGame game;
        game.Start(options, true);
        EnterVexla(game);
        Window::SetMode(view.size, Window::Mode::Windowed); // the game has its own opinion
        if (view.interfaceScale > 0)
            Managers::Instance()->OptionsManager()->SetUIScale(view.interfaceScale);
        const auto keep = [&](const std::string& name) { Pictures::Save("war " + name + view.Name()); };
        Train(game);
        keep("production");
        BeginOperation(game);
        game.Wait(1.0);
        keep("deployment");
        Deploy("Army_Tanks", "Stenna Fields");
        Deploy("Army_Infantry", "Lantern Head");
        Deploy("Army_Cruiser", "Stenna Roads");
        War().OnInitialDeploymentFinished();
        Act("Lantern Head", "Lower Teeth");
        game.Wait(0.3);
        keep("attack");
        game.Wait(3.0);
        Tile("Stenna Roads")->OnTileCommitAction();
        Panels::Instance()->WarTokenUnitStatsPanel()->Show(Tile("Mill Hill")->GetCurrentToken());
        Panels::Instance()->WarTokenCityStatsPanel()->Show(Tile("Merrowick")->GetCurrentToken());
        Panels::Instance()->WarContextualHoverPanel()->Setup(Tile("Merrowick")->GetCurrentToken());
        game.Wait(1.0);
        keep("selected");
        for (const Mode& mode : modes) {
            (Managers::Instance()->WarTokenManager().Get()->*mode.toggle)(true);
            game.Wait(0.5);
            keep(mode.name);
        }
        Managers::Instance()->WarTokenManager()->EndAllModes();
        Besiege();
        game.Wait(3.0);
        keep("siege");
        FillMap();
        Panels::Instance()->WarBattlePanel()->HideAllBattles();
        game.Hover("Strip/Moves"); // a tile under the pointer would show its own unit
        TellMuch();
        game.Wait(1.0);
        keep("crowded");
        for (const std::string& error : game.Log().Errors())
            ADD_FAILURE() << error;
    }
    Platform::forceEnableMobileBackend = false;
}
