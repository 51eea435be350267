#include "online/ui/RewardsPanel.h"

#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/QuietMoment.h"
#include "ui/story/choices/Signing.h"

#include <algorithm>

static const ComponentClass<RewardsPanel> registration;

std::vector<RewardsPanel::RewardsPanelData> RewardsPanel::rewardsPanelQueue;

void RewardsPanel::Describe(Description<RewardsPanel>& description) {
    using Self = RewardsPanel;
    description.Inherits<LetterPanel>()
        .Fields<&Self::titleText, &Self::levelText, &Self::descriptionText, &Self::promotionText, &Self::seal,
                &Self::sealSettings>();
}

void RewardsPanel::OnCreated() {
    LetterPanel::OnCreated();
    UserDataObject::PublicUser().OnLevelUp.Add(this, &RewardsPanel::OnLevelUp);
    if (!rewardsPanelQueue.empty())
        ShowWhenQuiet();
}

void RewardsPanel::OnLevelUp() {
    if (Panels::Instance()->IsShowing<SplashScreenPanel>())
        return;
    const PublicUserData& user = UserDataObject::PublicUser();
    const int level = user.Level();
    if (!RemoteConfigData::FindLevel(level)) {
        Console::Error("Cant find level config for the level: " + std::to_string(level));
        return;
    }
    std::string text = promotionText;
    ReplaceAll(text, "{0}", user.Title());
    rewardsPanelQueue.push_back({.title = "Promotion", .level = level, .description = text});
    if (IsShowing())
        Setup(rewardsPanelQueue.back());
    else if (rewardsPanelQueue.size() == 1)
        ShowWhenQuiet();
}

// Somebody else may have logged in meanwhile.
void RewardsPanel::ShowWhenQuiet() {
    QuietMoment::Await(this, [this] {
        std::erase_if(rewardsPanelQueue, [](const RewardsPanelData& letter) {
            return letter.level > UserDataObject::PublicUser().Level();
        });
        if (rewardsPanelQueue.empty())
            return;
        Setup(rewardsPanelQueue.back());
        Show();
    });
}

void RewardsPanel::Setup(const RewardsPanelData& data) {
    titleText->SetText(data.title);
    levelText->SetText("Level " + std::to_string(data.level));
    descriptionText->SetText(data.description);
}

void RewardsPanel::OnShown() {
    seal->SetOpacity(0.0f);
    DropSeal();
}

// Once the letter lies there.
Sequence RewardsPanel::DropSeal() {
    co_await Seconds(animationSettings.duration + 0.2);
    Signing::Stamp(seal, sealSettings);
}

void RewardsPanel::NextRewardOrHide() {
    rewardsPanelQueue.pop_back();
    if (rewardsPanelQueue.empty())
        Hide();
    else
        Setup(rewardsPanelQueue.back());
}
