#include "ui/story/ConversationLog.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CharacterData.h"
#include "platform/scene/Description.h"
#include "platform/ui/ColumnLayout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "ui/story/TemplateConversationText.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <cmath>
#include <utility>

static const ComponentClass<ConversationLog> registration;

void ConversationLog::Describe(Description<ConversationLog>& description) {
    using Self = ConversationLog;
    description.Fields<&Self::templateConversationText, &Self::conversationTextContainer, &Self::scrollRect,
                       &Self::scrollSettings, &Self::maxConversationLineCount>();
}

void ConversationLog::AddSpeech(const std::string& speaker, const std::string& text, bool isPlayer) {
    const std::string header = speaker == lastSpeakerName ? "" : HeaderOf(speaker, isPlayer);
    AddLine(speaker).SetupSpeech(header, text);
}

void ConversationLog::AddNarration(const std::string& speaker, const std::string& text) {
    AddLine(speaker).SetupNarration(text);
}

std::string ConversationLog::HeaderOf(const std::string& speaker, bool isPlayer) {
    const Ref<CharacterData> character = ArticyDataManager::Find<CharacterData>(speaker);
    if (!character)
        Log::Error("Can't find character data with name: " + speaker);
    const std::string name = isPlayer ? "You" : character ? character->CharacterName() : speaker;
    const std::string color = character ? character->characterProperties.colourHexCode : "";
    return "<uppercase>" + (color.empty() ? name : "<color=" + color + ">" + name + "</color>") +
           "</uppercase>";
}

TemplateConversationText& ConversationLog::AddLine(const std::string& speaker) {
    ++numberOfConversationLines;
    for (const Ref<TemplateConversationText>& line : instantiatedConversationTexts)
        line->DimTextColor();
    TemplateConversationText& line = SContentCreator::GetInstance(
        *templateConversationText, conversationTextContainer->Object(), instantiatedConversationTexts);
    lastSpeakerName = speaker;
    if (numberOfConversationLines >= maxConversationLineCount)
        RemoveOldest();
    return line;
}

void ConversationLog::RemoveOldest() {
    const Ref<TemplateConversationText> oldest = instantiatedConversationTexts.front();
    const float spacing = conversationTextContainer->Object().Get<ColumnLayout>()->Spacing();
    shownRise -= RectTransform::Of(oldest->Object()).Height() + spacing;
    SContentCreator::RemoveOrDestroyInstance(oldest, conversationTextContainer->Object(),
                                             instantiatedConversationTexts, true);
}

void ConversationLog::ShowAllText() {
    for (const Ref<TemplateConversationText>& line : instantiatedConversationTexts)
        line->SkipTypewriter();
}

bool ConversationLog::IsBeingWritten() const {
    return !instantiatedConversationTexts.empty() && instantiatedConversationTexts.back()->IsBeingWritten();
}

void ConversationLog::Reset() {
    SContentCreator::RemoveAllInstances(conversationTextContainer->Object(), instantiatedConversationTexts,
                                        true);
    numberOfConversationLines = 0;
    lastSpeakerName.clear();
}

std::vector<Ref<TemplateConversationText>> ConversationLog::TakeLines() {
    ShowAllText();
    for (const Ref<TemplateConversationText>& line : instantiatedConversationTexts)
        line->Object().SetActive(false);
    lastSpeakerName.clear();
    return std::exchange(instantiatedConversationTexts, {});
}

void ConversationLog::PutBack(const std::vector<Ref<TemplateConversationText>>& lines,
                              const std::string& lastSpeaker) {
    Reset();
    for (const Ref<TemplateConversationText>& line : lines)
        line->Object().SetActive(true);
    instantiatedConversationTexts = lines;
    lastSpeakerName = lastSpeaker;
}

void ConversationLog::Discard(const std::vector<Ref<TemplateConversationText>>& lines) {
    for (const Ref<TemplateConversationText>& line : lines)
        line->Object().Destroy();
}

// The lines stand at the lower end of the view. When what lies under them grows, by a new line or by a view
// that has become smaller, they are first kept where they were.
void ConversationLog::OnLateFrame() {
    RectTransform& content = *scrollRect->Content();
    const float rise = conversationTextContainer->Height() - scrollRect->Viewport().Height();
    const float risen = rise - shownRise;
    if (std::abs(risen) < 0.5f)
        return;
    shownRise = rise;
    scrolling.Stop(); // it would first take them to where it was going
    content.SetAnchoredPosition(content.AnchoredPosition() - glm::vec2(0.0f, risen));
    if (rise > 0.0f) // what fits, the view itself brings back
        scrolling = Tween::ScrollVertically(scrollRect, 0.0f, scrollSettings);
}
