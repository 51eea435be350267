#pragma once

#include "platform/graphics/Color.h"
#include "ui/framework/panels/PopupPanel.h"

#include <string>
#include <vector>

class CharacterDetailsSectionData;
class CompassPanel;
class PortraitPanel;
class TemplateInfoText;
class Text;

// Tells at the end of a story who the player was and what became of everybody, beside the compass on which
// they all stand. From the main menu it looks back at a finished story.
class SummaryPanel : public PopupPanel, public ISaveBlocker {
public:
    static void Describe(Description<SummaryPanel>& description);

    // Fills both pages and shows the first.
    void Setup();
    // To the rest of the page, then as OnEndClick: nobody leaves behind what was never seen.
    void ReadOn();
    void OnEndClick();
    void OnBackButtonClick();
    // One page back. The end of a story can't be cancelled.
    void OnCloseButtonClick() override;

    bool HasCharacterSectionValue(const CharacterDetailsSectionData& section) const;
    std::string GetCharacterSectionValue(const CharacterDetailsSectionData& section) const;
    std::string GetSummaryTitleText() const;
    // Its lines begin with a bullet and end with "<br>".
    std::string GetSummaryText() const;
    const Ref<CompassPanel>& GetCompassPanel() const { return compassPanel; }

protected:
    void OnFirstFrame() override;

private:
    enum class SummaryPanelPage { CharacterDetails = 0, Summary = 1 };

    void SetupCharacterDetails();
    void SetupSummary();
    void ShowPage(SummaryPanelPage page);
    void AskForEnd();

    SummaryPanelPage currentPage = SummaryPanelPage::CharacterDetails;
    Ref<SceneObject> characterDetailsPageContainer;
    Ref<SceneObject> summaryPageContainer;
    Ref<Text> characterTitle;
    Ref<PortraitPanel> portraitPanel;
    Ref<SceneObject> sectionContentContainer;
    Color titleTextColor;
    Ref<TemplateInfoText> templateInfoText;
    Ref<CompassPanel> compassPanel;
    Ref<Text> summaryTitle;
    Ref<SceneObject> summaryContainer;
    Ref<Text> templateSummaryText;
    Ref<Text> endButtonText;
    Ref<SceneObject> backButton;

    std::vector<Ref<TemplateInfoText>> instantiatedDetailsSections;
    std::vector<Ref<Text>> instantiatedSummaryTexts;
};
