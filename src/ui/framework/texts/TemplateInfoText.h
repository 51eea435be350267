#pragma once

#include "platform/scene/Component.h"

#include <string>

class Text;
struct Color;

// A row of facts: what it is called, and what it is.
class TemplateInfoText : public Component {
public:
    static void Describe(Description<TemplateInfoText>& description);

    void Setup(const std::string& title, const Color& valueColor, const std::string& value,
               bool hasSeparator);

private:
    Ref<Text> infoTitleText;
    Ref<Text> infoValueText;
    Ref<SceneObject> separator;
};
