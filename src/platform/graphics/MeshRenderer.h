#pragma once

#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"

#include <vector>

class Renderer;

// Shows a mesh where its object stands.
class MeshRenderer : public Component {
public:
    static void Describe(Description<MeshRenderer>& description);
    ~MeshRenderer() override;

    const Ref<Mesh>& GetMesh() const { return mesh; }
    void SetMesh(Ref<Mesh> newMesh) { mesh = std::move(newMesh); }
    void SetMeshPath(AssetPath path);
    void SetPicturePath(AssetPath path);
    // Its own one: changing a value changes no other mesh.
    Material& GetMaterial() { return material; }
    const Material& GetMaterial() const { return material; }

    Color GetColor() const { return material.ColorOf("color"); }
    void SetColor(Color color) { material.SetColor("color", color); }

    static const std::vector<MeshRenderer*>& All();

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    AssetPath GetMeshPath() const { return meshPath; }
    AssetPath GetPicturePath() const { return picturePath; }
    std::string GetShader() const { return material.Shader(); }
    void SetShader(std::string shader);
    Color GetOutlineColor() const { return material.ColorOf("outlineColor"); }
    void SetOutlineColor(Color color) { material.SetColor("outlineColor", color); }
    float GetOutlineWidth() const { return material.Number("outlineWidth"); }
    void SetOutlineWidth(float width) { material.SetNumber("outlineWidth", width); }
    int GetOrder() const { return material.order; }
    void SetOrder(int order) { material.order = order; }

    AssetPath meshPath;
    AssetPath picturePath;
    Ref<Texture> loadedPicture; // that of the path
    Ref<Mesh> mesh;
    Material material;
};
