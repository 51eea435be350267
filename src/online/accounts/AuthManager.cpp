#include "online/accounts/AuthManager.h"

#include "core/GameManager.h"
#include "core/settings/BuildConfiguration.h"
#include "online/accounts/LoginHelper.h"
#include "online/accounts/LoginPanel.h"
#include "online/cloud/CloudDocumentKeys.h"
#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/CloudHelper.h"
#include "online/cloud/CloudServicesManager.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/OnlineSettings.h"
#include "online/services/UserAnalyticsData.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/cloud/BrowserLogin.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/screens/QuietMoment.h"
#include "util/Managers.h"

static const ComponentClass<AuthManager> registration;
static const ManagerClass<AuthManager> slot;

namespace {

constexpr const char* notSignedIn = "You are not signed in.";

// What was earned as a guest, or before a reward was added.
void CheckAndUnlockAchievementUnlockableItems(CloudDocumentManager& documents) {
    documents.UnlockWhatWaited();
    for (const PublicUserData::Achievement& achievement : UserDataObject::PublicUser().UnlockedAchievements())
        if (const auto* rewards = RemoteConfigData::FindAchievement(achievement.AchievementId))
            documents.UnlockRewards(*rewards);
}

auto DayOf(UtcTime time) {
    return std::chrono::floor<std::chrono::days>(time);
}

void OpenLogin() {
    if (const Ref<LoginPanel> login = Panels::Instance()->LoginPanel())
        login->Open(LoginPanel::LoginPanelState::Login);
}

std::string ReasonOfSignOut(CloudOutcome::Account account) {
    if (account == CloudOutcome::Account::Unknown)
        return "The server doesn't know this Orrisk Games account. You have been automatically signed out."
               "<br><br>You are playing as a Guest and keep all of your progress. Create an account to keep "
               "it there too.";
    const std::string reason = account == CloudOutcome::Account::Deleted
                                   ? "This Orrisk Games account does not exist or has been deleted."
                                   : "This Orrisk Games account's credentials are invalid.";
    return reason + " You have been automatically signed out.<br><br>"
                    "You are playing as a Guest. Unless you create a new account or sign in, all of "
                    "your progress will be reset.";
}

void ShowDeletion(const std::string& address, const CloudOutcome& outcome) {
    const std::string gone =
        "<br>" + address + "<br><br>Your Orrisk Games account and data has been deleted.";
    if (outcome.kind == CloudOutcome::Kind::Unreachable)
        PlayerPrompt::Warn("Delete Orrisk Games Account",
                           "<br>The server didn't answer. Whether your account is gone shows when it does.");
    else if (!outcome.IsDone())
        PlayerPrompt::Warn("Account not deleted", "<br>" + outcome.text + "<br><br>Nothing has changed.");
    else if (CloudDevice::HasAccount())
        PlayerPrompt::Warn("Account deleted", gone);
    else
        PlayerPrompt::Warn("Signed Out",
                           gone + " You have been automatically signed out.<br><br>You are playing as a "
                                  "Guest. Unless you create a new account, all of your progress will be "
                                  "reset.",
                           "Login", OpenLogin);
}

void TellOfDeletion(const std::string& address, const CloudOutcome& outcome) {
    QuietMoment::AwaitUnlessOpen(Panels::Instance()->OverlayPanel(),
                                 [address, outcome] { ShowDeletion(address, outcome); });
}

// While a deletion is awaited: whether another request has found the account gone.
std::weak_ptr<bool> awaitedDeletion;

Task<> DeleteAccount() {
    const std::string address = CloudDevice::User().email;
    const auto isGone = std::make_shared<bool>(false);
    awaitedDeletion = isGone;
    CloudOutcome outcome = co_await CloudDevice::DeleteAccount();
    if (*isGone)
        outcome = {};
    TellOfDeletion(address, outcome);
}

void Answer(const AuthManager::Callback& callback, const AuthManager::AuthActionResult& result) {
    if (callback)
        callback(result);
}

// Also when the scene in which it was asked has gone.
Task<> Report(Task<CloudOutcome> work, AuthManager::Callback callback) {
    const CloudOutcome outcome = co_await work;
    Answer(callback, {outcome.IsDone(), outcome.text});
}

Ref<ConfirmationPanel::ConfirmationPanelData> ShowWayToBrowser(const ConfirmationPanel::Action& onCancel) {
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->titleData = "Continue with Google";
    prompt->subtitleData = "<br>Sign in with your browser. The game goes on by itself once you have.";
    prompt->severityType = ConfirmationPanel::SeverityType::Info;
    prompt->buttonTextData_1 = "Cancel";
    prompt->buttonAction_1 = prompt->onDismiss = onCancel;
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
    return prompt;
}

std::string ReasonOfGoogle(const CloudOutcome& outcome) {
    if (outcome.IsRefused(CloudOutcome::AddressTaken))
        return "This address has an account. Log in with its password.";
    if (outcome.IsRefused(CloudOutcome::MalformedAddress))
        return "Google has not confirmed the address of this account.";
    return LoginHelper::ReasonOfRefusal(outcome.text);
}

// Whoever cancels is answered at once, and once only.
Task<> ReportFromBrowser(Task<CloudOutcome> work, AuthManager::Callback callback) {
    const auto waiting = std::make_shared<AuthManager::Callback>(std::move(callback));
    const Ref<ConfirmationPanel::ConfirmationPanelData> prompt = ShowWayToBrowser([waiting] {
        BrowserLogin::Cancel();
        Answer(std::exchange(*waiting, {}), {false, "Canceled"});
    });
    const CloudOutcome outcome = co_await work;
    const Ref<Panels> panels = Panels::Instance();
    if (panels && panels->ConfirmationPanel())
        panels->ConfirmationPanel()->Withdraw(prompt);
    Answer(std::exchange(*waiting, {}), {outcome.IsDone(), ReasonOfGoogle(outcome)});
}

} // namespace

