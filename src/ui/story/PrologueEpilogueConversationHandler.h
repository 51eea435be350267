#pragma once

#include "platform/dialogue/ConversationListener.h"
#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/story/IResponseHandler.h"

#include <string>

class CanvasGroup;
class InputAction;
class PrologueEpiloguePanel;
class ScrollView;
class Text;

// Shows the conversation of a prologue or epilogue: one text at a time under a year and a title, which fade
// into the next ones when the player has answered.
//
// What is told goes on by itself, so the conversation waits at the answers only. Every shown line of a
// prologue is noted on the device, for the day on which the player comes back.
class PrologueEpilogueConversationHandler : public Component,
                                            public ConversationListener,
                                            public IResponseHandler {
public:
    static void Describe(Description<PrologueEpilogueConversationHandler>& description);

    void OnConversationStart(Ref<SceneObject> actor) override;
    void OnConversationLine(Ref<ConversationLine> line) override;
    void OnConversationEnd(Ref<SceneObject> actor) override;
    void OnResponseClick(ResponseButton& response) override;
    Sequence SelectFirst();

protected:
    void OnCreated() override;

private:
    // A text and the group that fades it.
    struct FadingText {
        static void Describe(Description<FadingText>& description);

        Ref<Text> text;
        Ref<CanvasGroup> canvasGroup;
    };

    static bool IsPlaying();
    bool IsPrologue() const;
    void RememberScript(const std::string& script);
    void RememberLine(const ConversationLine& line) const;
    void AnimateHeaderText(const std::string& headerText);
    Sequence ChangeText(FadingText target, std::string newText);
    Sequence RefreshTooltips();
    Sequence Continue();
    Sequence Choose(Ref<ResponseButton> response);
    void OnResponsesNavigate(const InputAction& action);

    Ref<PrologueEpiloguePanel> panel;
    Ref<ScrollView> scrollRect;
    FadingText yearText;
    FadingText titleText;
    FadingText subtitleText;
    FadingText prologueEpilogueText;
    Ref<CanvasGroup> responsesCanvasGroup;
    Ref<SceneObject> responsesContainer;
    AnimationSettings showAnimationSettings;
    AnimationSettings hideAnimationSettings;

    Ref<ConversationLine> currentSubtitle;
    std::string prologueInstructions; // of the lines shown so far
    PanelButtons buttons;
};
