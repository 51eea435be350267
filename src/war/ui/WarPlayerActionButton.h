#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CanvasGroup;
class Image;
class Text;

// One of the buttons or toggles of the action bar, with its numbers and the note that explains it.
class WarPlayerActionButton : public Component {
public:
    static void Describe(Description<WarPlayerActionButton>& description);

    void SetInteractable(bool isInteractable);
    bool IsInteractable() const;
    // Turns that it still rests, of so many.
    void SetCooldown(int turns, int ofTurns);
    // Armed, it waits for a tile, and there may be none for it.
    void SetHasTarget(bool hasTarget);
    void SetCount(int count); // of the units that wait for it
    // What stands for "{0}", "{1}" in the note.
    void Explain(const std::vector<int>& values);

    // By the gamepad, which first moves a highlight there.
    void SetHighlighted(bool isHighlighted);
    void Press();

protected:
    void OnCreated() override;

private:
    Ref<CanvasGroup> face; // faded while it rests; the note over it isn't
    Ref<SceneObject> cooldown;
    Ref<Image> cooldownBackground;
    Ref<Text> cooldownValue;
    Ref<SceneObject> count;
    Ref<Text> countValue;
    Ref<Text> tooltipSubtitle;
    Ref<Text> tooltipCooldownText;
    Ref<SceneObject> gamepadButtonIndicator;

    std::string explanation; // as written
};