void AuthManager::Describe(Description<AuthManager>&) {}

void AuthManager::OnCreated() {
    // Before the first frame, in which panels ask what kind of server it is.
    CloudDevice::UseAddress(OnlineSettings::Instance().server);
    CloudDevice::OnUserChanged().Add(this, &AuthManager::OnUserChanged);
    CloudDevice::OnSessionEnded().Add(this, &AuthManager::OnSessionEnded);
}

bool AuthManager::IsSignedIn() {
    return CloudDevice::HasUser();
}

// --- at the start of a scene, and whenever somebody else is signed in

bool AuthManager::Initialize() {
    CloudDevice::UseRules({.summedKey = "experience",
                           .start = RemoteConfigData::Profiles().startingExperience,
                           .maximum = RemoteConfigData::Profiles().maxExperience,
                           .lastingKeys = {CloudDocumentKeys::Profiles::isKastmoorOrriskModeUnlocked,
                                           CloudDocumentKeys::Profiles::isVexlaOrriskModeUnlocked},
                           .wholeDocument = UserAnalyticsData::collection});
    AuthStateChanged();
    CheckServer();
    return IsSignedIn();
}

void AuthManager::AuthStateChanged() {
    if (!CloudDevice::HasUser() && BuildConfiguration::FeatureFlags().AnonymousSignIn) {
        CloudDevice::BeginGuest();
        Console::Information("Signed in as anonymous");
    }
    if (CloudDevice::HasUser())
        SignInSuccessful();
    else
        NotSignedIn();
}

void AuthManager::NotSignedIn() {
    Console::Information("Not signed in");
    UserDataObject::SetEventsEnabled(false);
}

void AuthManager::SignInSuccessful() {
    const Ref<Managers> managers = Managers::Instance();
    const Ref<CloudDocumentManager> documents = managers->CloudDocumentManager();
    UserDataObject::SetEventsEnabled(true);
    documents->Setup();
    UserDataObject::Profile().SetIsAnonymous(LoginHelper::GetLoginMethodUsed() ==
                                             LoginHelper::LoginMethod::Anonymous);
    const UtcTime now = CloudHelper::GetCurrentTimestamp();
    // Behind the switch for analytics, which is only set when the scene is ready.
    if (DayOf(UserDataObject::Account().LastLogin()) != DayOf(now))
        GameManager::OnReady(this, [] { UserAnalyticsData::SyncToCloud(); });
    CheckAndUnlockAchievementUnlockableItems(*documents);
    UserDataObject::Account().SetLastLogin(now);
    if (BuildConfiguration::FeatureFlags().CloudSave)
        managers->CloudServicesManager()->InitializeStorage();
    CloudDevice::Synchronize(true);
}

// The answer comes when the scene has long begun; the profile then shows whether the player is offline.
void AuthManager::CheckServer() {
    const Ref<AuthManager> self = this;
    GameManager::Instance()->CheckInternetConnection([self](bool) {
        if (self && GameManager::IsReady() && Panels::Instance()->ProfileHUDPanel())
            Panels::Instance()->ProfileHUDPanel()->Setup();
    });
}

