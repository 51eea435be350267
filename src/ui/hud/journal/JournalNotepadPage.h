#pragma once

#include "platform/scene/Component.h"

#include <string>

class Button;
class InputField;

// What the player writes into the notebook.
//
// The active save holds it at every keystroke; the end of an edit brings it to the disk.
class JournalNotepadPage : public Component {
public:
    static void Describe(Description<JournalNotepadPage>& description);

    void Setup();
    bool IsInputFieldEnabled() const;

    // Wired to the field and the button.
    void OnNotesTextValueChanged(const std::string& text);
    void OnEndEdit();
    void OnClearButtonClicked();

protected:
    void OnApplicationQuit() override { OnEndEdit(); }
    // A phone may end the game while it is in the background, and tells nobody.
    void OnApplicationPause(bool isPaused) override {
        if (isPaused)
            OnEndEdit();
    }

private:
    Ref<InputField> notesInputField;
    Ref<Button> clearButton;
};
