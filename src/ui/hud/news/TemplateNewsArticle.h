#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

#include <vector>

class CanvasGroup;
class NewsData;
class NewsPanel;
class Text;
class Toggle;

// An article: its headline, and the text that a press on the headline folds away.
class TemplateNewsArticle : public Component {
public:
    static void Describe(Description<TemplateNewsArticle>& description);

    void Setup(const Ref<NewsData>& newsData);
    void OnNewsDescriptionExpandedValueChanged(bool isExpanded); // wired to the headline

private:
    Ref<NewsPanel> newsPanel;
    Ref<Text> title;
    Ref<Text> description;
    std::vector<Ref<CanvasGroup>> canvasGroups; // paler once read
    Ref<Toggle> expandToggle;
    Ref<SceneObject> arrow;
    AnimationSettings expandSettings;

    Ref<NewsData> currentNewsData;
};
