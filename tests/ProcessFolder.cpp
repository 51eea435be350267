#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>

namespace {

// Tests run side by side: testing::TempDir() is a folder of its own in every process.
class ProcessFolder : public testing::Environment {
public:
    void SetUp() override { setenv("TEST_TMPDIR", folder.emplace().Path().c_str(), 1); }
    void TearDown() override { folder.reset(); }

private:
    std::optional<TemporaryFolder> folder;
};

const testing::Environment* const environment = testing::AddGlobalTestEnvironment(new ProcessFolder);

} // namespace
