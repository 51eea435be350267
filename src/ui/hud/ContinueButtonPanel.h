#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <functional>
#include <string>

class Button;
class Text;

// The large button that ends the turn, or an operation of the war.
class ContinueButtonPanel : public Component, public IUIPanel, public ITurnPart {
public:
    static void Describe(Description<ContinueButtonPanel>& description);

    // Shows the button. A press runs the callback, and only the last one given.
    void Setup(std::function<void()> callback) { Setup("End Phase", std::move(callback)); }
    void SetupForTurnEnd(std::function<void()> callback) { Setup("End Turn", std::move(callback)); }

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }
    // Of the screen; empty while it doesn't show.
    Rectangle CoveredArea() const;

    void OnContinueButtonClick();

protected:
    void OnCreated() override;

private:
    void Setup(const std::string& caption, std::function<void()> callback);
    void OnUnminimize();
    void SetInteractable(bool isInteractable);

    Ref<Button> button;
    Ref<Text> buttonText;
    AnimationSettings animationSettings;
    float shownY = 200.0f;
    float hiddenY = -100.0f;

    bool isShowing = false;
    long long shownFrame = -1;
    Event<> onContinueButtonClick;
    PanelButtons buttons;
};
