#pragma once

#include "core/GameManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <vector>

class Button;
class CanvasGroup;
class MenuAnimation;
class Selectable;
class StoryPackData;
class StoryPackPages;
class TemplateStoryPack;
class Text;
class Toggle;

// Where the player picks the story that the campaign plays next, and begins it.
class StorySelectionPanel : public Component, public IUIPanel, public IFocusablePanel {
public:
    static void Describe(Description<StorySelectionPanel>& description);

    // Opens with the first story that isn't finished.
    void Setup();
    void Show() override { ShowAt(nullptr); }
    void Hide() override;
    bool IsShowing() const override;
    // The shoulder buttons go from story to story.
    bool CycleContent(int by) override;

    // It also becomes the current story of the game.
    void SelectStoryPack(const Ref<StoryPackData>& storyPack);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void OnNextStoryPackClick() { SelectNeighbour(1); }
    void OnPreviousStoryPackClick() { SelectNeighbour(-1); }
    void OnOrriskModeValueChanged(bool state);
    void OnSkipPrologueValueChanged(bool state) { isPrologueSkipped = state; }
    void OnButtonClick();
    void OnCloseClick();
    void OnEscape();
    void OnInputTypeChanged(GameManager::InputType type);

    void ShowAt(const Ref<Selectable>& control); // which a gamepad selects, or the first
    void CreateCards();
    void SelectNeighbour(int by);
    bool SelectCardOf(const StoryPackData& storyPack);
    void SwitchOrriskModeOn();
    void SetupStoryOptions();
    void SetupMainButton();
    void StartStory();
    void AskForArchetypes();
    bool IsAnyStorySkipped() const;
    // With this account or on this device, in any campaign.
    static bool IsStoryPackFinishedOnceBefore(const StoryPackData& storyPack);
    void OnStartStoryFlowFinished();
    void OnStartStoryFlowCancelled();
    MenuAnimation& Animation() const;

    Ref<TemplateStoryPack> templateStoryPack;
    Ref<SceneObject> storyPackHolder;
    Ref<StoryPackPages> pages;
    Ref<Button> nextStoryPackButton;
    Ref<Button> previousStoryPackButton;
    Ref<SceneObject> storyOptionsRect;
    Ref<Toggle> orriskModeToggle;
    Ref<CanvasGroup> orriskModeGroup;
    Ref<SceneObject> orriskModeNotInteractableTooltip;
    Ref<Text> orriskModeTooltipText;
    Ref<SceneObject> skipPrologueRect;
    Ref<Toggle> skipPrologueToggle;
    Ref<Text> footerText;
    Ref<Button> mainButton;
    Ref<Text> buttonText;
    Ref<Text> campaignNameText;

    PanelButtons buttons;
    std::vector<Ref<TemplateStoryPack>> instantiatedStoryPacks;
    Ref<StoryPackData> currentStoryPackData;
    int currentStoryPackIndex = 0; // among all packs, hidden ones too
    bool isPrologueSkipped = false;
};
