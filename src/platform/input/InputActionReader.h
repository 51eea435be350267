#pragma once

#include <nlohmann/json_fwd.hpp>

#include <memory>
#include <string_view>

class InputAction;
class InputActionMap;
class InputActionSet;

// Reads an action set from its text, which is JSON:
//
//   {"name": "Controls",
//    "schemes": [{"name": "Pen", "group": "Pen", "required": ["pen"], "optional": ["touch"]}],
//    "maps": [{"name": "Page", "id": "…", "actions": [
//      {"name": "Turn", "id": "…", "kind": "button", "interaction": "hold", "seconds": 0.2, "bindings": [
//        {"id": "…", "groups": ["Pen"], "control": "pen/press"}]}]}]}
//
// A binding has a control, or up, down, left and right.
class InputActionReader {
public:
    // Throws where the text is none.
    static void Read(std::string_view text, InputActionSet& set);

private:
    static std::unique_ptr<InputActionMap> ReadMap(const nlohmann::json& from);
    static std::unique_ptr<InputAction> ReadAction(const nlohmann::json& from, const InputActionMap& map);
};
