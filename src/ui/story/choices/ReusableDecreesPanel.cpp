#include "ui/story/choices/ReusableDecreesPanel.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "narrative/records/flow/ConversationData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/choices/ChoicesPanel.h"
#include "ui/story/choices/DecreeDetailsPage.h"
#include "ui/story/choices/DecreeListPage.h"
#include "ui/story/choices/Signing.h"
#include "ui/story/choices/Stillness.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<ReusableDecreesPanel> registration;
static const PanelClass<ReusableDecreesPanel> slot;

void ReusableDecreesPanel::Describe(Description<ReusableDecreesPanel>& description) {
    using Self = ReusableDecreesPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::decreeCounselVariable, &Self::container, &Self::title, &Self::availableToggle,
                &Self::categoryNotifications, &Self::decreesPage, &Self::decreeDetailsPage>()
        .Operations<&Self::OnCategoryChanged, &Self::OnSubCategoryChanged>();
}

void ReusableDecreesPanel::OnCreated() {
    CenterPanel::OnCreated();
    decreesPage->onDecreeClick.Add(this, &ReusableDecreesPanel::ShowDecreeDetails);
    decreeDetailsPage->onPutBack.Add(this, &ReusableDecreesPanel::ShowDecreesPage);
    decreeDetailsPage->onSignConfirmed.Add(this, &ReusableDecreesPanel::OnSignConfirmed);
}

void ReusableDecreesPanel::OnFirstFrame() {
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    if (!notifications)
        return;
    notifications->onIsDecreeNotificationActiveChange.Add(this,
                                                          &ReusableDecreesPanel::SetupCategoryNotifications);
    notifications->onDecreeFollowed.Add(this, &ReusableDecreesPanel::ShowDecree);
}

void ReusableDecreesPanel::Setup() {
    const auto& folders = ArticyDataManager::ReusableDecreesPanelData();
    if (folders.empty())
        return;
    currentReusableDecreesPanelData = folders.front();
    title->SetText(StringExtensions::ToVariableFormatted(
        currentReusableDecreesPanelData->reusableDecreesPanelProperties.title));
    SetupCategoryNotifications();
    if (IsShowing())
        ShowDecreesPage();
}

// A signature is saved at once. A part of the story that runs would begin anew after that save is loaded.
void ReusableDecreesPanel::Show() {
    if (currentReusableDecreesPanelData && !Managers::Instance()->GameFlowManager()->IsStoryFragmentActive())
        CenterPanel::Show();
}

// Where something new lies, if that is anywhere.
void ReusableDecreesPanel::OnShown() {
    ShowDecreesPage();
    const auto isNew = [](const Ref<NotificationIcon>& badge) { return badge->IsShowing(); };
    const auto badge = std::find_if(categoryNotifications.begin(), categoryNotifications.end(), isNew);
    if (badge != categoryNotifications.end())
        OpenTab(**badge);
}

void ReusableDecreesPanel::ShowDecree(const DecreeData& decree) {
    Show();
    const auto category = static_cast<std::size_t>(decree.decreeProperties.decreeCategory);
    if (IsShowing() && category > 0)
        OpenTab(*categoryNotifications.at(category - 1));
}

void ReusableDecreesPanel::OpenTab(const NotificationIcon& badge) {
    availableToggle->SetValue(true);
    badge.Object().GetInParents<Toggle>()->SetValue(true);
}

const RecordKind& ReusableDecreesPanel::KindOfRecords() const {
    return ReusableDecreesPanelData::kind;
}

Ref<NarrativeRecord> ReusableDecreesPanel::ShownRecord() const {
    return IsShowing() ? currentReusableDecreesPanelData : nullptr;
}

// --- the folder

void ReusableDecreesPanel::OnCategoryChanged(int index) {
    categoryType = static_cast<DecreeProperties::DecreeCategoryType>(index);
    ShowDecreesPage();
    decreesPage->ScrollToTop();
}

