#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/LayoutWatch.h"

// A column beside a list. Where their row is too narrow for both it goes to the list's top, and scrolls with it.
class BesideOrAbove : public Component {
public:
    static void Describe(Description<BesideOrAbove>& description);

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> row;
    Ref<SceneObject> list;
    float narrowest = 0.0f; // the row that has room for both
    LayoutWatch layout;
};
