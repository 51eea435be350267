#include "platform/ui/Toggle.h"

#include "platform/scene/Description.h"
#include "platform/ui/ToggleGroup.h"

static const ComponentClass<Toggle> registration;

void Toggle::Describe(Description<Toggle>& description) {
    using Self = Toggle;
    description.Inherits<Selectable>()
        .Fields<&Self::value, &Self::group, &Self::mark>()
        .Operations<&Self::SetValue>()
        .Events<&Self::onValueChanged>();
}

void Toggle::OnCreated() {
    Selectable::OnCreated();
    if (group)
        group->Join(*this);
    Store(value);
}

void Toggle::SetValue(bool newValue) {
    if (value == newValue || (!newValue && group && !group->AllowsNone()))
        return;
    Store(newValue);
    if (newValue && group)
        group->SwitchOthersOff(this);
    // One of the others may have answered by changing this one again.
    if (value == newValue)
        onValueChanged.Raise(newValue);
}

void Toggle::SetValueSilently(bool newValue) {
    Store(newValue);
    if (newValue && group)
        group->SwitchOthersOff(this, true);
}

void Toggle::Store(bool newValue) {
    value = newValue;
    if (mark)
        mark->SetActive(value);
}

void Toggle::OnPointerClick(const PointerEvent& event) {
    if (event.button == PointerButton::Left)
        OnSubmit();
}

void Toggle::OnSubmit() {
    if (CanInteract())
        SetValue(!value);
}
