#include "map/panels/TokenInformationPanel.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TemplateTokenEffect.h"
#include "map/panels/TokenFigures.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/EventTokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "platform/graphics/HtmlColor.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/ui/Chart.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Sheet.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/focus/Neighbour.h"
#include "ui/framework/looks/LatePictures.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/framework/texts/TemplateInfoText.h"
#include "ui/hud/codex/CodexPanel.h"
#include "util/IntegerExtensions.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

static const ComponentClass<TokenInformationPanel> registration;
static const PanelClass<TokenInformationPanel> slot;

namespace {

bool IsLight(const Color& color) {
    return 0.299f * color.r + 0.587f * color.g + 0.114f * color.b > 0.55f;
}

// Shares of a whole in per cent; a city that counts nobody has no chart.
template <typename Part>
void ShowShares(Chart& chart, const std::vector<Part>& parts) {
    double whole = 0.0;
    for (const Part& part : parts)
        whole += part.value;
    chart.categories.clear();
    chart.series.clear();
    if (whole > 0.0) {
        for (const Part& part : parts) {
            chart.categories.push_back(part.name);
            chart.series.push_back({part.name, {static_cast<float>(part.value * 100.0 / whole)}});
        }
    }
    chart.Object().Parent()->SetActive(!chart.categories.empty());
    chart.Redraw();
}

void PlaySound(const std::string& name) {
    if (!name.empty())
        Managers::Instance()->AudioManager()->PlayTokenSFX(name);
}

} // namespace

void TokenInformationPanel::Describe(Description<TokenInformationPanel>& description) {
    using Self = TokenInformationPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::container, &Self::title, &Self::subtitle, &Self::imageContainer, &Self::roomForClose,
                &Self::tokenImage, &Self::pictures, &Self::countryFlag, &Self::countryBanner,
                &Self::bannerAvatar, &Self::titleBackgroundImage, &Self::defaultHeaderColorList,
                &Self::lightTitleColor, &Self::darkTitleColor, &Self::primaryInfoContainer,
                &Self::templateInfoText, &Self::textContentHolder, &Self::defaultInfoValueColor,
                &Self::negativeInfoValueColor, &Self::neutralInfoValueColor, &Self::positiveInfoValueColor,
                &Self::templateTokenEffect, &Self::effectContentHolder, &Self::demographicsContainer,
                &Self::ethnicityChart, &Self::religionChart, &Self::eventContainer, &Self::eventText,
                &Self::codexButton, &Self::cycleButtonsContainer>()
        .Operations<&Self::OnOpenCodexButtonClick, &Self::CycleTokenInformation>();
}

void TokenInformationPanel::OnCreated() {
    CenterPanel::OnCreated();
    buttons.Hear(buttons.UI().PanelContentCycleForward(), this,
                 &TokenInformationPanel::OnPanelContentCycleForward);
    buttons.Hear(buttons.UI().PanelContentCycleBackward(), this,
                 &TokenInformationPanel::OnPanelContentCycleBackward);
}

void TokenInformationPanel::OnFirstFrame() {
    GameManager::OnReady(this, &TokenInformationPanel::SetupDefaultHeaderColor);
}

void TokenInformationPanel::SetupDefaultHeaderColor() {
    const Ref<StoryPackData> story = ArticyDataManager::CurrentStoryPackData();
    if (defaultHeaderColorList.empty())
        return Log::Error("Color list not setup");
    if (!story)
        return Log::Error("Unable to get current story pack");
    const auto index = static_cast<std::size_t>(story->storyPackConfigurationProperties.storyPackIndex);
    if (index >= defaultHeaderColorList.size())
        return Log::Error("Unable to find appropriate sprite at story pack index: " + std::to_string(index));
    defaultBackgroundHeaderColor = defaultHeaderColorList[index];
}

// --- the page

