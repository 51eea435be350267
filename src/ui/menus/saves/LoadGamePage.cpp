#include "ui/menus/saves/LoadGamePage.h"

#include "narrative/records/flow/StoryPackData.h"
#include "narrative/scripting/VariableExtractor.h"
#include "online/cloud/CloudSaveSlots.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveRetention.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/LatePictures.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/menus/saves/TemplateCampaign.h"
#include "ui/menus/saves/TemplateSaveFile.h"
#include "ui/story/PortraitPanel.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<LoadGamePage> registration;

void LoadGamePage::Describe(Description<LoadGamePage>& description) {
    using Self = LoadGamePage;
    description
        .Fields<&Self::templateCampaign, &Self::campaignContainer, &Self::emptyNote, &Self::detailsContainer,
                &Self::storyPicture, &Self::portraitPanel, &Self::portrait, &Self::sceneNameText,
                &Self::campaignNameText, &Self::typeText, &Self::dateText, &Self::fileNameText,
                &Self::versionText, &Self::loadButton, &Self::versionMismatchContainer,
                &Self::orriskModeEnabledContainer, &Self::orriskModeDisabledContainer,
                &Self::kastmoorCompletedMark, &Self::vexlaCompletedMark>()
        .Operations<&Self::OnLoadSaveClick, &Self::OnDeleteSaveClick>();
}

void LoadGamePage::OnCreated() {
    PersistenceManager::OnSaveFileAdded().Add(this, &LoadGamePage::OnSavesChanged);
    PersistenceManager::OnSaveFileDeleted().Add(this, &LoadGamePage::OnSavesChanged);
}

void LoadGamePage::Open() {
    if (isOpen && Update()) // the cloud is ready, or has gone
        return;
    isOpen = true;
    isOutdated = false;
    Setup();
}

void LoadGamePage::OnSavesChanged(const Ref<SaveFile>& saveFile) {
    isOutdated = isOutdated || saveFile->saveData.saveFileType != SaveFileType::Active;
}

void LoadGamePage::OnFrame() {
    if (!isOpen || !isOutdated)
        return;
    isOutdated = false;
    if (std::exchange(hasDeleted, false) || !Update())
        BeginAnew();
}

bool LoadGamePage::Update() {
    if (filling.IsRunning() || instantiatedCampaigns.empty())
        return false;
    std::vector<Ref<TemplateCampaign>> rows = std::exchange(instantiatedCampaigns, {});
    for (const Campaign& saves : FindCampaigns()) {
        const std::string& name = saves.front()->saveData.campaignName;
        const auto row = std::ranges::find(rows, name, &TemplateCampaign::CampaignName);
        if (row == rows.end()) {
            SContentCreator::GetInstance(*templateCampaign, *campaignContainer, instantiatedCampaigns)
                .Setup(saves, true);
            continue;
        }
        (*row)->Update(saves);
        (*row)->Object().SetSiblingIndex(-1);
        instantiatedCampaigns.push_back(*row);
        rows.erase(row);
    }
    SContentCreator::RemoveAllInstances(*campaignContainer, rows);
    Menu().SetNavigationModeForPanel(Menu().IsInFocus());
    return std::ranges::count(PersistenceManager::Instance()->AllSaveFiles(), currentlyDisplayedSaveFile) > 0;
}

void LoadGamePage::BeginAnew() {
    begunAt = Time::RealSeconds();
    Setup();
    Menu().TakeFocusAt(FindEntry());
}

FocusablePanelComponent& LoadGamePage::Menu() const {
    return *Object().GetInParents<FocusablePanelComponent>();
}

// A save: the next press would load or delete what nobody has chosen. Where all campaigns are folded, the
// head of the first one.
Ref<Selectable> LoadGamePage::FindEntry() const {
    std::vector<Toggle*> entries = campaignContainer->GetInChildren<Toggle>();
    std::erase_if(entries, [](const Toggle* entry) { return !entry->CanBeReached(); });
    const auto save = std::ranges::find_if(
        entries, [](const Toggle* entry) { return entry->Object().Get<TemplateSaveFile>() != nullptr; });
    if (save != entries.end())
        return *save;
    return entries.empty() ? nullptr : entries.front();
}

// --- the list

// The one with the newest save first, and so are the saves in each.
std::vector<LoadGamePage::Campaign> LoadGamePage::FindCampaigns() {
    std::vector<Ref<SaveFile>> saves = PersistenceManager::Instance()->AllSaveFiles();
    std::erase_if(saves, [](const Ref<SaveFile>& save) {
        return save->saveData.saveFileType == SaveFileType::Active || save->saveData.campaignName.empty();
    });
    SaveRetention::SortNewestFirst(saves);
    std::vector<Campaign> campaigns;
    for (const Ref<SaveFile>& save : saves) {
        const auto known = std::ranges::find_if(campaigns, [&](const Campaign& campaign) {
            return campaign.front()->saveData.campaignName == save->saveData.campaignName;
        });
        if (known == campaigns.end())
            campaigns.push_back({save});
        else
            known->push_back(save);
    }
    return campaigns;
}

// Rows that wait here switched on would all be switched off again as the page opens.
void LoadGamePage::OnSwitchedOff() {
    Empty();
}

