#include "ui/menus/StoryPackPages.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "narrative/records/people/CharacterDetailsSectionData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/TemplateInfoText.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/closing/SummaryPanel.h"
#include "util/SContentCreator.h"

static const ComponentClass<StoryPackPages> registration;

namespace {

std::vector<std::string> SplitLines(std::string_view text) {
    constexpr std::string_view lineBreak = "<br>";
    std::vector<std::string> lines;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(lineBreak), text.size());
        if (const std::string_view line = Trimmed(text.substr(0, end)); !line.empty())
            lines.emplace_back(line);
        text.remove_prefix(std::min(end + lineBreak.size(), text.size()));
    }
    return lines;
}

} // namespace

void StoryPackPages::Describe(Description<StoryPackPages>& description) {
    using Self = StoryPackPages;
    description
        .Fields<&Self::leaderToggle, &Self::leaderPage, &Self::countryPage, &Self::leaderName,
                &Self::leaderTitle, &Self::portraitPanel, &Self::descriptionText, &Self::quote,
                &Self::quoteText, &Self::quoteAuthor, &Self::templateLeaderInfoText,
                &Self::leaderInfoContentHolder, &Self::summaryTitleText, &Self::templateSummaryText,
                &Self::summaryTextContentHolder, &Self::countryName, &Self::countryTitle, &Self::flagImage,
                &Self::templateCountryInfoText, &Self::countryInfoContentHolder, &Self::valueTextColor>()
        .Operations<&Self::OnLeaderTabChanged>();
}

void StoryPackPages::Setup(const Ref<StoryPackData>& storyPack) {
    leaderToggle->SetValue(true);
    OnLeaderTabChanged(true);
    const Ref<SummaryPanel> summary = storyPack->IsFinished() ? Panels::Instance()->SummaryPanel() : nullptr;
    ShowLeader(storyPack);
    ShowCountry(*storyPack, !summary);

    descriptionText->Object().SetActive(!summary);
    leaderInfoContentHolder->SetActive(static_cast<bool>(summary));
    summaryTextContentHolder->SetActive(static_cast<bool>(summary));
    if (summary)
        ShowSummary(*summary);
    for (ScrollView* view : Object().GetInChildren<ScrollView>())
        view->SetVerticalPosition(1.0f);
}

void StoryPackPages::OnLeaderTabChanged(bool isOn) {
    leaderPage->SetActive(isOn);
    countryPage->SetActive(!isOn);
    if (auto* focus = Object().GetInParents<FocusablePanelComponent>())
        focus->SetScrollingForScrollRect();
}

void StoryPackPages::ShowLeader(const Ref<StoryPackData>& storyPack) {
    const StoryPackProperties& told = storyPack->storyPackProperties;
    SContentCreator::RemoveAllInstances(*leaderInfoContentHolder, instantiatedLeaderInfoTexts);
    leaderName->SetText(told.leaderName);
    leaderTitle->SetText(told.leaderTitle);
    portraitPanel->Setup(storyPack, true);
    descriptionText->SetText(told.leaderDescription);
    quote->SetActive(!told.quoteText.empty());
    quoteText->SetText("“" + told.quoteText + "”");
    quoteAuthor->SetText(told.quoteAuthor);
}

void StoryPackPages::ShowCountry(const StoryPackData& storyPack, bool hasFields) {
    const StoryPackProperties& told = storyPack.storyPackProperties;
    SContentCreator::RemoveAllInstances(*countryInfoContentHolder, instantiatedCountryInfoTexts);
    SContentCreator::RemoveAllInstances(*summaryTextContentHolder, instantiatedSummaryTexts);
    countryName->SetText(told.countryName);
    countryTitle->SetText(told.storyPackTitle);
    flagImage->SetPicturePath(StoryPicture::PathOf(told.flagImage));
    if (!hasFields)
        return;
    for (const StoryPackProperties::StoryPackField& field : told.fields) {
        TemplateInfoText& row = SContentCreator::GetInstance(
            *templateCountryInfoText, *countryInfoContentHolder, instantiatedCountryInfoTexts);
        row.Setup(field.title, valueTextColor, field.value, true);
    }
}

void StoryPackPages::ShowSummary(const SummaryPanel& summary) {
    const auto& details = ArticyDataManager::CharacterDetailsPanelData(); // of this pack, the current one
    const auto names = details.empty() ? std::vector<std::string>()
                                       : details.front()->characterDetailsPanelProperties.sections;
    for (const std::string& name : names) {
        const Ref<CharacterDetailsSectionData> section =
            ArticyDataManager::Find<CharacterDetailsSectionData>(name);
        if (section && summary.HasCharacterSectionValue(*section))
            CreateLeaderInfoText(section->characterDetailsSectionProperties.title,
                                 summary.GetCharacterSectionValue(*section));
    }
    summaryTitleText->SetText(summary.GetSummaryTitleText());
    for (const std::string& line : SplitLines(summary.GetSummaryText())) {
        Text& shown = SContentCreator::GetInstance(*templateSummaryText, *summaryTextContentHolder,
                                                   instantiatedSummaryTexts);
        shown.SetText(line);
    }
    summaryTitleText->Object().SetSiblingIndex(0);
}

void StoryPackPages::CreateLeaderInfoText(const std::string& title, const std::string& value) {
    TemplateInfoText& row = SContentCreator::GetInstance(*templateLeaderInfoText, *leaderInfoContentHolder,
                                                         instantiatedLeaderInfoTexts);
    row.Setup(title, valueTextColor, value, true);
}
