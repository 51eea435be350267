#include "ui/hud/codex/CodexEntryPage.h"

#include "core/GameManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/records/reading/CodexTopicData.h"
#include "platform/assets/AssetFiles.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Characters.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/codex/CodexEntries.h"
#include "ui/story/PortraitPanel.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<CodexEntryPage> registration;

namespace {

// "GUL", as encyclopaedias print it over the page; "OPE" for "The Opera House", and the whole of "1940".
std::string BeginningOf(std::string title) {
    constexpr std::string_view article = "The ";
    if (title.starts_with(article))
        title.erase(0, article.size());
    const std::vector<std::size_t> starts = CharacterStarts(title);
    const std::size_t year = title.find_first_not_of("0123456789");
    const std::size_t end =
        std::max(starts[std::min<std::size_t>(3, starts.size() - 1)], std::min(year, title.size()));
    return "<uppercase>" + title.substr(0, end) + "</uppercase>";
}

// As printed: in one ink.
AssetPath Engraved(const std::string& imagePath) {
    if (imagePath.empty())
        return {};
    const AssetPath print = StoryPicture::PathOf("Engravings" + imagePath.substr(imagePath.rfind('/')));
    return AssetFiles::Find(print.path) ? print : StoryPicture::PathOf(imagePath);
}

// The first letter stands above the line; tags before it stay where they are.
std::string WithRaisedLetter(const std::string& text) {
    std::size_t at = 0;
    while (at < text.size() && text[at] == '<')
        at = std::min(text.find('>', at), text.size() - 1) + 1;
    if (at >= text.size())
        return text;
    const std::string rest = text.substr(at);
    const std::size_t length = CharacterStarts(rest)[1];
    return text.substr(0, at) + "<size=260%><b>" + rest.substr(0, length) + "</b></size>" +
           rest.substr(length);
}

Ref<TokenData> FindPlace(const Ref<CodexEntryData>& entry) {
    if (!entry)
        return nullptr;
    for (const Ref<Token>& token : Managers::Instance()->TokenManager()->GetAllTokens()) {
        const Ref<TokenData> place = token->GetTokenData();
        if (place && place->IsTokenEnabled() && place->Title() == entry->codexEntryProperties.title)
            return place;
    }
    return nullptr;
}

} // namespace

void CodexEntryPage::Describe(Description<CodexEntryPage>& description) {
    using Self = CodexEntryPage;
    description
        .Fields<&Self::runningHead, &Self::topic, &Self::title, &Self::description,
                &Self::codexEntryImageContainer, &Self::codexImage, &Self::portraitPanel,
                &Self::goToLocationContainer, &Self::scrollRect, &Self::backButton, &Self::forwardButton,
                &Self::maxNavigationCount>()
        .Operations<&Self::OnBackClick, &Self::OnForwardClick, &Self::OnGoToLocationClick>();
}

void CodexEntryPage::Setup(const Ref<CodexEntryData>& entry, bool addToNavigation) {
    currentCodexEntryData = entry;
    ShowWords(*entry);
    ShowPicture(*entry);
    SetGoToLocationButtonState();
    if (addToNavigation)
        Remember(entry);
    SetNavigationButtonStates();
    ScrollToTop();
}

void CodexEntryPage::ShowWords(const CodexEntryData& entry) {
    const CodexEntryProperties& article = entry.codexEntryProperties;
    const std::string headword = StringExtensions::ToVariableFormatted(article.title);
    const Ref<CodexTopicData> filed = ArticyDataManager::Find<CodexTopicData>(article.topic);
    runningHead->SetText(BeginningOf(headword));
    topic->SetText(filed ? filed->codexTopicProperties.title : "");
    title->SetText(headword);
    description->SetText(WithRaisedLetter(StoryText::WithLinks(article.description, article.title)));
}

void CodexEntryPage::ShowPicture(const CodexEntryData& entry) {
    const CodexEntryProperties& article = entry.codexEntryProperties;
    const Ref<StoryPackData> led = PortraitPanel::FindPackLedBy(article.title);
    portraitPanel->Object().SetActive(static_cast<bool>(led));
    if (led)
        portraitPanel->Setup(led, false);
    StoryPicture::Show(codexImage, led ? AssetPath() : Engraved(article.imagePath));
    codexEntryImageContainer->SetActive(led || codexImage->Object().IsActive());
}

// --- what was read before

void CodexEntryPage::Remember(const Ref<CodexEntryData>& entry) {
    navigation.push_back(entry);
    if (static_cast<int>(navigation.size()) >= maxNavigationCount)
        navigation.erase(navigation.begin());
    currentNavigationIndex = static_cast<int>(navigation.size()) - 1;
}

void CodexEntryPage::GoBy(int steps) {
    const int index = currentNavigationIndex + steps;
    if (index < 0 || index >= static_cast<int>(navigation.size()))
        return;
    currentNavigationIndex = index;
    Setup(CodexEntries::FindCurrent(navigation[static_cast<std::size_t>(index)]), false);
}

void CodexEntryPage::SetNavigationButtonStates() {
    SetUsable(*backButton, currentNavigationIndex > 0);
    SetUsable(*forwardButton, currentNavigationIndex + 1 < static_cast<int>(navigation.size()));
}

// The new text is laid out in the next frame.
Sequence CodexEntryPage::ScrollToTop() {
    co_await NextFrame();
    scrollRect->SetNormalizedPosition({0.0f, 1.0f});
}

// --- on the map

bool CodexEntryPage::IsGoToLocationButtonOn() const {
    return !GameManager::IsInWarOperation() && FindPlace(currentCodexEntryData);
}

void CodexEntryPage::SetGoToLocationButtonState() {
    goToLocationContainer->SetActive(IsGoToLocationButtonOn());
}

void CodexEntryPage::OnGoToLocationClick() {
    const Ref<TokenData> place = FindPlace(currentCodexEntryData);
    if (!place)
        return;
    Panels::Instance()->HideOrMinimizeCenteredPanels();
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    tokens->SelectToken(tokens->GetTokenByTokenDataNameInDatabase(place->nameInDatabase));
}
