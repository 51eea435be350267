#include "online/services/AchievementCSVConverter.h"

#include "online/services/AchievementData.h"
#include "platform/scene/EnumName.h"

std::string
AchievementCSVConverter::ConvertAchievementDataToCSV(const std::vector<Ref<AchievementData>>& achievements) {
    std::string table = "Story Pack,Achievement ID,Display Name,Description,Is Hidden\n";
    for (const Ref<AchievementData>& achievement : achievements)
        table += EscapeCSVField(EnumName(achievement->storyPack)) + ',' +
                 EscapeCSVField(achievement->achievementId) + ',' + EscapeCSVField(achievement->displayName) +
                 ',' + EscapeCSVField(achievement->description) + ',' +
                 EscapeCSVField(achievement->isHidden ? "True" : "False") + '\n';
    return table;
}

std::string AchievementCSVConverter::EscapeCSVField(std::string_view field) {
    std::string escaped = "\"";
    for (const char character : field)
        escaped += character == '"' ? "\"\"" : std::string(1, character);
    return escaped + '"';
}
