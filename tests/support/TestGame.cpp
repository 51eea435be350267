#include "support/TestGame.h"

#include "core/settings/LocalPlayerSettings.h"
#include "map/TokenManager.h"
#include "narrative/StoryHost.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"
#include "platform/dialogue/DialogueInterface.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "support/Reachable.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Visibility.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace {

constexpr double patience = 10.0; // seconds of the game
constexpr int dragFrames = 12;
constexpr double restSeconds = 0.1;    // of the mouse, before it presses
constexpr double handSeconds = 0.15;   // from one press to the next
constexpr double lineSeconds = 0.3;    // of a conversation, until it has come to rest
constexpr double readingSeconds = 1.0; // before an answer is given
constexpr int framesBetweenLooks = 6;
constexpr int mostPadSteps = 60;
constexpr float reachOfPadCursor = 20.0f; // pixels around the middle of the screen
constexpr double flightSeconds = 1.2;     // of the map's camera; panels come sooner

// A Friday evening.
constexpr LocalTime evening =
    std::chrono::local_days(std::chrono::year(2026) / 3 / 6) + std::chrono::hours(19);

// Of what is told there. Answers may stay pale until all of it was read, but not where there are only
// answers.
bool IsAppearing(const SceneObject& view) {
    const auto isTold = [](const Text* text) { return !text->Object().GetInParents<Selectable>(); };
    const auto texts = view.GetInChildren<Text>();
    const bool isOnlyAnswers = std::ranges::none_of(texts, isTold);
    return std::ranges::any_of(texts, [&](const Text* text) {
        return text->IsOn() && (isOnlyAnswers || isTold(text)) && !IsWhollyVisible(text->Object());
    });
}

// The side of the pad that leads there. Where the straight way is closed, the other one.
std::string SideToward(glm::vec2 way, bool isStraightOpen) {
    const bool isSideways = (std::abs(way.x) > std::abs(way.y)) == isStraightOpen;
    if (isSideways)
        return way.x > 0.0f ? "right" : "left";
    return way.y > 0.0f ? "up" : "down";
}

glm::vec2 CenterOf(const Selectable& control) {
    return dynamic_cast<const RectTransform&>(control.Object().Transform()).WorldArea().Center();
}

const Selectable* SelectedControl() {
    const SceneObject* selected = Selection::Current();
    return selected ? selected->GetInParents<Selectable>() : nullptr;
}

bool IsUnderPadCursor(const ScreenReader::Place& place) {
    return glm::distance(place.Middle(), glm::vec2(Screen::Size()) * 0.5f) < reachOfPadCursor;
}

std::optional<glm::vec2> DirectionNamed(const std::string& name) {
    if (name == "up")
        return glm::vec2(0.0f, 1.0f);
    if (name == "down")
        return glm::vec2(0.0f, -1.0f);
    if (name == "left")
        return glm::vec2(-1.0f, 0.0f);
    if (name == "right")
        return glm::vec2(1.0f, 0.0f);
    return std::nullopt;
}

Control ControlNamed(const std::string& device, const std::string& name) {
    const Control control = FindControl(device + "/" + name);
    if (control == Control::None)
        throw std::runtime_error("There is no \"" + name + "\" on a " + device + ".");
    return control;
}

} // namespace

TestGame::TestGame() {
    auto made = std::make_unique<ManualClock>(evening);
    clock = made.get();
    Time::SetClock(std::move(made));
    Time::Reset();
    Input::Reset();
    Device::SetDataFolder(folder.Path());
    Device::OverrideNetwork(false);
}

TestGame::~TestGame() {
    Program::Finish();
    Pointer::Reset();
    Selection::Reset();
    Input::Reset();
    LocalPlayerSettings::Reset();
    CloudDevice::Reset();
    DialogueState::Reset();
    StoryHost::Instance() = {};
    Console::SetEnabled(true);
    Device::OverrideNetwork(std::nullopt);
}

