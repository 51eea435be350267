#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/tween/Tween.h"

#include <string>
#include <vector>

class RectTransform;
class ScrollView;
class TemplateConversationText;

// The lines of a conversation, the latest at the bottom. Older ones are dimmed, and the oldest go.
//
// Nothing jumps: where lines have to make room, for the next one or for the answers below, they slide there.
class ConversationLog : public Component {
public:
    static void Describe(Description<ConversationLog>& description);

    void BeginConversation() { numberOfConversationLines = static_cast<int>(Lines().size()); }
    // Speakers go by their names in the database. The name stands over the text only when somebody else spoke
    // before.
    void AddSpeech(const std::string& speaker, const std::string& text, bool isPlayer);
    void AddNarration(const std::string& speaker, const std::string& text);
    void ShowAllText();
    bool IsBeingWritten() const;
    void Reset();
    // While another conversation stands here, its lines wait in the hands of the caller.
    std::vector<Ref<TemplateConversationText>> TakeLines();
    void PutBack(const std::vector<Ref<TemplateConversationText>>& lines, const std::string& lastSpeaker);
    static void Discard(const std::vector<Ref<TemplateConversationText>>& lines);

    const std::vector<Ref<TemplateConversationText>>& Lines() const { return instantiatedConversationTexts; }

protected:
    void OnLateFrame() override;

private:
    TemplateConversationText& AddLine(const std::string& speaker);
    void RemoveOldest();
    static std::string HeaderOf(const std::string& speaker, bool isPlayer);

    Ref<TemplateConversationText> templateConversationText;
    Ref<RectTransform> conversationTextContainer;
    Ref<ScrollView> scrollRect;
    AnimationSettings scrollSettings;
    int maxConversationLineCount = 20;

    std::vector<Ref<TemplateConversationText>> instantiatedConversationTexts; // the oldest first
    std::string lastSpeakerName;
    int numberOfConversationLines = 0; // never falls: once it has reached the limit, each line costs one
    float shownRise = 0.0f;
    Tween scrolling;
};
