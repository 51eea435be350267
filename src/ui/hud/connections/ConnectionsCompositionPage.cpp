#include "ui/hud/connections/ConnectionsCompositionPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CompositionData.h"
#include "narrative/records/people/CompositionPageData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/connections/TemplateCompositionGroup.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

static const ComponentClass<ConnectionsCompositionPage> registration;

void ConnectionsCompositionPage::Describe(Description<ConnectionsCompositionPage>& description) {
    using Self = ConnectionsCompositionPage;
    description.Fields<&Self::title, &Self::composition, &Self::compositionImage, &Self::totalCount,
                       &Self::templateCompositionGroup, &Self::compositionGroupsContainer>();
}

void ConnectionsCompositionPage::Setup(const CompositionPageData& page) {
    title->SetText(StringExtensions::ToVariableFormatted(page.compositionPageProperties.title));
    const Ref<CompositionData> current = ArticyDataManager::Find<CompositionData>(page.CurrentComposition());
    composition->SetActive(static_cast<bool>(current));
    if (current)
        ShowComposition(*current);
    else
        Log::Error("Cant find any valid composition data");
}

void ConnectionsCompositionPage::ShowComposition(const CompositionData& shown) {
    SContentCreator::RemoveAllInstances(*compositionGroupsContainer, instantiatedCompositionGroups);
    int total = 0;
    for (const CompositionProperties::CompositionGroup& group :
         shown.compositionProperties.compositionGroups) {
        for (const CompositionProperties::CompositionGroupElement& element : group.groupElements)
            total += element.elementValue;
        SContentCreator::GetInstance(*templateCompositionGroup, *compositionGroupsContainer,
                                     instantiatedCompositionGroups)
            .Setup(group);
    }
    StoryPicture::Show(compositionImage, StoryPicture::PathOf(shown.compositionProperties.imagePath));
    totalCount->SetText(std::to_string(total));
}
