#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"

#include <vector>

class Graphic;

// The base of every control: it can be selected, navigated to and switched off, and shows its state as a
// colour.
class Selectable : public Component, public HoverHandler, public PressHandler, public SelectionHandler {
public:
    enum class State { Normal, Highlighted, Pressed, Selected, Disabled };
    enum class NavigationMode {
        None,
        Automatic, // the neighbour given here, or else the nearest one that way
        Named      // only the neighbours given here
    };

    static void Describe(Description<Selectable>& description);

    // Its own setting; whether it answers depends on its groups as well.
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool value);
    bool CanInteract() const;
    // By keyboard and gamepad.
    bool CanBeReached() const;

    NavigationMode Navigation() const { return navigation; }
    void SetNavigation(NavigationMode mode) { navigation = mode; }
    void SetNeighbour(Direction direction, Ref<Selectable> neighbour);
    // Where that direction leads, or none.
    Selectable* Neighbour(Direction direction) const;

    void Select();
    bool IsSelected() const;

    State GetState() const;
    const Color& ColorOf(State state) const;
    // What the colours are shown on: the first graphic of the object unless another is named.
    Graphic* Target() const { return target.Get(); }

    // Every one that is on now.
    static const std::vector<Selectable*>& All();
    // A group has changed: what can't be used any more loses the selection, and all show their state anew.
    static void RefreshAll();
    static void ShowAllStates(); // called by the frame loop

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

    void ShowState();
    // By the pointer, which clicks it when it is let go.
    bool IsPressed() const { return isPressed; }

private:
    Selectable* Named(Direction direction) const;
    Selectable* NearestTowards(Direction direction) const;
    void LoseSelectionIfUseless();

    bool isInteractable = true;
    bool isReadable = false; // also while it doesn't answer: a list shows what can't be chosen any more
    bool isHovered = false;
    bool isPressed = false;
    long long shownSince = -1; // frame
    NavigationMode navigation = NavigationMode::Automatic;
    Ref<Selectable> left, up, right, down;
    Ref<Graphic> target;
    Color normal, highlighted, pressed, selected, disabled;
    float fade = 0.1f;
};
