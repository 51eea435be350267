#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/Sequence.h"

#include <vector>

class FirstSelectable;
class FocusablePanelComponent;
class GamepadScrollable;
class SceneObject;
class Selectable;

// What panels do to be usable with a gamepad: their controls are joined or left out of navigation, the first
// one is selected, and the right stick gets a view to scroll.
class NavigationHelper {
public:
    // In the next frame. The sequence belongs to the owner.
    static Sequence SelectFirstSelected(Component& owner, std::vector<Ref<FirstSelectable>> firstSelectables,
                                        Ref<SceneObject> origin);
    static Ref<FirstSelectable> GetFirstSelectable(const std::vector<Ref<FirstSelectable>>& firstSelectables,
                                                   const Ref<SceneObject>& origin);
    static void SetNavigationModeForPanel(bool isOn, const std::vector<Selectable*>& selectables);
    static void SetScrollingForActiveScrollRect(const std::vector<GamepadScrollable*>& gamepadScrollables);

    // The same over all that is below an object, inactive ones included; the first only while a gamepad is
    // used.
    static void SelectFirstBelow(Component& owner, SceneObject& object);
    static void SetNavigationBelow(bool isOn, const SceneObject& object);
    // The panel asks something new. The keyboard's Enter has an answer at hand, too; elsewhere it would sign
    // bills unread.
    static void SelectFirstAnswer(Component& owner, FocusablePanelComponent& panel);
};
