#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class CanvasGroup;

// A layer over the whole screen that catches the pointer while a panel is open. The panel shows and hides it
// with itself; one of kind OnStart covers a story scene until that is ready.
//
// It doesn't count: whoever hides it last frees the input.
class InputBlockerPanel : public Component {
public:
    enum class InputBlockerType { Panel, OnStart };

    static void Describe(Description<InputBlockerPanel>& description);

    void Show();
    void Hide();
    // The story scene is ready.
    void EndStart();

protected:
    void OnFirstFrame() override;

private:
    InputBlockerType inputBlockerType = InputBlockerType::Panel;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings showSettings{0.4f};
    AnimationSettings hideSettings{0.4f};
};
