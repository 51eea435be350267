#pragma once

#include "core/GameManager.h"
#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class Button;
class CanvasGroup;
class Graphic;
class Image;
class RectTransform;
class TemplateWarTokenUnitStats;
class Text;
class WarToken;

// The card of the selected unit: what its type is for, and its usual values.
//
// With a mouse nothing has to be pressed to drop the selection; others have a button for it.
class WarTokenSelectionPanel : public Component {
public:
    static void Describe(Description<WarTokenSelectionPanel>& description);

    void Setup(); // nothing is selected
    void Setup(const Ref<WarToken>& unit);
    void Show();
    void Hide();
    bool IsShowing() const { return isShowing; }

    // Wired to the buttons.
    void OnCancelActionButtonClick();
    void OnFortifyButtonClick();

protected:
    void OnCreated() override;

private:
    void OnInputTypeChanged(GameManager::InputType type);
    void SetSelected(bool isAnySelected);
    void Slide(bool isIn);

    Ref<RectTransform> container;
    Ref<CanvasGroup> containerCanvasGroup;
    Ref<SceneObject> cancelButton;
    Ref<CanvasGroup> cancelButtonCanvasGroup;
    Ref<Button> fortifyButton;
    Ref<Text> unitName;
    Ref<Image> unitIcon;
    Ref<Text> unitDescription;
    Ref<TemplateWarTokenUnitStats> unitStats;
    Ref<CanvasGroup> unitStatsCanvasGroup;
    Ref<Graphic> unitNameBackground;
    Color defaultBackground;
    Color unselectedBackground;
    float shownX = 90.0f;
    float hiddenX = -368.0f;
    AnimationSettings animationSettings;

    bool isShowing = false;
};
