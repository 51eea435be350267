#include "ui/story/OpeningFixture.h"

#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/ui/Button.h"
#include "support/ScreenReader.h"
#include "ui/framework/panels/Panels.h"

OpeningFixture::OpeningFixture() {
    const std::string source = VELMARCH_SOURCE_DIR;
    AssetFiles::SetRoots({source + "/tests/ui/story/opening", source + "/assets", source + "/build/art"});
}

void OpeningFixture::BeginCampaign(const std::string& name) {
    Start();
    Saves().CreateNewCampaign(name);
    Step(3);
    EnterStory();
}

// The scene comes behind a fade.
void OpeningFixture::EnterStory() {
    Enter("Kastmoor");
    const auto hasBegun = [] {
        return Panels::Instance()->PrologueEpiloguePanel() && GameManager::IsReady() &&
               !GameManager::Instance()->IsLoading();
    };
    for (int frame = 0; frame < 600 && !hasBegun(); ++frame)
        Step();
}

void OpeningFixture::Press(const std::string& text, double secondsAfter) {
    for (const ScreenReader::Place& place : ScreenReader::Find(text))
        if (auto* button = place.object->GetInParents<Button>()) {
            button->OnSubmit();
            Wait(secondsAfter);
            return;
        }
    FAIL() << "nothing to press says \"" << text << "\":\n" << ScreenReader::Describe();
}

void OpeningFixture::Expect(const std::string& text) const {
    EXPECT_TRUE(ScreenReader::Shows(text)) << "expected \"" << text << "\", found:\n"
                                           << ScreenReader::Describe();
}

void OpeningFixture::Expect(const std::string& variable, const std::string& value) const {
    EXPECT_EQ(DialogueState::ReadVariable(variable).AsText(), value) << variable;
}
