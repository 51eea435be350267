#pragma once

#include "narrative/records/people/CompositionData.h"
#include "platform/scene/Component.h"

class Image;
class Text;

// A part of a group: its mark, its name and how many they are.
class TemplateCompositionGroupElement : public Component {
public:
    static void Describe(Description<TemplateCompositionGroupElement>& description);

    void Setup(const CompositionProperties::CompositionGroupElement& element);

private:
    Ref<Image> elementIcon;
    Ref<Text> elementName;
    Ref<Text> elementValue;
};
