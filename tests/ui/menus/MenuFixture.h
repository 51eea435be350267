#pragma once

#include "core/GameManager.h"
#include "saves/PersistenceManager.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

#include <string>

// The game's own main menu, from the moment at which it can be used.
class MenuFixture : public testing::Test {
protected:
    MenuFixture() {
        game.Load("scenes/Main Menu.xml");
        WaitForScene();
    }

    void WaitForScene() {
        game.WaitUntil([] { return GameManager::IsReady() && !GameManager::IsChangingScene(); }, "the scene");
    }
    void BeginCampaign(const std::string& name) {
        game.Click("New Game");
        game.Wait(0.5);
        game.Type(name);
        game.Click("Done");
        game.Expect("Choose a story");
    }
    static PersistenceManager& Saves() { return *PersistenceManager::Instance(); }
    static SaveData& Campaign() { return Saves().ActiveSaveFile()->saveData; }

    TestGame game;
};
