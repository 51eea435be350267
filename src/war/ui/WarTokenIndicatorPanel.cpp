#include "war/ui/WarTokenIndicatorPanel.h"

#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"
#include "war/units/WarToken.h"

static const ComponentClass<WarTokenIndicatorPanel> registration;
static const PanelClass<WarTokenIndicatorPanel> slot;

void WarTokenIndicatorPanel::Describe(Description<WarTokenIndicatorPanel>& description) {
    using Self = WarTokenIndicatorPanel;
    description.Fields<&Self::panelRect, &Self::canvasGroup, &Self::offset, &Self::diameter,
                       &Self::animationSettings>();
}

void WarTokenIndicatorPanel::Setup(const Ref<WarToken>& unit) {
    currentWarToken = unit;
    Show();
}

void WarTokenIndicatorPanel::Show() {
    Tween::Scale(panelRect, glm::vec3(1.0f), animationSettings);
    Tween::Fade(canvasGroup, 1.0f, animationSettings);
}

void WarTokenIndicatorPanel::Hide() {
    Tween::Scale(panelRect, glm::vec3(0.0f), animationSettings);
    Tween::Fade(canvasGroup, 0.0f, animationSettings);
}

void WarTokenIndicatorPanel::OnLateFrame() {
    const Camera* camera = Camera::Main();
    const RectTransform* screen = panelRect->ParentRect();
    if (camera && screen && currentWarToken)
        panelRect->SetSizeDelta(glm::vec2(diameter * screen->Height() / (2.0f * camera->OrthographicSize())));
}

std::optional<glm::vec3> WarTokenIndicatorPanel::PlaceOnMap() const {
    const std::optional<glm::vec3> place = PlaceOf(currentWarToken);
    return place ? std::optional(*place + glm::vec3(offset, 0.0f)) : std::nullopt;
}
