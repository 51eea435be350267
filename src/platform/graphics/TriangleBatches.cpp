#include "platform/graphics/TriangleBatches.h"

#include <algorithm>
#include <cstring>
#include <numeric>

namespace {

// Looking up a texture for so many pixels in vain costs more than another call.
constexpr float widePixels = 4000.0f;
constexpr std::size_t batchesLookedAt = 12;

constexpr Rectangle nowhere{Brush::everywhere.high, Brush::everywhere.low};

std::uint32_t Multiply(std::uint32_t color, std::uint32_t tint) {
    std::uint32_t product = 0;
    for (int shift = 0; shift < 32; shift += 8)
        product |= ((color >> shift & 0xFF) * (tint >> shift & 0xFF) + 127) / 255 << shift;
    return product;
}

bool CanJoin(const TriangleBatches::Batch& batch, const Texture* texture, const Rectangle& clip,
             bool isWide) {
    if (batch.clip != clip)
        return false;
    if (isWide || batch.isWide)
        return isWide == batch.isWide;
    return !texture || !batch.texture || batch.texture.Get() == texture;
}

Rectangle Around(const Rectangle& one, const Rectangle& other) {
    return {glm::min(one.low, other.low), glm::max(one.high, other.high)};
}

} // namespace

// Answers the rectangle around the corners.
Rectangle TriangleBatches::AddCorners(std::span<const Vertex> given, const Brush& brush) {
    const std::uint32_t tint = brush.tint.ToBytes();
    const std::size_t first = corners.size();
    corners.resize(first + given.size());
    Rectangle bounds = nowhere;
    Vertex* corner = &corners[first];
    for (const Vertex& from : given) {
        corner->position = brush.place * glm::vec3(from.position, 1.0f);
        corner->coordinates = brush.texture ? from.coordinates : untextured;
        corner->color = from.color == 0xFFFFFFFF ? tint : Multiply(from.color, tint);
        bounds = Around(bounds, {corner->position, corner->position});
        ++corner;
    }
    return bounds;
}

void TriangleBatches::Add(std::span<const Vertex> given, std::span<const std::uint16_t> givenTriangles,
                          const Brush& brush) {
    if (given.empty() || brush.clip.IsEmpty())
        return;
    const std::size_t firstCorner = corners.size();
    const Rectangle covered = AddCorners(given, brush);
    const Rectangle visible = covered.Common(brush.clip);
    if (visible.IsEmpty()) {
        corners.resize(firstCorner);
        return;
    }
    const std::size_t number = FindBatch(brush, visible == covered ? Brush::everywhere : brush.clip, visible);
    Batch& batch = batches[number];
    if (brush.texture && !batch.texture)
        batch.texture = brush.texture;
    batch.bounds = Around(batch.bounds, visible);
    batch.count += givenTriangles.size();

    pieces.push_back({.batch = number,
                      .firstCorner = firstCorner,
                      .cornerCount = given.size(),
                      .firstTriangle = triangles.size(),
                      .triangleCount = givenTriangles.size(),
                      .content = brush.texture ? brush.texture->Content() : 0,
                      .clip = batch.clip,
                      .order = brush.order,
                      .bounds = visible});
    triangles.insert(triangles.end(), givenTriangles.begin(), givenTriangles.end());
}

bool TriangleBatches::IsSame(const Piece& piece, const TriangleBatches& earlier, const Piece& other) const {
    return piece.cornerCount == other.cornerCount && piece.triangleCount == other.triangleCount &&
           piece.content == other.content && piece.order == other.order && piece.clip == other.clip &&
           std::memcmp(&corners[piece.firstCorner], &earlier.corners[other.firstCorner],
                       piece.cornerCount * sizeof(Vertex)) == 0 &&
           std::equal(&triangles[piece.firstTriangle], &triangles[piece.firstTriangle] + piece.triangleCount,
                      &earlier.triangles[other.firstTriangle]);
}

// Pieces that are the same from the first one on, and from the last one back, lie in the same order, so only
// those between them can make a difference.
Rectangle TriangleBatches::DifferenceTo(const TriangleBatches& earlier) const {
    std::size_t first = 0;
    std::size_t end = pieces.size();
    std::size_t earlierEnd = earlier.pieces.size();
    while (first < end && first < earlierEnd && IsSame(pieces[first], earlier, earlier.pieces[first]))
        ++first;
    while (end > first && earlierEnd > first &&
           IsSame(pieces[end - 1], earlier, earlier.pieces[earlierEnd - 1])) {
        --end;
        --earlierEnd;
    }
    Rectangle difference = nowhere;
    for (std::size_t i = first; i < end; ++i)
        difference = Around(difference, pieces[i].bounds);
    for (std::size_t i = first; i < earlierEnd; ++i)
        difference = Around(difference, earlier.pieces[i].bounds);
    return difference;
}

std::size_t TriangleBatches::FindBatch(const Brush& brush, const Rectangle& clip, const Rectangle& bounds) {
    const bool isWide = !brush.texture && bounds.Width() * bounds.Height() > widePixels;
    const std::size_t lowest = batches.size() - std::min(batches.size(), batchesLookedAt);
    for (std::size_t i = batches.size(); i-- > lowest;) {
        const Batch& batch = batches[i];
        if (batch.order != brush.order)
            continue;
        if (CanJoin(batch, brush.texture, clip, isWide))
            return i;
        if (!batch.bounds.Common(bounds).IsEmpty())
            break;
    }
    batches.push_back({nullptr, clip, brush.order, isWide, bounds});
    return batches.size() - 1;
}

const std::vector<TriangleBatches::Batch>& TriangleBatches::Arrange() {
    std::vector<std::size_t> byOrder(batches.size());
    std::iota(byOrder.begin(), byOrder.end(), std::size_t{0});
    std::stable_sort(byOrder.begin(), byOrder.end(), [this](std::size_t one, std::size_t other) {
        return batches[one].order < batches[other].order;
    });
    std::size_t first = 0;
    for (std::size_t number : byOrder) {
        batches[number].first = first;
        first += batches[number].count;
    }

    arranged.resize(triangles.size());
    std::vector<std::size_t> next(batches.size());
    for (std::size_t i = 0; i < batches.size(); ++i)
        next[i] = batches[i].first;
    for (const Piece& piece : pieces) {
        const auto firstCorner = static_cast<std::uint32_t>(piece.firstCorner);
        std::transform(&triangles[piece.firstTriangle], &triangles[piece.firstTriangle] + piece.triangleCount,
                       &arranged[next[piece.batch]],
                       [firstCorner](std::uint16_t corner) { return firstCorner + corner; });
        next[piece.batch] += piece.triangleCount;
    }
    std::sort(batches.begin(), batches.end(),
              [](const Batch& one, const Batch& other) { return one.first < other.first; });
    return batches;
}

void TriangleBatches::Clear() {
    corners.clear();
    triangles.clear();
    pieces.clear();
    batches.clear();
}
