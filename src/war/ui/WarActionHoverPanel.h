#pragma once

#include "core/GameManager.h"
#include "saves/WarKinds.h"
#include "war/ui/MapPiece.h"

#include <string>

class Image;
class Text;
class WarTile;

// Names, over the tile under the pointer, what the player can do there. A press that lasts fills the label
// and gives the order; for a finger the label is a button.
class WarActionHoverPanel : public MapPiece {
public:
    static void Describe(Description<WarActionHoverPanel>& description);

    // Hides where the tile offers nothing, or for none. For the same tile again it changes nothing.
    void Setup(const Ref<WarTile>& tile);
    void Show();
    void Hide();
    bool IsShowing() const { return container->IsActiveInTree(); }
    // While a press on the tile lasts; a full one carries the action out.
    void UpdateWarActionMissclickTimer(const Ref<WarTile>& tile, float secondsHeld);
    // Wired to the button.
    void PerformAction();

    std::optional<glm::vec3> PlaceOnMap() const override;
    const RectTransform& ReadablePart() const override;

protected:
    void OnFirstFrame() override;

private:
    static std::string GetTileActionName(TileActionType action);
    void OnInputTypeChanged(GameManager::InputType inputType);
    void FindPlace();

    Ref<SceneObject> container;
    Ref<SceneObject> holdTimerActionContainer;
    Ref<SceneObject> holdTimerProgressContainer;
    Ref<Image> holdTimerProgressImage;
    Ref<SceneObject> holdHint; // where a click isn't enough
    Ref<Text> holdTimerActionText;
    Ref<SceneObject> actionButton;
    Ref<Text> actionButtonText;

    Ref<WarTile> currentWarTile;
    float height = 0.0f; // of its place, in world units over the tile's
};
