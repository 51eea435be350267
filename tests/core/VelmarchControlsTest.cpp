#include "core/VelmarchControls.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneFixture.h"

#include <algorithm>

namespace {

class VelmarchControlsTest : public SceneFixture {
protected:
    VelmarchControlsTest() {
        Input::Reset();
        for (const auto& map : controls.Set().Maps())
            for (const auto& action : map->Actions())
                action->Performed().Add(
                    [this](const InputAction& which) { performed.push_back(which.Name()); });
        controls.Set().Enable();
    }
    ~VelmarchControlsTest() override { Input::Reset(); }

    std::vector<std::string> Press(Control control) {
        performed.clear();
        Input::Press(control);
        Step();
        std::vector<std::string> byThePress = performed;
        Input::Release(control);
        Step();
        std::sort(byThePress.begin(), byThePress.end());
        return byThePress;
    }

    VelmarchControls controls;
    std::vector<std::string> performed;
};

} // namespace

TEST_F(VelmarchControlsTest, ShortPressTapsAndLongPressDrags) {
    struct Case {
        double held;
        bool taps;
        bool drags;
    };
    // Between the two lies a press that is neither.
    for (const Case& test : {Case{0.02, true, false}, Case{0.145, true, false}, Case{0.148, false, false},
                             Case{0.15, false, true}, Case{0.8, false, true}})
        for (const Control control : {Control::MouseLeft, Control::TouchPress}) {
            performed.clear();
            const double pressedAt = clock->Seconds() + 0.001;
            Input::Send({pressedAt, control, {1.0f, 0.0f}});
            while (clock->Seconds() + 1.0 / 60.0 < pressedAt + test.held)
                Step();
            Input::Send({pressedAt + test.held, control, {0.0f, 0.0f}});
            Step();
            EXPECT_EQ(std::count(performed.begin(), performed.end(), "Tap"), test.taps) << test.held;
            EXPECT_EQ(std::count(performed.begin(), performed.end(), "Drag"), test.drags) << test.held;
        }
}

TEST_F(VelmarchControlsTest, DragBeginsWhileTheButtonIsStillDown) {
    Input::Press(Control::MouseLeft);
    Step(9, 0.016);
    EXPECT_EQ(std::count(performed.begin(), performed.end(), "Drag"), 0);
    Step();
    EXPECT_EQ(std::count(performed.begin(), performed.end(), "Drag"), 1);
}

TEST_F(VelmarchControlsTest, OneControlMeansSeveralThings) {
    using Names = std::vector<std::string>;
    const std::pair<Control, Names> cases[] = {
        {Control::Escape, {"EscapeMenu"}},
        {Control::Start, {"EscapeMenu"}},
        {Control::Enter, {"ContinueDialogue", "Submit"}},
        {Control::Space, {"ContinueDialogue"}},
        {Control::D, {"Move", "PanelContentCycleForward"}},
        {Control::A, {"Move", "PanelContentCycleBackward"}},
        {Control::UpArrow, {"ResponsesNavigate"}},
        {Control::LeftArrow, {"PanelContentCycleBackward"}},
        {Control::SouthButton, {"Submit"}},
        {Control::EastButton, {"Cancel", "WarCancelSelection"}},
        {Control::WestButton, {"MapSwitch", "WarAction"}},
        {Control::NorthButton, {"Unminimize", "WarEndTurn"}},
        {Control::RightShoulder, {"PanelFocusCycleForward", "TokenCycleForward"}},
        {Control::LeftShoulder, {"PanelFocusCycleBackward", "TokenCycleBackward"}},
        {Control::RightStickPress, {"GamepadMenu"}},
        {Control::LeftStickPress, {"OpenHyperlinks"}},
        {Control::Select, {"FollowNotification"}},
        {Control::MouseRight, {"RightClick"}},
        {Control::MouseMiddle, {"MiddleClick"}},
        {Control::MouseLeft, {"Click"}},
        {Control::TouchPress, {"Click"}},
    };
    for (const auto& [control, names] : cases)
        EXPECT_EQ(Press(control), names) << NameOf(control);

    performed.clear();
    Input::Send({clock->Seconds(), Control::RightStick, {1.0f, 0.0f}});
    Step();
    std::sort(performed.begin(), performed.end());
    EXPECT_EQ(performed, (Names{"Move", "PanelContentCycleForward"}));
}
