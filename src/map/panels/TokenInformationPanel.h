#pragma once

#include "narrative/records/map/CountryTokenData.h"
#include "platform/graphics/Color.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/PanelButtons.h"

#include <string>
#include <vector>

class Chart;
class CityTokenData;
class EventTokenData;
class Image;
class LatePictures;
class Sheet;
class TemplateInfoText;
class TemplateTokenEffect;
class Text;

// The facts of one place, as a page of an old gazetteer: its picture, its name on the country's colour, rows
// of facts, what lies on it, and who lives there. An event is a telegram.
//
// It tells what the records say; what scripts change in them is the work of TokenFacts.
class TokenInformationPanel : public CenterPanel, public INonOverlappablePanel, public IPanelWithHyperlinks {
public:
    static void Describe(Description<TokenInformationPanel>& description);

    // Fills the page and opens it.
    void Setup(const Ref<TokenData>& token);
    void Hide() override;
    // The player has seen everything: nothing on this page is new any more.
    void OnCloseButtonClick() override;
    void OnOpenCodexButtonClick();
    // To the place after this one, or before it. The map follows behind the page.
    void CycleTokenInformation(int direction);
    Ref<RectTransform> GetContainerRect() const override { return container; }

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    // What stands at the top of the page. Pictures are named as in the records, and may be none.
    struct Head {
        std::string image; // of the place, or its flag
        Color color;
        std::string flag{};
        std::string banner{};
        std::string avatar{};
        bool isScene = false; // what happens stands near the middle; of places the roofs are seen
    };

    void ShowCity(const CityTokenData& city);
    void ShowCountry(const CountryTokenData& country);
    void ShowEvent(const EventTokenData& event);
    void ShowHead(const Head& head);
    void CreateInfoText(const std::string& factTitle, const Color& color, const std::string& value);
    const Color& ColorOf(CountryTokenProperties::RelationsType relations) const;
    const Color& ColorOf(CountryTokenProperties::MilitaryStrengthType strength) const;
    void SetupDefaultHeaderColor();
    void DeactivateAllNotifications();
    void OnPanelContentCycleForward() { CycleIfFree(1); }
    void OnPanelContentCycleBackward() { CycleIfFree(-1); }
    void CycleIfFree(int direction);

    Ref<RectTransform> container;
    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<SceneObject> imageContainer;
    Ref<SceneObject> roomForClose; // the button lies over the picture, or without one over the title's line
    Ref<LatePictures> pictures; // all that it holds
    Ref<Image> tokenImage;
    Ref<Image> countryFlag; // over a view of the country
    Ref<Image> countryBanner;
    Ref<Image> bannerAvatar;
    Ref<Sheet> titleBackgroundImage;
    std::vector<Color> defaultHeaderColorList; // one for each story
    Color defaultBackgroundHeaderColor;
    Color lightTitleColor; // whichever reads on the header
    Color darkTitleColor;

    Ref<SceneObject> primaryInfoContainer;
    Ref<TemplateInfoText> templateInfoText;
    Ref<SceneObject> textContentHolder;
    Color defaultInfoValueColor;
    Color negativeInfoValueColor;
    Color neutralInfoValueColor;
    Color positiveInfoValueColor;
    Ref<TemplateTokenEffect> templateTokenEffect;
    Ref<SceneObject> effectContentHolder;
    Ref<SceneObject> demographicsContainer;
    Ref<Chart> ethnicityChart;
    Ref<Chart> religionChart;
    Ref<SceneObject> eventContainer;
    Ref<Text> eventText;
    Ref<SceneObject> codexButton;
    Ref<SceneObject> cycleButtonsContainer;

    Ref<TokenData> currentTokenData;
    std::vector<Ref<TokenData>> orderedTokenData; // to cycle through
    std::vector<Ref<TemplateInfoText>> instantiatedInfoTexts;
    std::vector<Ref<TemplateTokenEffect>> instantiatedTokenEffects;
    PanelButtons buttons;
};
