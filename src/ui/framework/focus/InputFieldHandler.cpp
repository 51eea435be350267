#include "ui/framework/focus/InputFieldHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"

static const ComponentClass<InputFieldHandler> registration;

void InputFieldHandler::Describe(Description<InputFieldHandler>& description) {
    description.Fields<&InputFieldHandler::inputFieldFocusButton>();
}

void InputFieldHandler::OnCreated() {
    inputField = Object().Get<InputField>();
    if (!inputField || !inputFieldFocusButton)
        return;
    inputFieldFocusButton->onClick.Add(this, [this] { inputField->Activate(); });
    inputField->onEndEdit.Add(this, &InputFieldHandler::OnEndEdit);
}

// The pad leads nowhere from the field itself.
void InputFieldHandler::OnEndEdit() {
    if (inputField->IsSelected())
        inputFieldFocusButton->Select();
}