void TestGame::Start(ProgramOptions options, bool hasWindow) {
    if (options.dataFolder.empty())
        options.dataFolder = folder.Path();
    if (!Program::Start(options, hasWindow))
        throw std::runtime_error("The program does not start.");
    WaitUntil([] { return !Scenes::IsLoading(); }, "the first scene");
}

void TestGame::Load(const std::string& scene) {
    Scenes::Load(scene);
    WaitUntil([] { return !Scenes::IsLoading(); }, "the scene \"" + scene + "\"");
}

SceneObject& TestGame::Build(const std::string& xml) {
    SceneObject& root = SceneFile::BuildText(xml, "the test's own");
    root.Awaken();
    Step();
    return root;
}

void TestGame::Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        clock->Advance(frameSeconds);
        FrameLoop::Step();
        hand.WatchPointer();
        Hand::TrembleOnSticks();
        if (Time::Frame() % framesBetweenLooks == 0)
            reading.Look();
    }
}

void TestGame::Wait(double seconds) {
    Step(static_cast<int>(std::ceil(seconds / frameSeconds)));
}

void TestGame::WaitUntil(const std::function<bool()>& condition, const std::string& expectation,
                         double patience) {
    const double end = clock->Seconds() + patience;
    while (!condition()) {
        if (clock->Seconds() > end)
            throw std::runtime_error("Expected " + expectation + ". The screen shows:\n" +
                                     ScreenReader::Describe());
        Step();
    }
}

void TestGame::Send(Control control, glm::vec2 value) {
    Input::Send({.time = Time::RealSeconds(), .control = control, .value = value, .text = ""});
}

// Once it rests: nobody aims at what is sliding in.
ScreenReader::Place TestGame::Reach(const std::string& name) {
    std::optional<ScreenReader::Place> place;
    const auto isReachable = [&] {
        const std::optional<ScreenReader::Place> before = std::exchange(place, Reachable::Find(name));
        return place && before && glm::distance(place->Middle(), before->Middle()) < 0.5f;
    };
    const double end = clock->Seconds() + patience;
    while (!isReachable() && clock->Seconds() < end) {
        if (Reachable::IsFurtherDown(name)) // what is only covered comes free
            ReadOn();
        Step();
    }
    WaitUntil(isReachable, Reachable::WhyNot(name));
    return *place;
}

void TestGame::ReadOn() {
    constexpr glm::vec2 way(0.0f, 180.0f); // less than a view, so that nothing is missed
    const std::vector<ScreenReader::Place> marks = ScreenReader::Find("Lower Edge/More");
    if (marks.empty() || IsAppearing(marks.front().object->GetInParents<ScrollView>()->Object()))
        return;
    reading.Look();
    if (Input::LastUsed() == DeviceKind::Gamepad) {
        Send(Control::RightStick, {0.0f, -1.0f});
        Wait(handSeconds);
        Send(Control::RightStick, {0.0f, 0.0f});
        return Step();
    }
    const glm::vec2 start = marks.front().Middle() + glm::vec2(0.0f, 40.0f);
    if (Input::LastUsed() != DeviceKind::Touch) {
        Send(Control::MousePosition, start);
        Step();
        return Scroll(-1.0f);
    }
    Send(Control::TouchPosition, start);
    Send(Control::TouchPress, {1.0f, 0.0f});
    for (int i = 1; i <= dragFrames; ++i) {
        Step();
        Send(Control::TouchPosition, start + way * static_cast<float>(i) / static_cast<float>(dragFrames));
    }
    Wait(handSeconds); // it comes to rest under the finger
    Send(Control::TouchPress, {0.0f, 0.0f});
    Step();
}

void TestGame::Read() {
    const double end = clock->Seconds() + patience;
    while (!ScreenReader::Find("Lower Edge/More").empty() && clock->Seconds() < end) {
        ReadOn();
        Step();
    }
}

void TestGame::Point(glm::vec2 place) {
    Send(Control::MousePosition, {place.x, static_cast<float>(Screen::Size().y) - place.y});
    Wait(restSeconds);
}

