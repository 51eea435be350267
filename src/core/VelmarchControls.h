#pragma once

#include "platform/input/InputActionSet.h"

// Everything that the player can mean: the actions of the country map, and those of all other screens.
//
// Whoever reads input keeps an instance of its own, listens to the actions that it needs and enables their
// map while it is to react:
//   controls.UI().Cancel().Performed().Add(this, &BillPanel::Close);
//   controls.UI().Enable();
class VelmarchControls {
public:
#define MAP_ACTIONS(ACTION)                                                                                  \
    ACTION(Move)                                                                                             \
    ACTION(TokenCycleForward)                                                                                \
    ACTION(TokenCycleBackward)                                                                               \
    ACTION(Drag)                                                                                             \
    ACTION(Tap)
#define UI_ACTIONS(ACTION)                                                                                   \
    ACTION(Navigate)                                                                                         \
    ACTION(Submit)                                                                                           \
    ACTION(Cancel)                                                                                           \
    ACTION(Point)                                                                                            \
    ACTION(Click)                                                                                            \
    ACTION(ScrollWheel)                                                                                      \
    ACTION(MiddleClick)                                                                                      \
    ACTION(RightClick)                                                                                       \
    ACTION(GamepadMenu)                                                                                      \
    ACTION(PanelFocusCycleForward)                                                                           \
    ACTION(PanelFocusCycleBackward)                                                                          \
    ACTION(Unminimize)                                                                                       \
    ACTION(ContinueDialogue)                                                                                 \
    ACTION(OpenHyperlinks)                                                                                   \
    ACTION(FollowNotification)                                                                               \
    ACTION(MapSwitch)                                                                                        \
    ACTION(EscapeMenu)                                                                                       \
    ACTION(RotateCollectibleItem)                                                                            \
    ACTION(ResponsesNavigate)                                                                                \
    ACTION(PanelContentCycleForward)                                                                         \
    ACTION(PanelContentCycleBackward)                                                                        \
    ACTION(WarAction)                                                                                        \
    ACTION(WarEndTurn)                                                                                       \
    ACTION(WarCancelSelection)
#define FIND_ACTION(Name) InputAction* found##Name = &map.Action(#Name);
#define ACTION_ACCESSOR(Name)                                                                                \
    InputAction& Name() const {                                                                              \
        return *found##Name;                                                                                 \
    }

    class MapActions {
    public:
        explicit MapActions(InputActionMap& map) : map(map) {}
        void Enable() { map.Enable(); }
        void Disable() { map.Disable(); }
        MAP_ACTIONS(ACTION_ACCESSOR)

    private:
        InputActionMap& map;
        MAP_ACTIONS(FIND_ACTION)
    };

    class UIActions {
    public:
        explicit UIActions(InputActionMap& map) : map(map) {}
        void Enable() { map.Enable(); }
        void Disable() { map.Disable(); }
        UI_ACTIONS(ACTION_ACCESSOR)

    private:
        InputActionMap& map;
        UI_ACTIONS(FIND_ACTION)
    };

#undef ACTION_ACCESSOR
#undef FIND_ACTION
#undef UI_ACTIONS
#undef MAP_ACTIONS

    VelmarchControls();

    MapActions& Map() {
        return mapActions;
    }
    UIActions& UI() {
        return uiActions;
    }
    // For work on all of it at once.
    InputActionSet& Set() {
        return set;
    }

private:
    InputActionSet set;
    MapActions mapActions;
    UIActions uiActions;
};
