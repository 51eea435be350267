#include "platform/ui/ScreenKeyboard.h"

#include "platform/input/Input.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"

#include <SDL.h>

#include <string>
#include <utility>
#include <vector>

namespace {

// What the keys write: each layer in rows.
enum Layer { Small, Large, Signs };
constexpr const char* layers[][4] = {{"1234567890", "qwertyuiop", "asdfghjkl@", "zxcvbnm._-"},
                                     {"!\"#$%&/()=", "QWERTYUIOP", "ASDFGHJKL+", "ZXCVBNM,:?"},
                                     {"1234567890", "!\"#$%&/()=", "'`*^~|\\<>;", "[]{}+-_,:?"}};

Ref<SceneObject> keyboard;
Ref<InputField> writtenField;
Layer layer = Small;
bool isDeviceKeyboardOpen = false;

// The keys in rows; each is told apart by its place.
std::string Describe() {
    std::string xml = R"(<Object name="Screen Keyboard"><Canvas order="3000"/>
<Object name="Keys"><RectTransform anchor="bottom" position="0 24" fit="both"/><Sheet style="Sheet"/>
<ColumnLayout spacing="8" padding="24"/>)";
    const auto key = [&](const std::string& name, int width) {
        xml += "<Object name=\"" + name + "\"><RectTransform size=\"" + std::to_string(width) +
               " 64\"/><Sheet style=\"Key\"/><Button style=\"PlainControl\"/><Object name=\"Text\">"
               "<RectTransform anchor=\"fill\"/><Text style=\"KeyText\"/></Object></Object>";
    };
    for (int row = 0; row < 4; ++row) {
        xml += "<Object name=\"Row\"><RowLayout spacing=\"8\"/>";
        for (int column = 0; column < 10; ++column)
            key(std::to_string(row) + " " + std::to_string(column), 80);
        xml += "</Object>";
    }
    xml += "<Object name=\"Row\"><RowLayout spacing=\"8\"/>";
    key("Shift", 128);
    key("#+=", 128);
    key("Space", 248);
    key("Delete", 168);
    key("Done", 168);
    return xml + "</Object></Object></Object>";
}

// Of a key that is named by its row and column.
std::string CharacterOf(const std::string& key) {
    return std::string(1, layers[layer][key[0] - '0'][key[2] - '0']);
}

bool IsPlace(const std::string& key) {
    return key.size() == 3 && key[1] == ' ';
}

void ShowCharacters() {
    for (Text* text : keyboard->GetInChildren<Text>()) {
        const std::string& name = text->Object().Parent()->Name();
        text->SetText(IsPlace(name) ? CharacterOf(name) : name);
    }
}

void SwitchTo(Layer wanted) {
    layer = layer == wanted ? Small : wanted;
    ShowCharacters();
}

void PressKey(const std::string& name) {
    if (!writtenField)
        return;
    if (name == "Shift") {
        SwitchTo(Large);
    } else if (name == "#+=") {
        SwitchTo(Signs);
    } else if (name == "Delete") {
        writtenField->Press(InputField::Key::Backspace);
    } else if (name == "Done") {
        writtenField->Deactivate();
    } else if (name == "Space") {
        writtenField->Type(" ");
    } else {
        writtenField->Type(CharacterOf(name));
        if (layer == Large) // a name begins with one capital
            SwitchTo(Small);
    }
}

const FrameStep step(FramePhase::Pointer, "screen keyboard", [] {
    if (!Pointer::HoldsControl())
        ScreenKeyboard::CloseWhenLeft();
});

} // namespace

bool ScreenKeyboard::IsNeeded() {
    const DeviceKind device = Input::LastUsed();
    return device == DeviceKind::Gamepad || device == DeviceKind::Touch || device == DeviceKind::Pen;
}

void ScreenKeyboard::Open(InputField& field) {
    Close();
    if (SDL_HasScreenKeyboardSupport()) {
        SDL_StartTextInput();
        isDeviceKeyboardOpen = true;
        return;
    }
    writtenField = &field;
    layer = Small;
    keyboard = &SceneFile::BuildText(Describe(), "the keyboard on the screen");
    ShowCharacters();
    keyboard->Awaken();
    const std::vector<Button*> keys = keyboard->GetInChildren<Button>();
    for (Button* key : keys)
        key->onClick.Add(key, [name = key->Object().Name()] { PressKey(name); });
    if (Input::LastUsed() == DeviceKind::Gamepad)
        keys.front()->Select();
}

void ScreenKeyboard::Close() {
    if (std::exchange(isDeviceKeyboardOpen, false))
        SDL_StopTextInput();
    if (!keyboard)
        return;
    const Ref<SceneObject> closed = std::exchange(keyboard, nullptr);
    const bool wasWriting = Selection::Current() && Selection::Current()->IsBelow(*closed);
    if (wasWriting && writtenField)
        writtenField->Select();
    writtenField = nullptr;
    closed->Destroy();
}

void ScreenKeyboard::CloseWhenLeft() {
    if (!keyboard)
        return;
    const SceneObject* selected = Selection::Current();
    if (writtenField && selected && (selected == &writtenField->Object() || selected->IsBelow(*keyboard)))
        return;
    if (writtenField)
        writtenField->Deactivate();
    else
        Close();
}

bool ScreenKeyboard::IsOpen() {
    return static_cast<bool>(keyboard);
}

bool ScreenKeyboard::Has(const SceneObject& object) {
    return keyboard && object.IsBelow(*keyboard);
}

float ScreenKeyboard::TopEdge() {
    return keyboard ? RectTransform::Of(*keyboard->Children().front()).WorldArea().high.y : 0.0f;
}
