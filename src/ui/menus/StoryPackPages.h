#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

class Image;
class PortraitPanel;
class StoryPackData;
class SummaryPanel;
class TemplateInfoText;
class Text;
class Toggle;

// What the story selection tells of a pack: one page for its leader, one for the country. Once the story has
// ended, the leader's page says how, where there is a summary to ask.
class StoryPackPages : public Component {
public:
    static void Describe(Description<StoryPackPages>& description);

    // Opens the leader's page.
    void Setup(const Ref<StoryPackData>& storyPack);

private:
    void OnLeaderTabChanged(bool isOn);
    void ShowLeader(const Ref<StoryPackData>& storyPack);
    void ShowCountry(const StoryPackData& storyPack, bool hasFields);
    void ShowSummary(const SummaryPanel& summary);
    void CreateLeaderInfoText(const std::string& title, const std::string& value);

    Ref<Toggle> leaderToggle;
    Ref<SceneObject> leaderPage;
    Ref<SceneObject> countryPage;

    Ref<Text> leaderName;
    Ref<Text> leaderTitle;
    Ref<PortraitPanel> portraitPanel;
    Ref<Text> descriptionText;
    Ref<SceneObject> quote;
    Ref<Text> quoteText;
    Ref<Text> quoteAuthor;
    Ref<TemplateInfoText> templateLeaderInfoText;
    Ref<SceneObject> leaderInfoContentHolder;
    Ref<Text> summaryTitleText;
    Ref<Text> templateSummaryText;
    Ref<SceneObject> summaryTextContentHolder;

    Ref<Text> countryName;
    Ref<Text> countryTitle;
    Ref<Image> flagImage;
    Ref<TemplateInfoText> templateCountryInfoText;
    Ref<SceneObject> countryInfoContentHolder;
    Color valueTextColor;

    std::vector<Ref<TemplateInfoText>> instantiatedLeaderInfoTexts;
    std::vector<Ref<TemplateInfoText>> instantiatedCountryInfoTexts;
    std::vector<Ref<Text>> instantiatedSummaryTexts;
};
