#include "ui/menus/TemplateCreditsStory.h"

#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MainMenuPanel.h"

static const ComponentClass<TemplateCreditsStory> registration;

void TemplateCreditsStory::Describe(Description<TemplateCreditsStory>& description) {
    description.Fields<&TemplateCreditsStory::picture, &TemplateCreditsStory::nameText>()
        .Operations<&TemplateCreditsStory::OnClick>();
}

void TemplateCreditsStory::Setup(const StoryPackData& story) {
    storyPackName = story.nameInDatabase;
    nameText->SetText(story.storyPackProperties.countryName);
    picture->SetPicturePath(StoryPicture::PathOf(story.storyPackProperties.unlockedStoryPackImage));
}

void TemplateCreditsStory::OnClick() {
    Panels::Instance()->MainMenuPanel()->RollCredits(storyPackName);
}
