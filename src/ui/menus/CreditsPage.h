#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/IMenuPage.h"

#include <vector>

class StoryPackData;
class TemplateCreditsStory;

// Whose credits are to roll: a button for each story that can be played.
class CreditsPage : public Component, public IMenuPage {
public:
    static void Describe(Description<CreditsPage>& description);

    static std::vector<Ref<StoryPackData>> FindStories();
    void Open() override;

private:
    Ref<SceneObject> container;
    Ref<TemplateCreditsStory> templateStory;
    std::vector<Ref<TemplateCreditsStory>> instantiatedStories;
};
