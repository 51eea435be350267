#pragma once

#include "platform/dialogue/ConversationListener.h"
#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/story/IResponseHandler.h"

#include <string>
#include <vector>

class ContinuePrompt;
class CharacterData;
class ConversantRow;
class ConversationLog;
class ConversationPanel;
class InputAction;
class ResponseButton;
class TemplateConversationText;

// Hears what the dialogue runtime plays in the conversation panel, and speaks to it for the player.
//
// Each line goes to the log, and who says it comes forward among the portraits. Between the lines it waits
// for the player, unless the line was read before and such lines are to be skipped.
class ConversationHandler : public Component, public ConversationListener, public IResponseHandler {
public:
    static void Describe(Description<ConversationHandler>& description);

    void OnConversationStart(Ref<SceneObject> actor) override;
    void OnConversationLine(Ref<ConversationLine> line) override;
    void OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) override;
    void OnConversationEnd(Ref<SceneObject> actor) override;

    // All text shows at once, and a moment later the conversation goes on. Its last line would go with it, so
    // that one is first left to be read.
    void OnContinue();
    void SetResponsesAreShown();
    void OnResponseClick(ResponseButton& response) override;

    bool IsInConversation() const { return isInConversation; }
    // What was said last leaves with its sheet. It has gone before the next conversation begins.
    void ResetLog();
    // A line that has opened what covers the conversation, as a decision, has had its answer there: the next
    // one follows by itself. Where none is left, the line stays to be read.
    void Pause();
    void Unpause();

    // Where a conversation stood when another one took its place here.
    struct Bookmark {
        int entryId = 0;
        bool hasLineOpenedPart = false;
        bool wasLineRead = false;
        Ref<ConversationLine> line;
        std::vector<Ref<TemplateConversationText>> log;
        std::vector<Ref<CharacterData>> conversants;
    };
    // The conversation leaves the runtime without coming to its end.
    Bookmark Leave();
    void Return(const Bookmark& bookmark, const std::string& title, const Ref<SceneObject>& actor);

protected:
    void OnCreated() override;

private:
    enum class SpeakerKind { Narrator, Player, PlayerItalic, Character };
    static SpeakerKind KindOf(const std::string& speaker);

    void OnContinueDialogue();
    void OnResponsesNavigate(const InputAction& action);
    void GoOn();
    void GoOnAfterPart();
    Sequence Continue();
    bool IsInLog(int entryId) const;
    void ShowAgain(SpeakerKind speaker);
    void BringForward(const std::string& speaker);
    bool MaySkip() const;
    // An answer, or the button that goes on.
    void SelectFirst();

    Ref<ConversationPanel> conversationPanel;
    Ref<ConversationLog> conversationLog;
    Ref<ConversantRow> conversants;
    Ref<ContinuePrompt> continuePrompt;
    Ref<SceneObject> responsesContainer;

    Ref<ConversationLine> currentSubtitle; // also after the conversation
    bool isInConversation = false;
    bool responsesAreShown = false;
    bool hasLineOpenedPart = false;
    bool wasLineRead = false;       // before
    double lastPressSeconds = -1.0; // on what goes on
    int menuCount = 0;              // what was pressed before a menu doesn't skip the line after it
    PanelButtons buttons;
};
