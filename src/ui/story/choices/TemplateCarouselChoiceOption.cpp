#include "ui/story/choices/TemplateCarouselChoiceOption.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoiceOptionData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/menus/CarouselComponent.h"
#include "ui/story/choices/TemplatePagedDecisionsPage.h"
#include "util/Log.h"

static const ComponentClass<TemplateCarouselChoiceOption> registration;

void TemplateCarouselChoiceOption::Describe(Description<TemplateCarouselChoiceOption>& description) {
    using Self = TemplateCarouselChoiceOption;
    description.Fields<&Self::currentPage, &Self::title, &Self::image, &Self::carousel, &Self::description>()
        .Operations<&Self::OnCarouselChanged>();
}

void TemplateCarouselChoiceOption::Setup(const CarouselChoicePageProperties& page) {
    StoryText::Show(title, page.title);
    StoryPicture::Show(image, StoryPicture::PathOf(page.imagePath));

    std::vector<std::string> titles;
    for (const std::string& name : page.options) {
        const auto option = ArticyDataManager::Find<CarouselChoiceOptionData>(name);
        if (!option) {
            Log::Error("Cant find option with name: " + name);
            continue;
        }
        currentChoiceData.push_back(option);
        titles.push_back(option->carouselChoiceOptionProperties.title);
    }
    carousel->Setup(titles);
    if (titles.empty())
        Log::Error("Carousel data not found");
    else
        OnCarouselChanged(0);
}

void TemplateCarouselChoiceOption::OnCarouselChanged(int index) {
    if (selectedChoiceData)
        currentPage->RemoveSelection(selectedChoiceData->nameInDatabase);
    selectedChoiceData = currentChoiceData.at(static_cast<std::size_t>(index));
    const CarouselChoiceOptionProperties& option = selectedChoiceData->carouselChoiceOptionProperties;
    currentPage->AddSelection({*selectedChoiceData, option});
    StoryText::Show(description, option.description);
}
