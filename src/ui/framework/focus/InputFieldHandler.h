#pragma once

#include "platform/scene/Component.h"

class Button;
class InputField;

// Lets a gamepad enter the text field beside it through a button, to which it comes back.
class InputFieldHandler : public Component {
public:
    static void Describe(Description<InputFieldHandler>& description);

protected:
    void OnCreated() override;

private:
    void OnEndEdit();

    Ref<Button> inputFieldFocusButton;
    Ref<InputField> inputField;
};
