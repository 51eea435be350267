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

static const ComponentClass<TemplateSaveFile> registration;

void TemplateSaveFile::Describe(Description<TemplateSaveFile>& description) {
    using Self = TemplateSaveFile;
    description
        .Fields<&Self::toggle, &Self::progressText, &Self::agoText, &Self::nameText, &Self::typeText,
                &Self::orriskModeIcon, &Self::versionMismatchIcon, &Self::storyFlag, &Self::cloudToggle>()
        .Operations<&Self::OnValueChanged>();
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
