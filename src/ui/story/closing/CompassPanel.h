#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CompassCharacterData;
class CompassCharacterGroupData;
class CompassConfigurationData;
class PortraitPanel;
class RectTransform;
class TemplateCharacterGroup;
class TemplateCompassSection;
class Text;

// The compass of convictions: where the player stood, among the characters of the story.
class CompassPanel : public Component {
public:
    static void Describe(Description<CompassPanel>& description);

    // A story without a compass shows none.
    void SetupCompass();
    void OnCharacterGroupValueChanged(bool state,
                                      const Ref<CompassCharacterGroupData>& compassCharacterGroupData);
    // From the middle of the grid. Also written into the story's variables.
    int GetPlayerGridX() const;
    int GetPlayerGridY() const;

private:
    void FitGrid();
    void SetupGroups();
    void SetupTitles();
    void PlaceCharacters();
    void Place(const TemplateCompassSection& section, int x, int y) const;
    Ref<CompassCharacterGroupData> FindGroup(const CompassCharacterData& character) const;

    Ref<Text> compassTitle;
    Ref<Text> compassSubtitle;
    Ref<Text> topTitle;
    Ref<Text> leftTitle;
    Ref<Text> rightTitle;
    Ref<Text> bottomTitle;
    Ref<SceneObject> characterGroupContainer;
    Ref<TemplateCharacterGroup> templateCharacterGroup;
    int gridElementCount = 21; // along each side
    Ref<RectTransform> gridContainer;
    Ref<SceneObject> compassSectionContainer;
    Ref<TemplateCompassSection> templateCompassSection;
    Ref<TemplateCompassSection> playerCompassSection;
    Ref<PortraitPanel> compassPlayerPortraitPanel;

    std::vector<Ref<TemplateCharacterGroup>> instantiatedCharacterGroups;
    std::vector<Ref<TemplateCompassSection>> instantiatedCompassSections;
    Ref<CompassConfigurationData> compassConfigurationData;
    std::vector<Ref<CompassCharacterGroupData>> compassCharacterGroupDataList;
};
