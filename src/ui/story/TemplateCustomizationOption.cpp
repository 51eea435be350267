#include "ui/story/TemplateCustomizationOption.h"

#include "core/util/Log.h"
#include "core/util/StringExtensions.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/EnumName.h"
#include "narrative/records/CharacterCustomizationOptionData.h"
#include "narrative/records/CharacterCustomizationTypeData.h"
#include "narrative/records/StoryPackData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/story/CharacterCustomizationPanel.h"
#include "ui/story/PortraitPanel.h"

#include <random>

static const ComponentClass<TemplateCustomizationOption> registration("TemplateCustomizationOption");

void TemplateCustomizationOption::Describe(Description<TemplateCustomizationOption>& description) {
    description.Field("customizationOptionTitle", &TemplateCustomizationOption::customizationOptionTitle)
        .Field("carouselText", &TemplateCustomizationOption::carouselText)
        .Field("customizationPanel", &TemplateCustomizationOption::customizationPanel)
        .Operation("IncrementIndex", &TemplateCustomizationOption::IncrementIndex);
}

void TemplateCustomizationOption::Setup(
    const Ref<CharacterCustomizationTypeData>& characterCustomizationTypeData) {
    currentCharacterCustomizationTypeData = characterCustomizationTypeData;
    currentChoiceData = PortraitPanel::FindOptions(*characterCustomizationTypeData);
    customizationOptionTitle->SetText(
        StringExtensions::ToVariableFormatted(StringExtensions::AddSpacesOnUppercase(EnumName(Kind()))));
    carouselText->SetText("");
    carouselIndex = 0;
    if (currentChoiceData.empty())
        Log::Error("Carousel data not found");
    else
        OnCarouselChanged(0);
}

CharacterCustomizationType TemplateCustomizationOption::Kind() const {
    return currentCharacterCustomizationTypeData->characterCustomizationTypeProperties.customizationType;
}

void TemplateCustomizationOption::OnCarouselChanged(int index) {
    const CharacterCustomizationOptionProperties& choice =
        currentChoiceData.at(static_cast<std::size_t>(index))->characterCustomizationOptionProperties;
    carouselText->SetText(StringExtensions::ToVariableFormatted(choice.title));
    DialogueState::WriteVariable(
        PortraitPanel::FindVariable(*ArticyDataManager::CurrentStoryPackData(), Kind()), index);
    if (!choice.instruction.empty())
        ArticyLuaHelper::Run(choice.instruction);
    customizationPanel->DrawPortrait();
}

void TemplateCustomizationOption::IncrementIndex(int increment) {
    const int count = static_cast<int>(currentChoiceData.size());
    if (count == 0)
        return;
    carouselIndex = (carouselIndex + increment + count) % count;
    OnCarouselChanged(carouselIndex);
}

void TemplateCustomizationOption::RandomizeCarouselOption() {
    if (currentChoiceData.empty())
        return;
    static std::mt19937 random{std::random_device{}()};
    const int last = static_cast<int>(currentChoiceData.size()) - 1;
    carouselIndex = std::uniform_int_distribution(0, last)(random);
    OnCarouselChanged(carouselIndex);
}
