#include "platform/ui/Typewriter.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Text.h"

static const ComponentClass<Typewriter> registration;

void Typewriter::Describe(Description<Typewriter>& description) {
    using Self = Typewriter;
    description.Fields<&Self::charactersPerSecond>()
        .Property("reveals", &Self::IsRevealingOn, &Self::SetRevealing)
        .Operations<&Self::ShowAll>()
        .Events<&Self::onTextShown>();
}

void Typewriter::OnCreated() {
    text = Object().Get<Text>();
    text->onTextChanged.Add(this, &Typewriter::FollowText);
    FollowText();
}

void Typewriter::ShowText(std::string markup) {
    text = Object().Get<Text>();
    text->SetText(std::move(markup));
    visibleText = text->VisibleText();
    Start();
}

void Typewriter::FollowText() {
    if (visibleText == text->VisibleText())
        return;
    visibleText = text->VisibleText();
    Start();
}

void Typewriter::Start() {
    isRevealing = isRevealingOn && text->CharacterCount() > 0;
    text->Reveal(isRevealing ? 0.0f : TextLayout::showAll);
}

void Typewriter::SetRevealing(bool isOn) {
    isRevealingOn = isOn;
    if (!isOn)
        ShowAll();
}

void Typewriter::ShowAll() {
    if (!isRevealing)
        return;
    isRevealing = false;
    text->Reveal(TextLayout::showAll);
    onTextShown.Raise();
}

void Typewriter::OnFrame() {
    if (!isRevealing)
        return;
    const float revealed =
        text->RevealedCharacters() + charactersPerSecond * static_cast<float>(Time::DeltaSeconds());
    if (revealed >= static_cast<float>(text->CharacterCount()))
        ShowAll();
    else
        text->Reveal(revealed);
}
