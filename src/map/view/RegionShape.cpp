#include "map/view/RegionShape.h"

#include "platform/graphics/Mesh.h"
#include "platform/graphics/Texture.h"

#include <glm/common.hpp>

#include <algorithm>
#include <vector>

namespace {

constexpr int margin = 3; // beyond the region, which its line of ink crosses

// Where a region lies in its mask: from column to column in every row, and all in all.
struct Extent {
    Extent(const Texture& mask, std::uint8_t region);

    struct Row {
        int from;
        int to;
        bool IsEmpty() const { return from > to; }
    };
    std::vector<Row> rows;
    glm::ivec2 low;
    glm::ivec2 high{-1};
};

const std::uint8_t* PixelsFrom(const Texture& mask, int x, int y) {
    return &mask.Pixels()[static_cast<std::size_t>(y) * mask.Width() + x];
}

Extent::Extent(const Texture& mask, std::uint8_t region) : low(mask.Size()) {
    for (int y = 0; y < mask.Height(); ++y) {
        const std::uint8_t* pixels = PixelsFrom(mask, 0, y);
        Row row{0, mask.Width() - 1};
        while (!row.IsEmpty() && pixels[row.from] != region)
            ++row.from;
        while (!row.IsEmpty() && pixels[row.to] != region)
            --row.to;
        rows.push_back(row);
        if (row.IsEmpty())
            continue;
        low = glm::min(low, glm::ivec2(row.from, y));
        high = glm::max(high, glm::ivec2(row.to, y));
    }
    low = glm::max(low - margin, 0);
    high = glm::min(high + margin, mask.Size() - 1);
}

// Each of the values, which lie so many bytes apart, becomes the mean of those around it. The nearer ones
// count for more.
void Soften(std::uint8_t* values, int count, int apart) {
    std::vector<int> before(static_cast<std::size_t>(count) + 4);
    for (int i = 0; i < count; ++i)
        before[static_cast<std::size_t>(i) + 2] = values[static_cast<std::ptrdiff_t>(i) * apart];
    for (int i = 0; i < count; ++i) {
        const int* around = &before[static_cast<std::size_t>(i)];
        const int sum = around[0] + around[4] + 4 * (around[1] + around[3]) + 6 * around[2];
        values[static_cast<std::ptrdiff_t>(i) * apart] = static_cast<std::uint8_t>((sum + 8) / 16);
    }
}

Ref<Texture> CutShares(const Texture& mask, std::uint8_t region, const Extent& extent) {
    const glm::ivec2 size = extent.high - extent.low + 1;
    std::vector<std::uint8_t> shares;
    shares.reserve(static_cast<std::size_t>(size.x) * size.y);
    for (int y = 0; y < size.y; ++y) {
        const std::uint8_t* pixels = PixelsFrom(mask, extent.low.x, extent.low.y + y);
        for (int x = 0; x < size.x; ++x)
            shares.push_back(pixels[x] == region ? 255 : 0);
    }
    for (int y = 0; y < size.y; ++y)
        Soften(&shares[static_cast<std::size_t>(y) * size.x], size.x, 1);
    for (int x = 0; x < size.x; ++x)
        Soften(&shares[static_cast<std::size_t>(x)], size.y, size.x);
    Ref<Texture> texture = MakeShared<Texture>(size, Texture::Format::Coverage);
    texture->SetPixels({0, 0}, size, shares.data());
    return texture;
}

// Strips from the region's one side to the other: what lies beside it isn't drawn.
Ref<Mesh> MakeStrips(glm::ivec2 maskSize, const Extent& extent) {
    constexpr int stripHeight = 12;
    std::vector<Mesh::Corner> corners;
    std::vector<std::uint32_t> triangles;
    for (int bottom = extent.low.y; bottom <= extent.high.y; bottom += stripHeight) {
        const int top = std::min(bottom + stripHeight, extent.high.y + 1);
        Extent::Row strip{maskSize.x, 0};
        for (int y = std::max(bottom - margin, 0); y < std::min(top + margin, maskSize.y); ++y) {
            const Extent::Row& row = extent.rows[static_cast<std::size_t>(y)];
            if (!row.IsEmpty())
                strip = {std::min(strip.from, row.from - margin), std::max(strip.to, row.to + 1 + margin)};
        }
        const auto first = static_cast<std::uint32_t>(corners.size());
        for (const glm::ivec2 pixel : {glm::ivec2(strip.from, bottom), glm::ivec2(strip.to, bottom),
                                       glm::ivec2(strip.to, top), glm::ivec2(strip.from, top)}) {
            const glm::vec2 place = glm::vec2(pixel) / glm::vec2(maskSize) - 0.5f;
            const glm::vec2 share = glm::vec2(pixel - extent.low) / glm::vec2(extent.high - extent.low + 1);
            corners.push_back({{place.x, 0.0f, place.y}, {0.0f, 1.0f, 0.0f}, share, {}});
        }
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3})
            triangles.push_back(first + corner);
    }
    return MakeShared<Mesh>(std::move(corners), std::move(triangles));
}

} // namespace

RegionShape::RegionShape(const Texture& mask, const Color& color) {
    const std::uint8_t region = mask.NumberOf(color).value();
    const Extent extent(mask, region);
    mesh = MakeStrips(mask.Size(), extent);
    shares = CutShares(mask, region, extent);
    size = glm::vec2(shares->Size()) / static_cast<float>(mask.Height());
}
