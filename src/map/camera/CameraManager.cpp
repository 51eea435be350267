#include "map/camera/CameraManager.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "flow/WarRequests.h"
#include "map/MapCamera.h"
#include "map/MapManager.h"
#include "map/MapScroller.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "ui/adapters/PauseRenderTexture.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/options/OptionsManager.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

static const ComponentClass<CameraManager> registration;
static const ManagerClass<CameraManager> slot;

namespace {

constexpr double pauseDelay = 0.5;

void LoadMap(MapConfiguration::MapType mapType) {
    if (const Ref<MapManager> maps = Managers::Instance()->MapManager())
        maps->LoadMap(mapType);
}

void ShowPausePicture(const Ref<Texture>& picture) {
    if (const Ref<PauseRenderTexture> shown = Panels::Instance()->PauseRenderTexture())
        shown->TogglePauseRenderTexture(static_cast<bool>(picture), picture);
}

} // namespace

void CameraManager::Describe(Description<CameraManager>& description) {
    using Self = CameraManager;
    description.Fields<&Self::mapScroller, &Self::mapCamera, &Self::mainCamera, &Self::mainMapCenter,
                       &Self::worldMapCenter>();
}

void CameraManager::OnCreated() {
    FunctionRegistry::Register(this, "LookAt", &CameraManager::LookAtNamed, {Means::Token});
    FunctionRegistry::Register(this, "LookAtModeOff", &CameraManager::LookAtModeOff);
    Panels::OnCenterPanelsAside().Add(this, &CameraManager::OffsetCamera);
    Panels::OnRenderPause().Add(this, &CameraManager::ToggleRenderingPause);
    cameraOffset = mapScroller->Transform().Position() - mapCamera->Transform().Position();
}

void CameraManager::Setup() {
    mapScroller->Setup();
}

// --- moving

// A gamepad's cursor is the middle of the view: it comes to lie on the token, and stays there.
void CameraManager::GoToToken(const Ref<Token>& token) {
    const bool isGamepad = GameManager::IsCurrentInputGamepad();
    if (token || !isGamepad)
        mapCamera->ToggleCameraCentered(isGamepad);
    mapScroller->GoToTarget(token ? &token->Object() : nullptr);
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    if (token && maps)
        maps->LoadMap(token->GetMapConfiguration());
}

void CameraManager::GoToTokenCentered(const Ref<Token>& token) {
    GoToToken(token);
    mapCamera->ToggleCameraCentered(true);
}

void CameraManager::KeepCentred() {
    mapCamera->ToggleCameraCentered(true);
}

void CameraManager::GoToWarTileCentered(const Ref<SceneObject>& warTile) {
    mapCamera->ToggleCameraCentered(true);
    mapScroller->GoToTarget(warTile);
}

void CameraManager::BringNearMiddle(const glm::vec3& place) {
    // Shares of the screen that leave room for bars, and for the buttons and numbers at the place.
    constexpr glm::vec2 low(0.4f, 0.34f);
    constexpr glm::vec2 high(0.61f, 0.72f);
    const glm::vec2 screen(Screen::Size());
    const glm::vec2 seen(mainCamera->ToScreen(place));
    const glm::vec2 wanted = glm::clamp(seen, low * screen, high * screen);
    if (wanted == seen)
        return;
    const Ray ray = mainCamera->RayThrough(wanted);
    const glm::vec3 shown = ray.At((place.y - ray.origin.y) / ray.direction.y);
    GoToPosition(mapScroller->Transform().Position() + place - shown);
}

void CameraManager::GoToPosition(const glm::vec3& position) {
    mapScroller->Transform().SetPosition(position);
}

void CameraManager::GoToTokenOnPanelCycle(const Ref<Token>& token) {
    goToTokenOnPanelCycleSequence.Stop();
    goToTokenOnPanelCycleSequence = ShowTokenForAMoment(token);
}

Sequence CameraManager::ShowTokenForAMoment(Ref<Token> token) {
    ToggleRenderingPause(false);
    GoToToken(token);
    GoToToken(nullptr);
    co_await Seconds(2.0);
    if (Panels::Instance()->IsAnyCenterPanelShowing())
        ToggleRenderingPause(true);
}

void CameraManager::GoToMainMapCenter() {
    mapCamera->ToggleCameraCentered(false);
    mapScroller->GoToTarget(mainMapCenter);
    mapScroller->GoToTarget(nullptr);
    LoadMap(MapConfiguration::MapType::Base);
}

void CameraManager::GoToWorldMapCenter() {
    mapCamera->ToggleCameraCentered(false);
    mapScroller->GoToTarget(worldMapCenter);
    mapScroller->GoToTarget(nullptr);
    LoadMap(MapConfiguration::MapType::World);
}

void CameraManager::GoToWarMapCenter(const Ref<SceneObject>& operationCenter) {
    mapScroller->GoToTarget(operationCenter);
    mapScroller->GoToTarget(nullptr);
    LoadMap(MapConfiguration::MapType::War);
}

bool CameraManager::IsCameraOnMainMap() const {
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    return !maps || maps->GetCurrentMapType() == MapConfiguration::MapType::Base;
}

void CameraManager::SetResetPosition() {
    resetPosition = mapScroller->Transform().Position();
}

void CameraManager::ResetPosition() {
    GoToPosition(resetPosition);
}

// --- the look-at mode

void CameraManager::LookAtNamed(const std::string& tokenName) {
    LookAt(Managers::Instance()->TokenManager()->GetTokenByTokenDataNameInDatabase(tokenName));
}

