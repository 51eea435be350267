#include "war/tiles/WarGround.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Sight.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "util/Managers.h"
#include "war/tiles/WarTileColors.h"
#include "war/tiles/WarTileManager.h"

#include <glm/matrix.hpp>

static const ComponentClass<WarGround> registration;

namespace {

constexpr glm::ivec2 pixels(1920, 1120);

// From above: the sheet, one unit wide, fills the picture.
constexpr glm::mat4 fromAbove{
    {2.0f, 0.0f, 0.0f, 0.0f}, {0.0f, 0.0f, 1.0f, 0.0f}, {0.0f, 2.0f, 0.0f, 0.0f}, {0.0f, 0.0f, 0.0f, 1.0f}};

template <typename Act>
void ForEachWash(const WarTileManager& tiles, const Act& act) {
    for (const Ref<WarTile>& tile : tiles.GetEnabledTiles())
        if (const Ref<MeshRenderer> renderer = tile->Object().Get<MeshRenderer>();
            renderer && WarTileColors::IsWash(renderer->GetMaterial()))
            act(*renderer);
}

std::uint64_t SightOf(const WarTileManager& tiles) {
    Sight sight;
    sight.Add(static_cast<long long>(OpenGlContext::Drawings()));
    ForEachWash(tiles, [&](const MeshRenderer& tile) {
        sight.Add(tile.GetMesh()->Content());
        sight.Add(tile.GetMaterial());
    });
    return sight.Number();
}

} // namespace

void WarGround::OnSwitchedOn() {
    Camera::OnDraw().Add(this, &WarGround::Paint);
}

void WarGround::OnSwitchedOff() {
    Camera::OnDraw().Remove(this, &WarGround::Paint);
}

void WarGround::Paint() {
    Material& sheet = Object().Get<MeshRenderer>()->GetMaterial();
    sheet.SetShader(sheet.ColorOf("color").a < 1.0f ? "warGroundAppearing" : "warGround");
    const WarTileManager& tiles = *Managers::Instance()->WarTileManager();
    const std::uint64_t number = SightOf(tiles);
    if (number == sightNumber)
        return;
    Renderer& renderer = Renderer::Current();
    if (!washes) {
        washes = std::make_unique<RenderTarget>(pixels);
        washes->Picture()->SetSmooth(!renderer.IsSoftware()); // which looks one pixel up faster than four
        sheet.SetTexture("washes", washes->Picture());
        tiles.Object().Get<WarTileColors>()->SetHatching(sheet);
    }
    renderer.BeginPass(*washes, Color(0.0f, 0.0f, 0.0f));
    renderer.SetView({glm::inverse(Transform().WorldMatrix()), fromAbove});
    ForEachWash(tiles, [&](const MeshRenderer& tile) {
        renderer.DrawMesh(*tile.GetMesh(), tile.GetMaterial(), tile.Transform().WorldMatrix());
    });
    renderer.EndPass();
    sightNumber = number;
}
