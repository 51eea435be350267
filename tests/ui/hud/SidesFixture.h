#pragma once

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "ui/hud/SidePanelsFixture.h"
#include "util/Managers.h"

// Side panels in a campaign that can be saved, in its first turn.
class SidesFixture : public SidePanelsFixture {
protected:
    explicit SidesFixture(const std::vector<std::string>& panels) : SidePanelsFixture(panels) {
        game.Build("<Object name=\"Map\"> <TokenManager/> </Object>");
        Managers::Instance()->Initialize();
    }

    void Begin(const std::string& story, const std::vector<std::string>& files = {}) {
        SidePanelsFixture::Begin(story, files);
        GameManager::Instance()->SetIsLoading(false);
        BeginCampaign();
    }
};
