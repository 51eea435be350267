#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"

struct ConsoleMessage;

// Leads the player into the main menu: splash screen, the question about analytics, the menu itself, and once
// an installation a welcome. A part that fails is logged, and the next one comes.
class MainMenuStartupManager : public Component {
public:
    static void Describe(Description<MainMenuStartupManager>& description);

    void Initialize();

    Event<> onStartupCompleted;

protected:
    void OnCreated() override;

private:
    bool Try(void (MainMenuStartupManager::*part)());
    void ShowSplashScreen();
    void OnSplashScreenFinished();
    void AskForConsent();
    void OnConsentCompleted();
    void ShowMenu();
    Sequence Welcome();
    void ShowWelcome();
    void OnLogMessage(const ConsoleMessage& message);
};