void AuthManager::OnUserChanged() {
    if (!CloudDevice::HasUser())
        UserDataObject::FullyResetUserData(); // the account was deleted
    AuthStateChanged();
}

void AuthManager::OnSessionEnded(CloudOutcome::Account account) {
    const std::shared_ptr<bool> isGone = awaitedDeletion.lock();
    if (isGone && account == CloudOutcome::Account::Deleted)
        *isGone = true; // told with the deletion
    else
        QuietMoment::Await(Panels::Instance(), [account] {
            PlayerPrompt::Warn("Signed Out", "<br>" + ReasonOfSignOut(account), "Login", OpenLogin);
        });
    AuthStateChanged();
}

// --- what the player asks for

void AuthManager::SignInAnonymously(const Callback& callback) {
    if (!CloudDevice::HasUser())
        CloudDevice::BeginGuest();
    AuthStateChanged();
    Answer(callback, {true});
}

void AuthManager::SignInWithEmail(std::string email, std::string password, Callback callback) {
    Report(CloudDevice::SignIn(std::move(email), std::move(password)), std::move(callback));
}

void AuthManager::SignUpNewUser(std::string email, std::string password, Callback callback) {
    Report(CloudDevice::SignUp(std::move(email), std::move(password)), std::move(callback));
}

void AuthManager::LinkAccountWithEmail(std::string email, std::string password, Callback callback) {
    const LoginHelper::LoginMethod method = LoginHelper::GetLoginMethodUsed();
    if (method == LoginHelper::LoginMethod::Email)
        Answer(callback, {false, "Account is already linked with email"});
    else if (method == LoginHelper::LoginMethod::Google)
        Report(CloudDevice::AddPassword(std::move(password)), std::move(callback));
    else
        SignUpNewUser(std::move(email), std::move(password), std::move(callback));
}

bool AuthManager::CanSignInWithGoogle() {
    return CloudDevice::Server().IsRemote() && CloudDevice::Configuration().contains("google");
}

void AuthManager::SignInWithGoogle(Callback callback) {
    ReportFromBrowser(CloudDevice::SignInWithGoogle(), std::move(callback));
}

void AuthManager::SignInWithApple(const Callback&) {
    Console::Warning("SignInWithApple: Platform not supported");
}

void AuthManager::ReAuthenticateUserWithEmail(std::string email, std::string password, Callback callback) {
    if (CloudDevice::HasAccount())
        Report(CloudDevice::SignInAgain(std::move(email), std::move(password)), std::move(callback));
    else
        Answer(callback, {false, notSignedIn});
}

void AuthManager::ReAuthenticateWithGoogle(Callback callback) {
    if (CloudDevice::HasAccount())
        ReportFromBrowser(CloudDevice::SignInAgainWithGoogle(), std::move(callback));
    else
        Answer(callback, {false, notSignedIn});
}

void AuthManager::UpdateEmailAddress(std::string newEmailAddress, Callback callback) {
    const Ref<AuthManager> self = this;
    const auto onAnswer = [self, callback = std::move(callback)](const AuthActionResult& result) {
        if (self && result.success)
            self->AuthStateChanged();
        Answer(callback, result);
    };
    if (CloudDevice::HasAccount())
        Report(CloudDevice::ChangeEmail(std::move(newEmailAddress)), onAnswer);
    else
        onAnswer({false, notSignedIn});
}

void AuthManager::SendVerificationEmail(Callback callback) {
    if (CloudDevice::HasAccount())
        Report(CloudDevice::ConfirmEmail(), std::move(callback));
    else
        Answer(callback, {false, notSignedIn});
}

void AuthManager::SendPasswordResetMail(std::string emailAddress, Callback callback) {
    Report(CloudDevice::Server().ResetPassword(std::move(emailAddress)), std::move(callback));
}

bool AuthManager::CanSendMail() {
    return CloudDevice::Server().SendsMail();
}

void AuthManager::DeleteUser() {
    DeleteAccount();
}

void AuthManager::SignOutUser() {
    CloudDevice::SignOut();
    AuthStateChanged();
    if (const Ref<ProfileHUDPanel> profile = Panels::Instance()->ProfileHUDPanel())
        profile->Setup();
}

std::string AuthManager::GetUserEmailAddress() {
    return CloudDevice::User().email;
}

bool AuthManager::IsCurrentUserEmailVerified() {
    return CloudDevice::User().isEmailVerified;
}
