#pragma once

#include "platform/scene/Component.h"

#include <string>

class Text;

// A line of the hover card: an effect, and what it does.
class TemplateContextualEffect : public Component {
public:
    static void Describe(Description<TemplateContextualEffect>& description);

    void Setup(const std::string& name, const std::string& effects);

private:
    Ref<Text> effectNameText;
    Ref<Text> effectDescriptionText;
};
