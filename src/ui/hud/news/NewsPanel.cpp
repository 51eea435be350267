#include "ui/hud/news/NewsPanel.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/reading/NewsCategoryData.h"
#include "narrative/records/reading/NewsData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"
#include "platform/ui/ToggleGroup.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/hud/news/PrintedNews.h"
#include "ui/hud/news/TemplateNewsArticle.h"
#include "ui/hud/news/TemplateNewsCategoryToggle.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

static const ComponentClass<NewsPanel> registration;
static const PanelClass<NewsPanel> slot;

void NewsPanel::Describe(Description<NewsPanel>& description) {
    using Self = NewsPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::page, &Self::noNewspaperText, &Self::scrollView, &Self::logoImage, &Self::countryText,
                &Self::turnText, &Self::engraving, &Self::tabHolder, &Self::templateNewsCategoryToggle,
                &Self::latestArticle, &Self::articleHolder, &Self::templateNewsArticle>();
}

void NewsPanel::OnCreated() {
    CenterPanel::OnCreated();
    FunctionRegistry::Register(this, "EnableNews", &NewsPanel::EnableNews, {Means::Record("News")});
}

void NewsPanel::Setup() {
    foldedNews.clear();
    if (IsShowing())
        SetupNewspapers();
    TellUnreadNewsCount();
}

void NewsPanel::TellUnreadNewsCount() {
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetNewsCount(PrintedNews::CountUnread());
}

void NewsPanel::OnShown() {
    SetupNewspapers();
}

void NewsPanel::Hide() {
    if (IsShowing())
        SetCurrentNewspaperArticlesRead();
    CenterPanel::Hide();
}

void NewsPanel::SetupNewspapers() {
    SContentCreator::RemoveAllInstances(tabHolder->Object(), instantiatedTabs);
    shownNews.clear();
    int index = 0;
    for (const Ref<NewsCategoryData>& newspaper : PrintedNews::Newspapers())
        SContentCreator::GetInstance(*templateNewsCategoryToggle, tabHolder->Object(), instantiatedTabs)
            .Setup(index++, newspaper);
    const Ref<TemplateNewsCategoryToggle> tab = TabToOpen();
    tabHolder->SetAllowsNone(!tab);
    tabHolder->Object().SetActive(static_cast<bool>(tab));
    page->SetActive(static_cast<bool>(tab));
    noNewspaperText->SetActive(!tab);
    ShowDateline();
    if (tab)
        tab->SetToggleState(true); // which opens its newspaper
}

// The one that was open before, as long as it prints something.
Ref<TemplateNewsCategoryToggle> NewsPanel::TabToOpen() const {
    Ref<TemplateNewsCategoryToggle> first;
    for (const Ref<TemplateNewsCategoryToggle>& tab : instantiatedTabs) {
        if (!tab->IsInteractable())
            continue;
        if (tab->GetNewsCategoryData() == currentNewsCategoryData)
            return tab;
        if (!first)
            first = tab;
    }
    return first;
}

void NewsPanel::ShowDateline() {
    const TurnProperties& turn = Managers::Instance()->GameFlowManager()->GetCurrentTurn()->turnProperties;
    const StoryPackProperties& story = ArticyDataManager::CurrentStoryPackData()->storyPackProperties;
    countryText->SetText(StringExtensions::ToVariableFormatted(story.storyPackTitle));
    turnText->SetText("<uppercase>" + StringExtensions::ToVariableFormatted(turn.transitionTitle));
}

// It stands beside the latest article, and shows what that tells of. Where neither the article nor the
// newspaper has an engraving of its own, the picture with which the turn began is printed.
static AssetPath EngravingOf(const NewsProperties& latest, const NewsCategoryProperties& newspaper) {
    if (!latest.engravingImagePath.empty())
        return StoryPicture::PathOf(latest.engravingImagePath);
    if (!newspaper.engravingImagePath.empty())
        return StoryPicture::PathOf(newspaper.engravingImagePath);
    const std::string& picture =
        Managers::Instance()->GameFlowManager()->GetCurrentTurn()->turnProperties.transitionImage;
    return StoryPicture::PathOf(
        picture.empty() ? "" : "News Panel/" + picture.substr(picture.find_last_of('/') + 1));
}

void NewsPanel::OnNewsCategoryChanged(int index) {
    SetCurrentNewspaperArticlesRead();
    PrintedNews::PlaceEnabledArticles();
    openTabIndex = index;
    currentNewsCategoryData = instantiatedTabs.at(static_cast<std::size_t>(index))->GetNewsCategoryData();
    const NewsCategoryProperties& newspaper = currentNewsCategoryData->newsCategoryProperties;
    StoryPicture::Show(logoImage, StoryPicture::PathOf(newspaper.newspaperLogoImagePath));
    shownNews = PrintedNews::ArticlesIn(currentNewsCategoryData->nameInDatabase);
    const NewsProperties latest = shownNews.empty() ? NewsProperties() : shownNews.front()->newsProperties;
    StoryPicture::Show(engraving, EngravingOf(latest, newspaper));
    ShowArticles();
    ScrollToTop();
}

bool NewsPanel::GoFromHeadline(Direction direction) {
    if (direction == Direction::Up || direction == Direction::Down)
        return false;
    const int by = direction == Direction::Right ? 1 : -1;
    const int count = static_cast<int>(instantiatedTabs.size());
    for (int i = openTabIndex + by; i >= 0 && i < count; i += by) {
        const Ref<TemplateNewsCategoryToggle>& tab = instantiatedTabs[static_cast<std::size_t>(i)];
        if (!tab->IsInteractable())
            continue;
        tab->Object().Get<Selectable>()->Select();
        return true;
    }
    return false;
}

void NewsPanel::ShowArticles() {
    SContentCreator::RemoveAllInstances(*articleHolder, instantiatedArticles);
    for (const Ref<NewsData>& news : shownNews)
        if (news == shownNews.front())
            latestArticle->Setup(news);
        else
            SContentCreator::GetInstance(*templateNewsArticle, *articleHolder, instantiatedArticles)
                .Setup(news);
}

void NewsPanel::SetCurrentNewspaperArticlesRead() {
    for (const Ref<NewsData>& news : shownNews)
        if (!news->IsRead())
            news->SetIsRead(true);
    for (const Ref<TemplateNewsCategoryToggle>& tab : instantiatedTabs)
        tab->SetUnreadNewsCount();
    TellUnreadNewsCount();
}

Sequence NewsPanel::ScrollToTop() {
    co_await NextFrame();
    Tween::ScrollVertically(scrollView, 1.0f, {0.2f});
}

void NewsPanel::SetFolded(const Ref<NewsData>& news, bool isFolded) {
    if (isFolded)
        foldedNews.insert(news.Get());
    else
        foldedNews.erase(news.Get());
}

void NewsPanel::EnableNews(const std::string& nameInDatabase) {
    if (const Ref<NewsData> news = ArticyDataManager::Find<NewsData>(nameInDatabase))
        PrintedNews::Publish(news);
    else
        Log::Error("Cant find news with name: " + nameInDatabase);
}
