#include "ui/story/closing/TemplateCompassSection.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CharacterData.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "narrative/records/people/CompassCharacterData.h"
#include "narrative/records/people/CompassCharacterGroupData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/texts/StoryText.h"

static const ComponentClass<TemplateCompassSection> registration;

void TemplateCompassSection::Describe(Description<TemplateCompassSection>& description) {
    using Self = TemplateCompassSection;
    description
        .Fields<&Self::characterImage, &Self::tooltipTitle, &Self::tooltipSubtitle, &Self::canvasGroup>();
}

void TemplateCompassSection::Setup(const Ref<CharacterDetailsPanelData>& characterDetailsPanelData) {
    const CharacterDetailsPanelProperties& player =
        characterDetailsPanelData->characterDetailsPanelProperties;
    StoryText::Show(tooltipTitle, player.title);
    StoryText::Show(tooltipSubtitle, player.subtitle);
}

void TemplateCompassSection::Setup(const Ref<CompassCharacterData>& compassCharacterData,
                                   const Ref<CompassCharacterGroupData>& compassCharacterGroupData) {
    const Ref<CharacterData> character =
        ArticyDataManager::Find<CharacterData>(compassCharacterData->compassCharacterProperties.character);
    currentCompassCharacterGroupData = character ? compassCharacterGroupData : nullptr; // stays hidden
    PanelMotion::SetVisible(canvasGroup, static_cast<bool>(character));
    if (!character)
        return;
    StoryPicture::Show(characterImage,
                       StoryPicture::PathOf(character->characterProperties.portraitImagePath));
    StoryText::Show(tooltipTitle, character->CharacterName());
    StoryText::Show(tooltipSubtitle, character->CharacterTitle());
}

void TemplateCompassSection::Show() {
    PanelMotion::SetVisible(canvasGroup, true);
}

void TemplateCompassSection::Hide() {
    PanelMotion::SetVisible(canvasGroup, false);
}
