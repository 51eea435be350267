#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/ui/PointerHandlers.h"

#include <functional>
#include <string>

class Button;
class CanvasGroup;
class Image;
class RectTransform;
class Text;
struct AssetPath;

// A button of the gamepad's menu. The selected one is larger.
class TemplateGamepadMenuButton : public Component, public SelectionHandler {
public:
    static void Describe(Description<TemplateGamepadMenuButton>& description);

    // One that can't be used is seen, but does nothing.
    void Setup(int index, const AssetPath& icon, const std::string& name, bool isUsable,
               const std::function<void()>& onClick);
    const Ref<Button>& GetButton() const { return button; }

    void OnSelect() override;
    void OnDeselect() override;

    Event<int> onGamepadMenuButtonSelected;

private:
    Ref<Button> button;
    Ref<Image> buttonImage;
    Ref<Text> tooltipText;
    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> layoutElement;
    AnimationSettings animationSettings;
    float minSize = 96.0f;
    float maxSize = 128.0f;

    int currentIndex = 0;
};
