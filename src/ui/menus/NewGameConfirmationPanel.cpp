#include "ui/menus/NewGameConfirmationPanel.h"

#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFileNotWritten.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/screens/SaveGameVisualPanel.h"

static const ComponentClass<NewGameConfirmationPanel> registration;
static const PanelClass<NewGameConfirmationPanel> slot;

namespace {

// What is wrong with a name, or nothing. Campaigns are told apart by their names: two of the same would share
// their saves.
std::string ProblemOf(const std::string& text) {
    const std::string problem = SaveWords::ProblemOfName(text);
    if (!problem.empty())
        return problem;
    return PersistenceManager::Instance()->DoesCampaignNameAlreadyExist(Trimmed(text))
               ? "Name already exists."
               : "";
}

} // namespace

void NewGameConfirmationPanel::Describe(Description<NewGameConfirmationPanel>& description) {
    using Self = NewGameConfirmationPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::nameInputField, &Self::errorText, &Self::doneButton, &Self::panelRect>()
        .Operations<&Self::OnInputFieldValueChanged, &Self::OnNameWritten, &Self::OnDoneButtonClick>();
}

void NewGameConfirmationPanel::OnCreated() {
    PopupPanel::OnCreated();
    nameInputField->SetEnterButton(doneButton);
}

void NewGameConfirmationPanel::Move(bool isIn) {
    PanelMotion::FadeAndGrow(panelRect, canvasGroup, isIn, animationSettings);
}

void NewGameConfirmationPanel::OnShown() {
    nameInputField->SetTextSilently("");
    errorText->SetText("");
    doneButton->SetInteractable(false);
    nameInputField->ActivateNextFrame();
}

void NewGameConfirmationPanel::OnHidden() {
    nameInputField->Deactivate();
}

void NewGameConfirmationPanel::OnInputFieldValueChanged(const std::string& text) {
    const std::string problem = ProblemOf(text);
    errorText->SetText(problem);
    doneButton->SetInteractable(problem.empty());
}

// The last key of the keyboard on the screen has closed it: the next press begins the campaign.
void NewGameConfirmationPanel::OnNameWritten(const std::string&) {
    if (IsShowing() && nameInputField->IsSelected() && doneButton->CanInteract())
        doneButton->Select();
}

void NewGameConfirmationPanel::OnCloseButtonClick() {
    Hide();
    Panels::Instance()->MainMenuPanel()->OnBackToMainMenu();
}

// Nothing here can be pressed again: the campaign would begin twice.
void NewGameConfirmationPanel::OnDoneButtonClick() {
    if (!canvasGroup->IsInteractable())
        return;
    canvasGroup->SetInteractable(false);
    CreateCampaign();
}

Sequence NewGameConfirmationPanel::CreateCampaign() {
    const Ref<SaveGameVisualPanel> notice = Panels::Instance()->SaveGameVisualPanel();
    notice->Show();
    co_await Seconds(notice->GetShowDuration());
    try {
        PersistenceManager::Instance()->CreateNewCampaign(
            std::string(Trimmed(nameInputField->GetText())), [this] {
                CampaignLoader::ReadRecords();
                Hide();
                Panels::Instance()->MainMenuPanel()->GoToStorySelection();
            });
    } catch (const SaveFileNotWritten& failure) {
        errorText->SetText(failure.Advice());
        canvasGroup->SetInteractable(true);
    }
}
