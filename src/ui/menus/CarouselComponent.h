#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

#include <string>
#include <vector>

class Text;

// A choice among texts, of which one shows between two arrows. It goes round in both directions.
//
// For keyboard and gamepad it is one control: left and right change it, as on a slider.
class CarouselComponent : public Selectable, public NavigationHandler {
public:
    static void Describe(Description<CarouselComponent>& description);

    // Shows the first one, or another that there is, without an event.
    void Setup(std::vector<std::string> options, int index = 0);
    int GetCarouselIndex() const { return carouselIndex; }
    void SetSelectedOption(int index);
    void OnCarouselChanged(int index);
    // Wired to the arrows, which say by how much.
    void IncrementIndex(int increment);

    template <typename... Listener>
    void RegisterToOnCarouselChanged(Listener... listener) {
        onCarouselChanged.Add(listener...);
    }
    template <typename... Listener>
    void UnregiserFromOnCarouselChanged(Listener... listener) {
        onCarouselChanged.Remove(listener...);
    }

    bool OnNavigate(Direction direction) override;

private:
    void ShowOption(int index);

    Ref<Text> carouselText;
    std::vector<Ref<SceneObject>> arrows; // there is nothing to change with a single option
    bool isReversed = false;              // the arrows step the other way
    int carouselIndex = 0;
    std::vector<std::string> currentOptions;
    Event<int> onCarouselChanged;
};
