#pragma once

#include "core/GameManager.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PopupPanel.h"

#include <functional>
#include <string>

class Button;
class CanvasGroup;
class CenterPanelAnimation;
class InputBlockerPanel;
class MenuPages;
class Text;

// The pause menu of a story.
class EscapeMenuPanel : public PopupPanel {
public:
    static void Describe(Description<EscapeMenuPanel>& description);

    void ToggleShow();
    // Together with all else that shows: another scene follows.
    void HideWithStory();
    int FocusPriority() const override { return 20; }
    bool CycleContent(int by) override;

    void SetupSaveLoadPages();
    // "Save", "Load", "Collections", "Options" or "Controls"; from anywhere.
    void OpenPage(const std::string& title);
    // The collection, with that thing in the hand.
    void OnCollectionsClick(const std::string& nameInDatabase);
    void GoToMainPage();
    bool IsOnMainPage() const;
    // From a page back to the menu, then out of it; at once from one that was opened elsewhere.
    void OnCloseButtonClick() override;

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void Move(bool isIn) override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnLoadLastCheckpointClick();
    void OnMainMenuClick();
    void OnExitClick();
    void OnEscapeMenu();
    void OnInputTypeChanged(GameManager::InputType inputType);

    void AskToLeave(const std::string& question, const std::function<void()>& leave);
    Sequence GoToMainMenu();
    static void LoadLastCheckpoint();
    void RefreshButtons();
    bool CanSave() const;
    CenterPanelAnimation& Animation() const;

    Ref<MenuPages> pages;
    bool wasOpenedOnPage = false;
    Ref<Button> loadLastCheckpointButton;
    Ref<Button> exitButton;
    Ref<Text> campaignNameText;
    Ref<Text> versionText;
    Ref<InputBlockerPanel> inputBlockerPanel;
    PanelButtons buttons;
};
