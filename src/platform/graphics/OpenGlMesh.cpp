#include "platform/graphics/OpenGlMesh.h"

#include "platform/graphics/OpenGlContext.h"

#include <epoxy/gl.h>

#include <cstddef>

OpenGlMesh::OpenGlMesh(const Mesh& mesh)
    : cornerCount(static_cast<int>(mesh.Triangles().size())),
      isClosed(mesh.IsClosed()),
      context(OpenGlContext::Number()) {
    glGenVertexArrays(1, &arrays);
    glGenBuffers(2, buffers);
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(mesh.Corners().size() * sizeof(Mesh::Corner)),
                 mesh.Corners().data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER,
                 static_cast<GLsizeiptr>(mesh.Triangles().size() * sizeof(std::uint32_t)),
                 mesh.Triangles().data(), GL_STATIC_DRAW);
    const auto attribute = [](unsigned place, int parts, std::size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, parts, GL_FLOAT, GL_FALSE, sizeof(Mesh::Corner),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, offsetof(Mesh::Corner, position));
    attribute(1, 3, offsetof(Mesh::Corner, normal));
    attribute(2, 2, offsetof(Mesh::Corner, coordinates));
    attribute(3, 3, offsetof(Mesh::Corner, outward));
}

OpenGlMesh::~OpenGlMesh() {
    if (!OpenGlContext::IsStill(context))
        return;
    glDeleteVertexArrays(1, &arrays);
    glDeleteBuffers(2, buffers);
}

const OpenGlMesh& OpenGlMesh::Of(const Mesh& mesh) {
    auto* storage = static_cast<OpenGlMesh*>(mesh.storage.get());
    if (!storage || !OpenGlContext::IsStill(storage->context)) {
        mesh.storage = std::make_unique<OpenGlMesh>(mesh);
        storage = static_cast<OpenGlMesh*>(mesh.storage.get());
    }
    return *storage;
}

void OpenGlMesh::Draw() const {
    glBindVertexArray(arrays);
    if (isClosed)
        glEnable(GL_CULL_FACE);
    glDrawElements(GL_TRIANGLES, cornerCount, GL_UNSIGNED_INT, nullptr);
    glDisable(GL_CULL_FACE);
}
