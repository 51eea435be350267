#pragma once

#include "platform/input/InputAction.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Actions that are switched on and off together.
class InputActionMap {
public:
    const std::string& Name() const { return name; }
    const std::string& Id() const { return id; }
    const std::vector<std::unique_ptr<InputAction>>& Actions() const { return actions; }
    // By name or id; a missing one is an error.
    InputAction& Action(std::string_view nameOrId) const;

    void Enable();
    void Disable();
    bool IsEnabled() const { return isEnabled; }

private:
    friend class InputActionReader;

    std::string name;
    std::string id;
    std::vector<std::unique_ptr<InputAction>> actions;
    bool isEnabled = false;
};

// A way to play: the devices that belong together.
struct ControlScheme {
    struct Device {
        DeviceKind kind;
        bool isRequired;
    };
    std::string name;
    std::string group; // of the bindings
    std::vector<Device> devices;

    bool Has(DeviceKind device) const;
};

// A set of action maps and schemes, read from text. Every instance listens by itself, to the maps that it has
// enabled.
class InputActionSet {
public:
    // Throws with the place in the text where it isn't one.
    explicit InputActionSet(std::string_view text);
    ~InputActionSet();
    InputActionSet(const InputActionSet&) = delete;
    InputActionSet& operator=(const InputActionSet&) = delete;

    const std::string& Name() const { return name; }
    const std::vector<std::unique_ptr<InputActionMap>>& Maps() const { return maps; }
    const std::vector<ControlScheme>& Schemes() const { return schemes; }
    InputActionMap& Map(std::string_view nameOrId) const; // a missing one is an error

    void Enable();
    void Disable();

    // Only bindings of this group are heard; an empty one lifts it.
    void SetBindingMask(std::string group);
    const std::string& BindingMask() const { return bindingMask; }

private:
    friend class InputActionReader;

    std::string name;
    std::vector<std::unique_ptr<InputActionMap>> maps;
    std::vector<ControlScheme> schemes;
    std::string bindingMask;
};
