#pragma once

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "ui/hud/SidePanelsFixture.h"

// Side panels in a campaign that can be saved, in its first turn.
class SidesFixture : public SidePanelsFixture {
protected:
    using SidePanelsFixture::SidePanelsFixture;

    void Begin(const std::string& story, const std::vector<std::string>& files = {}) {
        SidePanelsFixture::Begin(story, files);
        GameManager::Instance()->SetIsLoading(false);
        BeginCampaign();
    }
};
