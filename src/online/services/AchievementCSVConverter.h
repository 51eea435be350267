#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <string_view>
#include <vector>

class AchievementData;

// Achievements as a table with commas, for the forms of the stores.
class AchievementCSVConverter {
public:
    static std::string ConvertAchievementDataToCSV(const std::vector<Ref<AchievementData>>& achievements);

private:
    static std::string EscapeCSVField(std::string_view field);
};
