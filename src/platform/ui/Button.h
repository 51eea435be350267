#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

// Raises an event on click and on submit, while it and all its groups are interactable.
//
// A listener may replace the others during the click: the old ones finish, the new ones wait for the next.
class Button : public Selectable, public ClickHandler, public SubmitHandler {
public:
    static void Describe(Description<Button>& description);

    // As if it had been clicked, if it can be.
    void Click();
    // What decides has been in view for long enough, and nobody went on pressing meanwhile. All else needs no
    // reading.
    bool IsRead() const;

    Event<> onClick;

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

protected:
    void OnSwitchedOn() override;
    void OnFrame() override;

private:
    bool IsSeen() const;

    bool decides = false;  // can't be taken back: it hears nobody who can't have read it yet
    double unreadAt = 0.0; // for the last time
};
