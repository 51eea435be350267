#include "online/accounts/CreateAccountPage.h"

#include "online/cloud/CloudDocumentManager.h"
#include "online/services/OnlineSettings.h"
#include "platform/scene/Description.h"
#include "platform/ui/Toggle.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<CreateAccountPage> registration;

void CreateAccountPage::Describe(Description<CreateAccountPage>& description) {
    description.Inherits<LoginPanelPage>().Fields<&CreateAccountPage::newsCheckbox>();
}

void CreateAccountPage::Setup() {
    LoginPanelPage::Setup();
    newsCheckbox->SetValueSilently(false);
    newsCheckbox->Object().SetActive(!OnlineSettings::Instance().mailingList.empty());
}

void CreateAccountPage::Send(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.SignUpNewUser(Email(), Password(), std::move(callback));
}

void CreateAccountPage::OnSuccess() {
    if (newsCheckbox->Value())
        Managers::Instance()->CloudDocumentManager()->AddUserToMailingList();
    LoginPanelPage::OnSuccess();
}
