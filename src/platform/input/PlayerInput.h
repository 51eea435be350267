#pragma once

#include "platform/input/InputActionSet.h"
#include "platform/scene/Component.h"

#include <memory>
#include <string>

// Knows by which scheme the player plays: the one switched to, or that of the device used last.
//
// While it is deactivated, or switched off, the interface gets no pointer and no navigation.
class PlayerInput : public Component {
public:
    static void Describe(Description<PlayerInput>& description);

    void SetActions(std::unique_ptr<InputActionSet> newActions);

    const std::string& CurrentScheme() const { return currentScheme; }
    // Taken as it is, also when the set has no such scheme.
    void SwitchScheme(const std::string& scheme);

    void ActivateInput();
    void DeactivateInput();
    bool IsInputActive() const { return isInputActive; }

    // Whether the interface is to be fed: false while a player input of the scene is deactivated.
    static bool IsInterfaceFed();

protected:
    void OnCreated() override;

private:
    void OnDeviceUsed(DeviceKind device);

    std::unique_ptr<InputActionSet> actions;
    std::string currentScheme;
    bool isInputActive = true;
};
