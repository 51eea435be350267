#include "ui/screens/TemplateGamepadMenuButton.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

static const ComponentClass<TemplateGamepadMenuButton> registration;

void TemplateGamepadMenuButton::Describe(Description<TemplateGamepadMenuButton>& description) {
    using Self = TemplateGamepadMenuButton;
    description.Fields<&Self::button, &Self::buttonImage, &Self::tooltipText, &Self::canvasGroup,
                       &Self::layoutElement, &Self::animationSettings, &Self::minSize, &Self::maxSize>();
}

void TemplateGamepadMenuButton::Setup(int index, const AssetPath& icon, const std::string& name,
                                      bool isUsable, const std::function<void()>& onClick) {
    currentIndex = index;
    buttonImage->SetPicturePath(icon);
    tooltipText->SetText(name);
    canvasGroup->SetOpacity(isUsable ? 1.0f : 0.25f);
    layoutElement->SetPreferredSize(glm::vec2(minSize));
    if (isUsable)
        button->onClick.Add(this, onClick);
}

void TemplateGamepadMenuButton::OnSelect() {
    Tween::PreferredSize(layoutElement, glm::vec2(maxSize), animationSettings);
    onGamepadMenuButtonSelected.Raise(currentIndex);
}

void TemplateGamepadMenuButton::OnDeselect() {
    Tween::PreferredSize(layoutElement, glm::vec2(minSize), animationSettings);
}
