#include "war/ui/WarMapPanel.h"

#include "core/GameManager.h"
#include "util/Managers.h"
#include "war/operations/WarFlowManager.h"

void WarMapPanel::OnCreated() {
    GameManager::OnReady(this, &WarMapPanel::FollowWar);
}

void WarMapPanel::FollowWar() {
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    if (!war)
        return;
    war->onStartWarFragment.Add(this, &WarMapPanel::OnWarFragmentStart);
    war->onEndWarFragment.Add(this, &WarMapPanel::OnWarFragmentEnd);
}
