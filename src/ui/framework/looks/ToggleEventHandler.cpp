#include "ui/framework/looks/ToggleEventHandler.h"

#include "platform/scene/Description.h"

static const ComponentClass<ToggleEventHandler> registration;

void ToggleEventHandler::Describe(Description<ToggleEventHandler>& description) {
    description.Operations<&ToggleEventHandler::OnValueChanged>()
        .Events<&ToggleEventHandler::onToggleOn, &ToggleEventHandler::onToggleOff>();
}

void ToggleEventHandler::OnValueChanged(bool state) {
    (state ? onToggleOn : onToggleOff).Raise();
}
