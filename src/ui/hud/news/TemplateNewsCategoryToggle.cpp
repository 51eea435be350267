#include "ui/hud/news/TemplateNewsCategoryToggle.h"

#include "narrative/records/reading/NewsCategoryData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/hud/news/PrintedNews.h"
#include "ui/hud/parts/NewspaperNotificationIcon.h"

static const ComponentClass<TemplateNewsCategoryToggle> registration;

void TemplateNewsCategoryToggle::Describe(Description<TemplateNewsCategoryToggle>& description) {
    using Self = TemplateNewsCategoryToggle;
    description
        .Fields<&Self::newsPanel, &Self::toggle, &Self::buttonImage, &Self::selectedButtonImage,
                &Self::notificationIcon>()
        .Operations<&Self::OnValueChanged>();
}

void TemplateNewsCategoryToggle::Setup(int index, const Ref<NewsCategoryData>& newsCategoryData) {
    currentIndex = index;
    currentNewsCategoryData = newsCategoryData;
    Object().SetName(newsCategoryData->nameInDatabase);
    const NewsCategoryProperties& newspaper = newsCategoryData->newsCategoryProperties;
    buttonImage->SetPicturePath(StoryPicture::PathOf(newspaper.buttonImagePath));
    selectedButtonImage->SetPicturePath(StoryPicture::PathOf(newspaper.buttonSelectedImagePath));
    toggle->SetValueSilently(false);
    notificationIcon->SetBadgeAlpha(1.0f);
    SetUnreadNewsCount();
    SetInteractable(!PrintedNews::ArticlesIn(newsCategoryData->nameInDatabase).empty());
}

void TemplateNewsCategoryToggle::SetUnreadNewsCount() {
    unreadNewsCount = PrintedNews::CountUnread(currentNewsCategoryData->nameInDatabase);
    notificationIcon->Setup(unreadNewsCount);
}

void TemplateNewsCategoryToggle::SetToggleState(bool state) {
    toggle->SetValue(state);
}

bool TemplateNewsCategoryToggle::IsInteractable() const {
    return toggle->IsInteractable();
}

void TemplateNewsCategoryToggle::SetInteractable(bool state) {
    SetUsable(*toggle, state);
}

void TemplateNewsCategoryToggle::OnValueChanged(bool state) {
    notificationIcon->SetBadgeAlpha(state ? 0.0f : 1.0f);
    if (state)
        newsPanel->OnNewsCategoryChanged(currentIndex);
}
