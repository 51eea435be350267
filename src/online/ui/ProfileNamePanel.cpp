#include "online/ui/ProfileNamePanel.h"

#include "online/accounts/LoginHelper.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/QuietMoment.h"

static const ComponentClass<ProfileNamePanel> registration;
static const PanelClass<ProfileNamePanel> slot;

void ProfileNamePanel::Describe(Description<ProfileNamePanel>& description) {
    using Self = ProfileNamePanel;
    description.Inherits<LetterPanel>()
        .Fields<&Self::title, &Self::description, &Self::enterProfileNameTitle,
                &Self::enterProfileNameDescription, &Self::invalidProfileNameTitle,
                &Self::invalidProfileNameDescription, &Self::profileNameInputField, &Self::errorText,
                &Self::confirmButton>()
        .Operations<&Self::OnConfirmButtonClick>();
}

void ProfileNamePanel::OnCreated() {
    LetterPanel::OnCreated();
    profileNameInputField->onValueChanged.Add(this, &ProfileNamePanel::OnProfileNameInputFieldValueChanged);
    profileNameInputField->onEndEdit.Add(this, &ProfileNamePanel::OnNameWritten);
    profileNameInputField->SetEnterButton(confirmButton);
    UserDataObject::PublicUser().OnSetup.Add(this, &ProfileNamePanel::Setup);
    Setup(); // the records may have been there first
}

std::optional<ProfileNamePanel::ProfileNameType> ProfileNamePanel::FindNeed() {
    const AccountData& account = UserDataObject::Account();
    if (!account.IsAvailable() || LoginHelper::GetLoginMethodUsed() == LoginHelper::LoginMethod::Anonymous)
        return std::nullopt;
    if (RemoteConfigData::IsNameBanned(UserDataObject::PublicUser().Username()))
        return ProfileNameType::InvalidProfileName;
    return account.IsInitialUsernameSet() ? std::nullopt : std::optional(ProfileNameType::EnterProfileName);
}

void ProfileNamePanel::Setup() {
    if (!FindNeed())
        Hide();
    else if (!IsShowing())
        QuietMoment::Await(this, [this] { Ask(); });
}

// Others may have asked for the same moment.
void ProfileNamePanel::Ask() {
    const std::optional<ProfileNameType> need = FindNeed();
    if (!need || IsShowing())
        return;
    const bool isFirst = *need == ProfileNameType::EnterProfileName;
    title->SetText(isFirst ? enterProfileNameTitle : invalidProfileNameTitle);
    description->SetText(isFirst ? enterProfileNameDescription : invalidProfileNameDescription);
    profileNameInputField->SetTextSilently("");
    errorText->SetText("");
    confirmButton->SetInteractable(false);
    Show();
    profileNameInputField->ActivateNextFrame();
}

// Over a keyboard on the screen the largest letters leave no room for all: what only explains the question
// goes, and comes back with the room.
void ProfileNamePanel::OnLateFrame() {
    if (!ScreenKeyboard::IsOpen())
        description->Object().SetActive(true);
    else if (RectTransform::Of(title->Object()).WorldArea().high.y > static_cast<float>(Screen::Size().y))
        description->Object().SetActive(false);
}

void ProfileNamePanel::OnProfileNameInputFieldValueChanged(const std::string& text) {
    std::string problem;
    confirmButton->SetInteractable(!PublicUserData::IsUsernameInvalid(text, problem));
    errorText->SetText(problem);
}

void ProfileNamePanel::OnNameWritten() {
    if (IsShowing() && profileNameInputField->IsSelected() && confirmButton->CanInteract())
        confirmButton->Select();
}

void ProfileNamePanel::OnConfirmButtonClick() {
    const std::string name = profileNameInputField->GetText();
    std::string problem;
    if (PublicUserData::IsUsernameBanned(name, problem)) {
        errorText->SetText(problem);
        return;
    }
    UserDataObject::Account().SetIsInitialUsernameSet(true);
    UserDataObject::PublicUser().SetUsername(name);
    Hide();
}
