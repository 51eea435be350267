#include "online/ui/ProfileHUDPanel.h"

#include "flow/WarRequests.h"
#include "online/accounts/AuthManager.h"
#include "online/accounts/LoginPanel.h"
#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/UserDataObject.h"
#include "online/ui/CataloguePicture.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/UserInfoWidget.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/BottomLeftPanel.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "util/Managers.h"
#include "util/Platform.h"
#include "util/SContentCreator.h"

#include <utility>

static const ComponentClass<ProfileHUDPanel> registration;
static const PanelClass<ProfileHUDPanel> slot;

namespace {

constexpr int usualOrder = 15;
constexpr int orderOverMenus = 42;

// A menu that leaves the card's corner free.
bool IsMenuInView() {
    const Ref<Panels> panels = Panels::Instance();
    if (const Ref<MainMenuPanel> title = panels->MainMenuPanel())
        return title->IsOnTitlePage();
    const Ref<EscapeMenuPanel> pause = panels->EscapeMenuPanel();
    return (pause && pause->IsShowing() && pause->IsOnMainPage()) || panels->IsShowing<GamepadMenuPanel>();
}

} // namespace

void ProfileHUDPanel::Describe(Description<ProfileHUDPanel>& description) {
    using Self = ProfileHUDPanel;
    description
        .Fields<&Self::toggleContainer, &Self::toggle, &Self::togglePlace, &Self::warTogglePlace,
                &Self::openTogglePlace, &Self::profileContainer, &Self::profileCanvasGroup,
                &Self::closedPlace, &Self::profileNameText, &Self::profileTitleText, &Self::profileImage,
                &Self::offlineProfileImage, &Self::levelContainer, &Self::loginButtonContainer,
                &Self::overlayProfileButtonContainer, &Self::nonAnonymousLoginButton,
                &Self::notificationContainer, &Self::templateProfileHUDNotification, &Self::gamepadIcons,
                &Self::profileHUDStayTime, &Self::animationSettings>()
        .Operations<&Self::SetToggleState, &Self::OnOverlayProfileButtonClick, &Self::OnLoginButtonClick>();
}

void ProfileHUDPanel::OnCreated() {
    toggleContainer->SetActive(false);
    nonAnonymousLoginButton->SetActive(false);
    PanelMotion::Fade(profileCanvasGroup, false, {0.0f});
    profileCanvasGroup->SetOpacity(0.0f);
    profileContainer->SetAnchoredPosition({closedPlace, profileContainer->AnchoredPosition().y});
    buttons.Hear(buttons.UI().Unminimize(), this, &ProfileHUDPanel::OnUnminimize);
    buttons.Hear(buttons.UI().MapSwitch(), this, &ProfileHUDPanel::OnMapSwitch);
}

void ProfileHUDPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &ProfileHUDPanel::ShowToggleAndEvaluateHUD);
    ListenToRecords();
}

void ProfileHUDPanel::ListenToRecords() {
    PublicUserData& user = UserDataObject::PublicUser();
    ProfileData& profile = UserDataObject::Profile();
    user.Follow(this, &ProfileHUDPanel::Setup);
    profile.Follow(this, &ProfileHUDPanel::Setup);
    user.OnUnlockAchievement.Add(this, [this](const std::string&) {
        ShowNotification(NotificationType::AchievementUnlocked, "Achievement Unlocked!");
    });
    user.OnLevelUp.Add(this, [this] { ShowNotification(NotificationType::LevelUp, "Level Up!"); });
    user.OnExperienceGained.Add(this, [this](int experience) {
        ShowNotification(NotificationType::ExperienceGained,
                         (experience > 0 ? "+" : "") + std::to_string(experience));
    });
    profile.OnUnlockProfileImage.Add(this, [this](const auto&) {
        ShowNotification(NotificationType::ProfileImageUnlocked, "Profile Picture Unlocked!");
    });
    profile.OnUnlockAffiliation.Add(this, [this](const auto&) {
        ShowNotification(NotificationType::AffiliationUnlocked, "Affiliation Unlocked!");
    });
}

// --- who it is

bool ProfileHUDPanel::IsProfileInOfflineMode() {
    return CloudDevice::Server().IsRemote() && !GameManager::IsConnectedToInternet() && !Platform::IsMobile();
}

