#pragma once

#include "platform/scene/Component.h"

#include <vector>

class CarouselChoiceOptionData;
class CarouselChoicePageData;
class CarouselComponent;
class SkipProloguePanel;
class Text;

// A question of the skipped prologue, and the answers that it has.
class TemplateSkipPrologueOption : public Component {
public:
    static void Describe(Description<TemplateSkipPrologueOption>& description);

    // Begins with the first answer.
    void Setup(const CarouselChoicePageData& page);

private:
    void OnCarouselValueChanged(int index); // wired to the carousel

    Ref<SkipProloguePanel> skipProloguePanel;
    Ref<Text> title;
    Ref<CarouselComponent> carouselComponent;
    std::vector<Ref<CarouselChoiceOptionData>> options;
    Ref<CarouselChoiceOptionData> selectedOption;
};
