#include "online/services/AchievementCSVConverter.h"

#include "online/services/AchievementData.h"

#include <gtest/gtest.h>

TEST(AchievementCSVConverterTest, QuotesEveryField) {
    const auto achievement = MakeShared<AchievementData>();
    achievement->storyPack = AchievementData::AchievementStoryPack::Vexla;
    achievement->achievementId = "KeepTheKeys";
    achievement->displayName = "The \"Keys\", again";
    achievement->isHidden = true;
    EXPECT_EQ(AchievementCSVConverter::ConvertAchievementDataToCSV({achievement}),
              "Story Pack,Achievement ID,Display Name,Description,Is Hidden\n"
              "\"Vexla\",\"KeepTheKeys\",\"The \"\"Keys\"\", again\",\"\",\"True\"\n");
}
