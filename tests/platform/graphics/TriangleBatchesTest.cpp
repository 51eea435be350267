#include "platform/graphics/TriangleBatches.h"

#include <gtest/gtest.h>

// Fewer calls must never change what lies on top.
TEST(TriangleBatchesTest, JoinOnlyWhereNothingLiesBetween) {
    const Ref<Texture> letters = MakeShared<Texture>(glm::ivec2(1));
    TriangleBatches batches;
    const auto add = [&](float left, const Texture* texture, int order = 0) {
        const Vertex corners[] = {{{left, 0.0f}}, {{left + 100.0f, 0.0f}}, {{left, 100.0f}}};
        constexpr std::uint16_t triangle[] = {0, 1, 2};
        Brush brush;
        brush.texture = texture;
        brush.order = order;
        batches.Add(corners, triangle, brush);
    };
    add(0.0f, nullptr); // sheet, letters on it, and the same beside them
    add(0.0f, letters.Get());
    add(200.0f, nullptr);
    add(200.0f, letters.Get());
    EXPECT_EQ(batches.Arrange().size(), 2u);
    add(50.0f, nullptr);      // covers letters
    add(500.0f, nullptr, -1); // far below
    const std::vector<TriangleBatches::Batch>& arranged = batches.Arrange();
    ASSERT_EQ(arranged.size(), 4u);
    EXPECT_EQ(arranged[0].order, -1);
    EXPECT_EQ(batches.Triangles(),
              (std::vector<std::uint32_t>{15, 16, 17, 0, 1, 2, 6, 7, 8, 3, 4, 5, 9, 10, 11, 12, 13, 14}));
}
