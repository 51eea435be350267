#pragma once

#include "platform/scene/Component.h"
#include "ui/menus/Credits.h"

class Text;

// One section of the credits on the roll.
class TemplateCreditsSection : public Component {
public:
    static void Describe(Description<TemplateCreditsSection>& description);

    void Setup(const Credits::Section& section);

private:
    Ref<Text> title;
    Ref<Text> lines;
};
