#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

#include <string>

class CanvasGroup;
class Text;
class Typewriter;

// One line of a conversation's log: what is said, letter by letter, and above it who says it, where that
// changes.
class TemplateConversationText : public Component {
public:
    static void Describe(Description<TemplateConversationText>& description);

    void SetupSpeech(const std::string& speaker, std::string text);
    void SetupNarration(std::string text);
    // All of these may come before the text is there.
    void SkipTypewriter();
    bool IsBeingWritten() const;
    void DimTextColor();

private:
    void Setup(std::string text);
    Sequence Reveal(std::string text);

    Ref<Text> speakerText;
    Ref<Text> conversationText;
    Ref<Typewriter> typewriterByCharacter;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings dimSettings;
    bool isSkipped = false;
    bool isTextThere = false;
};
