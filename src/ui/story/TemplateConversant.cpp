#include "ui/story/TemplateConversant.h"

#include "core/GameManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/story/PortraitPanel.h"

#include <algorithm>

static const ComponentClass<TemplateConversant> registration;

void TemplateConversant::Describe(Description<TemplateConversant>& description) {
    using Self = TemplateConversant;
    description
        .Fields<&Self::conversantImage, &Self::portraitPanel, &Self::portraitContainer, &Self::canvasGroup,
                &Self::canvas, &Self::speakerMark, &Self::defaultSize, &Self::activatedSize, &Self::names,
                &Self::tooltipTitle, &Self::tooltipSubtitle, &Self::showSettings, &Self::hideSettings>()
        .Operations<&Self::OnClick>();
}

void TemplateConversant::Setup(const Ref<CharacterData>& characterData) {
    currentCharacterData = characterData;
    ShowPortrait();
    RectTransform::Of(Object()).SetPreferredSize(glm::vec2(0.0f));
    canvasGroup->SetOpacity(0.0f);
    canvas->SetEnabled(false);
    isPointedAt = false;
    isCrowded = false;
    tooltipTitle->SetText(StringExtensions::ToVariableFormatted(characterData->CharacterName()));
    const std::string title = StringExtensions::ToVariableFormatted(characterData->CharacterTitle());
    tooltipSubtitle->SetText(title);
    tooltipSubtitle->Object().SetActive(!title.empty());
    Show();
}

void TemplateConversant::ShowPortrait() {
    const CharacterProperties& character = currentCharacterData->characterProperties;
    const Ref<StoryPackData> ledPack = PortraitPanel::FindPackLedBy(character.name);
    portraitContainer->SetActive(static_cast<bool>(ledPack));
    conversantImage->Object().SetActive(!ledPack);
    if (ledPack)
        return portraitPanel->Setup(ledPack, false);
    StoryPicture::Show(conversantImage, StoryPicture::PathOf(character.portraitImagePath));
}

void TemplateConversant::Show() {
    Resize(defaultSize);
}

void TemplateConversant::ActivateConversant() {
    Resize(activatedSize);
}

void TemplateConversant::Hide() {
    Resize(0.0f);
}

void TemplateConversant::SetCrowded(bool value) {
    if (isCrowded == value)
        return;
    isCrowded = value;
    Resize(size);
}

void TemplateConversant::SetWidest(float width) {
    if (widest == width)
        return;
    widest = width;
    canvasGroup->SetInteractable(width > 0.0f); // a gamepad would go to a face that isn't there
    if (currentCharacterData)
        Resize(size);
}

void TemplateConversant::SetPointedAt(bool value) {
    isPointedAt = value;
    canvas->SetEnabled(value); // over its neighbours
    if (isCrowded)
        Resize(size);
}

void TemplateConversant::Resize(float newSize) {
    size = newSize;
    const bool isSpeaking = size == activatedSize;
    constexpr float narrowestNamed = 110.0f; // names would break within their words
    const float width = std::min(size, widest);
    const bool isNamed =
        (isSpeaking || isPointedAt || !isCrowded) && std::min(activatedSize, widest) >= narrowestNamed;
    speakerMark->SetActive(isSpeaking);
    names->SetActive(isNamed);
    const AnimationSettings& settings = size > 0.0f ? showSettings : hideSettings;
    const float height = width > 0.0f && isNamed ? width + HeightOfNames(width) : width;
    // It unfolds and folds at its full width: in a narrower one the name would break.
    RectTransform& card = RectTransform::Of(Object());
    if (card.PreferredSize().y <= 0.0f)
        card.SetPreferredSize({width, 0.0f});
    Tween::PreferredSize(&card, {size > 0.0f ? width : card.PreferredSize().x, height}, settings);
    Tween::Fade(canvasGroup, size > 0.0f ? 1.0f : 0.0f, settings);
}

// Long names take several lines.
float TemplateConversant::HeightOfNames(float cardWidth) const {
    constexpr float margin = 8.0f;
    constexpr float minimum = 66.0f;
    const float width = cardWidth - 2.0f * margin;
    const bool hasTitle = tooltipSubtitle->Object().IsActive();
    const float height =
        tooltipTitle->HeightFor(width) + (hasTitle ? tooltipSubtitle->HeightFor(width) : 0.0f);
    return std::max(height + 2.0f * margin, minimum);
}

void TemplateConversant::OnClick() {
    if (!currentCharacterData || currentCharacterData->characterProperties.noCodexEntry)
        return;
    if (const std::string& name = currentCharacterData->CharacterName(); CodexPanel::CanOpen(name))
        Panels::Instance()->CodexPanel()->GoToCodexEntryByTitle(name);
}

void TemplateConversant::OnPointerEnter(const PointerEvent&) {
    SetPointedAt(true);
}

void TemplateConversant::OnPointerExit(const PointerEvent&) {
    SetPointedAt(false);
}

void TemplateConversant::OnSelect() {
    if (GameManager::IsCurrentInputGamepad())
        SetPointedAt(true);
}

void TemplateConversant::OnDeselect() {
    if (GameManager::IsCurrentInputGamepad())
        SetPointedAt(false);
}
