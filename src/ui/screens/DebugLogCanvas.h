#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Console.h"
#include "platform/ui/Text.h"

#include <array>
#include <deque>
#include <string>

// The messages of the console on the screen, for whoever develops the game: a page each for information,
// warnings and errors, the newest on top. Players never see it.
//
// Its toggle shows from the first error on, or always where the build configuration says so. Text is laid out
// only while it is looked at, since an error may come in every frame.
class DebugLogCanvas : public Component {
public:
    static void Describe(Description<DebugLogCanvas>& description);

    // Wired to the controls.
    void OnInfoToggleClick() { ShowPage(info); }
    void OnWarningToggleClick() { ShowPage(warning); }
    void OnErrorToggleClick() { ShowPage(error); }
    void OnValueChanged(bool state);

private:
    struct Page {
        Ref<SceneObject> DebugLogCanvas::*container;
        Ref<Text> DebugLogCanvas::*text;
        std::string title;                  // below the messages
        std::deque<std::string> messages{}; // the newest first
        bool isStale = true;
    };

    void OnCreated() override;
    void OnFrame() override;

    void OnLogMessageReceived(const ConsoleMessage& message);
    static void AddLog(Page& page, std::string logString);
    void ShowPage(const Page& shown);
    void Write(Page& page);
    std::array<Page*, 3> Pages();

    Ref<SceneObject> toggle;
    Ref<SceneObject> container;
    Ref<SceneObject> infoContainer;
    Ref<Text> infoText;
    Ref<SceneObject> warningContainer;
    Ref<Text> warningText;
    Ref<SceneObject> errorContainer;
    Ref<Text> errorText;

    Page info{&DebugLogCanvas::infoContainer, &DebugLogCanvas::infoText, "Info Page"};
    Page warning{&DebugLogCanvas::warningContainer, &DebugLogCanvas::warningText, "Warning Page"};
    Page error{&DebugLogCanvas::errorContainer, &DebugLogCanvas::errorText, "Error Page"};
    double nextWriting = 0.0; // on the clock of the device
};
