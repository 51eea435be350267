#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Texture.h"

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

// Gathers the flat triangles of a pass into few batches, each of which one call can draw.
//
// Triangles join an earlier batch where nothing drawn since lies between them. Two passes can be compared, so
// that only what looks different is drawn again.
class TriangleBatches {
public:
    struct Batch {
        Ref<const Texture> texture; // kept until it is drawn; none for plain colours
        Rectangle clip;
        int order;
        bool isWide;           // plain triangles that cover much of the screen
        Rectangle bounds;      // of everything in it
        std::size_t first = 0; // of the triangles' corner numbers
        std::size_t count = 0;
    };

    // The coordinates of corners without a texture, far outside of any: so a few plain triangles may stand
    // among textured ones.
    static constexpr glm::vec2 untextured{-9.0f, -9.0f};

    void Add(std::span<const Vertex> given, std::span<const std::uint16_t> givenTriangles,
             const Brush& brush);
    // The pixels in which an earlier pass may look different; an empty rectangle where nothing does.
    Rectangle DifferenceTo(const TriangleBatches& earlier) const;
    // From the lowest to the highest, with their triangles one after the other.
    const std::vector<Batch>& Arrange();
    void Clear();
    // Once drawn, a pass can only be compared.
    void ReleaseTextures() { batches.clear(); }

    const std::vector<Batch>& Batches() const { return batches; }
    const std::vector<Vertex>& Corners() const { return corners; }
    const std::vector<std::uint32_t>& Triangles() const { return arranged; }

private:
    // What one call has added.
    struct Piece {
        std::size_t batch;
        std::size_t firstCorner;
        std::size_t cornerCount;
        std::size_t firstTriangle;
        std::size_t triangleCount;
        long long content; // of the texture, or 0
        Rectangle clip;
        int order;
        Rectangle bounds;
    };

    Rectangle AddCorners(std::span<const Vertex> given, const Brush& brush);
    bool IsSame(const Piece& piece, const TriangleBatches& earlier, const Piece& other) const;
    std::size_t FindBatch(const Brush& brush, const Rectangle& clip, const Rectangle& bounds);

    std::vector<Vertex> corners;
    std::vector<std::uint16_t> triangles; // as they came: corners are numbered in their piece
    std::vector<Piece> pieces;
    std::vector<Batch> batches;
    std::vector<std::uint32_t> arranged;
};
