#include "ui/hud/news/PrintedNews.h"

#include "flow/StoryFlow.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/NextIndex.h"
#include "narrative/records/reading/NewsCategoryData.h"
#include "narrative/records/reading/NewsData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"

#include <algorithm>

namespace {

int CurrentTurnNo() {
    return StoryFlow::Current()->CurrentTurnNo();
}

bool IsPrinted(const NewsData& news, int turnNo) {
    return news.TurnNo() == turnNo && news.IsEnabled();
}

int NextPlaceIn(const std::string& newspaper) {
    return NextIndex(ArticyDataManager::NewsData(), [&newspaper](const NewsData& news) {
        return news.newsProperties.newspaper == newspaper;
    });
}

} // namespace

std::vector<Ref<NewsCategoryData>> PrintedNews::Newspapers() {
    std::vector<Ref<NewsCategoryData>> newspapers = ArticyDataManager::NewsCategoryData();
    std::erase_if(newspapers, [](const Ref<NewsCategoryData>& newspaper) {
        const std::string& isDisabled = newspaper->newsCategoryProperties.isNewspaperDisabledCondition;
        return !isDisabled.empty() && ArticyLuaHelper::IsTrue(isDisabled);
    });
    return newspapers;
}

std::vector<Ref<NewsData>> PrintedNews::ArticlesIn(const std::string& newspaper) {
    std::vector<Ref<NewsData>> articles = ArticyDataManager::NewsData();
    std::erase_if(articles, [&newspaper, turnNo = CurrentTurnNo()](const Ref<NewsData>& news) {
        return news->newsProperties.newspaper != newspaper || !IsPrinted(*news, turnNo);
    });
    return articles;
}

int PrintedNews::CountUnread(const std::string& newspaper) {
    const std::vector<Ref<NewsData>> articles = ArticlesIn(newspaper);
    return static_cast<int>(std::count_if(articles.begin(), articles.end(),
                                          [](const Ref<NewsData>& news) { return !news->IsRead(); }));
}

int PrintedNews::CountUnread() {
    int count = 0;
    for (const Ref<NewsCategoryData>& newspaper : Newspapers())
        count += CountUnread(newspaper->nameInDatabase);
    return count;
}

void PrintedNews::Publish(const Ref<NewsData>& news) {
    news->SetTurnNo(CurrentTurnNo());
    news->SetIsRead(false);
    news->SetIndex(NextPlaceIn(news->newsProperties.newspaper));
    if (!news->newsProperties.isEnabledVariable.empty())
        DialogueState::WriteVariable(news->newsProperties.isEnabledVariable, true);
}

void PrintedNews::PlaceEnabledArticles() {
    const int turnNo = CurrentTurnNo();
    for (const Ref<NewsData>& news : ArticyDataManager::NewsData())
        if (news->Index() == -1 && IsPrinted(*news, turnNo))
            news->SetIndex(NextPlaceIn(news->newsProperties.newspaper));
}
