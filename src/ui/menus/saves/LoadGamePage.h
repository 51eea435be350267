#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/IMenuPage.h"

#include <set>
#include <string>
#include <vector>

class FocusablePanelComponent;
class Image;
class PortraitPanel;
class SaveFile;
class Selectable;
class TemplateCampaign;
class Text;

// The saves on this device, campaign by campaign: the player finds an evening, and plays it on or deletes it.
class LoadGamePage : public Component, public IMenuPage {
public:
    static void Describe(Description<LoadGamePage>& description);

    void Open() override;
    void Close() override { isOpen = false; }

    // The list anew, with its first save chosen. Campaigns that the player has folded stay so.
    void Setup();
    void ShowSaveFileDetails(const Ref<SaveFile>& saveFile);
    void SelectLoadButton() const;
    void SetFirstSaveFileToggleState(bool state);
    void OnDeleteCampaignClick(const TemplateCampaign& campaign);

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnSwitchedOff() override;

private:
    using Campaign = std::vector<Ref<SaveFile>>;

    void OnLoadSaveClick();
    void OnDeleteSaveClick();
    void OnSavesChanged(const Ref<SaveFile>& saveFile);
    void Delete(const Campaign& saves);
    static std::vector<Campaign> FindCampaigns();
    // What has come is put into the list, where all else stays as it is under the player's hand. False if the
    // chosen save has gone, or the list isn't there yet.
    bool Update();
    void BeginAnew();
    FocusablePanelComponent& Menu() const;
    Ref<Selectable> FindEntry() const;
    void Empty();
    Sequence Fill(std::vector<Campaign> campaigns);
    void ShowMarks(const SaveFile& saveFile);

    Ref<TemplateCampaign> templateCampaign;
    Ref<SceneObject> campaignContainer;
    Ref<SceneObject> emptyNote;
    Ref<SceneObject> detailsContainer;
    Ref<Image> storyPicture;
    Ref<PortraitPanel> portraitPanel;
    Ref<SceneObject> portrait;
    Ref<Text> sceneNameText;
    Ref<Text> campaignNameText;
    Ref<Text> typeText;
    Ref<Text> dateText;
    Ref<Text> fileNameText;
    Ref<Text> versionText;
    Ref<Selectable> loadButton;
    Ref<SceneObject> versionMismatchContainer;
    Ref<SceneObject> orriskModeEnabledContainer;
    Ref<SceneObject> orriskModeDisabledContainer;
    Ref<SceneObject> kastmoorCompletedMark;
    Ref<SceneObject> vexlaCompletedMark;

    std::vector<Ref<TemplateCampaign>> instantiatedCampaigns;
    std::set<std::string> folded; // campaigns, by name
    Sequence filling;
    Ref<SaveFile> currentlyDisplayedSaveFile;
    bool isOpen = false;
    bool isOutdated = false; // until the next frame: a campaign's saves go one by one
    bool hasDeleted = false; // the player, since then
    double begunAt = 0.0;    // after a deletion
};
