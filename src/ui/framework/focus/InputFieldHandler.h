#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelButtons.h"

class Button;
class InputField;

// Lets a gamepad enter the text field beside it through a button, and leave it with Cancel.
class InputFieldHandler : public Component {
public:
    static void Describe(Description<InputFieldHandler>& description);

    // Entered through the button and not left before this frame: the press that leaves the field must not
    // close its panel too.
    bool IsFocusingInputField() const;

protected:
    void OnCreated() override;

private:
    void OnFocusButtonClick();
    void OnCancel();

    Ref<Button> inputFieldFocusButton;
    Ref<InputField> inputField;
    bool isFocusingInputField = false;
    long long leftInFrame = -1;
    PanelButtons buttons;
};
