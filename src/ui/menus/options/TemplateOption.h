#pragma once

#include "ui/menus/options/OptionsManager.h"

class CanvasGroup;
class CarouselComponent;
class Slider;
class Text;

// One row of the options: a choice between two arrows, or a measure on a slider.
class TemplateOption : public Component {
public:
    static void Describe(Description<TemplateOption>& description);

    void Setup(const OptionsManager::Option& newOption, const OptionsManager& options);
    // Without an event. What can be chosen is read anew.
    void ShowValue(float value, const OptionsManager& options);
    const OptionsManager::Option& GetOption() const { return *option; }
    int GetChoice() const;
    void SetResting(bool isResting);

    // The player has changed it.
    Event<float> onChanged;

private:
    bool IsChoice() const { return static_cast<bool>(option->offer.choices); }
    void OnChoice(int index);
    void OnMeasure(float value);

    const OptionsManager::Option* option = nullptr;
    Ref<CanvasGroup> group;
    Ref<Text> label;
    Ref<CarouselComponent> carousel;
    Ref<SceneObject> measure; // the slider with its value in words
    Ref<Slider> slider;
    Ref<Text> measureText;
};
