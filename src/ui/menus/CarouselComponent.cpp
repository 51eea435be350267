#include "ui/menus/CarouselComponent.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<CarouselComponent> registration;

void CarouselComponent::Describe(Description<CarouselComponent>& description) {
    using Self = CarouselComponent;
    description.Inherits<Selectable>()
        .Fields<&Self::carouselText, &Self::arrows, &Self::isReversed>()
        .Operations<&Self::IncrementIndex>()
        .Events<&Self::onCarouselChanged>();
}

void CarouselComponent::Setup(std::vector<std::string> options, int index) {
    currentOptions = std::move(options);
    carouselIndex = 0;
    for (const Ref<SceneObject>& arrow : arrows)
        arrow->SetActive(currentOptions.size() > 1);
    if (!currentOptions.empty())
        ShowOption(index);
}

void CarouselComponent::SetSelectedOption(int index) {
    if (index >= 0 && index < static_cast<int>(currentOptions.size()))
        OnCarouselChanged(index);
}

void CarouselComponent::OnCarouselChanged(int index) {
    if (currentOptions.empty())
        return;
    ShowOption(index);
    onCarouselChanged.Raise(index);
}

void CarouselComponent::ShowOption(int index) {
    carouselIndex = index;
    carouselText->SetText(
        StringExtensions::ToVariableFormatted(currentOptions.at(static_cast<std::size_t>(index))));
}

void CarouselComponent::IncrementIndex(int increment) {
    const int count = static_cast<int>(currentOptions.size());
    if (count == 0)
        return;
    const int moved = (carouselIndex + (isReversed ? -increment : increment)) % count;
    OnCarouselChanged((moved + count) % count);
}

bool CarouselComponent::OnNavigate(Direction direction) {
    if (!CanInteract() || direction == Direction::Up || direction == Direction::Down)
        return false;
    IncrementIndex(direction == Direction::Right ? 1 : -1);
    return true;
}
