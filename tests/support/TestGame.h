#pragma once

#include "platform/Program.h"
#include "platform/input/Control.h"
#include "platform/scene/Time.h"
#include "support/ConsoleRecord.h"
#include "support/Hand.h"
#include "support/ReadingRecord.h"
#include "support/ScreenReader.h"
#include "support/TemporaryFolder.h"

#include <functional>
#include <optional>
#include <string>

class SceneObject;
class Selectable;

// Plays the game as a person would, without a screen and on a clock of its own: a minute takes as long as the
// frames in it need.
//
//     TestGame game;
//     game.Load("scenes/Main Menu.xml");
//     game.Click("New Game");
//     game.Expect("Choose a story");
//
// Things are named as ScreenReader says. What a person has to wait for is waited for, ten seconds at most;
// then these throw, and say what the screen shows instead. There is no network, and the player's files lie in
// a folder that goes away.
class TestGame {
public:
    static constexpr double frameSeconds = 1.0 / 60.0;

    TestGame();
    ~TestGame();
    TestGame(const TestGame&) = delete;
    TestGame& operator=(const TestGame&) = delete;

    // The program's own way, from its first scene.
    void Start(ProgramOptions options, bool hasWindow = false);
    void Load(const std::string& scene);
    // Objects of a test's own, written as in a scene file.
    SceneObject& Build(const std::string& xml);

    void Step(int frames = 1);
    void Wait(double seconds);
    void WaitUntil(const std::function<bool()>& condition, const std::string& expectation,
                   double patience = 10.0);

    void Point(glm::vec2 place); // the mouse, in pixels from the top left
    void Hover(const std::string& name);
    void Click(const std::string& name, Control button = Control::MouseLeft);
    void Tap(const std::string& name);
    void Drag(const std::string& name, glm::vec2 pixels); // with the device last used
    // The button stays down there, that of the mouse, or of the gamepad once its cursor has got there.
    void Hold(const std::string& name, double seconds);
    void Hold(glm::vec2 place, double seconds); // pixels from the top left
    void HoldKey(const std::string& key, double seconds);
    void Scroll(float notches);
    void Type(const std::string& text);
    // A key, "escape", and a gamepad's button, "south", or side of its pad, "down".
    void Press(const std::string& key);
    void Pad(const std::string& button);
    // Whatever is there by then.
    void PressControl(Control control, glm::vec2 value = {1.0f, 0.0f});
    // With the gamepad: goes there step by step and presses.
    void Choose(const std::string& name);

    // Presses it with the device last used.
    void Use(const std::string& name);
    // Scrolls what is open to its end, with the same.
    void Read();

    // In a conversation, with the device last used.
    void ListenFor(const std::string& answer); // until it can be given
    void Say(const std::string& answer);       // listens for it, and gives it
    void Listen();                             // to the end

    void Expect(const std::string& text);
    void ExpectNo(const std::string& text);

    // No text that shows is too large for its place.
    void ExpectFit();
    // A player who touches nothing soon sees a still picture, which costs nothing. Needs a window.
    void ExpectRest();

    const ConsoleRecord& Log() const { return console; }
    const std::string& DataFolder() const { return folder.Path(); }
    ManualClock& GetClock() { return *clock; }

private:
    void Send(Control control, glm::vec2 value);
    ScreenReader::Place Reach(const std::string& name);
    std::optional<ScreenReader::Place> LookFor(const std::string& name);
    // Scrolls where an arrow says that there is more.
    void ReadOn();
    // Nobody answers what wasn't wholly on the screen, nor in the moment in which it appears.
    void ConsiderAnswer(const SceneObject& control);
    void ShowWhole(const Selectable& control);
    ScreenReader::Place AimAt(const std::string& name);
    void ListenUntil(const std::function<bool()>& condition, const std::string& expectation);
    void PointAt(const std::string& name); // the mouse
    void HoldControl(Control control, double seconds);
    void Hold(Control control, glm::vec2 value, const Hand::Press& press);
    // Moves the map under the gamepad's cursor.
    void SteerTo(const std::string& name);

    TemporaryFolder folder;
    ConsoleRecord console;
    ReadingRecord reading;
    Hand hand;
    ManualClock* clock;
};
