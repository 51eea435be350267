#include "platform/graphics/MeshRenderer.h"

#include "platform/assets/Assets.h"
#include "platform/scene/Description.h"

static const ComponentClass<MeshRenderer> registration("MeshRenderer");

namespace {

std::vector<MeshRenderer*> renderers;

} // namespace

void MeshRenderer::Describe(Description<MeshRenderer>& description) {
    description.Property("mesh", &MeshRenderer::GetMeshPath, &MeshRenderer::SetMeshPath)
        .Property("shader", &MeshRenderer::GetShader, &MeshRenderer::SetShader)
        .Property("picture", &MeshRenderer::GetPicturePath, &MeshRenderer::SetPicturePath)
        .Property("color", &MeshRenderer::GetColor, &MeshRenderer::SetColor)
        .Property("outlineColor", &MeshRenderer::GetOutlineColor, &MeshRenderer::SetOutlineColor)
        .Property("outlineWidth", &MeshRenderer::GetOutlineWidth, &MeshRenderer::SetOutlineWidth)
        .Property("order", &MeshRenderer::GetOrder, &MeshRenderer::SetOrder);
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
