#include "ui/menus/StorySelectionPanel.h"

#include "core/settings/LocalPlayerSettings.h"
#include "map/camera/MainMenuCameraManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "online/accounts/AuthManager.h"
#include "online/cloud/UserDataObject.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/MenuAnimation.h"
#include "ui/menus/SkipProloguePanel.h"
#include "ui/menus/StoryPackPages.h"
#include "ui/menus/TemplateStoryPack.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/story/closing/SummaryPanel.h"
#include "ui/story/opening/ArchetypeSelectionPanel.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<StorySelectionPanel> registration;
static const PanelClass<StorySelectionPanel> slot;

void StorySelectionPanel::Describe(Description<StorySelectionPanel>& description) {
    using Self = StorySelectionPanel;
    description
        .Fields<&Self::templateStoryPack, &Self::storyPackHolder, &Self::pages, &Self::nextStoryPackButton,
                &Self::previousStoryPackButton, &Self::storyOptionsRect, &Self::orriskModeToggle,
                &Self::orriskModeGroup, &Self::orriskModeNotInteractableTooltip, &Self::orriskModeTooltipText,
                &Self::skipPrologueRect, &Self::skipPrologueToggle, &Self::footerText, &Self::mainButton,
                &Self::buttonText, &Self::campaignNameText>()
        .Operations<&Self::OnNextStoryPackClick, &Self::OnPreviousStoryPackClick,
                    &Self::OnOrriskModeValueChanged, &Self::OnSkipPrologueValueChanged, &Self::OnButtonClick,
                    &Self::OnCloseClick>();
}

void StorySelectionPanel::OnCreated() {
    Focus()->Setup({}, {}, {}, [this] { OnCloseClick(); });
    buttons.Hear(buttons.UI().EscapeMenu(), this, &StorySelectionPanel::OnEscape);
}

void StorySelectionPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &StorySelectionPanel::OnInputTypeChanged);
    OnInputTypeChanged(GameManager::GetCurrentInputType());
}

// The shoulder buttons are shown instead.
void StorySelectionPanel::OnInputTypeChanged(GameManager::InputType type) {
    nextStoryPackButton->Object().SetActive(type != GameManager::InputType::Gamepad);
    previousStoryPackButton->Object().SetActive(type != GameManager::InputType::Gamepad);
}

// --- showing

MenuAnimation& StorySelectionPanel::Animation() const {
    return *Ref<MenuAnimation>(Object().Get<MenuAnimation>());
}

bool StorySelectionPanel::IsShowing() const {
    return Animation().IsShowing();
}

void StorySelectionPanel::Setup() {
    currentStoryPackData = nullptr; // another campaign may choose
    CreateCards();
    if (instantiatedStoryPacks.empty())
        return;
    const auto isFinished = [](const Ref<TemplateStoryPack>& card) {
        return card->GetStoryPackData()->IsFinished();
    };
    const auto unfinished = std::ranges::find_if_not(instantiatedStoryPacks, isFinished);
    const bool isAnyLeft = unfinished != instantiatedStoryPacks.end();
    TemplateStoryPack& chosen = *(isAnyLeft ? *unfinished : instantiatedStoryPacks.front());
    chosen.SetToggleState(true);
    // Whoever comes from the end of one story and presses once too often doesn't begin the next.
    ShowAt(std::ranges::any_of(instantiatedStoryPacks, isFinished) ? chosen.Control() : nullptr);
}

void StorySelectionPanel::ShowAt(const Ref<Selectable>& control) {
    if (IsShowing())
        return;
    const SaveData& save = PersistenceManager::Instance()->ActiveSaveFile()->saveData;
    campaignNameText->SetText("Campaign: " + SaveWords::Shown(save.campaignName));
    Animation().Show();
    Focus()->TakeFocusAt(control);
}

void StorySelectionPanel::Hide() {
    Animation().Hide();
}

void StorySelectionPanel::OnCloseClick() {
    Panels::Instance()->MainMenuPanel()->OnBackToMainMenu();
}

void StorySelectionPanel::OnEscape() {
    if (IsShowing())
        OnCloseClick();
}

// --- the cards

