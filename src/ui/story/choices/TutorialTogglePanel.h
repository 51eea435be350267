#pragma once

#include "platform/scene/Component.h"

class Toggle;

// The toggle that opens and closes the tutorial, and follows it when others do.
class TutorialTogglePanel : public Component {
public:
    static void Describe(Description<TutorialTogglePanel>& description);

    void OnToggleStateChange(bool state);

protected:
    void OnFirstFrame() override;

private:
    Ref<Toggle> toggle;
};
