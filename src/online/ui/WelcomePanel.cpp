#include "online/ui/WelcomePanel.h"

#include "online/accounts/LoginPanel.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<WelcomePanel> registration;
static const PanelClass<WelcomePanel> slot;

void WelcomePanel::Describe(Description<WelcomePanel>& description) {
    description.Inherits<LetterPanel>().Operations<&WelcomePanel::OnLoginClick>();
}

void WelcomePanel::OnLoginClick() {
    Hide();
    Panels::Instance()->LoginPanel()->Open(LoginPanel::LoginPanelState::Login);
}
