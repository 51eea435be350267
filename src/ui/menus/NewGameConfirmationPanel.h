#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PopupPanel.h"

#include <string>

class Button;
class InputField;
class RectTransform;
class Text;

// Asks for the name of a new campaign, begins it and leads on to the story selection.
class NewGameConfirmationPanel : public PopupPanel {
public:
    static void Describe(Description<NewGameConfirmationPanel>& description);

    // Back to the main menu.
    void OnCloseButtonClick() override;
    int FocusPriority() const override { return 10; }

protected:
    void OnCreated() override;
    void Move(bool isIn) override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnInputFieldValueChanged(const std::string& text);
    void OnNameWritten(const std::string& text);
    void OnDoneButtonClick();
    Sequence CreateCampaign();

    Ref<InputField> nameInputField;
    Ref<Text> errorText;
    Ref<Button> doneButton;
    Ref<RectTransform> panelRect;
};
