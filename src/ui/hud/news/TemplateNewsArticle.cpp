#include "ui/hud/news/TemplateNewsArticle.h"

#include "narrative/records/reading/NewsData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/hud/parts/FoldableSection.h"

static const ComponentClass<TemplateNewsArticle> registration;

void TemplateNewsArticle::Describe(Description<TemplateNewsArticle>& description) {
    using Self = TemplateNewsArticle;
    description.Fields<&Self::newsPanel, &Self::section, &Self::description, &Self::canvasGroups>();
}

void TemplateNewsArticle::Setup(const Ref<NewsData>& newsData) {
    currentNewsData = newsData;
    const NewsProperties& news = newsData->newsProperties;
    section->GetTitle()->SetText(StringExtensions::ToVariableFormatted(news.title));
    description->SetText(StoryText::WithLinks(news.description));
    for (const Ref<CanvasGroup>& group : canvasGroups)
        group->SetOpacity(newsData->IsRead() ? 0.8f : 1.0f);
    section->SetOpenAtOnce(!newsPanel->IsFolded(newsData));
    section->onOpenChanged.Add(this, &TemplateNewsArticle::OnNewsDescriptionExpandedValueChanged);
}

void TemplateNewsArticle::OnNewsDescriptionExpandedValueChanged(bool isExpanded) {
    newsPanel->SetFolded(currentNewsData, !isExpanded);
}

bool TemplateNewsArticle::OnNavigate(Direction direction) {
    return newsPanel->GoFromHeadline(direction);
}
