#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/graphics/ShaderProgram.h"

#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

// The meshes of a pass. They are drawn at its end: outlined ones, other solid ones, then see-through ones.
class MeshQueue {
public:
    struct Item {
        const Mesh* mesh;
        const Material* material;
        glm::mat4 world;
        glm::mat4 toPicture;
        float distance;
    };

    MeshQueue();

    void SetView(const View& newView) { view = newView; }
    void Add(const Mesh& mesh, const Material& material, const glm::mat4& world);
    void Draw(glm::ivec2 size);
    void Clear();
    bool IsEmpty() const { return solid.empty() && outlined.empty() && seeThrough.empty(); }
    const View& GetView() const { return view; }
    // What stands on the ground, also beside the picture. That is what has an outline.
    std::span<const Item> Things() const { return things; }

private:
    const ShaderProgram& ProgramOf(const std::string& shader);
    void DrawItem(const Item& item);
    void DrawOutlined(const Item& item, glm::ivec2 size);

    View view;
    std::vector<Item> things;
    std::vector<Item> outlined;
    std::vector<Item> solid; // without an outline
    std::vector<Item> seeThrough;
    std::map<std::string, std::unique_ptr<ShaderProgram>> programs;
    ShaderProgram outline;
    int outlineCount = 0;
};
