#pragma once

#include "narrative/records/PanelTypes.h"
#include "platform/scene/Component.h"

#include <vector>

class CarouselComponent;
class CharacterCustomizationOptionData;
class CharacterCustomizationPanel;
class CharacterCustomizationTypeData;
class Text;

// One part of the president's looks, hair for example, and the way through what there is to choose from.
class TemplateCustomizationOption : public Component {
public:
    static void Describe(Description<TemplateCustomizationOption>& description);

    // Begins with the first choice.
    void Setup(const Ref<CharacterCustomizationTypeData>& characterCustomizationTypeData);
    void OnCarouselChanged(int index);
    bool HasChoice() const { return currentChoiceData.size() > 1; }
    // False when chance has drawn the one that shows already.
    bool RandomizeCarouselOption();

protected:
    void OnCreated() override;

private:
    CharacterCustomizationType Kind() const;

    Ref<Text> customizationOptionTitle;
    Ref<CarouselComponent> carousel;
    Ref<CharacterCustomizationPanel> customizationPanel;
    Ref<CharacterCustomizationTypeData> currentCharacterCustomizationTypeData;
    std::vector<Ref<CharacterCustomizationOptionData>> currentChoiceData;
};
