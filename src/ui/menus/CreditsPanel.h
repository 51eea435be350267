#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/tween/Tween.h"
#include "ui/framework/PanelInterfaces.h"

#include <string>
#include <vector>

class CanvasGroup;
class RectTransform;
class TemplateCreditsSection;

// Rolls the names of all who made the game. The main menu opens it, and so does the end of a story, from
// where its button leads through the final save to the story selection.
class CreditsPanel : public Component, public IUIPanel, public IFocusablePanel {
public:
    static void Describe(Description<CreditsPanel>& description);

    // From the top, also when it rolls already. Nothing happens without a name.
    void Show(const std::string& storyPackName);
    void Hide() override;
    bool IsShowing() const override { return isShowing; }
    int FocusPriority() const override { return 25; }

protected:
    void OnCreated() override;

private:
    void Show() override;
    void Fill(const std::string& storyPackName);
    Sequence Roll();
    void OnMainMenuClick();
    void FinishStory();

    AssetPath credits;
    Ref<TemplateCreditsSection> templateSection;
    Ref<RectTransform> container;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings containerAnimationSettings;
    float creditsRollTime = 100.0f; // seconds from the first line to the last
    std::vector<Ref<TemplateCreditsSection>> sections;
    Sequence roll;
    Tween rolling;
    bool isShowing = false;
};
