#include "ui/menus/collections/CollectionsItemDetailsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/collections/InspectRoom.h"
#include "util/DateTimeFormats.h"

static const ComponentClass<CollectionsItemDetailsPage> registration;

void CollectionsItemDetailsPage::Describe(Description<CollectionsItemDetailsPage>& description) {
    using This = CollectionsItemDetailsPage;
    description.Fields<&This::collectionsItemDetailsPageContainer, &This::inspectRoom,
                       &This::collectionItemName, &This::collectionItemTitle, &This::storyPackImage,
                       &This::collectionItemDescription, &This::collectionItemObtainedDate,
                       &This::collectionItemLockedDescription, &This::scrollRect>();
}

void CollectionsItemDetailsPage::ShowCollectionItem(const CollectedItem& item) {
    collectionsItemDetailsPageContainer->SetActive(true);
    scrollRect->SetNormalizedPosition({0.0f, 1.0f});
    collectionItemName->SetText(item.ShownName());
    collectionItemTitle->SetText(item.ShownState());
    StoryPicture::Show(storyPackImage, item.badge);
    collectionItemDescription->Object().SetActive(item.isUnlocked);
    collectionItemDescription->SetText(StringExtensions::ToVariableFormatted(item.description));
    ShowDate(item.isUnlocked ? item.obtainedDate : "");
    ShowHowToUnlock(item.isUnlocked ? "" : item.assignedStoryPack);
    inspectRoom->Setup(item.nameInDatabase, item.isUnlocked);
}

void CollectionsItemDetailsPage::ShowDate(const std::string& obtainedDate) {
    const std::optional<LocalTime> date =
        DateTimeFormats::Parse(obtainedDate, DateTimeFormats::CollectionItemObtainedDateFormat);
    collectionItemObtainedDate->Object().SetActive(date.has_value());
    if (date)
        collectionItemObtainedDate->SetText("You have obtained this item on:<br>" +
                                            DateTimeFormats::ToFriendlyFormat(*date));
}

void CollectionsItemDetailsPage::ShowHowToUnlock(const std::string& storyPack) {
    const Ref<StoryPackData> pack = ArticyDataManager::Find<StoryPackData>(storyPack);
    collectionItemLockedDescription->Object().SetActive(static_cast<bool>(pack));
    if (pack)
        collectionItemLockedDescription->SetText("Play the " + pack->storyPackProperties.countryName +
                                                 " Story Pack to unlock this item.");
}

void CollectionsItemDetailsPage::Hide() {
    collectionsItemDetailsPageContainer->SetActive(false);
}
