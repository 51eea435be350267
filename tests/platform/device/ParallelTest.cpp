#include "platform/device/Parallel.h"

#include <gtest/gtest.h>

#include <atomic>
#include <stdexcept>
#include <string>
#include <vector>

TEST(ParallelTest, DoesEachPieceOnceAndThrowsTheFirstError) {
    std::vector<std::atomic<int>> calls(1000);
    const auto work = [&](std::size_t index) {
        ++calls[index];
        if (index == 7 || index == 700)
            throw std::runtime_error(std::to_string(index));
    };
    try {
        InParallel(calls.size(), work);
        ADD_FAILURE() << "the errors were lost";
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(), "7");
    }
    for (const std::atomic<int>& count : calls)
        EXPECT_EQ(count, 1);
    InParallel(0, work);
}
