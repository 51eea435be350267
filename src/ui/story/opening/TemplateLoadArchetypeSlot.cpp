#include "ui/story/opening/TemplateLoadArchetypeSlot.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CompassConfigurationData.h"
#include "narrative/records/people/CompassTitleData.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "saves/SaveFile.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/saves/SaveWords.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/opening/CarriedChoices.h"
#include "ui/story/opening/LoadArchetypePanel.h"

static const ComponentClass<TemplateLoadArchetypeSlot> registration;

void TemplateLoadArchetypeSlot::Describe(Description<TemplateLoadArchetypeSlot>& descriptionOfClass) {
    descriptionOfClass
        .Fields<&TemplateLoadArchetypeSlot::title, &TemplateLoadArchetypeSlot::subtitle,
                &TemplateLoadArchetypeSlot::description, &TemplateLoadArchetypeSlot::portrait,
                &TemplateLoadArchetypeSlot::toggle, &TemplateLoadArchetypeSlot::compassRectTransform,
                &TemplateLoadArchetypeSlot::compassPositionIndicator,
                &TemplateLoadArchetypeSlot::gridElementCount>()
        .Operations<&TemplateLoadArchetypeSlot::OnLoadArchetypeFromSaveValueChanged>();
}

void TemplateLoadArchetypeSlot::Setup(const Ref<SaveFile>& saveFile) {
    currentSaveFile = saveFile;
    toggle->SetValueSilently(false); // a card from the pool may still be chosen
    const SaveData& save = saveFile->saveData;
    title->SetText(SaveWords::Shown(save.campaignName));
    subtitle->SetText(SaveWords::Date(save));
    portrait->Setup(*saveFile, true);
    const DialogueTable choices = CarriedChoices::Read(*saveFile);
    SetCompassSubtitle(choices);
    SetupCompass(choices);
}

void TemplateLoadArchetypeSlot::SetCompassSubtitle(const DialogueTable& choices) {
    const auto& titles = ArticyDataManager::CompassTitleData();
    const std::string shown =
        titles.empty()
            ? ""
            : CarriedChoices::Find(choices, titles.front()->compassTitleProperties.titleVariable).AsText();
    description->SetText(shown.empty() ? "" : "\"" + StringExtensions::ToVariableFormatted(shown) + "\"");
}

void TemplateLoadArchetypeSlot::SetupCompass(const DialogueTable& choices) {
    const auto& configurations = ArticyDataManager::CompassConfigurationData();
    compassRectTransform->Object().SetActive(!configurations.empty());
    if (configurations.empty())
        return;
    const CompassConfigurationData& compass = *configurations.front();
    const CompassConfigurationProperties& axes = compass.compassConfigurationProperties;
    const int x = compass.GridX(CarriedChoices::Find(choices, axes.xVariable).AsInt(), gridElementCount);
    const int y = compass.GridY(CarriedChoices::Find(choices, axes.yVariable).AsInt(), gridElementCount);
    const glm::vec2 cell = compassRectTransform->Size() / static_cast<float>(gridElementCount);
    compassPositionIndicator->SetAnchoredPosition(cell * glm::vec2(x, y));
}

void TemplateLoadArchetypeSlot::OnLoadArchetypeFromSaveValueChanged(bool state) {
    Panels::Instance()->LoadArchetypePanel()->SetSelectedSaveFile(state ? currentSaveFile : nullptr);
}
