#pragma once

#include "core/startup/GameManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/PanelInterfaces.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Button;
class CanvasGroup;
class CenterPanelAnimation;
class IMenuPage;
class InputBlockerPanel;
class Text;
class VelmarchControls;

// The pause menu of a story.
//
// Its pages stand in `pages`, each named as its title and as the button that opens it; a button without a
// page stays hidden.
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
    Ref<FocusablePanelComponent> Focus() const override;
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
    void OnLoadDatabaseClick();
    void OnCancel();
    void OnEscapeMenu();
    void OnInputTypeChanged(GameManager::InputType inputType);

    static void LoadLastCheckpoint();
    Sequence LoadDatabase();
    void RefreshButtons();
    bool CanSave() const;
    bool HasPage(const std::string& title) const;
    IMenuPage* OpenedPage() const;
    void ClosePage();
    CenterPanelAnimation& Animation() const;

    Ref<SceneObject> menuContainer;
    Ref<SceneObject> pageContainer; // the frame of all pages
    Ref<SceneObject> pages;
    Ref<Text> headerTitle;
    std::vector<Ref<Button>> pageButtons;
    Ref<Button> loadLastCheckpointButton;
    Ref<Button> loadDatabaseButton;
    Ref<Button> exitButton;
    Ref<Text> campaignNameText;
    Ref<Text> versionText;
    Ref<InputBlockerPanel> inputBlockerPanel;
    std::unique_ptr<VelmarchControls> controls;
};
