#pragma once

#include "platform/tween/AnimationSettings.h"
#include "ui/story/ConversationHandler.h"
#include "ui/story/FragmentPanel.h"

#include <functional>
#include <optional>
#include <string>

class CharacterData;
class ConversantRow;
class ConversationData;
class DialogueInterface;
class Text;

// The panel that plays a conversation: its log, the player's answers, and the portraits of those who take
// part.
//
// It opens and closes the fragment. The lines themselves come to the ConversationHandler beside it.
class ConversationPanel : public FragmentPanel, public IConversationPanel {
public:
    static void Describe(Description<ConversationPanel>& description);

    void Setup(const Ref<ConversationData>& conversationData, std::function<void()> onFinish = {},
               bool isWarConversation = false);
    // The dialogue runtime has come to the conversation's end.
    void OnFinish(const std::string& lastDialogueEntryArticyId);

    // Nothing without a conversation. The game flow does both when something covers the conversation.
    void PauseConversation();
    void UnpauseConversation();
    void ToggleConversantPanel(bool state) override;
    void AlignToCenter() override;
    void AlignToRightPanel() override;
    void AlignToNavigationPanel() override;
    Ref<ConversationData> GetCurrentConversationData() const;

    // --- script functions

    // A line that starts another conversation ends its own.
    void ForceStartConversation(const std::string& nameInDatabase);
    void AddConversant(const std::string& nameInDatabase);
    void RemoveConversant(const std::string& nameInDatabase);
    void UpdateCharacterName(const std::string& nameInDatabase, const std::string& name);
    void UpdateCharacterTitle(const std::string& nameInDatabase, const std::string& title);
    // The conversation has come to an end that was planned.
    void End();

protected:
    void OnCreated() override;
    void Open() override;
    void Rest() override { PauseConversation(); }
    bool HidesConversants() const override { return false; }
    void OnShown() override;
    const char* MinimizedText() const override { return "Return to Conversation"; }
    void OnFinishing() override;
    void OnFinished() override;

private:
    struct Talk : Run {
        using Run::Run;
        Ref<Talk> replaced; // ends when this one begins
        std::optional<ConversationHandler::Bookmark> bookmark;
        bool isEndExecuted = false;
    };

    Sequence Play(Ref<Talk> talk);
    void MakeWay();
    static void EndReplaced(const Ref<Talk>& replaced);
    static bool IsAnotherWaiting();
    static void ReportBrokenLink(const std::string& lastDialogueEntryArticyId);

    Ref<DialogueInterface> dialogueUi;
    Ref<ConversationHandler> conversationHandler;
    Ref<ConversantRow> conversants;
    Ref<Text> titleText;
    Ref<Text> placeText;
    Ref<CanvasGroup> contentCanvasGroup;
    AnimationSettings contentAnimation;

    Ref<Talk> playing; // whose conversation the dialogue runtime plays
};
