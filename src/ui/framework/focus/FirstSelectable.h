#pragma once

#include "platform/scene/Component.h"

class CanvasGroup;
class Selectable;

// Marks a control that may be selected first when its panel takes the gamepad's focus.
class FirstSelectable : public Component {
public:
    static void Describe(Description<FirstSelectable>& description);

    // The one that is named, or the one beside this; none is an error.
    Ref<Selectable> GetSelectable() const;
    int GetPriority() const { return priority; } // the lowest wins
    void SetPriority(int value) { priority = value; }
    int GetSiblingIndex() const;
    // Its object is active, and its control can be used.
    bool IsCandidate() const;

private:
    int priority = 1;
    bool checkForCanvasGroup = false;
    Ref<CanvasGroup> canvasGroup;
    Ref<Selectable> selectable;
};
