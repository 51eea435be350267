#include "map/view/MapOverlayRaycaster.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "map/GamepadCursor.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenNamePanel.h"
#include "map/view/RegionShape.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/MapSegmentData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Pointer.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>
#include <array>

static const ComponentClass<MapOverlayRaycaster> registration;
static const ManagerClass<MapOverlayRaycaster> slot;

static constexpr float rgbComparisonTolerance = 0.04f;

void MapOverlayRaycaster::Describe(Description<MapOverlayRaycaster>& description) {
    description.Fields<&MapOverlayRaycaster::mainCamera, &MapOverlayRaycaster::overlayTextureFadeTime,
                       &MapOverlayRaycaster::mouseButtonHoldThreshold>();
}

void MapOverlayRaycaster::OnCreated() {
    FunctionRegistry::Register(this, "EnableMapSegment", &MapOverlayRaycaster::EnableMapSegment,
                               {Means::Record("MapSegment")});
    FunctionRegistry::Register(this, "DisableMapSegment", &MapOverlayRaycaster::DisableMapSegment,
                               {Means::Record("MapSegment")});
    buttons.Hear(buttons.UI().Submit(), this, &MapOverlayRaycaster::OnSubmit);
}

void MapOverlayRaycaster::AddFlagOverlay(const Ref<MeshRenderer>& renderer) {
    if (std::ranges::find(allFlagOverlayRenderers, renderer) == allFlagOverlayRenderers.end())
        allFlagOverlayRenderers.push_back(renderer);
}

void MapOverlayRaycaster::RemoveFlagOverlay(const Ref<MeshRenderer>& renderer) {
    std::erase(allFlagOverlayRenderers, renderer);
}

bool MapOverlayRaycaster::CompareRGB(const Color& colour1, const Color& colour2) {
    const glm::vec3 away = glm::abs(glm::vec3(colour1) - glm::vec3(colour2));
    return std::max({away.r, away.g, away.b}) < rgbComparisonTolerance;
}

// --- what the player points at

bool MapOverlayRaycaster::CanPoint() const {
    return !GameManager::IsPaused() && mainCamera && !GameManager::IsInWarOperation() &&
           (GameManager::IsCurrentInputMouseKeyboard() || GamepadCursor::IsVisible()) &&
           !Panels::Instance()->IsCovered(*this) && !FadePanel::IsOverScreen();
}

void MapOverlayRaycaster::OnFrame() {
    raycastRequest = CanPoint();
    if (!raycastRequest)
        return ResetMapOverlay();
    if (Input::WasPressed(Control::MouseLeft)) {
        pressedMapSegmentData = currentMapSegmentData;
        pressedPlace = Input::PointerPosition();
    }
    if (Input::WasReleased(Control::MouseLeft) && currentMapSegmentData == pressedMapSegmentData &&
        !Pointer::IsDrag(pressedPlace, Input::PointerPosition(), false))
        FocusToken();
    mouseButtonHoldTimer = Input::IsHeld(Control::MouseLeft)
                               ? mouseButtonHoldTimer + static_cast<float>(Time::DeltaSeconds())
                               : 0.0f;
}

// It stands for its token, and may reach into the next region.
static bool IsOnName(glm::vec2 place) {
    const Ref<TokenNamePanel> names = Panels::Instance()->TokenNamePanel();
    return names && names->FindAt(place);
}

void MapOverlayRaycaster::OnFixedStep() {
    if (!raycastRequest)
        return;
    raycastRequest = false;
    const bool isMouse = GameManager::IsCurrentInputMouseKeyboard();
    const bool isMouseAway =
        isMouse &&
        (GameManager::IsCursorOutsideWindow() || IsMouseHoldAboveThreshold() ||
         Managers::Instance()->CameraManager()->IsPointerOverUi() || IsOnName(Input::PointerPosition()));
    if (isMouseAway)
        return ResetMapOverlay();

    constexpr float farthest = 5.0f;
    constexpr int layerMask = 1 << tokenLayerId | 1 << mapOverlayLayerId;
    const glm::vec2 place = isMouse ? Input::PointerPosition() : glm::vec2(Screen::Size() / 2);
    std::array<RayHit, 1> nearest;
    const bool isHit = mainCamera->RayThrough(place).Cast(nearest, farthest, layerMask) > 0;
    if (isHit && nearest[0].layer == mapOverlayLayerId)
        return PointAt(nearest[0]);
    ResetMapOverlay();
}

