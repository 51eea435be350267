#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <string>

class Text;

// Reveals the text on its object character by character.
//
// The whole text has its place from the start, so nothing moves. A change that leaves the visible characters
// alone, a colour or a dimmed line, doesn't start the reveal again.
class Typewriter : public Component {
public:
    static void Describe(Description<Typewriter>& description);

    // Sets the text and starts to reveal it.
    void ShowText(std::string markup);
    void ShowAll();
    bool IsRevealing() const { return isRevealing; }

    // Switched off, texts show at once.
    bool IsRevealingOn() const { return isRevealingOn; }
    void SetRevealing(bool isOn);

    Event<> onTextShown; // the last character is there

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void FollowText();
    void Start();

    Ref<Text> text;
    std::string visibleText; // that is being revealed
    float charactersPerSecond = 60.0f;
    bool isRevealingOn = true;
    bool isRevealing = false;
};
