#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"

struct ConsoleMessage;

// Sets a story scene up: the save, the tokens, the current turn; then the prologue, or the map with its
// panels; and once in a story the look of its president.
class StartupManager : public Component {
public:
    static void Describe(Description<StartupManager>& description);

    // Returns at once.
    void Initialize() { SetUpStory(); }
    bool IsStartupCompleted() const;

    Event<> onStartupCompleted;

protected:
    void OnCreated() override;

private:
    Sequence SetUpStory();
    void LoadTurn();
    void StartPrologueOrMainGame();
    void InitializeMainGame() { SetUpMainGame(); }
    Sequence SetUpMainGame();
    void SetUpPanels();
    void StartCustomization();
    void OpenScene();
    void OnCharacterCustomizationFinished();
    void OnLogMessage(const ConsoleMessage& message);
};
