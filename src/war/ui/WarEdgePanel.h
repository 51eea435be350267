#pragma once

#include "platform/tween/AnimationSettings.h"
#include "war/ui/WarMapPanel.h"

#include <glm/vec2.hpp>

class CanvasGroup;

// What stands at an edge of the screen during an operation.
//
// Its scene file puts it where it is seen; hidden, it is transparent and a bit further out. It answers the
// player from the moment at which it comes to that at which it goes.
class WarEdgePanel : public WarMapPanel {
public:
    static void Describe(Description<WarEdgePanel>& description);

    virtual void Show();
    virtual void Hide();
    virtual bool IsShowing() const { return isShowing; }

protected:
    void OnCreated() override;
    void OnWarFragmentEnd() override { Hide(); }

private:
    void Slide(bool isIn);

    glm::vec2 hiddenBy{0.0f}; // from its place
    AnimationSettings animationSettings;

    glm::vec2 place{0.0f};
    bool isShowing = false;
};
