#include "war/ui/WarMapPanel.h"

#include "core/startup/GameManager.h"
#include "core/startup/Managers.h"
#include "war/WarFlowManager.h"

void WarMapPanel::OnCreated() {
    GameManager::OnReady(this, &WarMapPanel::FollowWar);
}

void WarMapPanel::FollowWar() {
    if (const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager())
        war->onEndWarFragment.Add(this, &WarMapPanel::OnWarFragmentEnd);
}
