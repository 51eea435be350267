#pragma once

#include "platform/scene/Component.h"

#include <string>

class CanvasGroup;
class MultipleChoiceOptionData;
class TemplatePagedDecisionsPage;
class Text;
class Toggle;

// One option of a page that can be ticked.
class TemplateMultipleChoiceOption : public Component {
public:
    static void Describe(Description<TemplateMultipleChoiceOption>& description);

    void Setup(const Ref<MultipleChoiceOptionData>& choiceData);
    void OnValueChanged(bool state); // wired to its toggle
    void SetInteractable(bool state);
    const std::string& NameInDatabase() const;

private:
    Ref<TemplatePagedDecisionsPage> currentPage;
    Ref<Text> title;
    Ref<Toggle> toggle;
    Ref<CanvasGroup> canvasGroup; // of what it shows: the gamepad's frame around it stays clear
    Ref<MultipleChoiceOptionData> currentChoiceData;
};
