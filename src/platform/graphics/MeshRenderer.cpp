#include "platform/graphics/MeshRenderer.h"

#include "platform/assets/Assets.h"
#include "platform/scene/Description.h"

static const ComponentClass<MeshRenderer> registration;

namespace {

std::vector<MeshRenderer*> renderers;

} // namespace

void MeshRenderer::Describe(Description<MeshRenderer>& description) {
    using Self = MeshRenderer;
    description.Property("mesh", &Self::GetMeshPath, &Self::SetMeshPath)
        .Property("shader", &Self::GetShader, &Self::SetShader)
        .Property("picture", &Self::GetPicturePath, &Self::SetPicturePath)
        .Property("color", &Self::GetColor, &Self::SetColor)
        .Property("outlineColor", &Self::GetOutlineColor, &Self::SetOutlineColor)
        .Property("outlineWidth", &Self::GetOutlineWidth, &Self::SetOutlineWidth)
        .Property("order", &Self::GetOrder, &Self::SetOrder);
}

MeshRenderer::~MeshRenderer() {
    if (loadedPicture)
        Assets::Release(loadedPicture);
}

const std::vector<MeshRenderer*>& MeshRenderer::All() {
    return renderers;
}

void MeshRenderer::OnSwitchedOn() {
    renderers.push_back(this);
}

void MeshRenderer::OnSwitchedOff() {
    std::erase(renderers, this);
}

void MeshRenderer::SetMeshPath(AssetPath path) {
    if (!path.IsEmpty())
        mesh = Assets::Load<Mesh>(path);
    meshPath = std::move(path);
}

void MeshRenderer::SetPicturePath(AssetPath path) {
    if (loadedPicture)
        Assets::Release(loadedPicture);
    loadedPicture = path.IsEmpty() ? nullptr : Assets::Load<Texture>(path);
    if (loadedPicture)
        material.SetTexture("picture", loadedPicture);
    picturePath = std::move(path);
}

void MeshRenderer::SetShader(std::string shader) {
    material.SetShader(std::move(shader));
}