// By then the map may have moved, or something else have come over it.
void TestGame::PointAt(const std::string& name) {
    constexpr float miss = 5.0f; // pixels
    glm::vec2 place;
    do {
        place = Reach(name).Middle();
        Send(Control::MousePosition, place);
        Wait(restSeconds);
    } while (glm::distance(Reach(name).Middle(), place) > miss);
}

void TestGame::Hover(const std::string& name) {
    if (Input::LastUsed() == DeviceKind::Gamepad)
        return SteerTo(name);
    PointAt(name);
}

void TestGame::ConsiderAnswer(const SceneObject& object) {
    const Selectable* control = object.GetInParents<Selectable>();
    if (!control || !Reachable::IsAnswer(*control))
        return;
    const auto* conversation = object.GetInParents<DialogueInterface>();
    if (Input::LastUsed() == DeviceKind::Mouse)
        Send(Control::MousePosition, hand.PlaceWhileReading());
    Wait(readingSeconds);
    const SceneObject& panel =
        conversation ? conversation->Object() : object.GetInParents<FocusablePanelComponent>()->Object();
    reading.Look();
    if (const std::string unread = reading.FirstUnread(panel); !unread.empty())
        throw std::runtime_error("\"" + object.Name() +
                                 "\" is answered, but this was never wholly on the screen: \"" + unread +
                                 "\"");
}

void TestGame::ShowWhole(const Selectable& control) {
    ScrollView* view = control.Object().GetInParents<ScrollView>();
    if (view && view->BringIntoView(control.Object()))
        Wait(readingSeconds);
}

// An answer that lies partly out of view takes a press to be shown.
ScreenReader::Place TestGame::AimAt(const std::string& name) {
    const ScreenReader::Place place = Reach(name);
    if (const Selectable* control = place.object->GetInParents<Selectable>();
        control && Reachable::IsAnswer(*control))
        ShowWhole(*control);
    ConsiderAnswer(*place.object);
    const Ref<Button> button(place.object->GetInParents<Button>());
    WaitUntil([&] { return !button || button->IsRead(); }, "to have read \"" + name + "\"");
    return Reach(name);
}

void TestGame::Click(const std::string& name, Control button) {
    AimAt(name);
    PointAt(name);
    PressControl(button);
}

void TestGame::Tap(const std::string& name) {
    Input::Connect(DeviceKind::Touch);
    Send(Control::TouchPosition, hand.Aim(AimAt(name)));
    PressControl(Control::TouchPress);
}

void TestGame::Drag(const std::string& name, glm::vec2 pixels) {
    if (Input::LastUsed() == DeviceKind::Gamepad) {
        Choose(name);
        Send(Control::LeftStick, glm::normalize(pixels));
        Wait(handSeconds);
        Send(Control::LeftStick, {0.0f, 0.0f});
        return Step();
    }
    const glm::vec2 start = Reach(name).Middle();
    const bool isTouch = Input::LastUsed() == DeviceKind::Touch;
    const Control position = isTouch ? Control::TouchPosition : Control::MousePosition;
    const Control press = isTouch ? Control::TouchPress : Control::MouseLeft;
    Send(position, start);
    Step();
    Send(press, {1.0f, 0.0f});
    for (int i = 1; i <= dragFrames; ++i) {
        Step();
        const glm::vec2 movement = pixels / static_cast<float>(dragFrames);
        if (!isTouch)
            Send(Control::MouseMovement, movement);
        Send(position, start + movement * static_cast<float>(i));
    }
    Step();
    Send(press, {0.0f, 0.0f});
    Step();
}

void TestGame::HoldControl(Control control, double seconds) {
    Hold(control, {1.0f, 0.0f}, {seconds, hand.NextPress(control).drift});
}

void TestGame::PressControl(Control control, glm::vec2 value) {
    Hold(control, value, hand.NextPress(control));
}

