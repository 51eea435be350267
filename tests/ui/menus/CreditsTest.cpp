#include "ui/menus/Credits.h"
#include "platform/assets/Assets.h"
#include "startup/GameFixture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/CreditsPanel.h"

#include "platform/ui/Button.h"

#include <fstream>

using CreditsTest = GameFixture;

// Whose work is used must be named in the game too.
TEST(CreditsTest, NameAllThatTheNoticeNames) {
    std::string shown;
    for (const Credits::Section& section : Assets::Load<Credits>("settings/credits.xml")->sections)
        for (const std::string& line : section.lines)
            shown += line + "\n";
    std::ifstream notice(std::string(VELMARCH_SOURCE_DIR) + "/NOTICE");
    int names = 0;
    for (std::string line; std::getline(notice, line);) {
        const std::size_t by = line.find("by ");
        if (!line.starts_with("    ") || by == std::string::npos)
            continue;
        const std::string name = line.substr(by, line.find_first_of("(,", by) - by);
        EXPECT_NE(shown.find(name.substr(0, name.find_last_not_of(' ') + 1)), std::string::npos) << line;
        ++names;
    }
    EXPECT_GE(names, 6);
}
