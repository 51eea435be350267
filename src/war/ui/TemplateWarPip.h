#pragma once

#include "platform/scene/Component.h"

// One mark of a row that is full or empty.
class TemplateWarPip : public Component {
public:
    static void Describe(Description<TemplateWarPip>& description);
    void SetFilled(bool isFilled);

private:
    Ref<SceneObject> filling;
};
