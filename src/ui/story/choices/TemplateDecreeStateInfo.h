#pragma once

#include "platform/scene/Component.h"

#include <string>

class Text;

// One line on whether a decree can be signed, with its mark.
class TemplateDecreeStateInfo : public Component {
public:
    enum class DecreeStateInfoType { None, Error, Enacted, Ready };

    static void Describe(Description<TemplateDecreeStateInfo>& description);

    void Setup(DecreeStateInfoType type, const std::string& text);

private:
    Ref<Text> decreeStateInfoText;
    Ref<SceneObject> errorIcon;
    Ref<SceneObject> enactedIcon;
    Ref<SceneObject> readyIcon;
};
