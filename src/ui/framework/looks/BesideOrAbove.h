#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/LayoutWatch.h"

// What stands beside a list or above it. Where there is little room it goes to the list's top, and scrolls
// with it.
class BesideOrAbove : public Component {
public:
    static void Describe(Description<BesideOrAbove>& description);

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> home;
    int homePlace = 0; // among what stands there
    Ref<SceneObject> list;
    int place = 0;          // in the list, counted from its top
    float narrowest = 0.0f; // its home, while it stays there
    LayoutWatch layout;
};
