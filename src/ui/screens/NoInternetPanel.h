#pragma once

#include "platform/scene/Component.h"

// Says that there is no internet connection, for as long as the device has none; not in builds that can be
// played without ever needing one.
class NoInternetPanel : public Component {
public:
    static void Describe(Description<NoInternetPanel>& description);

protected:
    void OnFrame() override;

private:
    Ref<SceneObject> container;
    double nextLook = 0.0;
};
