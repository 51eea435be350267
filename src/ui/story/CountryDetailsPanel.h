#pragma once

#include "platform/graphics/Color.h"
#include "platform/ui/LayoutWatch.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/RefreshStep.h"

#include <string>
#include <vector>

class Image;
class TemplateCountryDemographicChart;
class TemplateInfoText;
class TemplateTokenEffect;
class Text;

// The player's country in a yearbook: facts and what lies on it at the left, figures at the right. Where
// there is no room for both the page is turned, as on phones.
//
// It also keeps what scripts change of the country.
class CountryDetailsPanel : public CenterPanel,
                            public INonOverlappablePanel,
                            public IPanelWithHyperlinks,
                            public IRefreshablePanel {
public:
    static void Describe(Description<CountryDetailsPanel>& description);

    // A story may lack it: then nothing leads here.
    static bool HasCountry();
    void Setup();
    RefreshStep StepOfRefresh() const override { return RefreshStep::CountryDetails; }
    void Refresh() override;
    Ref<RectTransform> GetContainerRect() const override { return container; }
    // At the end of each part of the story.
    static void EvaluateCountryDetailsConditionalStatusEffects();

    void OnDemographicsButtonClicked();
    void OnOverviewButtonClicked();
    void OnCodexEntryButtonClicked();

    // Script functions. All names are those of records.
    static void AddPlayerCountryStatus(const std::string& statusEffectName);
    static void RemovePlayerCountryStatus(const std::string& statusEffectName);
    static bool IsStatusInPlayerCountry(const std::string& statusEffectName);
    static void UpdatePlayerCountryGovernment(const std::string& government);
    // At the end of this part of the story.
    static void UpdateDemographicsValue(const std::string& demographicNameInDatabase,
                                        const std::string& fieldName, const std::string& fieldValue);

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void ShowPages(bool areBothSeen);
    void OfferPanels(const std::string& codexEntry); // beside it: the codex and the overview
    void AddFact(const std::string& title, const std::string& value);

    Ref<RectTransform> container;
    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<Image> image;
    Ref<TemplateInfoText> templateInfoText;
    Ref<SceneObject> textContentHolder;
    Color valueTextColor;
    Ref<TemplateTokenEffect> templateTokenEffect;
    Ref<SceneObject> effectContentHolder;
    Ref<SceneObject> countryDetailsRect;
    Ref<SceneObject> countryDemographicsRect;
    Ref<SceneObject> fold;                      // between the two
    std::vector<Ref<SceneObject>> onSinglePage; // what turns it, and the room for the cross
    Ref<TemplateCountryDemographicChart> templateChart;
    Ref<SceneObject> contentHolder; // of the charts
    Ref<SceneObject> codexButton;
    Ref<SceneObject> overviewButton;

    std::vector<Ref<TemplateInfoText>> instantiatedTextContent;
    std::vector<Ref<TemplateTokenEffect>> instantiatedTokenEffects;
    std::vector<Ref<TemplateCountryDemographicChart>> instantiatedContent;
    std::string codexEntryTitle;
    bool isTurned = false; // to the figures
    LayoutWatch layout;
};
