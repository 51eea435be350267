#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <string>
#include <vector>

class Camera;
class MapCamera;
class MapScroller;
class Token;
struct MapBounds;

// Leads the view of the country map for the rest of the game.
//
// Moves act on the map's scroller, which the cameras follow. In the look-at mode the view stays on one token,
// beside open panels, until the mode is switched off. On phones the map isn't drawn behind panels that cover
// the screen: a picture of its last frame stands there.
class CameraManager : public Component {
public:
    enum class MovementType { None = 0, KeyboardGamepad = 1, ScreenBorder = 2, ClickDrag = 3, TouchDrag = 4 };

    static void Describe(Description<CameraManager>& description);

    // Once the story is set up: the player may move the map.
    void Setup();
    Camera* GetMainCamera() const { return mainCamera.Get(); }

    // --- moving; the last three also load their map

    void GoToToken(const Ref<Token>& token); // none lets go of it
    void GoToTokenCentered(const Ref<Token>& token);
    void KeepCentred(); // from now on the cameras look at what they follow
    // Only as far as needed: what lies around that place stays in view.
    void BringNearMiddle(const glm::vec3& place);
    void GoToWarTileCentered(const Ref<SceneObject>& warTile);
    void GoToPosition(const glm::vec3& position);
    // For a moment, although a panel covers the map.
    void GoToTokenOnPanelCycle(const Ref<Token>& token);
    void GoToMainMapCenter();
    void GoToWorldMapCenter();
    void GoToWarMapCenter(const Ref<SceneObject>& operationCenter);
    bool IsCameraOnMainMap() const;
    void SetResetPosition();
    void ResetPosition();

    // --- the look-at mode; both are script functions too

    void LookAt(const Ref<Token>& token);
    void LookAtNamed(const std::string& tokenName);
    void LookAtModeOff();
    const Ref<Token>& LookAtModeTargetToken() const { return lookAtModeTargetToken; }
    // Moves the view aside, to make room for panels.
    void OffsetCamera(bool state);

    void ToggleRenderingPause(bool state);
    bool IsPausedRendering() const { return isPausedRendering; }

    // --- what the player's hands are busy with

    // The mouse or the finger.
    bool IsPointerOverUi() const;
    // The map must not react.
    bool IsBlockedByUi() const;
    // Nor to the keys that move it, or a gamepad's stick.
    bool AreKeysBlocked() const;

    // --- between the scroller, the cameras and the maps

    const glm::vec3& CameraOffset() const { return cameraOffset; } // from the cameras to the scroller
    glm::vec3 GetActiveVirtualCameraOffset() const;
    glm::vec3 GetTrackedObjectOffset() const;
    Ref<SceneObject> CameraFollowTarget() const;
    void SetCameraFollowTarget(const Ref<SceneObject>& target);
    void SetVirtualCameraDiffPosition(const glm::vec3& difference);
    void SetVirtualCameraDamping(bool state);
    void SetVirtualCameraZoomToValue(float zoomValue);
    void SetBounds(const MapBounds& bounds);
    void SetCameraBounds(const MapBounds& bounds);
    void SetZoomLevels(float zoomMin, float zoomMax);

protected:
    void OnCreated() override;

private:
    // For which a picture of the map and the places of what stands over it are right.
    struct Display {
        glm::ivec2 size{0};
        int graphicsContext = 0;
        std::vector<float> options; // of the player's, as far as they can be seen

        static Display Now();
        bool operator==(const Display&) const = default;
    };

    bool IsBlockedByPanels() const;
    void Resume();
    Sequence Pause();
    bool TakePausePicture();
    Sequence ShowTokenForAMoment(Ref<Token> token);

    Ref<MapScroller> mapScroller;
    Ref<MapCamera> mapCamera;
    Ref<SceneObject> mainMapCenter;
    Ref<SceneObject> worldMapCenter;
    Ref<Camera> mainCamera;
    Ref<Token> lookAtModeTargetToken;
    glm::vec3 cameraOffset{0.0f};
    glm::vec3 resetPosition{0.0f};
    bool isPausedRendering = false;
    Display pictured;
    Sequence onSnapshotEndSequence;
    Sequence goToTokenOnPanelCycleSequence;
};
