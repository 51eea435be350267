#include "ui/menus/CreditsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Description.h"
#include "ui/menus/TemplateCreditsStory.h"
#include "util/SContentCreator.h"

static const ComponentClass<CreditsPage> registration;

void CreditsPage::Describe(Description<CreditsPage>& description) {
    description.Fields<&CreditsPage::container, &CreditsPage::templateStory>();
}

std::vector<Ref<StoryPackData>> CreditsPage::FindStories() {
    std::vector<Ref<StoryPackData>> stories = ArticyDataManager::StoryPackData();
    std::erase_if(stories,
                  [](const Ref<StoryPackData>& story) { return story->IsHidden() || story->IsComingSoon(); });
    return stories;
}

void CreditsPage::Open() {
    SContentCreator::RemoveAllInstances(*container, instantiatedStories);
    for (const Ref<StoryPackData>& story : FindStories())
        SContentCreator::GetInstance(*templateStory, *container, instantiatedStories).Setup(*story);
}