void ReusableDecreesPanel::OnSubCategoryChanged(int index) {
    subCategoryType = static_cast<DecreePanelSubCategoryType>(index);
    ShowDecreesPage();
    decreesPage->ScrollToTop();
}

void ReusableDecreesPanel::ShowDecreesPage() {
    decreesPage->Setup(FilterDecrees());
    decreesPage->ShowOpen(nullptr);
    decreeDetailsPage->Hide();
    Focus()->TakeFocusAt(decreesPage->FindLastOpen());
}

void ReusableDecreesPanel::ShowDecreeDetails(Ref<DecreeData> decreeData) {
    decreeDetailsPage->Setup(decreeData);
    decreesPage->ShowOpen(decreeData);
    Focus()->OnPanelFocus(true);
}

// What was signed stays in the folder, also when it isn't offered any more.
std::vector<Ref<DecreeData>> ReusableDecreesPanel::FilterDecrees() const {
    if (!currentReusableDecreesPanelData)
        return {};
    const bool areEnacted = subCategoryType == DecreePanelSubCategoryType::Enacted;
    auto decrees = DecreeListPage::FindDecreesOf(currentReusableDecreesPanelData->nameInDatabase);
    std::erase_if(decrees, [&](const Ref<DecreeData>& decree) {
        return decree->decreeProperties.decreeCategory != categoryType || decree->IsEnacted() != areEnacted ||
               (!areEnacted && !decree->IsEnabled());
    });
    return decrees;
}

void ReusableDecreesPanel::SetupCategoryNotifications() {
    if (!currentReusableDecreesPanelData)
        return;
    const auto decrees = DecreeListPage::FindDecreesOf(currentReusableDecreesPanelData->nameInDatabase);
    int category = 0;
    for (const Ref<NotificationIcon>& badge : categoryNotifications) {
        ++category;
        badge->SetShowing(std::any_of(decrees.begin(), decrees.end(), [category](const auto& decree) {
            return static_cast<int>(decree->decreeProperties.decreeCategory) == category &&
                   decree->IsNotificationActive() && !decree->IsEnacted() && decree->IsEnabled();
        }));
    }
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetReusableDecreesToggleNotificationState(IsAnyCategoryNotificationsOn());
}

bool ReusableDecreesPanel::IsAnyCategoryNotificationsOn() const {
    return std::any_of(categoryNotifications.begin(), categoryNotifications.end(),
                       [](const Ref<NotificationIcon>& badge) { return badge->IsShowing(); });
}

// --- the signature

void ReusableDecreesPanel::OnSignConfirmed(Ref<DecreeData> signedDecreeData) {
    if (!Panels::Instance()->IsShowing<Stillness>() && !signedDecreeData->IsEnacted())
        Sign(signedDecreeData);
}

Sequence ReusableDecreesPanel::Sign(Ref<DecreeData> decree) {
    const Stillness::Hold hold;
    co_await decreeDetailsPage->GetSigning()->Sign();

    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    PersistenceManager::Instance()->CreateCheckpoint();
    decree->Enact();
    flow->CatchUp(); // what it puts off belongs into the same save
    co_await hold->SaveChoice();
    if (flow->IsStoryFragmentActive())
        Hide();
    ChoicesPanel::ShowWhatChanged();
}

// --- counsel

void ReusableDecreesPanel::StartDecreeCounselConversation(const Ref<DecreeData>& decreeData) {
    const std::string& name = decreeData->decreeProperties.decreeCounselConversation;
    const auto conversation = ArticyDataManager::Find<ConversationData>(name);
    if (!conversation)
        return;
    DialogueState::WriteVariable(decreeCounselVariable, decreeData->nameInDatabase);
    GoToCounsel(conversation);
}

Sequence ReusableDecreesPanel::GoToCounsel(Ref<ConversationData> conversation) {
    const Stillness::Hold hold;
    Hide();
    co_await Seconds(Animation().GetHideDuration());
    co_await NextFrame();

    Panels::Instance()->ConversationPanel()->Setup(conversation);
}
