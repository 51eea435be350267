#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <functional>

class CloudBackupToggle;
class Image;
class SaveFile;
class Text;
class Toggle;

// One save in a list: how far the evening had come, how long ago that was, and what the save is called.
class TemplateSaveFile : public Component,
                         public ITemplateComponent,
                         public SelectionHandler,
                         public SubmitHandler {
public:
    static void Describe(Description<TemplateSaveFile>& description);

    using OnSelected = std::function<void(const Ref<SaveFile>& saveFile)>;

    // What is special about a save is only marked where it is to be loaded. There keys choose the save that
    // they come to: "Load" beside the list means that one.
    void Setup(const Ref<SaveFile>& saveFile, bool isToBeLoaded, OnSelected onSelected);
    // The same save anew, or the one that has replaced it. Chosen or framed, the row stays so.
    void Update(const Ref<SaveFile>& saveFile);
    const Ref<SaveFile>& CurrentSaveFile() const { return currentSaveFile; }
    // Choosing tells the page, also when this row was chosen already.
    void SetToggleState(bool state);
    void ReSetup() override {}
    void OnSelect() override;
    void OnDeselect() override {}
    // A key chooses by coming here; pressed here, it goes on to what can be done with the save.
    void OnSubmit() override;

private:
    void OnValueChanged(bool state); // wired to the toggle

    Ref<Toggle> toggle;
    Ref<Text> progressText;
    Ref<Text> agoText;
    Ref<Text> nameText;
    Ref<Text> typeText;
    Ref<SceneObject> orriskModeIcon;
    Ref<SceneObject> versionMismatchIcon;
    Ref<Image> storyFlag;
    Ref<CloudBackupToggle> cloudToggle;

    Ref<SaveFile> currentSaveFile;
    OnSelected onSelected;
    bool isToBeLoaded = false;
};
