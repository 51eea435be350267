#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PopupPanel.h"

#include <string>

class CanvasGroup;
class DialogueInterface;
class DialogueRuntimeController;
class HyperlinkHandler;
class Image;
class PrologueEpilogueTimeline;
class PrologueEpilogueTooltip;
class PrologueEpilogueTooltipDetails;
class Text;

// The full-screen panel on which a story opens with its prologue and closes with its epilogue.
//
// Both are conversations; PrologueEpilogueConversationHandler shows their lines. This one keeps the order of
// events: the quote before the first line, the pictures, a prologue that goes on where the player left it
// another day, and what follows at the end.
class PrologueEpiloguePanel : public PopupPanel, public INonHideablePanel, public ISaveBlocker {
public:
    enum class PrologueEpilogueState { Prologue = 0, Epilogue = 1 };

    static void Describe(Description<PrologueEpiloguePanel>& description);

    Sequence SetupPrologue();
    // Finishes the prologue without playing it.
    Sequence SetupPrologueSkip();
    // A story without an epilogue ends with the credits.
    void SetupEpilogue();
    // For the end of the conversation. Scripts may have been faster: each set-up has one finish.
    void Finish();

    // An owner with its method, or an owner with a function.
    template <typename... Listener>
    void RegisterToOnPrologueFinished(Listener... listener) {
        onPrologueFinished.Add(listener...);
    }
    template <typename... Listener>
    void RegisterToOnEpilogueFinished(Listener... listener) {
        onEpilogueFinished.Add(listener...);
    }

    // Its questions have to be answered.
    void OnCloseButtonClick() override {}
    PrologueEpilogueState State() const { return state; }
    bool IsQuoteShowing() const;

    // The words of the text that are explained, as a list for the gamepad.
    void SetupTooltipDetails();

    // Script functions.
    void PrologueImage(const std::string& prologueImageName);
    void AdvanceTimeline();
    void OnPrologueFinish();
    void OnEpilogueFinish();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void Move(bool isIn) override;

private:
    // Explains the word under the pointer.
    void OnLinkHighlight(const std::string& tooltipNameInDatabase);
    void Begin(PrologueEpilogueState newState);
    bool CanResume() const;
    void StartPrologue();
    void ResumePrologue();
    Sequence ShowQuote();
    void SetQuoteBlocking(bool isBlocking);
    Sequence ChangePicture(std::string path);

    bool TakeFinish();
    Sequence FinishPrologue();
    Sequence SaveFirstTurn();
    Sequence FinishEpilogue();
    static void ShowCredits();
    static Ref<DialogueRuntimeController> Dialogue();

    Ref<DialogueInterface> dialogueUi;
    Ref<PrologueEpilogueTimeline> timeline;
    Ref<PrologueEpilogueTooltipDetails> tooltipDetails;
    Ref<PrologueEpilogueTooltip> prologueEpilogueTooltip;
    Ref<Text> quoteText;
    Ref<Text> quoteAuthor;
    Ref<HyperlinkHandler> mainTextHyperlinkHandler;
    Ref<Image> backgroundImage;
    Ref<CanvasGroup> quoteContainerCanvasGroup;
    Ref<CanvasGroup> quoteTextCanvasGroup;
    Ref<CanvasGroup> quoteAuthorCanvasGroup;
    Ref<CanvasGroup> timelineCanvasGroup;
    Ref<CanvasGroup> dialoguePanelCanvasGroup;
    Ref<CanvasGroup> backgroundImageCanvasGroup;
    AnimationSettings backgroundImageAnimationSettings;
    AnimationSettings quoteAnimationSettings;

    Event<> onPrologueFinished;
    Event<> onEpilogueFinished;
    PrologueEpilogueState state = PrologueEpilogueState::Prologue;
    Sequence pictureChange;
    bool isPrologueSetupCompleted = false;
    bool isReplaying = false; // the scripts of a resumed prologue: only their variables count
    bool isFinishing = false;
};
