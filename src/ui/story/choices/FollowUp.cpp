#include "ui/story/choices/FollowUp.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/PagedDecisionPanelData.h"
#include "narrative/records/flow/ConversationData.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/choices/PagedDecisionPanel.h"
#include "util/Log.h"

void FollowUp::Start(const std::function<void()>& onFinish) const {
    if (IsNamed() && TryStart(onFinish))
        return;
    if (onFinish)
        onFinish();
}

bool FollowUp::TryStart(const std::function<void()>& onFinish) const {
    if (!pagedDecisionPanel.empty()) {
        const auto decision = ArticyDataManager::Find<PagedDecisionPanelData>(pagedDecisionPanel);
        if (decision)
            Panels::Instance()->PagedDecisionPanel()->Setup(decision, onFinish);
        else
            Log::Error("Cant find Paged Decision Panel with name: " + pagedDecisionPanel);
        return static_cast<bool>(decision);
    }
    const auto record = ArticyDataManager::Find<ConversationData>(conversation);
    if (record)
        Panels::Instance()->ConversationPanel()->Setup(record, onFinish);
    else
        Log::Error("Cant find conversation with name: " + conversation);
    return static_cast<bool>(record);
}