void TestGame::Hold(Control control, glm::vec2 value, const Hand::Press& press) {
    Send(control, value);
    Step();
    const glm::vec2 start = Input::PointerPosition();
    const int frames = static_cast<int>(std::ceil(press.seconds / frameSeconds));
    for (int frame = 1; frame < frames; ++frame) {
        if (press.drift != glm::vec2(0.0f))
            Send(DeviceOf(control) == DeviceKind::Touch ? Control::TouchPosition : Control::MousePosition,
                 start + press.drift * (static_cast<float>(frame) / static_cast<float>(frames - 1)));
        Step();
    }
    Send(control, {0.0f, 0.0f});
    Step();
}

void TestGame::Hold(const std::string& name, double seconds) {
    if (Input::LastUsed() == DeviceKind::Gamepad) {
        SteerTo(name);
        return HoldControl(Control::SouthButton, seconds);
    }
    Hover(name);
    HoldControl(Control::MouseLeft, seconds);
}

void TestGame::Hold(glm::vec2 place, double seconds) {
    Point(place);
    HoldControl(Control::MouseLeft, seconds);
}

void TestGame::HoldKey(const std::string& key, double seconds) {
    HoldControl(ControlNamed("keyboard", key), seconds);
}

void TestGame::SteerTo(const std::string& name) {
    constexpr float fullSpeedFrom = 300.0f; // pixels: nearer, the stick is pushed less
    constexpr float leastPush = 0.3f;
    const double end = clock->Seconds() + patience;
    while (clock->Seconds() < end) {
        const std::vector<ScreenReader::Place> places = ScreenReader::Find(name);
        if (places.empty())
            break;
        if (IsUnderPadCursor(places.front()))
            return Send(Control::RightStick, {0.0f, 0.0f});
        const glm::vec2 way = places.front().Middle() - glm::vec2(Screen::Size()) * 0.5f;
        Send(Control::RightStick,
             glm::normalize(way) * std::clamp(glm::length(way) / fullSpeedFrom, leastPush, 1.0f));
        Step();
    }
    Send(Control::RightStick, {0.0f, 0.0f});
    throw std::runtime_error("Expected the gamepad's cursor to reach \"" + name + "\".");
}

void TestGame::Scroll(float notches) {
    Send(Control::MouseScroll, {0.0f, notches});
    Step();
}

void TestGame::Type(const std::string& text) {
    WaitUntil([] { return InputField::Active() != nullptr; }, "a field to write in");
    Input::Send({.time = Time::RealSeconds(), .text = text});
    Step();
}

void TestGame::Press(const std::string& key) {
    PressControl(ControlNamed("keyboard", key));
}

void TestGame::Pad(const std::string& button) {
    Input::Connect(DeviceKind::Gamepad, GamepadFamily::Generic);
    const std::optional<glm::vec2> direction = DirectionNamed(button);
    if (!direction)
        return PressControl(ControlNamed("gamepad", button));
    PressControl(Control::DirectionPad, *direction);
}

