#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/graphics/ShaderProgram.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// The meshes of a pass. They are drawn at its end: solid ones, their outlines, then the see-through ones.
class MeshQueue {
public:
    MeshQueue();

    void SetView(const View& newView) { view = newView; }
    void Add(const Mesh& mesh, const Material& material, const glm::mat4& world);
    void Draw(glm::ivec2 size);
    void Clear() { items.clear(); }
    bool IsEmpty() const { return items.empty(); }

private:
    struct Item {
        const Mesh* mesh;
        const Material* material;
        glm::mat4 world;
        float distance;
    };

    const ShaderProgram& ProgramOf(const std::string& shader);
    void DrawItem(const Item& item);
    void DrawPart(const Item& item, const std::string& shader, std::size_t first, std::size_t end);
    void DrawOutline(const Item& item, glm::ivec2 size);

    View view;
    std::vector<Item> items;
    std::map<std::string, std::unique_ptr<ShaderProgram>> programs;
    ShaderProgram outline;
    int outlineCount = 0;
};
