#include "map/MapGround.h"

#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/panels/TokenNamePanel.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

static const ComponentClass<MapGround> registration;

void MapGround::Describe(Description<MapGround>& description) {
    description.Field("picture", &MapGround::picturePath);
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
    sheet.SetEnabled(true);
}

bool MapGround::IsShown() const {
    return Object().Get<MeshRenderer>()->IsEnabled();
}

void MapGround::OnDestroyed() {
    if (picture)
        Assets::Release(picture);
}

// By its name or its badge.
static Ref<Token> FindAt(glm::vec2 place) {
    const Ref<TokenNamePanel> names = Panels::Instance()->TokenNamePanel();
    const Ref<TokenIndicatorPanel> badges = Panels::Instance()->TokenIndicatorPanel();
    const Ref<Token> named = names ? names->FindAt(place) : nullptr;
    return named || !badges ? named : badges->FindAt(place);
}

void MapGround::OnPointerClick(const PointerEvent& event) {
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    if (!tokens || event.button != PointerButton::Left)
        return;
    const Ref<Token> meant = FindAt(event.pressPosition);
    if (meant && meant == FindAt(event.position))
        meant->OnPointerClick(event);
    else
        tokens->DeselectAllTokens();
}
