#include "platform/graphics/Window.h"
#include "platform/scene/SceneFixture.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "support/Pictures.h"
#include "ui/framework/panels/CenterPanelAnimation.h"

#include <cstdlib>
#include <filesystem>

using PreviewTest = SceneFixture;

// Draws one panel file alone, for those who write it:
//   VELMARCH_PREVIEW="panels/Bill Panel.xml" VELMARCH_SHOTS=/tmp ./test -R PreviewTest
TEST_F(PreviewTest, ThePanelLoadsAndIsDrawn) {
    const char* panel = std::getenv("VELMARCH_PREVIEW");
    if (!panel || !Pictures::AreWanted())
        GTEST_SKIP() << "no panel was named";
    for (const glm::ivec2 size : {glm::ivec2(1920, 1080), glm::ivec2(1280, 720), glm::ivec2(2400, 1080)}) {
        Pictures::OpenWindow(size);
        SceneObject& canvas =
            SceneFile::BuildText(R"(<Object name="Preview"><Object name="Camera"><Camera/></Object>
            <Object name="Canvas"><Canvas/><Include file=")" +
                                     std::string(panel) + "\"/></Object></Object>",
                                 "preview");
        canvas.Awaken();
        Step(2);
        // Panels begin hidden.
        for (CanvasGroup* group : canvas.GetInChildren<CanvasGroup>()) {
            group->SetOpacity(1.0f);
            group->SetInteractable(true);
            group->Transform().SetLocalScale(glm::vec3(1.0f));
        }
        for (CenterPanelAnimation* panel : canvas.GetInChildren<CenterPanelAnimation>())
            RectTransform::Of(panel->Object()).SetAnchoredPosition({0.0f, 0.0f});
        Step(60);
        Pictures::Save(std::filesystem::path(panel).stem().string());
        canvas.Destroy();
        Step();
        Window::Close();
    }
    for (const std::string& message : messages)
        std::cout << message << "\n";
}
