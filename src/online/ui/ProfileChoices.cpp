#include "online/ui/ProfileChoices.h"

#include "online/ui/TemplateProfileChoice.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "util/SContentCreator.h"

static const ComponentClass<ProfileChoices> registration;

void ProfileChoices::Describe(Description<ProfileChoices>& description) {
    using Self = ProfileChoices;
    description
        .Fields<&Self::container, &Self::itemTemplate, &Self::titleText, &Self::subtitleText,
                &Self::confirmButton>()
        .Operations<&Self::OnConfirmButtonClick, &Self::OnCancelButtonClick>();
}

void ProfileChoices::Setup(const std::vector<Choice>& offered, const std::string& chosenId) {
    SContentCreator::RemoveAllInstances(*container, items, true);
    for (const Choice& choice : offered)
        SContentCreator::GetInstance(*itemTemplate, *container, items)
            .Setup(this, choice, choice.id == chosenId);
}

void ProfileChoices::OnSelected(const Choice& choice) {
    selectedId = choice.id;
    titleText->SetText(choice.isUnlocked ? choice.title : "Locked");
    subtitleText->SetText(choice.isUnlocked ? choice.subtitle : "An order or the story unlocks it.");
    confirmButton->SetInteractable(choice.isUnlocked);
}

// The pictures go with the page.
void ProfileChoices::OnSwitchedOff() {
    SContentCreator::RemoveAllInstances(*container, items, true);
}
