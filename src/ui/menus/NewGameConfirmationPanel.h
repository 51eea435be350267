#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/PanelInterfaces.h"

#include <string>

class Button;
class CanvasGroup;
class InputField;
class RectTransform;
class Text;

// Asks for the name of a new campaign, begins it and leads on to the story selection.
class NewGameConfirmationPanel : public Component, public IUIPanel, public IFocusablePanel {
public:
    static void Describe(Description<NewGameConfirmationPanel>& description);

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

protected:
    void OnCreated() override;

private:
    void OnInputFieldValueChanged(const std::string& text);
    void OnNameWritten(const std::string& text);
    void OnBackButtonClick();
    void OnDoneButtonClick();
    Sequence BeginTyping();
    Sequence CreateCampaign();

    Ref<InputField> nameInputField;
    Ref<Text> errorText;
    Ref<Button> doneButton;
    Ref<RectTransform> panelRect;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;
    bool isShowing = false;
};
