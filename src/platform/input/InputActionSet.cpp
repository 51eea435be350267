#include "platform/input/InputActionSet.h"

#include "platform/input/InputActionReader.h"
#include "platform/input/InputDispatcher.h"

#include <algorithm>
#include <stdexcept>

template <typename Items>
static auto* FindNamed(const Items& items, std::string_view nameOrId) {
    const auto found = std::find_if(items.begin(), items.end(), [nameOrId](const auto& item) {
        return item->Name() == nameOrId || item->Id() == nameOrId;
    });
    return found == items.end() ? nullptr : found->get();
}

InputAction& InputActionMap::Action(std::string_view nameOrId) const {
    if (InputAction* found = FindNamed(actions, nameOrId))
        return *found;
    throw std::runtime_error("The input map " + name + " has no action " + std::string(nameOrId));
}

void InputActionMap::Enable() {
    if (isEnabled)
        return;
    isEnabled = true;
    for (const auto& action : actions)
        action->Wake();
}

void InputActionMap::Disable() {
    if (!isEnabled)
        return;
    isEnabled = false;
    for (const auto& action : actions)
        if (action->Sleep())
            InputDispatcher::Cancel(*action);
}

bool ControlScheme::Has(DeviceKind device) const {
    return std::any_of(devices.begin(), devices.end(),
                       [device](const Device& own) { return own.kind == device; });
}

InputActionSet::InputActionSet(std::string_view text) {
    InputActionReader::Read(text, *this);
    InputDispatcher::Add(this);
}

InputActionSet::~InputActionSet() {
    InputDispatcher::Remove(this);
}

InputActionMap& InputActionSet::Map(std::string_view nameOrId) const {
    if (InputActionMap* found = FindNamed(maps, nameOrId))
        return *found;
    throw std::runtime_error(name + " has no map " + std::string(nameOrId));
}

void InputActionSet::Enable() {
    for (const auto& map : maps)
        map->Enable();
}

void InputActionSet::Disable() {
    for (const auto& map : maps)
        map->Disable();
}

void InputActionSet::SetBindingMask(std::string group) {
    bindingMask = std::move(group);
}
