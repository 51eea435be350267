#pragma once

#include "ui/framework/panels/Panels.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/story/FragmentsFixture.h"

// A story scene without a map, with the panels at its sides and a small story of the test's own.
class SidePanelsFixture : public FragmentsFixture {
protected:
    // Panel files for the frame at the right: { "Codex Panel" }.
    explicit SidePanelsFixture(const std::vector<std::string>& panels) {
        std::string includes;
        for (const std::string& panel : panels)
            includes += "<Include file=\"panels/" + panel + ".xml\"/>";
        game.Build(R"xml(<Object name="Sides"> <Include file="panels/Notifications.xml"/>
          <Object name="Side Panels"> <Canvas order="21"/> <ScalableCanvas/> <MobileHandler scaleFactor="1.1"/> <Include file="panels/Right Panel.xml">)xml" +
                   includes +
                   R"xml(</Include> </Object> <Include file="panels/Navigation Bar.xml"/> </Object>)xml");
    }

    // The story as it stands when the main game begins.
    void Begin(const std::string& story, const std::vector<std::string>& files = {}) {
        Tell(story, files);
        Panels::Instance()->Initialize();
        Refresh();
        Panels::Instance()->NavigationPanel()->Show();
        game.Wait(0.5);
    }
    // As after a part of the story.
    void Refresh() {
        Panels::Instance()->UpdatePanels();
        game.WaitUntil([] { return !Panels::Instance()->IsPanelUpdatesInProgress(); },
                       "the panels' refresh to end");
    }
};
