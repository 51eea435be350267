#pragma once

#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/Tween.h"
#include "ui/framework/panels/PopupPanel.h"

#include <string>
#include <vector>

class Image;
class RectTransform;
class TemplateCreditsSection;
class Text;

// Rolls the names of all who made the game. The main menu opens it, and so does the end of a story: that one
// is finished and saved as the roll begins, and the button leads to the story selection.
class CreditsPanel : public PopupPanel, public ISaveBlocker {
public:
    static void Describe(Description<CreditsPanel>& description);

    // From the top, also when it rolls already. Nothing happens without a name.
    void Show(const std::string& storyPackName);
    // To the main menu, or to the next story.
    void OnCloseButtonClick() override;
    int FocusPriority() const override { return 25; }

private:
    void Show() override;
    void Fill(const std::string& storyPackName);
    Sequence Roll();
    static void FinishStory();
    Sequence LeaveStory();

    AssetPath credits;
    Ref<TemplateCreditsSection> templateSection;
    Ref<RectTransform> container;
    Ref<Image> picture;             // of the story
    Ref<Text> wayOutText;           // says where the button leads
    float creditsRollTime = 100.0f; // seconds from the first line to the last
    std::vector<Ref<TemplateCreditsSection>> sections;
    Sequence roll;
    Tween rolling;
};