void ProfileHUDPanel::Setup() {
    const bool isSignedIn = AuthManager::IsSignedIn();
    PlaceToggle();
    nonAnonymousLoginButton->SetActive(!isSignedIn && hasRoom && GameManager::Instance()->IsInMainMenu());
    if (isSignedIn)
        ShowWho();
    else
        HideProfileHUD();
}

void ProfileHUDPanel::ShowWho() {
    const bool isOffline = IsProfileInOfflineMode();
    profileNameText->SetText(isOffline ? "DISCONNECTED" : UserInfoWidget::NameOfPlayer());
    profileTitleText->SetText(isOffline ? "PROFILE UNAVAILABLE" : UserDataObject::PublicUser().Title());
    profileImage->Object().SetActive(!isOffline);
    offlineProfileImage->SetActive(isOffline);
    levelContainer->SetActive(!isOffline);
    overlayProfileButtonContainer->SetActive(!isOffline);
    loginButtonContainer->SetActive(!isOffline && UserDataObject::Profile().IsAnonymous());
    Managers::Instance()->CloudDocumentManager()->ProfileImages()->LoadProfileImage(
        UserDataObject::PublicUser().ProfilePictureId(), profileImage->Expect());
}

// --- coming and going

void ProfileHUDPanel::Show() {
    if (!GameManager::Instance()->IsInMainMenu())
        HideProfileHUD(); // the president comes back with the HUD
    hasRoom = true;
    Setup();
    if (std::exchange(wasLeftOpen, false))
        ShowProfileHUD();
    ShowToggleAndEvaluateHUD();
}

void ProfileHUDPanel::Hide() {
    wasLeftOpen |= GameManager::Instance()->IsInMainMenu() && isProfileHUDShowing && !isOpenForMenu &&
                   !notice.IsRunning();
    hasRoom = false;
    HideProfileHUD();
    Setup();
}

void ProfileHUDPanel::ShowToggleAndEvaluateHUD() {
    SetShortcutsShowing(!notice.IsRunning());
    const bool isWanted = GameManager::IsCurrentInputGamepad() && AuthManager::IsSignedIn() && IsMenuInView();
    if (isWanted == isOpenForMenu && !(isWanted && !isProfileHUDShowing))
        return;
    isOpenForMenu = isWanted;
    Object().GetInParents<Canvas>()->SetSortingOrder(isWanted ? orderOverMenus : usualOrder);
    if (isWanted)
        ShowProfileHUD();
    else
        HideProfileHUD();
    PlaceToggle();
}

// On a phone an open card covers much of what the player may want to press next.
void ProfileHUDPanel::OnFrame() {
    const bool isInTheWay =
        Platform::IsMobile() && isProfileHUDShowing && !isOpenForMenu && !notice.IsRunning();
    if (!isInTheWay || !Input::WasPressed(Control::TouchPress))
        return;
    const SceneObject* pressed = Pointer::InterfaceAt(Input::PointerPosition());
    if (!pressed || !pressed->IsBelow(Object()))
        HideProfileHUD();
}

void ProfileHUDPanel::SetToggleState(bool state) {
    if (state)
        ShowProfileHUD();
    else
        HideProfileHUD();
}

void ProfileHUDPanel::ShowProfileHUD() {
    notice.Stop();
    SetShortcutsShowing(true);
    Open();
}

void ProfileHUDPanel::HideProfileHUD() {
    notice.Stop();
    Close();
}

void ProfileHUDPanel::Open() {
    if (IsProfileInOfflineMode())
        Managers::Instance()->AuthManager()->CheckServer(); // it may be back
    toggle->SetValueSilently(true);
    if (std::exchange(isProfileHUDShowing, true))
        return;
    const Ref<BottomLeftPanel> president = Panels::Instance()->BottomLeftPanel();
    hidesPresident = president && president->IsShowing();
    if (hidesPresident)
        president->Hide();
    WarRequests::ShowUnitCard(false);
    PanelMotion::Fade(profileCanvasGroup, true, animationSettings);
    Tween::SlideX(profileContainer, 0.0f, animationSettings);
    PlaceToggle();
}

