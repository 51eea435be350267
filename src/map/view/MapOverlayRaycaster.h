#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

class Camera;
class MapSegmentData;
class MeshRenderer;
struct RayHit;

// Lights up the region of the map that the player points at. A click there picks the region's token.
//
// Each map carries an overlay with a mask, in which every region has a colour of its own; the story says
// which colours answer, and how they look. A finger points at nothing before it touches, so it lights up
// nothing.
class MapOverlayRaycaster : public Component, public ICountryMapPart {
public:
    // Of the scene's objects, for rays.
    static constexpr int tokenLayerId = 1;
    static constexpr int mapOverlayLayerId = 2;

    static void Describe(Description<MapOverlayRaycaster>& description);

    // The overlays of the maps that are loaded. Another one never lights up.
    void AddFlagOverlay(const Ref<MeshRenderer>& renderer);
    void RemoveFlagOverlay(const Ref<MeshRenderer>& renderer);

    const Ref<MapSegmentData>& GetCurrentMapSegmentData() const { return currentMapSegmentData; }
    void ResetHoverColor() { currentHoverColor = Color(); }
    void ResetMapOverlay();
    // A long press is no click.
    bool IsMouseHoldAboveThreshold() const { return mouseButtonHoldTimer > mouseButtonHoldThreshold; }
    // Alpha doesn't count.
    static bool CompareRGB(const Color& colour1, const Color& colour2);

    // Script functions.
    void EnableMapSegment(const std::string& nameInDatabase);
    void DisableMapSegment(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnFixedStep() override;

private:
    bool CanPoint() const;
    void PointAt(const RayHit& hit);
    Ref<MapSegmentData> FindSegment(const Color& color);
    void SetSegmentEnabled(const std::string& nameInDatabase, bool isEnabled);
    void Highlight(const Ref<MeshRenderer>& overlay);
    void FadeOut(const Ref<MeshRenderer>& overlay);

    void OnSubmit();
    void FocusToken();

    Ref<Camera> mainCamera;
    float overlayTextureFadeTime = 0.5f;
    float mouseButtonHoldThreshold = 0.5f;
    Color currentHoverColor;
    Ref<MapSegmentData> currentMapSegmentData;
    Ref<MapSegmentData> pressedMapSegmentData; // a drag that ends on a region is no click
    glm::vec2 pressedPlace{0.0f};
    float mouseButtonHoldTimer = 0.0f;
    std::vector<Ref<MeshRenderer>> allFlagOverlayRenderers;
    bool raycastRequest = false;
    std::unordered_map<std::uint32_t, Ref<MapSegmentData>> cachedMapSegmentData; // by the mask's colour
    PanelButtons buttons;
};
