#include "core/settings/BuildConfiguration.h"

#include <gtest/gtest.h>

TEST(BuildConfigurationTest, TheVersionNamesItsPlatform) {
    const std::pair<const char*, const char*> versions[] = {
        {"1.4.2.android.317", "1.4.2 (Android) Build: 317"},
        {"1.4.2", "1.4.2"},
        {"1.4.2.Pc.317", "1.4.2.Pc.317"},
        {"2.0.1.3.9", "2.0.1 (Android) Build: 9"},
        {"2.0.1.42.9", "2.0.1 (42) Build: 9"}};
    for (const auto& [version, shown] : versions)
        EXPECT_EQ(BuildConfiguration::DisplayForm(version), shown);
}

// Saves remember scenes by their place in the list.
TEST(BuildConfigurationTest, TheScenesKeepTheirPlaces) {
    const Ref<BuildConfiguration> configuration = BuildConfiguration::Instance();
    EXPECT_EQ(configuration->GetSceneIndex("Main Menu"), 0);
    EXPECT_EQ(configuration->GetSceneIndex("Kastmoor"), 1);
    EXPECT_EQ(configuration->GetSceneIndex("Vexla"), 2);
    EXPECT_EQ(configuration->GetSceneIndex("main menu"), -1);
}