void TokenInformationPanel::Setup(const Ref<TokenData>& token) {
    if (!token)
        return;
    SContentCreator::RemoveAllInstances(*textContentHolder, instantiatedInfoTexts);
    SContentCreator::RemoveAllInstances(*effectContentHolder, instantiatedTokenEffects);
    orderedTokenData = Managers::Instance()->TokenManager()->GetOrderedTokenData();
    cycleButtonsContainer->SetActive(orderedTokenData.size() > 1);
    currentTokenData = token;
    StoryText::Show(title, token->Title());
    StoryText::Show(subtitle, token->Subtitle());
    codexButton->SetActive(CodexPanel::CanOpen(token->Title()));

    const auto city = RefCast<CityTokenData>(token);
    const auto country = RefCast<CountryTokenData>(token);
    const auto event = RefCast<EventTokenData>(token);
    primaryInfoContainer->SetActive(!event);
    demographicsContainer->SetActive(static_cast<bool>(city));
    eventContainer->SetActive(static_cast<bool>(event));
    if (city)
        ShowCity(*city);
    if (country)
        ShowCountry(*country);
    if (event)
        ShowEvent(*event);
    TemplateTokenEffect::AddAll(token->TokenStatusEffects(), *templateTokenEffect, *effectContentHolder,
                                instantiatedTokenEffects);
    token->SetHasNewStatusEffect(false);
    textContentHolder->GetInParents<ScrollView>()->SetVerticalPosition(1.0f);
    Show();
}

void TokenInformationPanel::ShowCity(const CityTokenData& city) {
    ShowHead({.image = city.cityTokenProperties.imagePath, .color = defaultBackgroundHeaderColor});
    CreateInfoText("Population", defaultInfoValueColor, TokenFigures::GetPopulationText(city.Population()));
    CreateInfoText("Population Ranking", defaultInfoValueColor, TokenFigures::GetPopulationRankingText(city));
    CreateInfoText("GDP", defaultInfoValueColor, TokenFigures::GetGDPText(city.GDP()));
    CreateInfoText("GDP Ranking", defaultInfoValueColor, TokenFigures::GetGDPRankingText(city));
    ShowShares(*ethnicityChart, city.ethnicityProperties.ethnicityDatas);
    ShowShares(*religionChart, city.religionProperties.religionDatas);
    PlaySound(city.cityTokenProperties.soundEffect);
}

void TokenInformationPanel::ShowCountry(const CountryTokenData& country) {
    const CountryTokenProperties& properties = country.countryTokenProperties;
    const bool hasView = !properties.backdropImagePath.empty();
    ShowHead({.image = hasView ? properties.backdropImagePath : properties.flagImagePath,
              .color = ReadHtmlColor(properties.countryColourHexCode).value_or(defaultBackgroundHeaderColor),
              .flag = hasView ? properties.flagImagePath : "",
              .banner = properties.bannerImagePath,
              .avatar = properties.bannerAvatarImagePath});
    if (HasName<CountryTokenProperties::RelationsType>(static_cast<int>(country.Relations())))
        CreateInfoText("Relations", ColorOf(country.Relations()),
                       StringExtensions::AddSpacesOnUppercase(EnumName(country.Relations())));
    const CountryTokenProperties::MilitaryStrengthType strength = country.MilitaryStrength();
    if (HasName<CountryTokenProperties::MilitaryStrengthType>(static_cast<int>(strength)))
        CreateInfoText("Military", ColorOf(strength), EnumName(strength));
    CreateInfoText("Population", defaultInfoValueColor,
                   TokenFigures::GetPopulationText(country.Population()));
    CreateInfoText("GDP World Rank", defaultInfoValueColor,
                   IntegerExtensions::DisplayWithSuffix(country.GDPWorldRank()));
    CreateInfoText("Leader", defaultInfoValueColor, country.President());
    CreateInfoText("Government", defaultInfoValueColor, country.Government());
    CreateInfoText("Capital", defaultInfoValueColor, country.Capital());
    CreateInfoText("Official Language(s)", defaultInfoValueColor, country.Language());
    PlaySound(properties.soundEffect);
}

void TokenInformationPanel::ShowEvent(const EventTokenData& event) {
    ShowHead({.image = event.eventTokenProperties.imagePath,
              .color = defaultBackgroundHeaderColor,
              .isScene = true});
    StoryText::Show(eventText, event.eventTokenProperties.description);
    PlaySound(event.eventTokenProperties.soundEffect);
}

