#pragma once

#include "platform/scene/Component.h"

class CanvasGroup;
class CharacterDetailsPanelData;
class CompassCharacterData;
class CompassCharacterGroupData;
class Image;
class Text;

// Somebody's portrait on the compass, with a note that says who it is.
class TemplateCompassSection : public Component {
public:
    static void Describe(Description<TemplateCompassSection>& description);

    // The player's own, whose portrait is drawn by a PortraitPanel.
    void Setup(const Ref<CharacterDetailsPanelData>& characterDetailsPanelData);
    // Nobody without a record for the character.
    void Setup(const Ref<CompassCharacterData>& compassCharacterData,
               const Ref<CompassCharacterGroupData>& compassCharacterGroupData);
    // Hidden, it isn't found by the pointer either.
    void Show();
    void Hide();
    const Ref<CompassCharacterGroupData>& GetCompassCharacterGroupData() const {
        return currentCompassCharacterGroupData;
    }

private:
    Ref<Image> characterImage;
    Ref<Text> tooltipTitle;
    Ref<Text> tooltipSubtitle;
    Ref<CanvasGroup> canvasGroup;

    Ref<CompassCharacterGroupData> currentCompassCharacterGroupData;
};