void LoadGamePage::Empty() {
    filling.Stop();
    for (const Ref<TemplateCampaign>& campaign : instantiatedCampaigns)
        if (campaign && campaign->IsOpen())
            folded.erase(campaign->CampaignName());
        else if (campaign)
            folded.insert(campaign->CampaignName());
    SContentCreator::RemoveAllInstances(*campaignContainer, instantiatedCampaigns);
}

void LoadGamePage::Setup() {
    Empty();
    filling = Fill(FindCampaigns());
    const bool isEmpty = instantiatedCampaigns.empty();
    emptyNote->SetActive(isEmpty);
    detailsContainer->SetActive(!isEmpty);
    SetFirstSaveFileToggleState(true);
    campaignContainer->GetInParents<ScrollView>()->SetVerticalPosition(1.0f); // what is chosen is seen
}

// What can be seen comes at once, the rest over the next frames: hundreds of rows would hold the game up.
Sequence LoadGamePage::Fill(std::vector<Campaign> campaigns) {
    constexpr std::size_t rowsInAFrame = 10;
    std::size_t count = 0;
    for (const Campaign& saves : campaigns) {
        if (count >= rowsInAFrame) {
            count = 0;
            co_await NextFrame();
        }
        count += saves.size();
        const std::string& name = saves.front()->saveData.campaignName;
        SContentCreator::GetInstance(*templateCampaign, *campaignContainer, instantiatedCampaigns)
            .Setup(saves, !folded.contains(name));
    }
}

// The second of two quick presses on "Yes" comes to the save that was framed since.
void LoadGamePage::SelectLoadButton() const {
    constexpr double pause = 0.5;
    if (Time::RealSeconds() > begunAt + pause)
        loadButton->Select();
}

void LoadGamePage::SetFirstSaveFileToggleState(bool state) {
    if (!instantiatedCampaigns.empty())
        instantiatedCampaigns.front()->GetFirstSaveFile()->SetToggleState(state);
}

// --- the chosen save

void LoadGamePage::ShowSaveFileDetails(const Ref<SaveFile>& saveFile) {
    currentlyDisplayedSaveFile = saveFile;
    const SaveData& save = saveFile->saveData;
    const std::string place = SaveWords::Place(save);
    sceneNameText->SetText(place);
    campaignNameText->SetText(SaveWords::Shown(save.campaignName));
    typeText->SetText(SaveWords::Kind(save));
    dateText->SetText("Date: " + SaveWords::Date(save));
    fileNameText->SetText("File Name: " + SaveWords::Shown(save.saveFileName));
    versionText->SetText("Version: " + SaveWords::Shown(save.version));

    const Ref<StoryPackData> story = SaveWords::StoryOf(save);
    storyPicture->SetPicturePath(story
                                     ? StoryPicture::PathOf(story->storyPackProperties.unlockedStoryPackImage)
                                     : AssetPath("Interface/menu_background.png"));
    storyPicture->Object().Get<LatePictures>()->Refresh();
    portrait->SetActive(!save.currentStoryPack.empty());
    portraitPanel->Setup(*saveFile, true);
    ShowMarks(*saveFile);
}

void LoadGamePage::ShowMarks(const SaveFile& saveFile) {
    const SaveData& save = saveFile.saveData;
    const auto isSet = [&save](const char* variable) {
        return VariableExtractor::GetValue<bool>(save.variables, variable, VariableFormat::SaveFile);
    };
    versionMismatchContainer->SetActive(save.isVersionMismatched);
    orriskModeEnabledContainer->SetActive(save.isOrriskModeOn);
    orriskModeDisabledContainer->SetActive(!save.isOrriskModeOn);
    kastmoorCompletedMark->SetActive(isSet("BaseGameSetup.IsStoryPackCompleted"));
    vexlaCompletedMark->SetActive(isSet("VexlaDLCSetup.IsStoryPackCompleted"));
}

void LoadGamePage::OnLoadSaveClick() {
    const Ref<SaveFile> save = currentlyDisplayedSaveFile;
    if (save->saveData.isVersionMismatched)
        CampaignLoader::LoadAfterWarning(save);
    else
        CampaignLoader::Load(save);
}

// --- deleting

void LoadGamePage::OnDeleteSaveClick() {
    const Ref<SaveFile> save = currentlyDisplayedSaveFile;
    const char* cloud = CloudSaveSlots::IsInitialized() && CloudSaveSlots::IsSaveFileUploaded(save)
                            ? "<br><br>This will also delete the file from cloud."
                            : "";
    PlayerPrompt::Ask(std::string("Are you sure you want to delete the save file?") + cloud,
                      [page = Ref<LoadGamePage>(this), save] {
                          if (page)
                              page->Delete({save});
                      });
}

void LoadGamePage::OnDeleteCampaignClick(const TemplateCampaign& campaign) {
    const Campaign saves = campaign.CampaignSaveFiles();
    const char* cloud = std::ranges::any_of(saves, &CloudSaveSlots::IsSaveFileUploaded)
                            ? "<br><br>This will also delete all uploaded files from cloud."
                            : "";
    PlayerPrompt::Ask(std::string("Are you sure you want to delete the entire campaign?") + cloud,
                      [page = Ref<LoadGamePage>(this), saves] {
                          if (page)
                              page->Delete(saves);
                      });
}

void LoadGamePage::Delete(const Campaign& saves) {
    hasDeleted = true;
    for (const Ref<SaveFile>& save : saves)
        save->Delete();
    CampaignLoader::SettleActiveSave();
}
