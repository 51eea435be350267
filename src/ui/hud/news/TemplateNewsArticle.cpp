#include "ui/hud/news/TemplateNewsArticle.h"

#include "core/util/StringExtensions.h"
#include "narrative/records/NewsData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/hud/news/NewsPanel.h"

static const ComponentClass<TemplateNewsArticle> registration("TemplateNewsArticle");

void TemplateNewsArticle::Describe(Description<TemplateNewsArticle>& description) {
    description.Field("newsPanel", &TemplateNewsArticle::newsPanel)
        .Field("title", &TemplateNewsArticle::title)
        .Field("description", &TemplateNewsArticle::description)
        .Field("canvasGroups", &TemplateNewsArticle::canvasGroups)
        .Field("expandToggle", &TemplateNewsArticle::expandToggle)
        .Field("arrow", &TemplateNewsArticle::arrow)
        .Field("expandSettings", &TemplateNewsArticle::expandSettings)
        .Operation("OnNewsDescriptionExpandedValueChanged",
                   &TemplateNewsArticle::OnNewsDescriptionExpandedValueChanged);
}

void TemplateNewsArticle::Setup(const Ref<NewsData>& newsData) {
    currentNewsData = newsData;
    const NewsProperties& news = newsData->newsProperties;
    title->SetText(StringExtensions::ToVariableFormatted(news.title));
    description->SetText(
        StringExtensions::ToHyperlinkFormatted(StringExtensions::ToVariableFormatted(news.description)));
    for (const Ref<CanvasGroup>& group : canvasGroups)
        group->SetOpacity(newsData->IsRead() ? 0.8f : 1.0f);
    const bool isExpanded = !newsPanel->IsFolded(newsData);
    expandToggle->SetValueSilently(isExpanded);
    description->Object().SetActive(isExpanded);
    arrow->Transform().SetLocalRotation(glm::vec3(0.0f, 0.0f, isExpanded ? 0.0f : 180.0f));
}

void TemplateNewsArticle::OnNewsDescriptionExpandedValueChanged(bool isExpanded) {
    newsPanel->SetFolded(currentNewsData, !isExpanded);
    description->Object().SetActive(isExpanded);
    Tween::Rotate(&arrow->Transform(), {0.0f, 0.0f, isExpanded ? 0.0f : 180.0f}, expandSettings);
}
