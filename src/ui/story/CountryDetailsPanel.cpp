#include "ui/story/CountryDetailsPanel.h"

#include "flow/StoryFlow.h"
#include "map/ConditionalEffects.h"
#include "map/panels/TemplateTokenEffect.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CountryDetailsDemographicData.h"
#include "narrative/records/map/CountryDetailsPanelData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/TemplateInfoText.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/hud/overview/OverviewPanel.h"
#include "ui/story/details/TemplateCountryDemographicChart.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<CountryDetailsPanel> registration;
static const PanelClass<CountryDetailsPanel> slot;

void CountryDetailsPanel::Describe(Description<CountryDetailsPanel>& description) {
    using Self = CountryDetailsPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::container, &Self::title, &Self::subtitle, &Self::image, &Self::templateInfoText,
                &Self::textContentHolder, &Self::valueTextColor, &Self::templateTokenEffect,
                &Self::effectContentHolder, &Self::countryDetailsRect, &Self::countryDemographicsRect,
                &Self::fold, &Self::onSinglePage, &Self::templateChart, &Self::contentHolder,
                &Self::codexButton, &Self::overviewButton>()
        .Operations<&Self::OnDemographicsButtonClicked, &Self::OnOverviewButtonClicked,
                    &Self::OnCodexEntryButtonClicked>();
}

void CountryDetailsPanel::OnCreated() {
    CenterPanel::OnCreated();
    const TextMeaning status = Means::Record("TokenStatusEffect");
    FunctionRegistry::Register(this, "AddPlayerCountryStatus", &CountryDetailsPanel::AddPlayerCountryStatus,
                               {status});
    FunctionRegistry::Register(this, "RemovePlayerCountryStatus",
                               &CountryDetailsPanel::RemovePlayerCountryStatus, {status});
    FunctionRegistry::Register(this, "IsStatusInPlayerCountry", &CountryDetailsPanel::IsStatusInPlayerCountry,
                               {status});
    FunctionRegistry::Register(this, "UpdatePlayerCountryGovernment",
                               &CountryDetailsPanel::UpdatePlayerCountryGovernment, {Means::Words});
    FunctionRegistry::Register(this, "UpdateDemographicsValue", &CountryDetailsPanel::UpdateDemographicsValue,
                               {Means::Record("CountryDetailsDemographic"),
                                Means::Field("CountryDetailsDemographic.Name"), Means::Number});
    ShowPages(true);
}

static Ref<CountryDetailsPanelData> FindCountry() {
    const auto& countries = ArticyDataManager::CountryDetailsPanelData();
    if (countries.empty()) {
        Log::Error("CountryDetailsPanelData not assigned");
        return nullptr;
    }
    return countries.front();
}

// --- its pages

void CountryDetailsPanel::OnLateFrame() {
    constexpr float roomForBoth = 1000.0f;
    if (!layout.HasChanged())
        return;
    const bool areBothSeen = container->Width() >= roomForBoth;
    if (areBothSeen == fold->IsActive())
        return;
    ShowPages(areBothSeen);
    if (Focus()->IsInFocus())
        Focus()->ReturnFocus(); // what was selected may have gone
}

void CountryDetailsPanel::ShowPages(bool areBothSeen) {
    countryDetailsRect->SetActive(areBothSeen || !isTurned);
    countryDemographicsRect->SetActive(areBothSeen || isTurned);
    fold->SetActive(areBothSeen);
    for (const Ref<SceneObject>& part : onSinglePage)
        part->SetActive(!areBothSeen);
}

// --- what it shows

bool CountryDetailsPanel::HasCountry() {
    return !ArticyDataManager::CountryDetailsPanelData().empty();
}

void CountryDetailsPanel::Refresh() {
    if (HasCountry())
        Setup();
}

void CountryDetailsPanel::Setup() {
    SContentCreator::RemoveAllInstances(*contentHolder, instantiatedContent);
    SContentCreator::RemoveAllInstances(*textContentHolder, instantiatedTextContent);
    SContentCreator::RemoveAllInstances(*effectContentHolder, instantiatedTokenEffects);
    const Ref<CountryDetailsPanelData> country = FindCountry();
    if (!country)
        return;
    const CountryDetailsPanelProperties& properties = country->countryDetailsPanelProperties;
    StoryText::Show(title, properties.title);
    StoryText::Show(subtitle, properties.subtitle);
    StoryPicture::Show(image, StoryPicture::PathOf(properties.imagePath));
    AddFact("Leader", properties.leader);
    AddFact("Government", properties.government);
    AddFact("Capital", properties.capital);
    AddFact("Official Language(s)", properties.officialLanguage);
    AddFact("GDP World Rank", properties.gdpWorldRank);
    TemplateTokenEffect::AddAll(properties.playerCountryStatusEffects, *templateTokenEffect,
                                *effectContentHolder, instantiatedTokenEffects);
    OfferPanels(properties.codexEntry);

    for (const std::string& name : properties.demographics)
        if (const auto demographic = ArticyDataManager::Find<CountryDetailsDemographicData>(name))
            SContentCreator::GetInstance(*templateChart, *contentHolder, instantiatedContent)
                .Setup(*demographic);
}

