#pragma once

#include "platform/graphics/Camera.h"
#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <glm/vec2.hpp>

#include <array>
#include <optional>
#include <vector>

class WarTile;
class WarToken;

// Finds the tile of the war map that the player points at, and lets the player act there.
//
// A mouse or the gamepad's cursor points all the time: a short press picks a unit, one that is held gives the
// order, and a mouse gives far ones by a click. A finger first picks a unit, then what it is to do; the
// label's button confirms.
class WarTileRaycaster : public Component, public ITurnPart, public ClickHandler {
public:
    static void Describe(Description<WarTileRaycaster>& description);

    void Initialize();
    // What was chosen by touch; nothing with other devices.
    void ResetTouchSelection();
    void ResetTouchSelectionAndHideWarPanels();
    // What can be done where the pointer rests has changed: it points anew.
    void ResetTiles();
    Ref<WarTile> GetScreenCenterTile() const;
    // A click or a short press is enough for the order there; elsewhere it has to be held.
    static bool IsActionInstant(const Ref<WarTile>& tile);

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnFrame() override;

private:
    using Tiles = std::vector<Ref<WarTile>>; // the nearest first

    bool IsListening() const;
    bool CanPoint() const;
    Tiles TilesAt(glm::vec2 place) const;

    // --- mouse and gamepad
    bool IsMapPassing();
    void HoverRaycast();
    void BeginPress();
    void HoldButton();
    void OnClickWarTile();
    void OnWarCancelSelection();

    // --- touch
    void TouchOnTapRaycast(const Tiles& tiles);
    bool TouchTile(const Ref<WarTile>& tile);
    void TouchSelectUnitWarTile(const Ref<WarTile>& tile);
    void TouchSelectActionTile(const Ref<WarTile>& tile);

    void PointAt(const Ref<WarTile>& tile);
    void ShowUnit(const Ref<WarToken>& unit);
    bool IsShownUnitOutdated() const;
    void ShowOutcome();

    Ref<Camera> mainCamera;

    Ref<WarTile> raycastedWarTile; // under the pointer, or touched last
    Ref<WarToken> shownUnit;       // who stood there when it was last looked at
    bool wasFighting = false;      // and whether in a battle of its own
    Ref<WarTile> pressedTile;      // where a press began that may still do something
    Ref<WarTile> selectedTile;     // of the unit that was chosen by touch
    float secondsHeld = 0.0f;
    glm::vec2 groundOnScreen{0.0f};        // a point of the map, in the last frame
    std::optional<glm::vec2> callOffPlace; // where the right button went down that has dragged nothing
    PanelButtons buttons;
};
