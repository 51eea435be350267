#include "core/VelmarchControls.h"

// The identifiers stay as they are once chosen: players' own bindings would name them.
static constexpr const char* text = R"(
{"name": "Velmarch Controls",
"schemes": [
  {"name": "Keyboard&Mouse", "group": "Keyboard&Mouse", "required": ["keyboard", "mouse"]},
  {"name": "Gamepad", "group": "Gamepad", "optional": ["gamepad"]},
  {"name": "Touch", "group": "Touch", "required": ["touch"], "optional": ["pen"]}],
"maps": [
{"name": "Map", "id": "ab478f3e", "actions": [
  {"name": "Move", "id": "158af4c9", "kind": "value", "initialState": true, "deadZone": true, "bindings": [
    {"id": "1d09be9a", "groups": ["Keyboard&Mouse"], "up": "keyboard/w", "down": "keyboard/s", "left": "keyboard/a", "right": "keyboard/d"},
    {"id": "6baa6a09", "groups": ["Gamepad"], "control": "gamepad/rightStick"}]},
  {"name": "TokenCycleForward", "id": "81c195b8", "bindings": [
    {"id": "143c9240", "groups": ["Gamepad"], "control": "gamepad/rightShoulder"}]},
  {"name": "TokenCycleBackward", "id": "4254c33e", "bindings": [
    {"id": "58894441", "groups": ["Gamepad"], "control": "gamepad/leftShoulder"}]},
  {"name": "Drag", "id": "288ea26f", "interaction": "hold", "seconds": 0.15, "bindings": [
    {"id": "ff74db20", "groups": ["Keyboard&Mouse"], "control": "mouse/left"},
    {"id": "4571dd50", "groups": ["Touch", ""], "control": "pointer/press"}]},
  {"name": "Tap", "id": "b31d961e", "interaction": "tap", "seconds": 0.145, "bindings": [
    {"id": "2c29f1b6", "groups": ["Keyboard&Mouse"], "control": "mouse/left"},
    {"id": "ff31bca5", "groups": ["Touch", ""], "control": "pointer/press"}]}]},
{"name": "UI", "id": "9d578751", "actions": [
  {"name": "Navigate", "id": "271de704", "kind": "passThrough", "bindings": [
    {"id": "fc824b61", "groups": ["Gamepad"], "up": "gamepad/leftStick/up", "down": "gamepad/leftStick/down", "left": "gamepad/leftStick/left", "right": "gamepad/leftStick/right", "deadZone": true},
    {"id": "7dc46c31", "groups": ["Gamepad"], "control": "gamepad/directionPad"}]},
  {"name": "Submit", "id": "c5cf6a5b", "bindings": [
    {"id": "5eb8d9fe", "groups": ["Keyboard&Mouse"], "control": "keyboard/enter"},
    {"id": "d76c143d", "groups": ["Gamepad"], "control": "gamepad/south"},
    {"id": "c8e96bb2", "groups": ["Touch", ""], "control": "pointer/submit"}]},
  {"name": "Cancel", "id": "c141bc1c", "bindings": [
    {"id": "5528fb7c", "groups": ["Gamepad"], "control": "gamepad/east"}]},
  {"name": "Point", "id": "69f7188c", "kind": "passThrough", "initialState": true, "bindings": [
    {"id": "cace97c3", "groups": ["Keyboard&Mouse"], "control": "mouse/position"},
    {"id": "30d7477e", "groups": ["Touch", ""], "control": "pointer/position"}]},
  {"name": "Click", "id": "99b26a70", "kind": "passThrough", "initialState": true, "bindings": [
    {"id": "659172cf", "groups": ["Keyboard&Mouse"], "control": "mouse/left"},
    {"id": "d247ea83", "groups": ["Touch", ""], "control": "pointer/press", "interaction": "press"}]},
  {"name": "ScrollWheel", "id": "4ad2e32e", "kind": "passThrough", "bindings": [
    {"id": "505a747c", "groups": ["Keyboard&Mouse"], "control": "mouse/scroll"}]},
  {"name": "MiddleClick", "id": "1f1ba811", "kind": "passThrough", "bindings": [
    {"id": "9d20be33", "groups": ["Keyboard&Mouse"], "control": "mouse/middle"}]},
  {"name": "RightClick", "id": "885862db", "kind": "passThrough", "bindings": [
    {"id": "fd4c22b0", "groups": ["Keyboard&Mouse"], "control": "mouse/right"}]},
  {"name": "GamepadMenu", "id": "e092729e", "bindings": [
    {"id": "9ed8cbac", "groups": ["Gamepad"], "control": "gamepad/rightStick/press"}]},
  {"name": "PanelFocusCycleForward", "id": "4b878179", "bindings": [
    {"id": "03399e6f", "groups": ["Gamepad"], "control": "gamepad/rightShoulder"}]},
  {"name": "PanelFocusCycleBackward", "id": "3d67a807", "bindings": [
    {"id": "cc2230e3", "groups": ["Gamepad"], "control": "gamepad/leftShoulder"}]},
  {"name": "Unminimize", "id": "0987ac3e", "bindings": [
    {"id": "d2b208cf", "groups": ["Gamepad"], "control": "gamepad/north"}]},
  {"name": "ContinueDialogue", "id": "3640a35b", "bindings": [
    {"id": "49710a08", "groups": ["Keyboard&Mouse"], "control": "keyboard/enter"},
    {"id": "afe316ad", "groups": ["Keyboard&Mouse"], "control": "keyboard/space"}]},
  {"name": "OpenHyperlinks", "id": "5d077362", "bindings": [
    {"id": "8b7557df", "groups": ["Gamepad"], "control": "gamepad/leftStick/press"}]},
  {"name": "FollowNotification", "id": "5be0c7d2", "bindings": [
    {"id": "e41f90a8", "groups": ["Gamepad"], "control": "gamepad/select"}]},
  {"name": "MapSwitch", "id": "06bb96a5", "bindings": [
    {"id": "29cb2e00", "groups": ["Gamepad"], "control": "gamepad/west"}]},
  {"name": "EscapeMenu", "id": "b2277d40", "bindings": [
    {"id": "457ea3ae", "groups": ["Keyboard&Mouse"], "control": "keyboard/escape"},
    {"id": "f0a7e9da", "groups": ["Gamepad"], "control": "gamepad/start"}]},
  {"name": "RotateCollectibleItem", "id": "c68372fe", "kind": "passThrough", "bindings": [
    {"id": "9c1c8007", "groups": ["Gamepad"], "control": "gamepad/leftStick", "deadZone": true}]},
  {"name": "ResponsesNavigate", "id": "945d4107", "kind": "passThrough", "bindings": [
    {"id": "239fe5c1", "groups": ["Keyboard&Mouse"], "up": "keyboard/upArrow", "down": "keyboard/downArrow"}]},
  {"name": "PanelContentCycleForward", "id": "9cfc3976", "bindings": [
    {"id": "c90993a0", "groups": ["Keyboard&Mouse"], "control": "keyboard/rightArrow"},
    {"id": "205c9a73", "groups": ["Keyboard&Mouse"], "control": "keyboard/d"},
    {"id": "c601eaaf", "groups": ["Gamepad"], "control": "gamepad/rightStick/right"}]},
  {"name": "PanelContentCycleBackward", "id": "6f2ab8c5", "bindings": [
    {"id": "76a5fb61", "groups": ["Keyboard&Mouse"], "control": "keyboard/leftArrow"},
    {"id": "25ccca13", "groups": ["Keyboard&Mouse"], "control": "keyboard/a"},
    {"id": "f671b88f", "groups": ["Gamepad"], "control": "gamepad/rightStick/left"}]},
  {"name": "WarAction", "id": "a4677e1f", "bindings": [
    {"id": "13bf4d47", "groups": ["Gamepad"], "control": "gamepad/west"}]},
  {"name": "WarEndTurn", "id": "9e157552", "bindings": [
    {"id": "5fa09b7d", "groups": ["Gamepad"], "control": "gamepad/north"}]},
  {"name": "WarCancelSelection", "id": "14abc63b", "bindings": [
    {"id": "f2cd431c", "groups": ["Gamepad", ""], "control": "gamepad/east"}]}]}]}
)";

VelmarchControls::VelmarchControls() : set(text), mapActions(set.Map("Map")), uiActions(set.Map("UI")) {}
