#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/LetterPanel.h"

#include <string>
#include <vector>

class Text;

// Letters of appointment: each level brings one, under the office's seal. The latest lies on top.
class RewardsPanel : public LetterPanel {
public:
    struct RewardsPanelData {
        std::string title = {};
        int level = 0;
        std::string description = {};
    };

    static void Describe(Description<RewardsPanel>& description);

    void OnCloseButtonClick() override { NextRewardOrHide(); }

protected:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { rewardsPanelQueue.clear(); }

private:
    void OnLevelUp();
    Sequence DropSeal();
    void ShowWhenQuiet();
    void Setup(const RewardsPanelData& data);
    void NextRewardOrHide();

    Ref<Text> titleText;
    Ref<Text> levelText;
    Ref<Text> descriptionText;
    std::string promotionText; // {0} is the title of the new level
    Ref<CanvasGroup> seal;
    AnimationSettings sealSettings;
    // Outlives the scene: who rises with a story's last part reads it on the title page.
    static std::vector<RewardsPanelData> rewardsPanelQueue;
};
