#include "ui/story/CharacterDetailsPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/TemplateInfoText.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/details/CharacterSections.h"
#include "util/Log.h"

static const ComponentClass<CharacterDetailsPanel> registration;
static const PanelClass<CharacterDetailsPanel> slot;

void CharacterDetailsPanel::Describe(Description<CharacterDetailsPanel>& description) {
    using Self = CharacterDetailsPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::container, &Self::signatureImage, &Self::titleText, &Self::subtitleText,
                &Self::sectionContentContainer, &Self::templateInfoText, &Self::valueTextColor,
                &Self::portraitPanel>();
}

void CharacterDetailsPanel::Refresh() {
    if (!ArticyDataManager::CharacterDetailsPanelData().empty())
        Setup();
}

void CharacterDetailsPanel::Setup() {
    const Ref<CharacterDetailsPanelData> details = CharacterSections::Fill(
        *templateInfoText, valueTextColor, *sectionContentContainer, instantiatedDetailsSections, true);
    if (!details)
        return;
    const CharacterDetailsPanelProperties& properties = details->characterDetailsPanelProperties;
    StoryPicture::Show(signatureImage, StoryPicture::PathOf(properties.imagePath));
    StoryText::Show(titleText, properties.title);
    StoryText::Show(subtitleText, properties.subtitle);
    if (portraitPanel)
        portraitPanel->Setup(ArticyDataManager::CurrentStoryPackData(), true);
    else
        Log::Error("CharacterPortraitPanel not assigned");
}
