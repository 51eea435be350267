#pragma once

#include "narrative/records/people/CompositionData.h"
#include "platform/scene/Component.h"

#include <vector>

class TemplateCompositionGroupElement;
class Text;

// A group of a composed body: those who sit on one side of it.
class TemplateCompositionGroup : public Component {
public:
    static void Describe(Description<TemplateCompositionGroup>& description);

    void Setup(const CompositionProperties::CompositionGroup& group);

private:
    Ref<Text> groupName;
    Ref<TemplateCompositionGroupElement> templateCompositionGroupElement;
    Ref<SceneObject> elementsContainer;
    std::vector<Ref<TemplateCompositionGroupElement>> instantiatedElements;
};