void ProfileHUDPanel::Close() {
    toggle->SetValueSilently(false);
    if (!std::exchange(isProfileHUDShowing, false))
        return;
    SContentCreator::RemoveAllInstances(*notificationContainer, instantiatedNotifications, true);
    if (std::exchange(hidesPresident, false) && hasRoom && !GameManager::IsInWarOperation())
        Panels::Instance()->BottomLeftPanel()->Show();
    WarRequests::ShowUnitCard(true);
    PanelMotion::Fade(profileCanvasGroup, false, animationSettings);
    Tween::SlideX(profileContainer, closedPlace, animationSettings);
    PlaceToggle();
}

// In the war nobody stands in its corner, until the way back to the story. Beside a gamepad's menu it would
// cover rows, and be of no use. It goes with the card.
void ProfileHUDPanel::PlaceToggle() {
    toggleContainer->SetActive(AuthManager::IsSignedIn() && hasRoom && !isOpenForMenu);
    const bool isCornerFree =
        GameManager::IsInWarOperation() && !Panels::Instance()->IsShowing<BottomLeftPanel>();
    const glm::vec2 restingPlace = isCornerFree ? warTogglePlace : togglePlace;
    const glm::vec2 place = isProfileHUDShowing ? openTogglePlace : restingPlace;
    Tween::SlideX(&RectTransform::Of(*toggleContainer), place.x, animationSettings);
    Tween::SlideY(&RectTransform::Of(*toggleContainer), place.y, animationSettings);
}

Rectangle ProfileHUDPanel::CoveredArea() const {
    return toggleContainer->IsActive() ? RectTransform::Of(*toggleContainer).WorldArea() : Rectangle{};
}

// --- what was earned

void ProfileHUDPanel::ShowNotification(NotificationType type, const std::string& message) {
    if (isProfileHUDShowing)
        AddNotification(type, message);
    else if (hasRoom && AuthManager::IsSignedIn())
        notice = ShowNotice(type, message);
}

// What comes meanwhile joins it on the open card.
Sequence ProfileHUDPanel::ShowNotice(NotificationType type, std::string message) {
    SetShortcutsShowing(false);
    Open();
    co_await Seconds(animationSettings.duration);
    AddNotification(type, message);
    for (double seen = 0.0; seen < profileHUDStayTime; seen += SecondsSeen())
        co_await NextFrame();
    Close();
}

double ProfileHUDPanel::SecondsSeen() const {
    const Ref<Panels> panels = Panels::Instance();
    const bool isCovered = panels->IsCovered(*this) || panels->IsShowing<TutorialPanel>();
    return isCovered ? 0.0 : Time::DeltaSeconds();
}

void ProfileHUDPanel::AddNotification(NotificationType type, const std::string& message) {
    SContentCreator::GetInstance(*templateProfileHUDNotification, *notificationContainer,
                                 instantiatedNotifications)
        .Setup(type, message);
}

void ProfileHUDPanel::DestroyNotification(const Ref<TemplateProfileHUDNotification>& notification) {
    SContentCreator::RemoveOrDestroyInstance(notification, *notificationContainer, instantiatedNotifications,
                                             true);
}

void ProfileHUDPanel::SetShortcutsShowing(bool isWanted) {
    const bool isGamepad = GameManager::IsCurrentInputGamepad();
    for (const Ref<SceneObject>& icon : gamepadIcons)
        icon->SetActive(isWanted && isGamepad);
}

// --- where it leads

void ProfileHUDPanel::OnOverlayProfileButtonClick() {
    Panels::Instance()->OverlayPanel()->ShowProfilePage();
}

void ProfileHUDPanel::OnLoginButtonClick() {
    Panels::Instance()->LoginPanel()->Open(LoginPanel::LoginPanelState::Login);
}

void ProfileHUDPanel::OnUnminimize() {
    if (isProfileHUDShowing && !notice.IsRunning() && !IsProfileInOfflineMode())
        OnOverlayProfileButtonClick();
}

void ProfileHUDPanel::OnMapSwitch() {
    const bool isOffered =
        nonAnonymousLoginButton->IsActive() || (isProfileHUDShowing && loginButtonContainer->IsActive());
    if (isOffered && !notice.IsRunning())
        OnLoginButtonClick();
}
