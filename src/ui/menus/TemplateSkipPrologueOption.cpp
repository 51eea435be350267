#include "ui/menus/TemplateSkipPrologueOption.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoiceOptionData.h"
#include "narrative/records/choices/CarouselChoicePageData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/menus/CarouselComponent.h"
#include "ui/menus/SkipProloguePanel.h"

static const ComponentClass<TemplateSkipPrologueOption> registration;

void TemplateSkipPrologueOption::Describe(Description<TemplateSkipPrologueOption>& description) {
    using Self = TemplateSkipPrologueOption;
    description.Fields<&Self::skipProloguePanel, &Self::title, &Self::carouselComponent>()
        .Operations<&Self::OnCarouselValueChanged>();
}

void TemplateSkipPrologueOption::Setup(const CarouselChoicePageData& page) {
    title->SetText(page.carouselChoicePageProperties.title);
    std::vector<std::string> titles;
    for (const std::string& name : page.carouselChoicePageProperties.options)
        if (const Ref<CarouselChoiceOptionData> option =
                ArticyDataManager::Find<CarouselChoiceOptionData>(name)) {
            options.push_back(option);
            titles.push_back(option->carouselChoiceOptionProperties.title);
        }
    carouselComponent->Setup(titles);
    if (!options.empty())
        OnCarouselValueChanged(0);
}

void TemplateSkipPrologueOption::OnCarouselValueChanged(int index) {
    const Ref<CarouselChoiceOptionData>& option = options.at(static_cast<std::size_t>(index));
    skipProloguePanel->Select(option, selectedOption);
    selectedOption = option;
}
