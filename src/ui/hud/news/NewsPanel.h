#pragma once

#include "platform/scene/Sequence.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <set>
#include <string>
#include <vector>

class Image;
class NewsCategoryData;
class NewsData;
class ScrollView;
class TemplateNewsArticle;
class TemplateNewsCategoryToggle;
class Text;
class ToggleGroup;

// The newspapers of the current turn, one of them open.
//
// They are printed when the panel opens; while it is closed a refresh only counts what is unread. An article
// is read once it has lain open until the player went on to another newspaper or closed this one.
class NewsPanel : public CenterPanel,
                  public INonOverlappablePanel,
                  public IPanelWithHyperlinks,
                  public IToggledPanel,
                  public IRefreshablePanel {
public:
    static void Describe(Description<NewsPanel>& description);

    void Setup();
    void Hide() override;
    NavigationToggleType GetNavigationToggleType() const override { return NavigationToggleType::News; }
    RefreshStep StepOfRefresh() const override { return RefreshStep::News; }
    void Refresh() override { Setup(); }

    void OnNewsCategoryChanged(int index); // by the tabs
    // Left and right lead a gamepad from the latest headline to the tab of another newspaper, if there is
    // one.
    bool GoFromHeadline(Direction direction);

    // Until the next refresh an article keeps how the player left it.
    bool IsFolded(const Ref<NewsData>& news) const { return foldedNews.contains(news.Get()); }
    void SetFolded(const Ref<NewsData>& news, bool isFolded);

    // A script function.
    static void EnableNews(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    void SetupNewspapers();
    Ref<TemplateNewsCategoryToggle> TabToOpen() const;
    static void TellUnreadNewsCount();
    void ShowDateline();
    void ShowArticles();
    void SetCurrentNewspaperArticlesRead();
    Sequence ScrollToTop();

    Ref<SceneObject> page;
    Ref<SceneObject> noNewspaperText;
    Ref<ScrollView> scrollView;
    Ref<Image> logoImage;
    Ref<Text> countryText;
    Ref<Text> turnText;
    Ref<Image> engraving;
    Ref<ToggleGroup> tabHolder;
    Ref<TemplateNewsCategoryToggle> templateNewsCategoryToggle;
    Ref<TemplateNewsArticle> latestArticle;
    Ref<SceneObject> articleHolder;
    Ref<TemplateNewsArticle> templateNewsArticle;

    std::vector<Ref<TemplateNewsCategoryToggle>> instantiatedTabs;
    std::vector<Ref<TemplateNewsArticle>> instantiatedArticles; // besides the latest
    std::vector<Ref<NewsData>> shownNews;
    Ref<NewsCategoryData> currentNewsCategoryData;
    int openTabIndex = 0;
    std::set<const NewsData*> foldedNews;
};
