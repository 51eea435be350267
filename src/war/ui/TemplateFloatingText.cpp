#include "war/ui/TemplateFloatingText.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "war/ui/WarBattlePanel.h"
#include "war/ui/WarFloatingTextPanel.h"
#include "war/units/WarToken.h"

#include <glm/common.hpp>

static const ComponentClass<TemplateFloatingText> registration;

namespace {

constexpr float startY = 0.025f;
constexpr float secondsTogether = 0.4f; // texts that begin within them stand above each other

} // namespace

void TemplateFloatingText::Describe(Description<TemplateFloatingText>& description) {
    using Self = TemplateFloatingText;
    description.Fields<&Self::canvasGroup, &Self::text, &Self::iconContainer, &Self::animationSettings,
                       &Self::targetY>();
}

void TemplateFloatingText::Setup(const Ref<WarToken>& unit, const std::string& words, const Color& color,
                                 bool hasIcon, int textsBelow) {
    currentToken = unit;
    elapsed = 0.0f;
    countBelow = textsBelow;
    heightOfCard.reset();
    text->SetText(words);
    text->SetColor(color);
    iconContainer->SetActive(hasIcon);
    RectTransform& rect = RectTransform::Of(Object());
    rect.SetPivot({rect.Pivot().x, static_cast<float>(-countBelow)});
    const float duration = animationSettings.duration;
    canvasGroup->SetOpacity(1.0f);
    Tween::Fade(canvasGroup, 0.0f, {duration * 0.25f, duration * 0.5f, animationSettings.easeType});
}

bool TemplateFloatingText::HasJustBegunOver(const Ref<WarToken>& unit) const {
    return currentToken == unit && elapsed < secondsTogether;
}

void TemplateFloatingText::OnFrame() {
    elapsed += static_cast<float>(Time::DeltaSeconds());
    if (elapsed >= animationSettings.duration)
        Panels::Instance()->WarFloatingTextPanel()->RemoveFloatingText(this);
}

float TemplateFloatingText::Height() const {
    return glm::mix(startY, targetY, glm::min(elapsed / animationSettings.duration, 1.0f));
}

std::optional<float> TemplateFloatingText::FindCardInWay() const {
    const Ref<WarBattlePanel> cards = Panels::Instance()->WarBattlePanel();
    const Camera* camera = Camera::Main();
    if (!cards || !camera || !currentToken)
        return std::nullopt;
    const glm::vec3 unit = currentToken->Transform().Position();
    const Rectangle size = RectTransform::Of(Object()).WorldArea();
    const glm::vec2 low = glm::vec2(camera->ToScreen(unit + glm::vec3(0.0f, Height(), 0.0f))) +
                          glm::vec2(-0.5f * size.Width(), static_cast<float>(countBelow) * size.Height());
    const std::optional<float> edge = cards->EdgeIn({low, low + size.high - size.low});
    if (!edge)
        return std::nullopt;
    const float unitsPerPixel = 2.0f * camera->OrthographicSize() / static_cast<float>(Screen::Size().y);
    return (*edge - camera->ToScreen(unit).y) * unitsPerPixel;
}

// The first is the nearest to the card, and the others hang below.
void TemplateFloatingText::OnLateFrame() {
    if (heightOfCard)
        return;
    heightOfCard = FindCardInWay();
    if (heightOfCard)
        RectTransform::Of(Object()).SetPivot({0.5f, static_cast<float>(1 + countBelow)});
}

std::optional<glm::vec3> TemplateFloatingText::PlaceOnMap() const {
    const std::optional<glm::vec3> place = PlaceOf(currentToken);
    if (!place)
        return std::nullopt;
    return *place + (heightOfCard ? Camera::Main()->Transform().Up() * *heightOfCard
                                  : glm::vec3(0.0f, Height(), 0.0f));
}
