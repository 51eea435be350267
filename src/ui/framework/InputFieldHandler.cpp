#include "ui/framework/InputFieldHandler.h"

#include "core/input/VelmarchControls.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Selection.h"

static const ComponentClass<InputFieldHandler> registration("InputFieldHandler");

InputFieldHandler::InputFieldHandler() = default;
InputFieldHandler::~InputFieldHandler() = default;

void InputFieldHandler::Describe(Description<InputFieldHandler>& description) {
    description.Field("inputFieldFocusButton", &InputFieldHandler::inputFieldFocusButton);
}

void InputFieldHandler::OnCreated() {
    inputField = Object().Get<InputField>();
    if (!inputField || !inputFieldFocusButton)
        return;
    inputFieldFocusButton->onClick.Add(this, &InputFieldHandler::OnFocusButtonClick);
    controls = std::make_unique<VelmarchControls>();
    controls->UI().Cancel().Performed().Add(this, &InputFieldHandler::OnCancel);
    controls->UI().Enable();
}

void InputFieldHandler::OnDestroyed() {
    controls.reset();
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
