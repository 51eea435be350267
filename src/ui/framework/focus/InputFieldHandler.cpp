#include "ui/framework/focus/InputFieldHandler.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Selection.h"

static const ComponentClass<InputFieldHandler> registration("InputFieldHandler");

void InputFieldHandler::Describe(Description<InputFieldHandler>& description) {
    description.Field("inputFieldFocusButton", &InputFieldHandler::inputFieldFocusButton);
}

void InputFieldHandler::OnCreated() {
    inputField = Object().Get<InputField>();
    if (!inputField || !inputFieldFocusButton)
        return;
    inputFieldFocusButton->onClick.Add(this, &InputFieldHandler::OnFocusButtonClick);
    buttons.Hear(buttons.UI().Cancel(), this, &InputFieldHandler::OnCancel);
}

void InputFieldHandler::OnFocusButtonClick() {
    isFocusingInputField = true;
    inputField->Select();
    inputField->Activate();
}

bool InputFieldHandler::IsFocusingInputField() const {
    return isFocusingInputField || leftInFrame == Time::Frame();
}

void InputFieldHandler::OnCancel() {
    if (!isFocusingInputField || !inputFieldFocusButton)
        return;
    isFocusingInputField = false;
    leftInFrame = Time::Frame();
    Selection::Clear();
    Selection::Select(&inputFieldFocusButton->Object());
}
