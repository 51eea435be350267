#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <string>

struct AssetPath;
class Button;
class CanvasGroup;
class Image;
class ReportData;
class StoryFragmentData;
class Text;

// A row of the picked token: a story fragment to play, or a report to read. While a story panel waits to be
// taken up again, no other fragment can be begun.
class TemplateInteractionButton : public Component {
public:
    static void Describe(Description<TemplateInteractionButton>& description);

    void Setup(const Ref<StoryFragmentData>& storyFragment);
    void Setup(const Ref<ReportData>& report);
    // Wired to the row.
    void OnClick();

private:
    void Fill(const std::string& title, const std::string& subtitle, const AssetPath& icon);
    void SetUsable(bool isUsable);
    bool IsPutAside() const;
    void Open();
    Sequence Play(Ref<StoryFragmentData> fragment);

    Ref<Button> button;
    Ref<SceneObject> tooltip;         // says why it can't be used
    Ref<SceneObject> putAsideTooltip; // the same on the one that waits to be taken up again
    std::string interactionButtonReportTitle = "Read the report.";
    Ref<Text> titleText;
    Ref<Text> subtitleText;
    Ref<Image> iconImage;
    Ref<CanvasGroup> canvasGroup;
    Ref<StoryFragmentData> currentStoryFragmentData;
    Ref<ReportData> currentReportData;
};
