#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PopupPanel.h"

#include <functional>
#include <vector>

class CarouselChoiceOptionData;
class SceneObject;
class StoryPackData;
class TemplateSkipPrologueOption;

// Asks for what the skipped prologue would have decided, all of it on one sheet.
//
// It stays until the story may begin: whoever could choose another one meanwhile would begin that, with these
// answers.
class SkipProloguePanel : public PopupPanel {
public:
    using Callback = std::function<void()>;

    static void Describe(Description<SkipProloguePanel>& description);

    static bool HasQuestions(const StoryPackData& storyPack);

    // For the current story pack. Just one of the first two runs at the end; the third one, which may be left
    // out, just before the campaign is saved.
    void Setup(Callback onStartStoryFlowFinished, Callback onStartStoryFlowCanceled,
               Callback onArchetypeSelectionConfirmed = {});
    // The latest choice last: in this order they are carried out.
    const std::vector<Ref<CarouselChoiceOptionData>>& SelectedOptions() const { return selectedOptions; }
    // Takes the place of the earlier answer, if there was one.
    void Select(const Ref<CarouselChoiceOptionData>& option, const Ref<CarouselChoiceOptionData>& replaced);
    void OnCloseButtonClick() override;

private:
    void OnConfirmClick();
    Sequence BeginStory();

    Ref<TemplateSkipPrologueOption> templateOption;
    Ref<SceneObject> optionsContainer;

    std::vector<Ref<TemplateSkipPrologueOption>> instantiatedTemplates;
    std::vector<Ref<CarouselChoiceOptionData>> selectedOptions;
    Callback onStartStoryFlowFinished;
    Callback onStartStoryFlowCanceled;
    Callback onArchetypeSelectionConfirmed;
};
