#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"

#include <vector>

class CanvasGroup;
class FoldableSection;
class NewsData;
class NewsPanel;
class Text;

// An article: its headline, and the text that a press on the headline folds away.
class TemplateNewsArticle : public Component, public NavigationHandler {
public:
    static void Describe(Description<TemplateNewsArticle>& description);

    void Setup(const Ref<NewsData>& newsData);
    // Of the latest one, which is its own headline; the others' lie below them.
    bool OnNavigate(Direction direction) override;

private:
    void OnNewsDescriptionExpandedValueChanged(bool isExpanded);

    Ref<NewsPanel> newsPanel;
    Ref<FoldableSection> section;
    Ref<Text> description;
    std::vector<Ref<CanvasGroup>> canvasGroups; // paler once read

    Ref<NewsData> currentNewsData;
};
