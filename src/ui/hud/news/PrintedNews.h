#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class NewsCategoryData;
class NewsData;

// What the newspapers of the current story print this turn.
class PrintedNews {
public:
    // Those that appear.
    static std::vector<Ref<NewsCategoryData>> Newspapers();
    // The latest first.
    static std::vector<Ref<NewsData>> ArticlesIn(const std::string& newspaper);
    static int CountUnread(const std::string& newspaper);
    static int CountUnread(); // in all of them

    // Into this turn's paper, above what it prints already.
    static void Publish(const Ref<NewsData>& news);
    // Articles that the story has enabled without publishing them get their place.
    static void PlaceEnabledArticles();
};
