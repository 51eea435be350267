#pragma once

#include "narrative/records/choices/DecreeData.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <string>
#include <vector>

class ConversationData;
class DecreeDetailsPage;
class DecreeListPage;
class NotificationIcon;
class ReusableDecreesPanelData;
class Text;
class Toggle;

// The folder of decrees that the president may sign at any time, sorted by what they are about.
//
// It opens only while no part of the story runs. A signature is saved at once.
class ReusableDecreesPanel : public CenterPanel,
                             public INonOverlappablePanel,
                             public IPanelWithHyperlinks,
                             public IRefreshablePanel,
                             public IRecordPanel {
public:
    enum class DecreePanelSubCategoryType { Available, Enacted };

    static void Describe(Description<ReusableDecreesPanel>& description);

    void Setup();
    void Show() override;
    Ref<RectTransform> GetContainerRect() const override { return container; }

    // Wired to the tabs.
    void OnCategoryChanged(int index);
    void OnSubCategoryChanged(int index);

    // Somebody wants to be heard before the signature, which is then up to the conversation.
    void StartDecreeCounselConversation(const Ref<DecreeData>& decreeData);

    // There is one folder, with one toggle in the navigation bar.
    const RecordKind& KindOfRecords() const override;
    void ShowRecord(const Ref<NarrativeRecord>&) override { Show(); }
    Ref<NarrativeRecord> ShownRecord() const override;

    RefreshStep StepOfRefresh() const override { return RefreshStep::ReusableDecrees; }
    void Refresh() override { Setup(); }

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnShown() override;

private:
    // The tab on which it lies.
    void ShowDecree(const DecreeData& decree);
    void OpenTab(const NotificationIcon& badge);
    void ShowDecreesPage();
    void ShowDecreeDetails(Ref<DecreeData> decreeData);
    std::vector<Ref<DecreeData>> FilterDecrees() const;
    void SetupCategoryNotifications();
    bool IsAnyCategoryNotificationsOn() const;

    void OnSignConfirmed(Ref<DecreeData> signedDecreeData);
    Sequence Sign(Ref<DecreeData> decree);
    Sequence GoToCounsel(Ref<ConversationData> conversation);

    std::string decreeCounselVariable; // tells the conversation which decree it is about
    Ref<RectTransform> container;
    Ref<Text> title;
    Ref<Toggle> availableToggle;
    std::vector<Ref<NotificationIcon>> categoryNotifications; // from the first category on
    Ref<DecreeListPage> decreesPage;
    Ref<DecreeDetailsPage> decreeDetailsPage;

    Ref<ReusableDecreesPanelData> currentReusableDecreesPanelData;
    DecreePanelSubCategoryType subCategoryType = DecreePanelSubCategoryType::Available;
    DecreeProperties::DecreeCategoryType categoryType = DecreeProperties::DecreeCategoryType::Order;
};
