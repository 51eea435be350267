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

    // Entered through the button and not left before this frame: the press that leaves the field must not
    // close its panel too.
    bool IsFocusingInputField() const;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnFocusButtonClick();
    void OnCancel();

    Ref<Button> inputFieldFocusButton;
    Ref<InputField> inputField;
    bool isFocusingInputField = false;
    long long leftInFrame = -1;
    std::unique_ptr<VelmarchControls> controls;
};
