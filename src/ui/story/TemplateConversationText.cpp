#include "ui/story/TemplateConversationText.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Texts.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "platform/ui/Typewriter.h"

static const ComponentClass<TemplateConversationText> registration;

namespace {

constexpr float dimmedOpacity = 0.83f;
constexpr int framesBeforeText = 7;

} // namespace

void TemplateConversationText::Describe(Description<TemplateConversationText>& description) {
    using Self = TemplateConversationText;
    description.Fields<&Self::speakerText, &Self::conversationText, &Self::typewriterByCharacter,
                       &Self::canvasGroup, &Self::dimSettings>();
}

void TemplateConversationText::SetupSpeech(const std::string& speaker, std::string text) {
    speakerText->Object().SetActive(!speaker.empty());
    speakerText->SetText(speaker);
    Setup(std::move(text));
}

void TemplateConversationText::SetupNarration(std::string text) {
    speakerText->Object().SetActive(false);
    conversationText->SetAlignment(TextStyle::Alignment::Center);
    Setup("<i>" + std::move(text) + "</i>");
}

// Who shouts anywhere in a line shouts all of it.
void TemplateConversationText::Setup(std::string text) {
    const bool isShouted = text.find("<shout>") != text.npos;
    ReplaceAll(text, "<shout>", "");
    ReplaceAll(text, "</shout>", "");
    Reveal((isShouted ? "<shout>{fade}" : "{fade}") + text + "{/fade}");
}

Sequence TemplateConversationText::Reveal(std::string text) {
    for (int frame = 0; frame < framesBeforeText; ++frame)
        co_await NextFrame();
    typewriterByCharacter->ShowText(text);
    isTextThere = true;
    if (isSkipped)
        typewriterByCharacter->ShowAll();
}

void TemplateConversationText::SkipTypewriter() {
    isSkipped = true;
    typewriterByCharacter->ShowAll();
}

bool TemplateConversationText::IsBeingWritten() const {
    return !isSkipped && (!isTextThere || typewriterByCharacter->IsRevealing());
}

void TemplateConversationText::DimTextColor() {
    Tween::Fade(canvasGroup, dimmedOpacity, dimSettings);
}
