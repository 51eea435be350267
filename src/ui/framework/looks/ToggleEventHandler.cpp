#include "ui/framework/looks/ToggleEventHandler.h"

#include "platform/scene/Description.h"

static const ComponentClass<ToggleEventHandler> registration("ToggleEventHandler");

void ToggleEventHandler::Describe(Description<ToggleEventHandler>& description) {
    description.Operation("OnValueChanged", &ToggleEventHandler::OnValueChanged)
        .Event("onToggleOn", &ToggleEventHandler::onToggleOn)
        .Event("onToggleOff", &ToggleEventHandler::onToggleOff);
}

void ToggleEventHandler::OnValueChanged(bool state) {
    (state ? onToggleOn : onToggleOff).Raise();
}