void TestGame::Choose(const std::string& name) {
    Input::Connect(DeviceKind::Gamepad, GamepadFamily::Generic);
    if (Input::LastUsed() != DeviceKind::Gamepad)
        Pad("down"); // takes it up
    // Who comes by again tries the other way.
    std::unordered_map<const Selectable*, int> visits;
    for (int i = 0; i < mostPadSteps; ++i) {
        const std::optional<ScreenReader::Place> place = LookFor(name);
        const bool isOnMap = !place || !place->object->GetInParents<Selectable>();
        if (isOnMap && !Selection::Current()) {
            if (place && IsUnderPadCursor(*place)) {
                WaitUntil(&TokenManager::IsSubmitFree,
                          "the map to answer"); // it rests while a save is written
                Wait(handSeconds);
                return Pad("south");
            }
            Pad("rightShoulder"); // on the map: to the next token
            Wait(flightSeconds);
            continue;
        }
        const Ref<Selectable> wanted(Reach(name).object->GetInParents<Selectable>());
        WaitUntil([&] { return !wanted || SelectedControl(); }, "to go to \"" + name + "\" with the gamepad");
        if (!wanted) { // on the map, or its list has been made anew
            Wait(handSeconds);
            continue;
        }
        const Selectable* selected = SelectedControl();
        ShowWhole(*selected); // as a press would
        if (selected == wanted.Get()) {
            ConsiderAnswer(wanted->Object());
            const Ref<Button> button(wanted->Object().Get<Button>());
            WaitUntil([&] { return !button || button->IsRead(); }, "to have read \"" + name + "\"");
            return Pad("south");
        }
        Pad(SideToward(CenterOf(*wanted) - CenterOf(*selected), visits[selected]++ % 2 == 0));
        Wait(handSeconds);
    }
    throw std::runtime_error("Expected the gamepad to reach \"" + name + "\". The screen shows:\n" +
                             ScreenReader::Describe());
}

std::optional<ScreenReader::Place> TestGame::LookFor(const std::string& name) {
    const double end = clock->Seconds() + flightSeconds;
    while (!Reachable::Find(name) && clock->Seconds() < end)
        Step();
    return Reachable::Find(name);
}

void TestGame::Use(const std::string& name) {
    const DeviceKind device = Input::LastUsed();
    if (device == DeviceKind::Gamepad)
        return Choose(name);
    device == DeviceKind::Touch ? Tap(name) : Click(name);
}

void TestGame::ListenFor(const std::string& answer) {
    ListenUntil([&] { return Reachable::Find(answer).has_value(); }, "to be asked for \"" + answer + "\"");
}

void TestGame::Say(const std::string& answer) {
    ListenFor(answer);
    Use(answer);
}

void TestGame::Listen() {
    const auto isTalking = [] { return !ScreenReader::Find("Conversation Panel/Sheet").empty(); };
    WaitUntil(isTalking, "a conversation");
    ListenUntil([&] { return !isTalking(); }, "the conversation to end");
}

void TestGame::ListenUntil(const std::function<bool()>& condition, const std::string& expectation) {
    const std::string next = "Continue/Prompt";
    double end = clock->Seconds() + patience;
    while (!condition()) {
        if (!Reachable::Find(next)) {
            if (clock->Seconds() > end)
                WaitUntil(condition, expectation);
            ReadOn();
            Step();
            continue;
        }
        Input::LastUsed() == DeviceKind::Gamepad ? Pad("south") : Use(next);
        reading.Look(); // all of the line shows now, and soon the answers take its room
        Wait(lineSeconds);
        end = clock->Seconds() + patience;
    }
}

void TestGame::Expect(const std::string& text) {
    WaitUntil([&] { return ScreenReader::Shows(text); }, "\"" + text + "\"");
}

void TestGame::ExpectNo(const std::string& text) {
    WaitUntil([&] { return !ScreenReader::Shows(text); }, "\"" + text + "\" to go");
}

void TestGame::ExpectRest() {
    constexpr double patienceOfDecoration = 6.0;
    constexpr int frames = 120;
    constexpr int mostDrawn = 6; // a caret blinks, a watch goes on by a minute
    Wait(patienceOfDecoration);
    Screen::SetDrawing(true);
    Step();
    int drawn = 0;
    for (int i = 0; i < frames; ++i) {
        Step();
        drawn += Screen::IsStill() ? 0 : 1;
    }
    Screen::SetDrawing(false);
    if (drawn > mostDrawn)
        throw std::runtime_error("Expected a still picture, but " + std::to_string(drawn) + " of " +
                                 std::to_string(frames) + " frames looked different.");
}

void TestGame::ExpectFit() {
    std::string misfits;
    for (const std::string& misfit : ScreenReader::Misfits())
        misfits += "\n  " + misfit;
    if (!misfits.empty())
        throw std::runtime_error("Not everything fits:" + misfits);
}
