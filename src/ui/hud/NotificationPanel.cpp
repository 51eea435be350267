#include "ui/hud/NotificationPanel.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "map/TokenManager.h"
#include "map/panels/TokenInformationPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "narrative/records/reading/PolicyData.h"
#include "narrative/records/reading/SituationData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/ColumnLayout.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/looks/IconSet.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/TemplateNotification.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/hud/overview/OverviewPanel.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <cmath>
#include <iterator>

static const ComponentClass<NotificationPanel> registration;
static const PanelClass<NotificationPanel> slot;

namespace {

void GoToOverview(OverviewCategoryType category, OverviewPanel::OverviewType page, const std::string& entry) {
    if (const Ref<OverviewPanel> overview = Panels::Instance()->OverviewPanel())
        overview->GoToOverviewPage(category, page, entry);
}

} // namespace

void NotificationPanel::Describe(Description<NotificationPanel>& description) {
    using Self = NotificationPanel;
    description.Fields<&Self::templateNotification, &Self::notificationHolder, &Self::place, &Self::warPlace,
                       &Self::notificationStayTime>();
}

void NotificationPanel::OnCreated() {
    buttons.Hear(buttons.UI().FollowNotification(), this, &NotificationPanel::FollowFirst);
}

void NotificationPanel::OnFirstFrame() {
    Managers::Instance()->GameFlowManager()->onTurnEnd.Add(this, &NotificationPanel::OnTurnEnd);
}

// The next turn's notes compare with what this one has left.
void NotificationPanel::OnTurnEnd() {
    Withdraw([](const NotificationData& notification) { return notification.changedFrom.has_value(); });
}

// The folder whose decrees are told of, once it is there. All that lies in it by then is new.
static Ref<ReusableDecreesPanelData> FindFolder() {
    const auto& folders = ArticyDataManager::ReusableDecreesPanelData();
    const bool isThere =
        !folders.empty() &&
        ArticyLuaHelper::IsTrue(folders.front()->reusableDecreesPanelProperties.panelCondition);
    return isThere ? folders.front() : nullptr;
}

void NotificationPanel::Setup() {
    policyNotificationSnapshots.clear();
    situationNotificationSnapshots.clear();
    decreesNotificationSnapshots.clear();
    for (const Ref<PolicyData>& policy : ArticyDataManager::PoliciesData())
        policyNotificationSnapshots.push_back(
            {policy->nameInDatabase, policy->policyProperties.isEnabledVariable, policy->IsEnabled()});
    for (const Ref<SituationData>& situation : ArticyDataManager::SituationsData())
        situationNotificationSnapshots.push_back({situation->nameInDatabase,
                                                  situation->situationProperties.isEnabledVariable,
                                                  situation->IsEnabled()});
    const bool isFolderThere = static_cast<bool>(FindFolder());
    for (const Ref<DecreeData>& decree : ArticyDataManager::DecreesData())
        decreesNotificationSnapshots.push_back(
            {decree->nameInDatabase, "", isFolderThere && decree->IsEnabled()});
}

void NotificationPanel::FindChanges() {
    AnnounceEnabled<SituationData>(situationNotificationSnapshots, onIsSituationNotificationActiveChange,
                                   "Situations Updated", OverviewPanel::OverviewType::Situation,
                                   [](const SituationData& situation) -> const std::string& {
                                       return situation.situationProperties.title;
                                   });
    AnnounceEnabled<PolicyData>(
        policyNotificationSnapshots, onIsPolicyNotificationActiveChange, "Policies Updated",
        OverviewPanel::OverviewType::Policy,
        [](const PolicyData& policy) -> const std::string& { return policy.policyProperties.title; });
    AnnounceDecrees();
}

// What a deed has cost is told first: behind all that it has opened, it came with the next deed.
void NotificationPanel::Show() {
    FindChanges();
    std::ranges::move(std::exchange(notificationQueue, {}), std::back_inserter(waitingForRoom));
    std::ranges::stable_partition(waitingForRoom, [](const NotificationData& notification) {
        return notification.changedFrom.has_value();
    });
    ShowWaiting();
}

void NotificationPanel::ShowWaiting() {
    for (const NotificationData& notification : std::exchange(waitingForRoom, {}))
        ShowNotification(notification);
}