void CountryDetailsPanel::OfferPanels(const std::string& codexEntry) {
    if (const auto entry = ArticyDataManager::Find<CodexEntryData>(codexEntry))
        codexEntryTitle = entry->codexEntryProperties.title;
    codexButton->SetActive(Panels::Instance()->CodexPanel() && !codexEntryTitle.empty());
    overviewButton->SetActive(static_cast<bool>(Panels::Instance()->OverviewPanel()));
}

void CountryDetailsPanel::AddFact(const std::string& factTitle, const std::string& value) {
    SContentCreator::GetInstance(*templateInfoText, *textContentHolder, instantiatedTextContent)
        .Setup(factTitle, valueTextColor, StoryText::WithLinks(value), true);
}

void CountryDetailsPanel::OnDemographicsButtonClicked() {
    isTurned = !isTurned;
    ShowPages(false);
    Focus()->OnPanelFocus(true);
}

void CountryDetailsPanel::OnOverviewButtonClicked() {
    if (const auto overview = RefCast<IUIPanel>(Panels::Instance()->OverviewPanel()))
        overview->Show();
}

void CountryDetailsPanel::OnCodexEntryButtonClicked() {
    if (const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel())
        codex->GoToCodexEntryByTitle(codexEntryTitle);
}

// --- what scripts change

static bool IsStatusEffect(const std::string& name) {
    if (ArticyDataManager::Find<TokenStatusEffectData>(name))
        return true;
    Log::Error("Can't find token status effect with name: " + name);
    return false;
}

void CountryDetailsPanel::AddPlayerCountryStatus(const std::string& statusEffectName) {
    const Ref<CountryDetailsPanelData> country = FindCountry();
    if (!country || !IsStatusEffect(statusEffectName))
        return;
    std::vector<std::string> names = country->PlayerCountryStatusEffects();
    if (std::ranges::find(names, statusEffectName) != names.end())
        return;
    names.push_back(statusEffectName);
    country->SetPlayerCountryStatusEffects(std::move(names));
}

void CountryDetailsPanel::RemovePlayerCountryStatus(const std::string& statusEffectName) {
    const Ref<CountryDetailsPanelData> country = FindCountry();
    if (!country || !IsStatusEffect(statusEffectName))
        return;
    std::vector<std::string> names = country->PlayerCountryStatusEffects();
    if (std::erase(names, statusEffectName) > 0)
        country->SetPlayerCountryStatusEffects(std::move(names));
}

bool CountryDetailsPanel::IsStatusInPlayerCountry(const std::string& statusEffectName) {
    const Ref<CountryDetailsPanelData> country = FindCountry();
    if (!country)
        return false;
    const std::vector<std::string>& names = country->PlayerCountryStatusEffects();
    return std::ranges::find(names, statusEffectName) != names.end();
}

void CountryDetailsPanel::UpdatePlayerCountryGovernment(const std::string& government) {
    if (const Ref<CountryDetailsPanelData> country = FindCountry())
        country->SetGovernment(government);
}

void CountryDetailsPanel::UpdateDemographicsValue(const std::string& demographicNameInDatabase,
                                                  const std::string& fieldName,
                                                  const std::string& fieldValue) {
    const Ref<CountryDetailsDemographicData> demographic =
        ArticyDataManager::Find<CountryDetailsDemographicData>(demographicNameInDatabase);
    if (!demographic) {
        Log::Error("Can't find demographic data with name: " + demographicNameInDatabase);
        return;
    }
    const double value = ParseDecimal(fieldValue).value_or(0.0);
    StoryFlow::Current()->RegisterToOnNextStoryFragmentEnd([demographic, fieldName, value] {
        std::vector<CountryDetailsDemographicValue> values = demographic->DemographicValues();
        const auto changed =
            std::ranges::find(values, fieldName, &CountryDetailsDemographicValue::demographicTitle);
        if (changed == values.end()) {
            Log::Error("Can't find value with name: " + fieldName + " in demographic data " +
                       demographic->nameInDatabase);
            return;
        }
        changed->demographicValue = value;
        demographic->SetDemographicValues(std::move(values));
    });
}

void CountryDetailsPanel::EvaluateCountryDetailsConditionalStatusEffects() {
    if (!HasCountry())
        return;
    ConditionalEffects::Evaluate(FindCountry()->countryDetailsPanelProperties.conditionalStatusEffectGroups,
                                 [](const std::string& effectName, bool isOn) {
                                     if (isOn)
                                         AddPlayerCountryStatus(effectName);
                                     else
                                         RemovePlayerCountryStatus(effectName);
                                 });
}
