#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <string>

class Button;

// Leads to where players of the game meet. A place without an address has no button.
class SocialsButtonPanel : public Component, public IUIPanel {
public:
    static void Describe(Description<SocialsButtonPanel>& description);

    void Setup() { Show(); }
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

protected:
    void OnCreated() override { Hide(); }

private:
    void OnDiscordButtonClick();
    void OnRedditButtonClick();

    Ref<SceneObject> container;
    Ref<Button> discordButton;
    Ref<Button> redditButton;
    std::string discordLink;
    std::string redditLink;
    bool isShowing = false;
};