void CameraManager::LookAt(const Ref<Token>& token) {
    if (!token)
        return;
    lookAtModeTargetToken = token;
    GoToToken(token);
    if (!Panels::Instance()->IsAnyRightPanelShowing())
        Panels::Instance()->AlignAllCenterPanelsToNavigationPanel();
    ToggleRenderingPause(false);
}

void CameraManager::LookAtModeOff() {
    lookAtModeTargetToken = nullptr;
    const Ref<Panels> panels = Panels::Instance();
    if (panels->IsAnyRightPanelShowing())
        panels->AlignAllCenterPanelsToRightPanel();
    else
        panels->AlignAllCenterPanelsToCenter();
    if (panels->IsAnyCenterPanelShowing())
        ToggleRenderingPause(true);
    Managers::Instance()->TokenManager()->DeselectAllTokens();
}

void CameraManager::OffsetCamera(bool state) {
    mapCamera->OffsetCamera(state);
}

// --- the rendering pause

void CameraManager::ToggleRenderingPause(bool state) {
    if (!mainCamera || !Platform::IsMobile() || isPausedRendering == state)
        return;
    isPausedRendering = state;
    onSnapshotEndSequence.Stop();
    if (state)
        onSnapshotEndSequence = Pause();
    else
        Resume();
}

void CameraManager::Resume() {
    const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel();
    if (indicators && !GameManager::IsInWarOperation())
        indicators->Show();
    SetCameraFollowTarget(&mapScroller->Object());
    mainCamera->SetEnabled(true);
    ShowPausePicture(nullptr);
}

// The panel's way in is over before the picture is taken. The camera would stop on its way to a map that has
// just been opened, where there is none.
Sequence CameraManager::Pause() {
    if (const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel())
        indicators->Hide();
    co_await Until(&MapManager::IsMapShown);
    SetCameraFollowTarget(nullptr);
    co_await RealSeconds(pauseDelay);
    while (TakePausePicture()) {
        co_await Until([this] { return pictured != Display::Now(); });
        mainCamera->SetEnabled(true);
        co_await NextFrame(); // what stands over the map finds its place
    }
}

bool CameraManager::TakePausePicture() {
    const Ref<Texture> picture = Screen::CameraPicture();
    if (!picture)
        return false;
    pictured = Display::Now();
    mainCamera->SetEnabled(false);
    ShowPausePicture(picture);
    return true;
}

CameraManager::Display CameraManager::Display::Now() {
    Display display{Screen::Size(), OpenGlContext::Drawings(), {}};
    if (const Ref<OptionsManager> options = OptionsManager::Find())
        for (const OptionsManager::Option& option : OptionsManager::Options())
            if (option.offer.group != OptionsManager::Group::Sound)
                display.options.push_back(option.value(*options));
    return display;
}

// --- what the player's hands are busy with

// A gamepad leaves the mouse where it lies, maybe on a button. A mark tells about its place on the map, and
// that place is still meant.
bool CameraManager::IsPointerOverUi() const {
    const SceneObject* hovered = Pointer::Hovered();
    return hovered && !GameManager::IsCurrentInputGamepad() && !hovered->GetInParents<IMapMark>() &&
           RectTransform::Find(const_cast<SceneObject&>(*hovered));
}

bool CameraManager::IsBlockedByUi() const {
    return IsPointerOverUi() || IsBlockedByPanels();
}

// The mouse may have been left on a button at the screen's edge. Beside a side panel it tells which is meant,
// and in the enemy's turn it lies on the veil.
bool CameraManager::AreKeysBlocked() const {
    return IsBlockedByPanels() || InputField::Active() ||
           (IsPointerOverUi() &&
            (Panels::Instance()->IsAnyRightPanelShowing() || WarRequests::IsEnemysTurn()));
}

bool CameraManager::IsBlockedByPanels() const {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    const Ref<Panels> panels = Panels::Instance();
    return (flow && !flow->IsSceneSetUp()) || panels->IsAnyFollowUpTransitionInProgress() ||
           panels->IsCameraMovementBlocked() || FadePanel::IsOverScreen() ||
           panels->IsShowing<SaveGameVisualPanel>() || panels->IsCenterPanelHideAnimationPlaying();
}

// --- between the scroller, the cameras and the maps

glm::vec3 CameraManager::GetActiveVirtualCameraOffset() const {
    return mapCamera->GetActiveVirtualCameraOffset();
}

glm::vec3 CameraManager::GetTrackedObjectOffset() const {
    return mapCamera->GetTrackedObjectOffset();
}

Ref<SceneObject> CameraManager::CameraFollowTarget() const {
    return mapCamera->FollowTarget();
}

void CameraManager::SetCameraFollowTarget(const Ref<SceneObject>& target) {
    mapCamera->SetFollowTarget(target);
}

void CameraManager::SetVirtualCameraDiffPosition(const glm::vec3& difference) {
    mapCamera->SetVirtualCameraAppliedAngleAxisPosition(difference);
}

void CameraManager::SetVirtualCameraDamping(bool state) {
    mapCamera->SetVirtualCameraDamping(state);
}

void CameraManager::SetVirtualCameraZoomToValue(float zoomValue) {
    mapCamera->SetVirtualCameraZoomToValue(zoomValue);
}

void CameraManager::SetBounds(const MapBounds& bounds) {
    mapScroller->SetBounds(bounds);
}

void CameraManager::SetCameraBounds(const MapBounds& bounds) {
    mapCamera->SetBounds(bounds);
}

void CameraManager::SetZoomLevels(float zoomMin, float zoomMax) {
    mapCamera->SetZoomLevels(zoomMin, zoomMax);
}
