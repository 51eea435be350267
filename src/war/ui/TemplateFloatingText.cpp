#include "war/ui/TemplateFloatingText.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "war/ui/WarFloatingTextPanel.h"
#include "war/units/WarToken.h"

#include <glm/common.hpp>

static const ComponentClass<TemplateFloatingText> registration("TemplateFloatingText");

namespace {

constexpr float startY = 0.025f;
constexpr float secondsTogether = 0.4f; // texts that begin within them stand above each other

} // namespace

void TemplateFloatingText::Describe(Description<TemplateFloatingText>& description) {
    description.Field("canvasGroup", &TemplateFloatingText::canvasGroup)
        .Field("text", &TemplateFloatingText::text)
        .Field("iconContainer", &TemplateFloatingText::iconContainer)
        .Field("animationSettings", &TemplateFloatingText::animationSettings)
        .Field("targetY", &TemplateFloatingText::targetY);
}

void TemplateFloatingText::Setup(const Ref<WarToken>& unit, const std::string& words, const Color& color,
                                 bool hasIcon, int countBelow) {
    currentToken = unit;
    elapsed = 0.0f;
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

std::optional<glm::vec3> TemplateFloatingText::PlaceOnMap() const {
    const std::optional<glm::vec3> place = PlaceOf(currentToken);
    const float height = glm::mix(startY, targetY, glm::min(elapsed / animationSettings.duration, 1.0f));
    return place ? std::optional(*place + glm::vec3(0.0f, height, 0.0f)) : std::nullopt;
}
