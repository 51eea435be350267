#include "map/MapGround.h"

#include "core/startup/Managers.h"
#include "map/TokenManager.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/tween/Tween.h"

#include <algorithm>

static const ComponentClass<MapGround> registration("MapGround");

void MapGround::Describe(Description<MapGround>& description) {
    description.Field("picture", &MapGround::picturePath).Field("appearance", &MapGround::appearance);
}

void MapGround::OnCreated() {
    Object().Get<MeshRenderer>()->SetEnabled(false);
    Assets::LoadLater<Texture>(picturePath.path, [self = Ref<MapGround>(this)](const Ref<Texture>& loaded) {
        if (self)
            self->Show(loaded);
        else
            Assets::Release(loaded);
    });
}

// It appears at a fixed time: the pictures of a test are the same on every machine.
Sequence MapGround::Show(Ref<Texture> loaded) {
    constexpr double secondsToUnpack = 0.4;
    picture = loaded;
    Renderer::Current().Prepare(*picture);
    co_await Seconds(secondsToUnpack);
    MeshRenderer& sheet = *Object().Get<MeshRenderer>();
    sheet.GetMaterial().SetTexture("picture", picture);
    sheet.SetColor(Color().WithAlpha(0.0f));
    sheet.SetEnabled(true);
    Tween::Material(&sheet, "color", Color(), appearance);
}

bool MapGround::IsWholeMapShown() {
    return std::ranges::all_of(Scenes::FindAll<MapGround>(), [](const MapGround* ground) {
        const MeshRenderer& sheet = *ground->Object().Get<MeshRenderer>();
        return sheet.IsEnabled() && sheet.GetColor().a >= 1.0f;
    });
}

void MapGround::OnDestroyed() {
    if (picture)
        Assets::Release(picture);
}

void MapGround::OnPointerClick(const PointerEvent& event) {
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    if (tokens && event.button == PointerButton::Left)
        tokens->DeselectAllTokens();
}
