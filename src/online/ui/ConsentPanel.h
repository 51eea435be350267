#pragma once

#include "ui/framework/panels/LetterPanel.h"

#include <functional>

// Asks whether analytics may be sent. At the first start the menu waits for the answer; later the options
// show this again, and an answer only changes the first one.
class ConsentPanel : public LetterPanel {
public:
    static void Describe(Description<ConsentPanel>& description);

    void Setup() { Show(); }
    void RegisterToOnConsentCompleted(Ref<Referable> owner, std::function<void()> callback);
    void RemoveAllConsentCompletedListeners() { onConsentCompleted.RemoveAll(); }

    void OnAcceptClick();
    void OnDeclineClick();
    void OnOrriskGamesPrivacyPolicyClick();
    // Only an answer closes it.
    void OnCloseButtonClick() override {}

protected:
    void OnCreated() override;

private:
    Ref<SceneObject> privacyPolicyLink;
    Event<> onConsentCompleted;
};
