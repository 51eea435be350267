#pragma once

#include "platform/scene/Component.h"

#include <vector>

class CompositionData;
class CompositionPageData;
class Image;
class TemplateCompositionGroup;
class Text;

// How a body such as the Assembly is made up: a picture of its seats, their number, and who sits there.
class ConnectionsCompositionPage : public Component {
public:
    static void Describe(Description<ConnectionsCompositionPage>& description);

    void Setup(const CompositionPageData& page);

private:
    void ShowComposition(const CompositionData& composition);

    Ref<Text> title;
    Ref<SceneObject> composition; // all that is known only with one
    Ref<Image> compositionImage;
    Ref<Text> totalCount;
    Ref<TemplateCompositionGroup> templateCompositionGroup;
    Ref<SceneObject> compositionGroupsContainer;
    std::vector<Ref<TemplateCompositionGroup>> instantiatedCompositionGroups;
};