void StorySelectionPanel::CreateCards() {
    SContentCreator::RemoveAllInstances(*storyPackHolder, instantiatedStoryPacks);
    for (const Ref<StoryPackData>& storyPack : ArticyDataManager::StoryPackData()) {
        if (storyPack->IsHidden())
            continue;
        TemplateStoryPack& card =
            SContentCreator::GetInstance(*templateStoryPack, *storyPackHolder, instantiatedStoryPacks);
        card.Object().SetName(storyPack->nameInDatabase);
        card.Setup(storyPack);
    }
}

bool StorySelectionPanel::SelectCardOf(const StoryPackData& storyPack) {
    for (const Ref<TemplateStoryPack>& card : instantiatedStoryPacks)
        if (card->GetStoryPackData()->nameInDatabase == storyPack.nameInDatabase) {
            card->SetToggleState(true);
            return true;
        }
    return false;
}

bool StorySelectionPanel::CycleContent(int by) {
    SelectNeighbour(by);
    return true;
}

// A hidden pack has no card: nothing changes then, and the next press goes on from there.
void StorySelectionPanel::SelectNeighbour(int by) {
    const auto& storyPacks = ArticyDataManager::StoryPackData();
    const int count = static_cast<int>(storyPacks.size());
    currentStoryPackIndex = (currentStoryPackIndex + by + count) % count;
    SelectCardOf(*storyPacks[static_cast<std::size_t>(currentStoryPackIndex)]);
}

void StorySelectionPanel::SelectStoryPack(const Ref<StoryPackData>& storyPack) {
    const bool isAnother = std::exchange(currentStoryPackData, storyPack) != storyPack;
    ArticyDataManager::SetCurrentStoryPackData(storyPack);
    pages->Setup(storyPack);
    if (isAnother)
        SwitchOrriskModeOn();
    SetupStoryOptions();
    footerText->SetText(storyPack->IsFinished()     ? "Completed"
                        : storyPack->IsComingSoon() ? "Coming Soon"
                                                    : "");
    SetupMainButton();
    Focus()->OnPanelFocus(true);

    const auto& storyPacks = ArticyDataManager::StoryPackData();
    currentStoryPackIndex =
        static_cast<int>(std::find(storyPacks.begin(), storyPacks.end(), storyPack) - storyPacks.begin());
    using Camera = MainMenuCameraManager::MainMenuCameraType;
    Managers::Instance()->MainMenuCameraManager()->ChangeMainMenuCamera(
        storyPack->IsKastmoor() ? Camera::StorySelect_Kastmoor : Camera::StorySelect_Vexla);
}

// --- how it is played

// Every story begins in it, and only those who know the story may leave it.
void StorySelectionPanel::SwitchOrriskModeOn() {
    orriskModeToggle->SetValueSilently(true);
    OnOrriskModeValueChanged(true);
}

void StorySelectionPanel::SetupStoryOptions() {
    const bool isFree = IsStoryPackFinishedOnceBefore(*currentStoryPackData);
    orriskModeGroup->SetOpacity(isFree ? 1.0f : 0.7f);
    orriskModeGroup->SetInteractable(isFree);
    orriskModeNotInteractableTooltip->SetActive(!isFree);
    orriskModeTooltipText->SetText("You must complete the " +
                                   currentStoryPackData->storyPackProperties.countryName +
                                   " Story once to disable Orrisk Mode.");
    storyOptionsRect->SetActive(currentStoryPackData->IsPlayable());
}

bool StorySelectionPanel::IsStoryPackFinishedOnceBefore(const StoryPackData& storyPack) {
    const bool isKastmoor = storyPack.IsKastmoor();
    const bool isVexla = storyPack.IsVexla();
    ProfileData& profile = UserDataObject::Profile();
    if (AuthManager::IsSignedIn() && ((isKastmoor && profile.IsKastmoorOrriskModeUnlocked()) ||
                                      (isVexla && profile.IsVexlaOrriskModeUnlocked())))
        return true;

    // "IsVexlaStoryPackFinished" for StoryPack_Vexla
    const std::string& name = storyPack.nameInDatabase;
    const std::string key = "Is" + name.substr(name.find('_') + 1) + "StoryPackFinished";
    if (LocalPlayerSettings::HasKey(key))
        return true;
    const bool hasFinalSave = std::ranges::any_of(
        PersistenceManager::Instance()->AllSaveFiles(), [&storyPack](const Ref<SaveFile>& saveFile) {
            return saveFile->saveData.saveFileType == SaveFileType::FinalSave &&
                   saveFile->saveData.sceneBuildIndex == storyPack.SceneBuildIndex();
        });
    if (!hasFinalSave)
        return false;
    LocalPlayerSettings::SetInt(key, 0);
    LocalPlayerSettings::Save();
    if (AuthManager::IsSignedIn() && isKastmoor)
        profile.SetIsKastmoorOrriskModeUnlocked(true);
    if (AuthManager::IsSignedIn() && isVexla)
        profile.SetIsVexlaOrriskModeUnlocked(true);
    return true;
}