template <typename Record>
void NotificationPanel::AnnounceEnabled(std::vector<NotificationSnapshot>& snapshots,
                                        Event<Ref<Record>, bool>& onMarked, const char* heading,
                                        OverviewPanel::OverviewType page,
                                        const std::string& (*titleOf)(const Record&)) {
    for (NotificationSnapshot& snapshot : snapshots) {
        const Ref<Record> record = ArticyDataManager::Find<Record>(snapshot.nameInDatabase);
        const bool isEnabled = DialogueState::ReadVariable(snapshot.variableName).AsBool();
        if (!record || isEnabled == std::exchange(snapshot.variableValue, isEnabled) || !isEnabled)
            continue;
        record->SetIsNotificationActive(true);
        onMarked.Raise(record, true);
        const OverviewCategoryType category = record->overviewCategoryProperties.overviewCategory;
        AddNotificationToQueue(
            {heading, titleOf(*record), Panels::Instance()->GetIconSet().overview,
             [category, page, entry = record->nameInDatabase] { GoToOverview(category, page, entry); }});
    }
}

void NotificationPanel::AnnounceDecrees() {
    const Ref<ReusableDecreesPanelData> folder = FindFolder();
    if (!folder)
        return;
    for (NotificationSnapshot& snapshot : decreesNotificationSnapshots) {
        const Ref<DecreeData> decree = ArticyDataManager::Find<DecreeData>(snapshot.nameInDatabase);
        if (!decree || decree->IsEnacted() ||
            decree->decreeProperties.assignedDecreePanel != folder->nameInDatabase)
            continue;
        const bool isEnabled = decree->IsEnabled();
        if (isEnabled == std::exchange(snapshot.variableValue, isEnabled) || !isEnabled)
            continue;
        decree->SetIsNotificationActive(true);
        onIsDecreeNotificationActiveChange.Raise(decree, true);
        AddNotificationToQueue({.title = "Decree Available",
                                .subtitle = decree->decreeProperties.title,
                                .icon = Panels::Instance()->GetIconSet().codexHistory,
                                .onClickAction = [this, decree] { onDecreeFollowed.Raise(*decree); },
                                .isTrue = [decree] { return !decree->IsEnacted(); }});
    }
}

// Three, or as many as fit between the bar above and the corner below, but in the war above the tiles in the
// middle of the screen: these have the buttons for orders, and the losses of a fight. The others follow when
// the first have gone.
bool NotificationPanel::HasRoom() const {
    constexpr std::size_t mostAtATime = 3;
    constexpr float barHeight = 90.0f;
    constexpr float orderHeight = 115.0f; // from the middle of a tile to the upper edge of its button
    const RectTransform& notes = RectTransform::Of(*notificationHolder);
    const float noteHeight = RectTransform::Of(templateNotification->Object()).SizeDelta().y +
                             notificationHolder->Get<ColumnLayout>()->Spacing();
    const float screenHeight = notes.ParentRect()->Height();
    const float room = GameManager::IsInWarOperation()
                           ? screenHeight * 0.5f - orderHeight + warPlace.y
                           : screenHeight - 2.0f * (std::abs(place.y) + barHeight);
    const std::size_t count = instantiatedNotifications.size();
    return count == 0 || (count < mostAtATime && noteHeight * static_cast<float>(count + 1) < room);
}

bool NotificationPanel::CanShow(const NotificationData& notification) const {
    return HasRoom() && !(notification.leadsToMap && GameManager::IsInWarOperation());
}

void NotificationPanel::ShowNotification(const NotificationData& notification) {
    if (!CanShow(notification)) {
        waitingForRoom.push_back(notification);
        return;
    }
    TemplateNotification& note =
        SContentCreator::GetInstance(*templateNotification, *notificationHolder, instantiatedNotifications);
    note.Setup(notification);
}

// A centre panel's veil lies over all of the map's sides, too.
bool NotificationPanel::IsVeiled() const {
    const Ref<Panels> panels = Panels::Instance();
    return panels->IsCovered(*this) || panels->IsAnyCenterPanelShowing() || FadePanel::IsOverScreen();
}

Ref<TemplateNotification> NotificationPanel::FirstThatLeadsOn() const {
    if (IsVeiled())
        return nullptr;
    const auto note =
        std::ranges::find_if(instantiatedNotifications, [](const auto& shown) { return shown->LeadsOn(); });
    return note == instantiatedNotifications.end() ? nullptr : *note;
}

void NotificationPanel::FollowFirst() {
    if (const Ref<TemplateNotification> note = FirstThatLeadsOn())
        note->OnNotificationClick();
}

