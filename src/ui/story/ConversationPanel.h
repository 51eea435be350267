#pragma once

#include "platform/tween/AnimationSettings.h"
#include "ui/story/FragmentPanel.h"

#include <functional>
#include <string>

class CharacterData;
class ConversantRow;
class ConversationData;
class ConversationHandler;
class DialogueInterface;
class Text;

// The panel that plays a conversation: its log, the player's answers, and the portraits of those who take
// part.
//
// It opens and closes the fragment. The lines themselves come to the ConversationHandler beside it.
class ConversationPanel : public FragmentPanel, public IConversationPanel {
public:
    static void Describe(Description<ConversationPanel>& description);

    // One that still runs ends here: its callback is called and its fragment is done.
    void Setup(const Ref<ConversationData>& conversationData, std::function<void()> onFinish = {},
               bool isWarConversation = false);
    // The dialogue runtime has come to the conversation's end.
    void OnFinish(const std::string& lastDialogueEntryArticyId);

    // Nothing without a conversation.
    void PauseConversation();
    void UnpauseConversation();
    void ToggleConversantPanel(bool state) override;
    void AlignToCenter() override;
    void AlignToRightPanel() override;
    void AlignToNavigationPanel() override;
    Ref<ConversationData> GetCurrentConversationData() const;

    // --- script functions

    void ForceStartConversation(const std::string& nameInDatabase);
    void AddConversant(const std::string& nameInDatabase);
    void RemoveConversant(const std::string& nameInDatabase);
    void UpdateCharacterName(const std::string& nameInDatabase, const std::string& name);
    void UpdateCharacterTitle(const std::string& nameInDatabase, const std::string& title);
    // The conversation has come to an end that was planned.
    void End() { isEndExecuted = true; }

protected:
    void OnCreated() override;
    bool HidesConversants() const override { return false; }
    void OnShown() override;
    const char* MinimizedText() const override { return "Return to Conversation"; }
    void OnFinishing() override;
    void OnFinished() override;

private:
    Sequence Play(Ref<Run> run, Ref<Run> replaced);
    static void EndReplaced(const Ref<Run>& replaced);
    void ReportBrokenLink(const std::string& lastDialogueEntryArticyId);

    Ref<DialogueInterface> dialogueUi;
    Ref<ConversationHandler> conversationHandler;
    Ref<ConversantRow> conversants;
    Ref<Text> titleText;
    Ref<Text> placeText;
    Ref<CanvasGroup> contentCanvasGroup;
    AnimationSettings contentAnimation;

    Ref<Run> playing; // whose conversation the dialogue runtime plays
    bool isEndExecuted = false;
};
