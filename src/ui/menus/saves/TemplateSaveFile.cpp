#include "ui/menus/saves/TemplateSaveFile.h"

#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "saves/SaveFile.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/menus/saves/CloudBackupToggle.h"
#include "ui/menus/saves/LoadGamePage.h"
#include "ui/menus/saves/SaveWords.h"

#include <utility>

static const ComponentClass<TemplateSaveFile> registration("TemplateSaveFile");

void TemplateSaveFile::Describe(Description<TemplateSaveFile>& description) {
    description.Field("toggle", &TemplateSaveFile::toggle)
        .Field("progressText", &TemplateSaveFile::progressText)
        .Field("agoText", &TemplateSaveFile::agoText)
        .Field("nameText", &TemplateSaveFile::nameText)
        .Field("typeText", &TemplateSaveFile::typeText)
        .Field("orriskModeIcon", &TemplateSaveFile::orriskModeIcon)
        .Field("versionMismatchIcon", &TemplateSaveFile::versionMismatchIcon)
        .Field("storyFlag", &TemplateSaveFile::storyFlag)
        .Field("cloudToggle", &TemplateSaveFile::cloudToggle)
        .Operation("OnValueChanged", &TemplateSaveFile::OnValueChanged);
}

void TemplateSaveFile::Setup(const Ref<SaveFile>& saveFile, bool isWhereSavesAreLoaded,
                             OnSelected whenSelected) {
    isToBeLoaded = isWhereSavesAreLoaded;
    currentSaveFile = saveFile;
    onSelected = std::move(whenSelected);
    const SaveData& save = saveFile->saveData;
    toggle->SetValueSilently(false);
    progressText->SetText(SaveWords::HowFar(save));
    agoText->SetText(SaveWords::HowLongAgo(save));
    nameText->SetText(SaveWords::GetSaveFileText(save));
    typeText->SetText(SaveWords::Kind(save));
    orriskModeIcon->SetActive(isToBeLoaded && save.isOrriskModeOn && !save.isVersionMismatched);
    versionMismatchIcon->SetActive(isToBeLoaded && save.isVersionMismatched);

    const Ref<StoryPackData> story = SaveWords::StoryOf(save);
    StoryPicture::Show(storyFlag, StoryPicture::PathOf(story ? story->storyPackProperties.flagImage : ""));
    cloudToggle->Setup(saveFile);
}

void TemplateSaveFile::Update(const Ref<SaveFile>& saveFile) {
    const bool isChosen = toggle->Value();
    Setup(saveFile, isToBeLoaded, onSelected);
    if (isChosen)
        SetToggleState(true);
}

void TemplateSaveFile::SetToggleState(bool state) {
    if (toggle->Value() == state)
        OnValueChanged(state);
    else
        toggle->SetValue(state);
}

void TemplateSaveFile::OnSelect() {
    if (isToBeLoaded && Selection::IsShown())
        toggle->SetValue(true);
}

void TemplateSaveFile::OnSubmit() {
    if (const LoadGamePage* page = isToBeLoaded ? Object().GetInParents<LoadGamePage>() : nullptr)
        page->SelectLoadButton();
}

void TemplateSaveFile::OnValueChanged(bool state) {
    if (state)
        onSelected(currentSaveFile);
}
