#pragma once

#include "core/GameManager.h"
#include "platform/scene/SceneObject.h"
#include "support/TestGame.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

class Text;

// A whole panel in a few lines: what all centre panels do alike is the base's work.
class TestCenterPanel : public CenterPanel, public INonOverlappablePanel, public IPanelWithHyperlinks {
public:
    static void Describe(Description<TestCenterPanel>& description);

    void Setup(const std::string& text);

private:
    Ref<Text> title;
};

// A story scene with nothing in it but the panels that all scenes share and two centre panels.
class PanelsFixture : public testing::Test {
protected:
    PanelsFixture();
    void TearDown() override;

    using Prompt = ConfirmationPanel::ConfirmationPanelData;
    // Asks with "No" and "Yes"; what is answered goes to the list.
    Ref<Prompt> Ask(const std::string& question);
    static void SetInputType(GameManager::InputType type) { GameManager::Instance()->SetInputType(type); }
    static Panels& Registry() { return *Panels::Instance(); }
    TestCenterPanel& Panel(const std::string& name) const;
    // The gamepad's focus.
    std::string FocusedPanel() const;

    TestGame game;
    SceneObject* scene;
    std::vector<std::string> answers;
    std::size_t expectedErrors = 0;
};
