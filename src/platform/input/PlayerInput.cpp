#include "platform/input/PlayerInput.h"

#include "platform/input/Input.h"
#include "platform/scene/Description.h"

#include <algorithm>

static const ComponentClass<PlayerInput> registration;

static std::vector<PlayerInput*>& All() {
    static std::vector<PlayerInput*> all;
    return all;
}

void PlayerInput::Describe(Description<PlayerInput>&) {}

void PlayerInput::OnCreated() {
    All().push_back(this);
    Input::OnDeviceUsed().Add(this, &PlayerInput::OnDeviceUsed);
}

void PlayerInput::OnDestroyed() {
    std::erase(All(), this);
}

bool PlayerInput::IsInterfaceFed() {
    return std::all_of(All().begin(), All().end(), [](const PlayerInput* input) {
        return input->isInputActive && input->isFeedWanted && input->IsOn();
    });
}

static bool IsPlayable(const ControlScheme& scheme) {
    return std::all_of(scheme.devices.begin(), scheme.devices.end(), [](const ControlScheme::Device& device) {
        return !device.isRequired || Input::IsPresent(device.kind);
    });
}

void PlayerInput::SetSchemes(std::vector<ControlScheme> newSchemes) {
    schemes = std::move(newSchemes);
    const auto first = std::find_if(schemes.begin(), schemes.end(), &IsPlayable);
    if (currentScheme.empty() && first != schemes.end())
        currentScheme = first->name;
}

void PlayerInput::OnDeviceUsed(DeviceKind device) {
    const auto current = std::find_if(schemes.begin(), schemes.end(), [this](const ControlScheme& scheme) {
        return scheme.name == currentScheme;
    });
    if (!isInputActive || !IsOn() || (current != schemes.end() && current->Has(device)))
        return;
    for (const ControlScheme& scheme : schemes)
        if (scheme.Has(device) && IsPlayable(scheme)) {
            currentScheme = scheme.name;
            return;
        }
}