void NotificationPanel::OnLateFrame() {
    Withdraw(
        [](const NotificationData& notification) { return notification.isTrue && !notification.isTrue(); });
    ShowWaiting();
    if (instantiatedNotifications.empty())
        return;
    const Ref<TemplateNotification> first = FirstThatLeadsOn();
    for (const Ref<TemplateNotification>& note : instantiatedNotifications)
        note->ShowButton(note == first);
    RectTransform& notes = RectTransform::Of(*notificationHolder);
    const bool isInWar = GameManager::IsInWarOperation();
    notes.SetAnchor(isInWar ? Anchor::Top : Anchor::Left);
    if (isInWar)
        notes.SetAnchoredPosition(warPlace);
    else
        PlaceBesideBar(notes);
}

// On a low screen the bar has a second column, and the notes stand higher: in the corner below them the
// player's card may open.
void NotificationPanel::PlaceBesideBar(RectTransform& notes) const {
    constexpr float cornerHeight = 200.0f;
    const RectTransform& screen = *notes.ParentRect();
    const float lowest = cornerHeight + (notes.Height() - screen.Height()) * 0.5f;
    const float height = std::max(place.y, lowest);
    const Ref<::NavigationPanel> bar = Panels::Instance()->NavigationPanel();
    if (!bar || !bar->IsShowing())
        return notes.SetAnchoredPosition({place.x, height});
    constexpr float distance = 15.0f;
    const float edge = screen.FromScreen({bar->RightEdge(), 0.0f}).x - screen.Area().low.x;
    notes.SetAnchoredPosition({edge + distance, height});
}

// The camera is on its way when the page covers the map.
Sequence NotificationPanel::GoToTokenOpenInfoPanel(std::string tokenNameInDatabase) {
    if (GameManager::IsInWarOperation())
        co_return;
    Panels::Instance()->HideOrMinimizeCenteredPanels();
    TokenManager::ShowOnMap(tokenNameInDatabase);
    co_await Seconds(0.5);
    const Ref<TokenData> token =
        Managers::Instance()->TokenManager()->GetTokenDataByTokenDataNameInDatabase(tokenNameInDatabase);
    if (const Ref<TokenInformationPanel> facts = Panels::Instance()->TokenInformationPanel())
        facts->Setup(token);
}

Rectangle NotificationPanel::CoveredArea() const {
    Rectangle covered;
    for (const Ref<TemplateNotification>& note : instantiatedNotifications) {
        const Rectangle area = note->Area();
        covered = covered.IsEmpty()
                      ? area
                      : Rectangle{glm::min(covered.low, area.low), glm::max(covered.high, area.high)};
    }
    return covered;
}

void NotificationPanel::CancelAllNotificationHide() {
    for (const Ref<TemplateNotification>& note : instantiatedNotifications)
        note->CancelHide();
}

void NotificationPanel::ResumeAllNotificationHide() {
    for (const Ref<TemplateNotification>& note : instantiatedNotifications)
        note->ResumeHide();
}

std::optional<NotificationPanel::NotificationData>
NotificationPanel::WithdrawNotification(const std::string& title, const std::string& subtitle) {
    return Withdraw([&](const NotificationData& notification) {
        return notification.title == title && notification.subtitle == subtitle;
    });
}

std::optional<NotificationPanel::NotificationData>
NotificationPanel::Withdraw(const std::function<bool(const NotificationData&)>& isMeant) {
    std::optional<NotificationData> withdrawn;
    for (std::vector<NotificationData>* waiting : {&notificationQueue, &waitingForRoom}) {
        const auto meant = std::ranges::stable_partition(*waiting, std::not_fn(isMeant));
        if (!meant.empty())
            withdrawn = meant.back();
        waiting->erase(meant.begin(), meant.end());
    }
    for (const Ref<TemplateNotification>& note : std::vector(instantiatedNotifications))
        if (isMeant(note->GetNotificationData())) {
            withdrawn = note->GetNotificationData();
            if (note->IsRead())
                withdrawn->changedFrom.reset(); // what follows is news of its own
            DestroyNotification(note);
        }
    return withdrawn;
}

void NotificationPanel::DestroyNotification(const Ref<TemplateNotification>& notification) {
    SContentCreator::RemoveOrDestroyInstance(notification, *notificationHolder, instantiatedNotifications,
                                             true);
}