void TokenInformationPanel::ShowHead(const Head& head) {
    StoryPicture::Show(tokenImage, StoryPicture::PathOf(head.image));
    StoryPicture::Show(countryFlag, StoryPicture::PathOf(head.flag));
    StoryPicture::Show(countryBanner, StoryPicture::PathOf(head.banner));
    StoryPicture::Show(bannerAvatar, StoryPicture::PathOf(head.avatar));
    imageContainer->SetActive(static_cast<bool>(tokenImage->Picture()));
    roomForClose->SetActive(!imageContainer->IsActive());
    constexpr float sceneMiddle = 0.43f; // of a picture's height: whoever looks on stands lower
    const float above =
        tokenImage->Rect().Height() * sceneMiddle - RectTransform::Of(*imageContainer).Height() * 0.5f;
    tokenImage->Rect().SetAnchoredPosition({0.0f, head.isScene ? above : 0.0f});
    pictures->Refresh();
    titleBackgroundImage->SetColor(head.color);
    const Color& readable = IsLight(head.color) ? darkTitleColor : lightTitleColor;
    title->SetColor(readable);
    subtitle->SetColor(readable);
}

void TokenInformationPanel::CreateInfoText(const std::string& factTitle, const Color& color,
                                           const std::string& value) {
    SContentCreator::GetInstance(*templateInfoText, *textContentHolder, instantiatedInfoTexts)
        .Setup(factTitle, color, StoryText::WithLinks(value), true);
}

const Color& TokenInformationPanel::ColorOf(CountryTokenProperties::RelationsType relations) const {
    using Relations = CountryTokenProperties::RelationsType;
    switch (relations) {
    case Relations::Friendly:
    case Relations::Allied:
        return positiveInfoValueColor;
    case Relations::Neutral:
        return neutralInfoValueColor;
    case Relations::Hostile:
    case Relations::Unfriendly:
    case Relations::AtWar:
        break;
    }
    return negativeInfoValueColor;
}

// A weak neighbour is good news.
const Color& TokenInformationPanel::ColorOf(CountryTokenProperties::MilitaryStrengthType strength) const {
    if (strength == CountryTokenProperties::MilitaryStrengthType::Weak)
        return positiveInfoValueColor;
    return strength == CountryTokenProperties::MilitaryStrengthType::Equivalent ? neutralInfoValueColor
                                                                                : negativeInfoValueColor;
}

// --- what the player does

void TokenInformationPanel::Hide() {
    if (!IsShowing())
        return;
    CenterPanel::Hide();
    if (const Ref<TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel())
        indicators->Setup();
}

void TokenInformationPanel::OnCloseButtonClick() {
    DeactivateAllNotifications();
    Hide();
}

void TokenInformationPanel::DeactivateAllNotifications() {
    for (const Ref<TemplateTokenEffect>& effect : instantiatedTokenEffects)
        if (effect->Object().IsActive())
            effect->GetTokenStatusEffectData()->SetIsNotificationActive(false);
}

void TokenInformationPanel::OnOpenCodexButtonClick() {
    if (const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel())
        codex->GoToCodexEntryByTitle(currentTokenData->Title());
}

void TokenInformationPanel::CycleIfFree(int direction) {
    const Ref<Panels> panels = Panels::Instance();
    if (!IsShowing() || panels->IsAnyInputFieldEnabled() || panels->IsAnyNonOverlappablePanelShowing(this))
        return;
    CycleTokenInformation(direction);
    Focus()->OnPanelFocus(true);
}

void TokenInformationPanel::CycleTokenInformation(int direction) {
    if (!currentTokenData || orderedTokenData.size() < 2)
        return;
    Setup(NeighbourOf(currentTokenData, orderedTokenData, direction));
    const Ref<Token> token = Managers::Instance()->TokenManager()->GetTokenByTokenDataNameInDatabase(
        currentTokenData->nameInDatabase);
    if (token)
        Managers::Instance()->CameraManager()->GoToTokenOnPanelCycle(token);
}