void MapOverlayRaycaster::PointAt(const RayHit& hit) {
    const Ref<MeshRenderer> overlay = hit.object->Get<MeshRenderer>();
    const Ref<Texture> mask = overlay ? overlay->GetMaterial().TextureOf("_TileMask") : nullptr;
    if (!mask)
        return ResetMapOverlay();
    currentHoverColor = mask->PixelAt(glm::ivec2(hit.coordinates * glm::vec2(mask->Size())));
    const Ref<MapSegmentData> segment = FindSegment(currentHoverColor);
    if (segment == currentMapSegmentData)
        return;
    ResetMapOverlay();
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    if (!segment || tokens->HasSlidUnderMouse(segment->mapSegmentProperties.focusTokenOnClick))
        return;
    currentMapSegmentData = segment;
    Highlight(overlay);
}

// Black is where no region lies.
Ref<MapSegmentData> MapOverlayRaycaster::FindSegment(const Color& color) {
    if (CompareRGB(color, Color(0.0f, 0.0f, 0.0f)))
        return nullptr;
    const auto [known, isNew] = cachedMapSegmentData.try_emplace(color.ToBytes());
    if (isNew)
        for (const Ref<MapSegmentData>& segment : ArticyDataManager::MapSegmentData())
            if (!known->second && segment->IsEnabled() &&
                CompareRGB(segment->mapSegmentProperties.color, color))
                known->second = segment;
    return known->second;
}

void MapOverlayRaycaster::EnableMapSegment(const std::string& nameInDatabase) {
    SetSegmentEnabled(nameInDatabase, true);
}

void MapOverlayRaycaster::DisableMapSegment(const std::string& nameInDatabase) {
    SetSegmentEnabled(nameInDatabase, false);
}

void MapOverlayRaycaster::SetSegmentEnabled(const std::string& nameInDatabase, bool isEnabled) {
    const Ref<MapSegmentData> segment = ArticyDataManager::Find<MapSegmentData>(nameInDatabase);
    if (!segment)
        return Log::Error("Can't find map segment with name: " + nameInDatabase);
    segment->SetIsEnabled(isEnabled);
    cachedMapSegmentData.clear();
}

// --- how it looks

void MapOverlayRaycaster::Highlight(const Ref<MeshRenderer>& overlay) {
    if (std::ranges::find(allFlagOverlayRenderers, overlay) == allFlagOverlayRenderers.end())
        return;
    const MapSegmentProperties& look = currentMapSegmentData->mapSegmentProperties;
    const RegionShape shape(*overlay->GetMaterial().TextureOf("_TileMask"), currentHoverColor);
    overlay->SetMesh(shape.mesh);
    const Ref<Texture> texture = Assets::Load<Texture>(StoryPicture::PathOf(look.texture));
    Material& material = overlay->GetMaterial();
    material.SetTexture("_Texture", texture);
    Assets::Release(texture); // the material keeps it
    material.SetTexture("_Region", shape.shares);
    material.SetColor("_OutlineColour", look.outlineColor);
    material.SetNumber("_Opacity", static_cast<float>(look.opacity));
    material.SetNumber("_UV_Rotation", static_cast<float>(look.uvRotation));
    material.SetColor("_Offset", Color(look.offset.x, look.offset.y, 0.0f, 0.0f));
    material.SetColor("_Tiling", Color(glm::vec4(look.tiling * shape.size, 0.0f, 0.0f)));
    material.SetNumber("_FadeMultiplier", 0.0f);
    overlay->SetEnabled(true);
    Tween::Material(overlay, "_FadeMultiplier", glm::vec4(1.0f, 0.0f, 0.0f, 0.0f), {overlayTextureFadeTime});
}

void MapOverlayRaycaster::ResetMapOverlay() {
    if (!currentMapSegmentData)
        return;
    currentMapSegmentData = nullptr;
    for (const Ref<MeshRenderer>& overlay : allFlagOverlayRenderers)
        FadeOut(overlay);
}

// What can't be seen isn't drawn. Another region may have lit up on the way.
void MapOverlayRaycaster::FadeOut(const Ref<MeshRenderer>& overlay) {
    Tween::Material(overlay, "_FadeMultiplier", glm::vec4(0.0f), {overlayTextureFadeTime}).Then([overlay] {
        if (overlay && overlay->GetMaterial().Number("_FadeMultiplier") <= 0.0f)
            overlay->SetEnabled(false);
    });
}

// --- clicks

void MapOverlayRaycaster::OnSubmit() {
    if (TokenManager::IsSubmitFree())
        FocusToken();
}

void MapOverlayRaycaster::FocusToken() {
    const std::string name =
        currentMapSegmentData ? currentMapSegmentData->mapSegmentProperties.focusTokenOnClick : "";
    if (name.empty())
        return;
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    const Ref<Token> token = tokens->GetTokenByTokenDataNameInDatabase(name);
    if (!token)
        return Log::Error("Cant find token with name in database: " + name);
    if (!token->Object().IsActive())
        return;
    tokens->SelectToken(token);
    Managers::Instance()->AudioManager()->PlayUISFX(AudioManager::UISFXTrackName::Token_Open);
    ResetMapOverlay();
}
