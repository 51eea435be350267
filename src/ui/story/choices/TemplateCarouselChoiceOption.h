#pragma once

#include "narrative/records/choices/CarouselChoicePageData.h"
#include "platform/scene/Component.h"

#include <vector>

class CarouselChoiceOptionData;
class CarouselComponent;
class Image;
class TemplatePagedDecisionsPage;
class Text;

// The choice of a carousel page: one option at a time, between two arrows, below the page's picture.
class TemplateCarouselChoiceOption : public Component {
public:
    static void Describe(Description<TemplateCarouselChoiceOption>& description);

    void Setup(const CarouselChoicePageProperties& page);
    void OnCarouselChanged(int index); // wired to the carousel

private:
    Ref<TemplatePagedDecisionsPage> currentPage;
    Ref<Text> title;
    Ref<Image> image;
    Ref<CarouselComponent> carousel;
    Ref<Text> description;

    std::vector<Ref<CarouselChoiceOptionData>> currentChoiceData;
    Ref<CarouselChoiceOptionData> selectedChoiceData;
};
