#include "ui/story/TemplateCustomizationOption.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterCustomizationOptionData.h"
#include "narrative/records/people/CharacterCustomizationTypeData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FirstSelectable.h"
#include "ui/framework/looks/Whim.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/CarouselComponent.h"
#include "ui/story/CharacterCustomizationPanel.h"
#include "ui/story/PortraitPanel.h"
#include "util/Log.h"

static const ComponentClass<TemplateCustomizationOption> registration;

void TemplateCustomizationOption::Describe(Description<TemplateCustomizationOption>& description) {
    description
        .Fields<&TemplateCustomizationOption::customizationOptionTitle,
                &TemplateCustomizationOption::carousel, &TemplateCustomizationOption::customizationPanel>();
}

void TemplateCustomizationOption::OnCreated() {
    carousel->RegisterToOnCarouselChanged(this, &TemplateCustomizationOption::OnCarouselChanged);
}

void TemplateCustomizationOption::Setup(
    const Ref<CharacterCustomizationTypeData>& characterCustomizationTypeData) {
    currentCharacterCustomizationTypeData = characterCustomizationTypeData;
    currentChoiceData = PortraitPanel::FindOptions(*characterCustomizationTypeData);
    customizationOptionTitle->SetText(
        StringExtensions::ToVariableFormatted(StringExtensions::AddSpacesOnUppercase(EnumName(Kind()))));
    std::vector<std::string> titles;
    for (const Ref<CharacterCustomizationOptionData>& choice : currentChoiceData)
        titles.push_back(choice->characterCustomizationOptionProperties.title);
    carousel->Setup(std::move(titles));
    if (auto* entry = carousel->Object().Get<FirstSelectable>()) // a gamepad begins where it can choose
        entry->SetPriority(HasChoice() ? 1 : 2);
    if (currentChoiceData.empty())
        Log::Error("Carousel data not found");
    else
        carousel->SetSelectedOption(0);
}

CharacterCustomizationType TemplateCustomizationOption::Kind() const {
    return currentCharacterCustomizationTypeData->characterCustomizationTypeProperties.customizationType;
}

void TemplateCustomizationOption::OnCarouselChanged(int index) {
    const CharacterCustomizationOptionProperties& choice =
        currentChoiceData.at(static_cast<std::size_t>(index))->characterCustomizationOptionProperties;
    DialogueState::WriteVariable(
        PortraitPanel::FindVariable(*ArticyDataManager::CurrentStoryPackData(), Kind()), index);
    if (!choice.instruction.empty())
        ArticyLuaHelper::Run(choice.instruction);
    customizationPanel->DrawPortrait();
}

bool TemplateCustomizationOption::RandomizeCarouselOption() {
    const int before = carousel->GetCarouselIndex();
    carousel->SetSelectedOption(Whim::Below(static_cast<int>(currentChoiceData.size())));
    return carousel->GetCarouselIndex() != before;
}
