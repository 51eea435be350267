#pragma once

#include "platform/scene/Component.h"

#include <memory>

class Button;
class InputField;
class VelmarchControls;

// Lets a gamepad enter the text field beside it through a button, and leave it with Cancel.
class InputFieldHandler : public Component {
public:
    static void Describe(Description<InputFieldHandler>& description);
    InputFieldHandler();
    ~InputFieldHandler() override;

    // Entered through the button and not left yet.
    bool IsFocusingInputField() const { return isFocusingInputField; }

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnFocusButtonClick();
    void OnCancel();

    Ref<Button> inputFieldFocusButton;
    Ref<InputField> inputField;
    bool isFocusingInputField = false;
    std::unique_ptr<VelmarchControls> controls;
};
