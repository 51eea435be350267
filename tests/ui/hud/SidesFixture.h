#pragma once

#include "core/flow/GameFlowManager.h"
#include "core/saves/PersistenceManager.h"
#include "core/startup/GameManager.h"
#include "core/startup/Managers.h"
#include "ui/framework/Panels.h"
#include "ui/story/FragmentsFixture.h"

// A story scene with the panels at its right, and a campaign that can be saved.
class SidesFixture : public FragmentsFixture {
protected:
    SidesFixture() { AddSides(game); }

    static void AddSides(TestGame& game) {
        game.Build(R"xml(<Object name="Sides"> <TokenManager/> <Include file="panels/Notifications.xml"/>
          <Object name="Side Panels"> <Canvas order="21"/> <ScalableCanvas/> <MobileHandler scaleFactor="1.1"/>
            <Include file="panels/Right Panel.xml">
              <Include file="panels/Connections Panel.xml"/>
              <Include file="panels/Journal Panel.xml"/>
            </Include> </Object> </Object>)xml");
        Managers::Instance()->Initialize();
        Panels::Instance()->Initialize();
        GameManager::Instance()->SetIsLoading(false);
    }
    void Begin(const std::string& story, const std::vector<std::string>& files = {}) {
        Tell(story, files);
        PersistenceManager::Instance()->InitializeSaveFiles();
        PersistenceManager::Instance()->CreateNewCampaign("Spring");
        game.Wait(0.5);
        Flow().InitializeTurnData();
    }
};
