#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"

class Graphic;
class RectTransform;

// The base of every control: it can be selected, navigated to and switched off, and shows its state as a
// colour.
class Selectable : public Component, public HoverHandler, public PressHandler, public SelectionHandler {
public:
    enum class State { Normal, Highlighted, Pressed, Selected, Disabled };
    enum class NavigationMode {
        None,
        Automatic, // the nearest one that way
        Named      // the neighbours given here
    };

    static void Describe(Description<Selectable>& description);

    // Its own setting; whether it answers depends on its groups as well.
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool value);
    bool CanInteract() const;

    NavigationMode Navigation() const { return navigation; }
    void SetNavigation(NavigationMode mode) { navigation = mode; }
    void SetNeighbour(Direction direction, Ref<Selectable> neighbour);
    // Where that direction leads, or none.
    Selectable* Neighbour(Direction direction) const;

    void Select();
    bool IsSelected() const;

    State GetState() const;
    const Color& ColorOf(State state) const;
    void SetColorOf(State state, const Color& color);
    void SetFadeSeconds(float seconds) { fade = seconds; }
    // What the colours are shown on: the first graphic of the object unless another is named.
    void SetTarget(Ref<Graphic> graphic);

    // Every one that is on now.
    static const std::vector<Selectable*>& All();
    // A group or setting has changed: those that can't be used any more lose selection and press.
    static void RefreshAll();

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;
    virtual void OnStateChanged() {}

    void ShowState(bool atOnce = false);

private:
    Selectable* NearestTowards(Direction direction) const;

    bool isInteractable = true;
    bool isHovered = false;
    bool isPressed = false;
    NavigationMode navigation = NavigationMode::Automatic;
    Ref<Selectable> left, up, right, down;
    Ref<Graphic> target;
    Color normal, highlighted, pressed, selected, disabled;
    float fade = 0.1f;
};
