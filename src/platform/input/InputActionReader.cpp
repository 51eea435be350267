#include "platform/input/InputActionReader.h"

#include "platform/input/InputActionSet.h"

#include <nlohmann/json.hpp>

#include <stdexcept>
#include <string>

using Json = nlohmann::json;

template <typename Value, std::size_t count>
static Value ReadName(const Json& from, const char* key, const std::pair<const char*, Value> (&names)[count],
                      Value otherwise) {
    if (!from.contains(key))
        return otherwise;
    const std::string text = from.at(key);
    for (const auto& [name, value] : names)
        if (text == name)
            return value;
    throw std::runtime_error("Input actions: expected another " + std::string(key) + " than \"" + text +
                             "\"");
}

static DeviceKind ReadDevice(const std::string& name) {
    constexpr std::pair<const char*, DeviceKind> names[] = {{"keyboard", DeviceKind::Keyboard},
                                                            {"mouse", DeviceKind::Mouse},
                                                            {"touch", DeviceKind::Touch},
                                                            {"pen", DeviceKind::Pen},
                                                            {"gamepad", DeviceKind::Gamepad}};
    return ReadName(Json{{"device", name}}, "device", names, DeviceKind::Keyboard);
}

static Interaction ReadInteraction(const Json& from) {
    constexpr std::pair<const char*, Interaction> names[] = {
        {"press", Interaction::Press}, {"hold", Interaction::Hold}, {"tap", Interaction::Tap}};
    return ReadName(from, "interaction", names, Interaction::None);
}

static ActionKind ReadKind(const Json& from) {
    constexpr std::pair<const char*, ActionKind> names[] = {{"value", ActionKind::Value},
                                                            {"button", ActionKind::Button},
                                                            {"passThrough", ActionKind::PassThrough}};
    return ReadName(from, "kind", names, ActionKind::Button);
}

static Control ReadControl(const Json& from, const char* key) {
    const std::string name = from.at(key);
    const Control control = FindControl(name);
    if (control == Control::None)
        throw std::runtime_error("Input actions: there is no control \"" + name + "\"");
    return control;
}

static InputBinding ReadBinding(const Json& from) {
    InputBinding binding;
    binding.id = from.at("id");
    binding.groups = from.at("groups").get<std::vector<std::string>>();
    binding.hasDeadZone = from.value("deadZone", false);
    binding.interaction = ReadInteraction(from);
    if (from.contains("control")) {
        binding.control = ReadControl(from, "control");
        return binding;
    }
    for (const auto& [key, side] : {std::pair{"up", &binding.up}, {"down", &binding.down}})
        *side = ReadControl(from, key);
    for (const auto& [key, side] : {std::pair{"left", &binding.left}, {"right", &binding.right}})
        *side = from.contains(key) ? ReadControl(from, key) : Control::None;
    return binding;
}

static ControlScheme ReadScheme(const Json& from) {
    ControlScheme scheme{from.at("name"), from.at("group"), {}};
    for (const auto& [key, isRequired] : {std::pair{"required", true}, {"optional", false}})
        for (const Json& device : from.value(key, Json::array()))
            scheme.devices.push_back({ReadDevice(device), isRequired});
    return scheme;
}

std::unique_ptr<InputAction> InputActionReader::ReadAction(const Json& from, const InputActionMap& map) {
    auto action = std::make_unique<InputAction>();
    action->map = &map;
    action->name = from.at("name");
    action->id = from.at("id");
    action->kind = ReadKind(from);
    action->interaction = ReadInteraction(from);
    action->seconds = from.value("seconds", 0.0);
    action->hasDeadZone = from.value("deadZone", false);
    action->readsInitialState = from.value("initialState", false);
    for (const Json& binding : from.at("bindings"))
        action->bindings.push_back(ReadBinding(binding));
    return action;
}

std::unique_ptr<InputActionMap> InputActionReader::ReadMap(const Json& from) {
    auto map = std::make_unique<InputActionMap>();
    map->name = from.at("name");
    map->id = from.at("id");
    for (const Json& action : from.at("actions"))
        map->actions.push_back(ReadAction(action, *map));
    return map;
}

void InputActionReader::Read(std::string_view text, InputActionSet& set) {
    const Json root = Json::parse(text);
    set.name = root.at("name");
    for (const Json& scheme : root.at("schemes"))
        set.schemes.push_back(ReadScheme(scheme));
    for (const Json& map : root.at("maps"))
        set.maps.push_back(ReadMap(map));
}
