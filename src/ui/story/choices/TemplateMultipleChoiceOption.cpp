#include "ui/story/choices/TemplateMultipleChoiceOption.h"

#include "narrative/records/choices/MultipleChoiceOptionData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/choices/TemplatePagedDecisionsPage.h"

static const ComponentClass<TemplateMultipleChoiceOption> registration;

void TemplateMultipleChoiceOption::Describe(Description<TemplateMultipleChoiceOption>& description) {
    using Self = TemplateMultipleChoiceOption;
    description.Fields<&Self::currentPage, &Self::title, &Self::toggle, &Self::canvasGroup>()
        .Operations<&Self::OnValueChanged>();
}

void TemplateMultipleChoiceOption::Setup(const Ref<MultipleChoiceOptionData>& choiceData) {
    currentChoiceData = choiceData;
    title->SetText(StringExtensions::ToVariableFormatted(choiceData->multipleChoiceOptionProperties.title));
}

const std::string& TemplateMultipleChoiceOption::NameInDatabase() const {
    return currentChoiceData->nameInDatabase;
}

void TemplateMultipleChoiceOption::OnValueChanged(bool state) {
    if (state)
        currentPage->AddSelection({*currentChoiceData, currentChoiceData->multipleChoiceOptionProperties});
    else
        currentPage->RemoveSelection(NameInDatabase());
}

void TemplateMultipleChoiceOption::SetInteractable(bool state) {
    toggle->SetInteractable(state);
    canvasGroup->SetOpacity(state ? 1.0f : 0.5f);
}
