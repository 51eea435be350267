#include "core/camera/CameraHelper.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Screen.h"

#include <memory>

Ref<Texture> CameraHelper::Snapshot(const Camera& camera) {
    static std::unique_ptr<RenderTarget> kept;
    Renderer& renderer = Renderer::Current();
    if (!renderer.CanDraw())
        return nullptr;
    const glm::ivec2 size = Screen::CameraSize();
    if (!kept || kept->Size() != size)
        kept = std::make_unique<RenderTarget>(size);
    camera.Render(renderer, size, kept.get());
    return kept->Picture();
}
