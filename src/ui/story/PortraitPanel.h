#pragma once

#include "narrative/records/PanelTypes.h"
#include "narrative/scripting/VariableExtractor.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CharacterCustomizationOptionData;
class CharacterCustomizationPanelData;
class CharacterCustomizationTypeData;
class Image;
class SaveFile;
class StoryPackData;

// The player's character, drawn as a face with the chosen layers over it.
class PortraitPanel : public Component {
public:
    static void Describe(Description<PortraitPanel>& description);

    // As the character looks now.
    void Setup(const Ref<StoryPackData>& storyPack, bool isBackgroundEnabled);
    // As it looked when the save was written.
    void Setup(const SaveFile& saveFile, bool isBackgroundEnabled);
    // As a text of assignments says.
    void Setup(const Ref<StoryPackData>& storyPack, std::string variablesText, bool isBackgroundEnabled);

    // Whose leader the player plays under this name; null for everybody else.
    static Ref<StoryPackData> FindPackLedBy(const std::string& name);
    // Of all packs: the story selection shows characters of packs that aren't played.
    static Ref<CharacterCustomizationPanelData> FindCustomization(const std::string& storyPackName);
    // What there is to choose from for one of the layers, in order, and the variable that holds the choice.
    static std::vector<Ref<CharacterCustomizationOptionData>>
    FindOptions(const CharacterCustomizationTypeData& type);
    static const std::string& FindVariable(const StoryPackData& storyPack, CharacterCustomizationType kind);

private:
    void Draw(const Ref<StoryPackData>& storyPack, bool isBackgroundEnabled);
    int GetCustomizationIndex(const std::string& customizationVariable) const;
    static void
    SetupCustomization(const Ref<Image>& targetImage, int customizationIndex,
                       const std::vector<Ref<CharacterCustomizationOptionData>>& customizationOptions);

    Ref<Image> face;
    Ref<Image> background;
    Ref<Image> attire;
    Ref<Image> hair;
    Ref<Image> facialHair;
    Ref<Image> accessories;

    std::string variables; // empty: the live ones
    VariableFormat variablesFormat = VariableFormat::SaveFile;
};
