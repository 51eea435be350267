#include "map/view/FlagOverlay.h"

#include "map/view/MapOverlayRaycaster.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Description.h"
#include "util/Managers.h"

static const ComponentClass<FlagOverlay> registration;

static Ref<MapOverlayRaycaster> FindRaycaster() {
    const Ref<Managers> managers = Managers::Instance();
    return managers ? managers->MapOverlayRaycaster() : nullptr;
}

void FlagOverlay::Describe(Description<FlagOverlay>& description) {
    description.Fields<&FlagOverlay::mask>();
}

void FlagOverlay::OnCreated() {
    currentRenderer = Object().Get<MeshRenderer>();
    currentRenderer->SetEnabled(false);
    ReadMask();
}

// The mask is only read, never drawn. It is unpacked after the map's sheets, which are waited for.
Sequence FlagOverlay::ReadMask() {
    co_await Seconds(0.4);
    const Ref<Texture> picture = Assets::Load<Texture>(mask);
    if (!picture)
        co_return;
    Assets::Release(picture);
    picture->PreparePixels();
    co_await Seconds(0.3);
    currentRenderer->GetMaterial().SetTexture("_TileMask", picture->WithPalette());
}

void FlagOverlay::OnSwitchedOn() {
    if (const Ref<MapOverlayRaycaster> raycaster = FindRaycaster())
        raycaster->AddFlagOverlay(currentRenderer);
}

void FlagOverlay::OnSwitchedOff() {
    if (const Ref<MapOverlayRaycaster> raycaster = FindRaycaster())
        raycaster->RemoveFlagOverlay(currentRenderer);
}
