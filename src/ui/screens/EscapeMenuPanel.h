#pragma once

#include "core/startup/GameManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/PanelInterfaces.h"

#include <memory>
#include <string>

class Button;
class CanvasGroup;
class CenterPanelAnimation;
class InputBlockerPanel;
class MenuPages;
class Text;
class VelmarchControls;

// The pause menu of a story.
class EscapeMenuPanel : public Component,
                        public IUIPanel,
                        public IFocusablePanel,
                        public ICameraBlocker,
                        public IRenderPauser {
public:
    static void Describe(Description<EscapeMenuPanel>& description);
    EscapeMenuPanel();
    ~EscapeMenuPanel() override;

    void Show() override;
    void Hide() override;
    bool IsShowing() const override;
    void ToggleShow();
    int FocusPriority() const override { return 20; }
    bool CycleContent(int by) override;

    void SetupSaveLoadPages();
    // "Save", "Load", "Collections", "Options" or "Controls"; from anywhere.
    void OpenPage(const std::string& title);
    void GoToMainPage();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void OnLoadLastCheckpointClick();
    void OnMainMenuClick();
    void OnExitClick();
    void OnCancel();
    void OnEscapeMenu();
    void OnInputTypeChanged(GameManager::InputType inputType);

    static void LoadLastCheckpoint();
    void RefreshButtons();
    bool CanSave() const;
    CenterPanelAnimation& Animation() const;

    Ref<MenuPages> pages;
    Ref<Button> loadLastCheckpointButton;
    Ref<Button> exitButton;
    Ref<Text> campaignNameText;
    Ref<Text> versionText;
    Ref<InputBlockerPanel> inputBlockerPanel;
    std::unique_ptr<VelmarchControls> controls;
};
