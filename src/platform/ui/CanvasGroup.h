#pragma once

#include "platform/scene/Component.h"

// How an object and all below it are shown and answer. Panels hide with opacity 0 and stay active objects;
// whether hidden ones still catch input is their own choice.
class CanvasGroup : public Component {
public:
    static void Describe(Description<CanvasGroup>& description);

    // Multiplied with that of the groups above.
    float Opacity() const { return opacity; }
    void SetOpacity(float value) { opacity = value; }

    // This group's own settings. Each takes effect only with those of all groups above.
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool value);
    bool BlocksRaycasts() const { return blocksRaycasts; }
    void SetBlocksRaycasts(bool value) { blocksRaycasts = value; }

    static bool IsInteractableAt(const SceneObject& object);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    float opacity = 1.0f;
    bool isInteractable = true;
    bool blocksRaycasts = true;
};
