#include "ui/story/PortraitPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterCustomizationOptionData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "narrative/records/people/CharacterCustomizationTypeData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "saves/SaveFile.h"
#include "ui/framework/looks/StoryPicture.h"
#include "util/Log.h"

#include <algorithm>

static const ComponentClass<PortraitPanel> registration;

Ref<StoryPackData> PortraitPanel::FindPackLedBy(const std::string& name) {
    for (const Ref<StoryPackData>& storyPack : ArticyDataManager::StoryPackData())
        if (storyPack->storyPackProperties.leaderName == name)
            return storyPack;
    return nullptr;
}

Ref<CharacterCustomizationPanelData> PortraitPanel::FindCustomization(const std::string& storyPackName) {
    for (const Ref<CharacterCustomizationPanelData>& panel :
         ArticyDataManager::CharacterCustomizationPanelsData()) {
        const std::vector<std::string>& packs = panel->appBundleProperties.storyPacks;
        if (std::find(packs.begin(), packs.end(), storyPackName) != packs.end())
            return panel;
    }
    return nullptr;
}

std::vector<Ref<CharacterCustomizationOptionData>>
PortraitPanel::FindOptions(const CharacterCustomizationTypeData& type) {
    std::vector<Ref<CharacterCustomizationOptionData>> options;
    for (const std::string& name : type.characterCustomizationTypeProperties.customizationOptions)
        if (const auto option = ArticyDataManager::Find<CharacterCustomizationOptionData>(name))
            options.push_back(option);
    return options;
}

const std::string& PortraitPanel::FindVariable(const StoryPackData& storyPack,
                                               CharacterCustomizationType kind) {
    const StoryPackConfigurationProperties& pack = storyPack.storyPackConfigurationProperties;
    const std::string* const variables[] = {
        &pack.customizationBackgroundVariable, &pack.customizationAttireVariable,
        &pack.customizationHairVariable, &pack.customizationFacialHairVariable,
        &pack.customizationAccessoriesVariable};
    return *variables[static_cast<int>(kind)];
}

void PortraitPanel::Describe(Description<PortraitPanel>& description) {
    using Self = PortraitPanel;
    description.Fields<&Self::face, &Self::background, &Self::attire, &Self::hair, &Self::facialHair,
                       &Self::accessories>();
}

void PortraitPanel::Setup(const Ref<StoryPackData>& storyPack, bool isBackgroundEnabled) {
    variables.clear();
    Draw(storyPack, isBackgroundEnabled);
}

void PortraitPanel::Setup(const SaveFile& saveFile, bool isBackgroundEnabled) {
    variables = saveFile.saveData.variables;
    variablesFormat = VariableFormat::SaveFile;
    Draw(ArticyDataManager::Find<StoryPackData>(saveFile.saveData.currentStoryPack), isBackgroundEnabled);
}

void PortraitPanel::Setup(const Ref<StoryPackData>& storyPack, std::string variablesText,
                          bool isBackgroundEnabled) {
    variables = std::move(variablesText);
    variablesFormat = VariableFormat::Articy;
    Draw(storyPack, isBackgroundEnabled);
}

void PortraitPanel::Draw(const Ref<StoryPackData>& storyPack, bool isBackgroundEnabled) {
    if (!storyPack)
        return;
    const Ref<CharacterCustomizationPanelData> customization = FindCustomization(storyPack->nameInDatabase);
    if (!customization) {
        Log::Error("Cant find character customization data for story pack with name:" +
                   storyPack->nameInDatabase);
        return;
    }
    StoryPicture::Show(
        face, StoryPicture::PathOf(storyPack->storyPackConfigurationProperties.customizationBaseImage));

    const Ref<Image>* const layers[] = {&background, &attire, &hair, &facialHair, &accessories};
    bool isOfStory[std::size(layers)]{}; // another one may have been drawn before
    for (const std::string& name :
         customization->characterCustomizationPanelProperties.characterCustomizationTypes) {
        const Ref<CharacterCustomizationTypeData> type =
            ArticyDataManager::Find<CharacterCustomizationTypeData>(name);
        if (!type)
            continue;
        const CharacterCustomizationType kind = type->characterCustomizationTypeProperties.customizationType;
        const Ref<Image>& layer = *layers[static_cast<int>(kind)];
        isOfStory[static_cast<int>(kind)] = true;
        if (kind == CharacterCustomizationType::Background && layer)
            layer->Object().SetActive(isBackgroundEnabled);
        if (kind != CharacterCustomizationType::Background || isBackgroundEnabled)
            SetupCustomization(layer, GetCustomizationIndex(FindVariable(*storyPack, kind)),
                               FindOptions(*type));
    }
    for (std::size_t i = 0; i < std::size(layers); ++i)
        if (const Ref<Image>& layer = *layers[i];
            layer && !(isOfStory[i] && layer->Picture())) // it would cover the face with white
            layer->Object().SetActive(false);
}

int PortraitPanel::GetCustomizationIndex(const std::string& customizationVariable) const {
    if (variables.empty())
        return DialogueState::ReadVariable(customizationVariable).AsInt();
    return VariableExtractor::GetValue<int>(variables, customizationVariable, variablesFormat);
}

void PortraitPanel::SetupCustomization(
    const Ref<Image>& targetImage, int customizationIndex,
    const std::vector<Ref<CharacterCustomizationOptionData>>& customizationOptions) {
    if (!targetImage || customizationIndex < 0 ||
        customizationIndex >= static_cast<int>(customizationOptions.size()))
        return;
    const std::string& path =
        customizationOptions[customizationIndex]->characterCustomizationOptionProperties.imagePath;
    StoryPicture::Show(targetImage, StoryPicture::PathOf(path));
}
