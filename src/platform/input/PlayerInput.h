#pragma once

#include "platform/input/InputActionSet.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

// Knows by which scheme the player plays: the one switched to, or that of the device used last.
//
// While it is deactivated or switched off, it follows no device, and the interface gets no pointer and no
// navigation.
class PlayerInput : public Component {
public:
    static void Describe(Description<PlayerInput>& description);

    // Begins with the first scheme for which all devices are there, unless one was switched to before.
    void SetSchemes(std::vector<ControlScheme> newSchemes);

    const std::string& CurrentScheme() const { return currentScheme; }
    // Taken as it is, also when there is no such scheme.
    void SwitchScheme(const std::string& scheme) { currentScheme = scheme; }

    void ActivateInput() { isInputActive = true; }
    void DeactivateInput() { isInputActive = false; }

    // Off while nobody can see what a press would do. The devices are followed all the same.
    void FeedInterface(bool isWanted) { isFeedWanted = isWanted; }
    static bool IsInterfaceFed();

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnDeviceUsed(DeviceKind device);

    std::vector<ControlScheme> schemes;
    std::string currentScheme;
    bool isInputActive = true;
    bool isFeedWanted = true;
};
