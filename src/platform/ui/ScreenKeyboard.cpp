#include "platform/ui/ScreenKeyboard.h"

#include "platform/input/Input.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Button.h"
#include "platform/ui/Characters.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"

#include <SDL.h>

#include <string>
#include <utility>
#include <vector>

namespace {

constexpr const char* smallRows[] = {"1234567890", "qwertyuiop", "asdfghjkl@", "zxcvbnm._-"};
constexpr const char* largeRows[] = {"!\"#$%&/()=", "QWERTYUIOP", "ASDFGHJKL+", "ZXCVBNM,:?"};

Ref<SceneObject> keyboard;
Ref<InputField> writtenField;
bool isLarge = false;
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
    key("Shift", 168);
    key("Space", 344);
    key("Delete", 168);
    key("Done", 168);
    return xml + "</Object></Object></Object>";
}

void ShowCharacters() {
    for (Text* text : keyboard->GetInChildren<Text>()) {
        const std::string& name = text->Object().Parent()->Name();
        if (name.size() == 3)
            text->SetText(std::string(1, (isLarge ? largeRows : smallRows)[name[0] - '0'][name[2] - '0']));
        else
            text->SetText(name);
    }
}

void PressKey(const std::string& name) {
    if (!writtenField)
        return;
    if (name == "Shift") {
        isLarge = !isLarge;
        ShowCharacters();
    } else if (name == "Delete") {
        writtenField->Press(InputField::Key::Backspace);
    } else if (name == "Done") {
        writtenField->Deactivate();
    } else if (name == "Space") {
        writtenField->Type(" ");
    } else {
        writtenField->Type(std::string(1, (isLarge ? largeRows : smallRows)[name[0] - '0'][name[2] - '0']));
    }
}

// Whoever selects something else has finished writing.
void CloseWhenLeft() {
    if (!keyboard)
        return;
    const SceneObject* selected = Selection::Current();
    if (writtenField && selected && (selected == &writtenField->Object() || selected->IsBelow(*keyboard)))
        return;
    if (writtenField)
        writtenField->Deactivate();
    else
        ScreenKeyboard::Close();
}

const FrameStep step(FramePhase::Pointer, "screen keyboard", &CloseWhenLeft);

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
    isLarge = false;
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

bool ScreenKeyboard::IsOpen() {
    return static_cast<bool>(keyboard);
}
