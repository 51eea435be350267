#pragma once

#include "core/GameManager.h"
#include "map/camera/MainMenuCameraManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <string>

class Button;
class CanvasGroup;
class MenuAnimation;
class MenuPages;
class SaveFile;
class Text;

// The title screen: on with the campaign, a new one, and the pages of the menu.
//
// The screens that it opens hand the player back to it: the new campaign, the story selection and the
// credits.
class MainMenuPanel : public Component, public IUIPanel, public IFocusablePanel {
public:
    // What the scene index of a save means.
    enum class BuildIndexScene { StorySelection = 0 }; // those behind it are the stories'

    static void Describe(Description<MainMenuPanel>& description);

    // Opens the story selection instead when the saves ask for it.
    void Setup();
    void Show() override;
    void Hide() override;
    bool IsShowing() const override;
    bool CycleContent(int by) override;
    // Nothing of its pages lies over it.
    bool IsOnTitlePage() const;

    void OnBackToMainMenu();
    // From now on "Continue" leads there too.
    void GoToStorySelection();

    void RollCredits(const std::string& storyPackName);
    void SetupSaveLoadPages();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void OnContinueClick();
    void OnNewGameClick();
    void OnPageClick(const std::string& title);
    void OnCreditsClick();
    void OnHeaderBackClick();
    void OnExitClick();
    void OnCancel();
    void OnSavesChanged(const Ref<SaveFile>& saveFile);
    void OnInputTypeChanged(GameManager::InputType type);
    void SetupContinueButton();
    MenuAnimation& Animation() const;

    Ref<MenuPages> pages;
    Ref<Button> continueButton;
    Ref<Text> continueText; // the campaign and how far it is, in a few words
    Ref<Text> campaignNameText;
    Ref<Text> continueSubtitle;
    Ref<SceneObject> versionMismatchIcon;
    Ref<SceneObject> versionMismatchTooltip;
    Ref<Button> exitButton;
    Ref<Text> versionText;
    Ref<CanvasGroup> backgroundTexture; // comes and goes with this, but doesn't move
    std::string mainMenuIntroTrackName = "Main_Menu";
    std::string mainMenuLoopTrackName = "Main_Menu_Looped";
    PanelButtons buttons;
};
