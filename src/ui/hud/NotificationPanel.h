#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/hud/overview/OverviewPanel.h"

#include <glm/vec2.hpp>

#include <functional>
#include <optional>
#include <string>
#include <vector>

class CodexEntryData;
class CollectionItemData;
class ConnectionPositionData;
class DecreeData;
class PolicyData;
class RectTransform;
class SituationData;
class TemplateNotification;
class TokenStatusEffectData;

// Tells the player in short notes what has changed.
//
// Most wait until a story fragment has ended or a turn has begun. Changes that scripts make without telling
// anybody are found by comparing policies, situations and decrees with what was enabled before.
class NotificationPanel : public Component {
public:
    struct NotificationData {
        std::string title;
        std::string subtitle;
        AssetPath icon;
        std::function<void()> onClickAction;
        bool leadsToMap = false; // of the country: waits until an operation of the war is over
        bool isOfWar = false;    // of such an operation: says nothing any more afterwards
        // Of a statistic: its value before all that the note tells of.
        std::optional<int> changedFrom = {};
        std::function<bool()> isTrue = {}; // where that may change while it waits or shows
    };

    static void Describe(Description<NotificationPanel>& description);

    // From here on changes are noticed.
    void Setup();
    void AddNotificationToQueue(NotificationData notification) {
        notificationQueue.push_back(std::move(notification));
    }
    // At once, or as soon as there is room for it.
    void ShowNotification(const NotificationData& notification);
    // Marks what has become enabled meanwhile, so that a save which is written now has the marks. Its notes
    // wait.
    void FindChanges();
    // Everything that waits, and what has become enabled meanwhile.
    void Show();

    float GetNotificationStayTime() const { return notificationStayTime; }
    // While the pointer rests on a note all of them stay.
    void CancelAllNotificationHide();
    void ResumeAllNotificationHide();
    // The one that says what is no longer true, whether it shows or waits; none when there is none.
    std::optional<NotificationData> WithdrawNotification(const std::string& title,
                                                         const std::string& subtitle = "");
    void WithdrawNotesOfWar() {
        Withdraw([](const NotificationData& notification) { return notification.isOfWar; });
    }
    void DestroyNotification(const Ref<TemplateNotification>& notification);
    // A page or the turn's title lies over them: nobody reads or follows them.
    bool IsVeiled() const;
    // What all notes cover of the screen; empty when there are none.
    Rectangle CoveredArea() const;

    // What a note about a place leads to.
    Sequence GoToTokenOpenInfoPanel(std::string tokenNameInDatabase);

    // A record's mark of novelty was set or cleared.
    Event<Ref<CodexEntryData>, bool> onIsCodexEntryNotificationActiveChange;
    Event<Ref<PolicyData>, bool> onIsPolicyNotificationActiveChange;
    Event<Ref<SituationData>, bool> onIsSituationNotificationActiveChange;
    Event<Ref<ConnectionPositionData>, bool> onIsConnectionPositionNotificationActiveChange;
    Event<Ref<CollectionItemData>, bool> onIsCollectionItemNotificationActiveChange;
    Event<Ref<TokenStatusEffectData>, bool> onIsTokenEffectNotificationActiveChange;
    Event<Ref<DecreeData>, bool> onIsDecreeNotificationActiveChange;
    // The player wants to see what the note tells of.
    Event<const DecreeData&> onDecreeFollowed;

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    struct NotificationSnapshot {
        std::string nameInDatabase;
        std::string variableName;
        bool variableValue;
    };

    template <typename Record>
    void AnnounceEnabled(std::vector<NotificationSnapshot>& snapshots, Event<Ref<Record>, bool>& onMarked,
                         const char* heading, OverviewPanel::OverviewType page,
                         const std::string& (*titleOf)(const Record&));
    void AnnounceDecrees();
    void OnTurnEnd();
    // Wherever they are; gives back the last one.
    std::optional<NotificationData> Withdraw(const std::function<bool(const NotificationData&)>& isMeant);
    void ShowWaiting();
    bool HasRoom() const;
    bool CanShow(const NotificationData& notification) const;
    // The one that a gamepad's button opens: it has been there the longest. None under a page.
    Ref<TemplateNotification> FirstThatLeadsOn() const;
    void FollowFirst();
    void PlaceBesideBar(RectTransform& notes) const;

    Ref<TemplateNotification> templateNotification;
    Ref<SceneObject> notificationHolder;
    glm::vec2 place{0.0f};    // at the left, beside the navigation bar
    glm::vec2 warPlace{0.0f}; // below the upper edge: during an operation the left is in use
    float notificationStayTime = 5.0f;

    std::vector<NotificationData> notificationQueue;
    std::vector<NotificationData> waitingForRoom;
    std::vector<Ref<TemplateNotification>> instantiatedNotifications;
    std::vector<NotificationSnapshot> policyNotificationSnapshots;
    std::vector<NotificationSnapshot> situationNotificationSnapshots;
    std::vector<NotificationSnapshot> decreesNotificationSnapshots;
    PanelButtons buttons;
};
