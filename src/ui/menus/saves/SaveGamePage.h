#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/IMenuPage.h"

#include <string>
#include <vector>

class Button;
class InputField;
class SaveFile;
class TemplateSaveFile;
class Text;
class Toggle;

// Where the player saves the campaign by hand: under a new name, or in place of an earlier save.
class SaveGamePage : public Component, public IMenuPage {
public:
    static void Describe(Description<SaveGamePage>& description);

    void Open() override;
    void Close() override { isOpen = false; }
    // The list anew, with the new save chosen.
    void Setup();

protected:
    void OnCreated() override;

private:
    void OnNewSaveSelected(bool state);
    void OnSaveFileSelected(const Ref<SaveFile>& saveFile);
    void OnInputFieldValueChanged(const std::string& text);
    void OnSaveButtonClick();
    void OnSavesChanged(const Ref<SaveFile>& saveFile);
    void Save(const Ref<SaveFile>& replaced);

    Ref<InputField> nameInputField;
    Ref<Text> errorText;
    Ref<Toggle> newSaveToggle;
    Ref<Button> saveButton;
    Ref<Text> saveButtonText;
    Ref<TemplateSaveFile> templateSaveFile;
    Ref<SceneObject> saveFileContainer;

    std::vector<Ref<TemplateSaveFile>> instantiatedSaveFiles;
    Ref<SaveFile> currentlySelectedSaveFile; // none: the new one
    bool isOpen = false;
    bool isSaving = false; // until then the button rests: a second press would write a second save
    double savedAt = -1.0; // seconds of the real clock
};
