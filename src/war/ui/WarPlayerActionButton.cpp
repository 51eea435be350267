#include "war/ui/WarPlayerActionButton.h"

#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/HoverNote.h"

static const ComponentClass<WarPlayerActionButton> registration;

static constexpr float restingOpacity = 0.75f;

void WarPlayerActionButton::Describe(Description<WarPlayerActionButton>& description) {
    using Self = WarPlayerActionButton;
    description.Fields<&Self::face, &Self::cooldown, &Self::cooldownBackground, &Self::cooldownValue,
                       &Self::count, &Self::countValue, &Self::tooltipSubtitle, &Self::tooltipCooldownText,
                       &Self::gamepadButtonIndicator>();
}

void WarPlayerActionButton::OnCreated() {
    explanation = tooltipSubtitle->GetText();
    SetCooldown(0, 1);
}

void WarPlayerActionButton::SetInteractable(bool isInteractable) {
    Object().Get<Selectable>()->SetInteractable(isInteractable);
    face->SetOpacity(isInteractable ? 1.0f : restingOpacity);
}

bool WarPlayerActionButton::IsInteractable() const {
    return Object().Get<Selectable>()->CanInteract();
}

void WarPlayerActionButton::SetCooldown(int turns, int ofTurns) {
    cooldown->SetActive(turns > 0);
    tooltipCooldownText->Object().SetActive(turns > 0);
    cooldownBackground->SetFillAmount(static_cast<float>(turns) / static_cast<float>(ofTurns));
    cooldownValue->SetText(std::to_string(turns));
    tooltipCooldownText->SetText("Cooldown remaining: " + std::to_string(turns));
}

void WarPlayerActionButton::SetHasTarget(bool hasTarget) {
    if (cooldown->IsActive())
        return; // the note tells of that
    tooltipCooldownText->Object().SetActive(!hasTarget);
    tooltipCooldownText->SetText("No target now.");
    if (!hasTarget)
        Object().Get<HoverNote>()->ShowForAWhile();
}

void WarPlayerActionButton::SetCount(int units) {
    count->SetActive(true);
    countValue->SetText(std::to_string(units));
}

void WarPlayerActionButton::Explain(const std::vector<int>& values) {
    std::string text = explanation;
    for (std::size_t i = 0; i < values.size(); ++i)
        ReplaceAll(text, "{" + std::to_string(i) + "}", std::to_string(values[i]));
    tooltipSubtitle->SetText(text);
}

void WarPlayerActionButton::SetHighlighted(bool isHighlighted) {
    gamepadButtonIndicator->SetActive(isHighlighted);
}

void WarPlayerActionButton::Press() {
    for (Component* component : Object().Components())
        if (SubmitHandler* control = dynamic_cast<SubmitHandler*>(component))
            control->OnSubmit();
}