void StorySelectionPanel::OnOrriskModeValueChanged(bool state) {
    PersistenceManager::Instance()->ActiveSaveFile()->saveData.isOrriskModeOn = state;
    skipPrologueRect->SetActive(!state && SkipProloguePanel::HasQuestions(*currentStoryPackData));
    if (state) {
        skipPrologueToggle->SetValueSilently(false);
        isPrologueSkipped = false;
    }
}

void StorySelectionPanel::SetupMainButton() {
    const bool isFinished = currentStoryPackData->IsFinished();
    buttonText->SetText(isFinished ? "Summary" : "Start Story");
    mainButton->SetInteractable(!currentStoryPackData->IsComingSoon());
    mainButton->Object().SetActive(!isFinished || Panels::Instance()->SummaryPanel());
}

// --- beginning it

void StorySelectionPanel::OnButtonClick() {
    if (currentStoryPackData->IsFinished())
        Panels::Instance()->SummaryPanel()->Setup();
    else
        StartStory();
}

void StorySelectionPanel::StartStory() {
    if (IsAnyStorySkipped() && Panels::Instance()->ArchetypeSelectionPanel())
        AskForArchetypes();
    else if (isPrologueSkipped)
        Panels::Instance()->SkipProloguePanel()->Setup([this] { OnStartStoryFlowFinished(); },
                                                       [this] { OnStartStoryFlowCancelled(); });
    else
        OnStartStoryFlowFinished();
}

// One that the player could have played first.
bool StorySelectionPanel::IsAnyStorySkipped() const {
    const auto indexOf = [](const Ref<StoryPackData>& storyPack) {
        return storyPack->storyPackConfigurationProperties.storyPackIndex;
    };
    const auto& storyPacks = ArticyDataManager::StoryPackData();
    return std::any_of(storyPacks.begin(), storyPacks.end(), [&](const Ref<StoryPackData>& storyPack) {
        return indexOf(storyPack) < indexOf(currentStoryPackData) && storyPack->IsPlayable();
    });
}

void StorySelectionPanel::AskForArchetypes() {
    const auto question = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    question->severityType = ConfirmationPanel::SeverityType::Warning;
    question->titleData = "You haven't finished a previous story in this save.";
    question->subtitleData = "<br>If you wish to continue, you'll need to select a main character archetype "
                             "for each skipped story.<br><br>Would you like to proceed?";
    question->buttonTextData_1 = "No";
    question->buttonTextData_2 = "Yes";
    question->buttonAction_2 = [this] {
        Panels::Instance()->ArchetypeSelectionPanel()->Setup(
            isPrologueSkipped, [this] { OnStartStoryFlowFinished(); },
            [this] { OnStartStoryFlowCancelled(); });
        Hide();
    };
    Panels::Instance()->ConfirmationPanel()->Setup(question);
}

// The next scene reads the saves anew, so what was chosen here must stand in the file.
void StorySelectionPanel::OnStartStoryFlowFinished() {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    saves->ResetProloguePlayerPrefs();
    saves->ClearCheckpoint();
    saves->SaveActive();
    Hide();
    GameManager::Instance()->LoadScene(
        currentStoryPackData->storyPackConfigurationProperties.engineSceneName);
}

void StorySelectionPanel::OnStartStoryFlowCancelled() {
    if (!SelectCardOf(*currentStoryPackData))
        instantiatedStoryPacks.front()->SetToggleState(true);
    Show();
}
