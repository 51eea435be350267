#include "ui/menus/options/TemplateOption.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/menus/CarouselComponent.h"

#include <algorithm>

static const ComponentClass<TemplateOption> registration;

void TemplateOption::Describe(Description<TemplateOption>& description) {
    using Self = TemplateOption;
    description.Fields<&Self::group, &Self::label, &Self::carousel, &Self::measure, &Self::slider,
                       &Self::measureText>();
}

void TemplateOption::Setup(const OptionsManager::Option& newOption, const OptionsManager& options) {
    option = &newOption;
    Object().SetName(option->offer.label);
    label->SetText(option->offer.label);
    carousel->Object().SetActive(IsChoice());
    measure->SetActive(!IsChoice());
    slider->SetRange(option->lowest, option->highest);
    ShowValue(option->value(options), options);
    carousel->RegisterToOnCarouselChanged(this, &TemplateOption::OnChoice);
    slider->onValueChanged.Add(this, &TemplateOption::OnMeasure);
}

void TemplateOption::ShowValue(float value, const OptionsManager& options) {
    if (IsChoice()) {
        std::vector<std::string> choices = option->offer.choices(options);
        const int last = std::max(static_cast<int>(choices.size()) - 1, 0);
        carousel->Setup(std::move(choices), std::clamp(static_cast<int>(value), 0, last));
        return;
    }
    slider->SetValueSilently(value);
    measureText->SetText(option->offer.inWords(value));
}

int TemplateOption::GetChoice() const {
    return carousel->GetCarouselIndex();
}

void TemplateOption::SetResting(bool isResting) {
    group->SetInteractable(!isResting);
    group->SetOpacity(isResting ? 0.4f : 1.0f);
}

void TemplateOption::OnChoice(int index) {
    onChanged.Raise(static_cast<float>(index));
}

void TemplateOption::OnMeasure(float value) {
    measureText->SetText(option->offer.inWords(value));
    onChanged.Raise(value);
}
