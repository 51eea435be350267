#pragma once

#include "core/GameManager.h"
#include "platform/scene/FieldSource.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PopupPanel.h"
#include "ui/hud/navigation/NavigationToggleType.h"

#include <functional>
#include <string>
#include <vector>

class HUDPanel;
class HUDPanelData;
class HUDSlots;
class TemplateGamepadMenuButton;

// All that the player can open, in a strip, and the statistics above it: a gamepad doesn't reach the bars
// around the map.
class GamepadMenuPanel : public PopupPanel {
public:
    static void Describe(Description<GamepadMenuPanel>& description);

    // Whose statistics it shows.
    void Setup(const Ref<HUDPanelData>& hudPanelData);
    // Opens it anew. It doesn't close it.
    void Setup();

    void OnGamepadMenuButtonClick(const std::function<void()>& action);
    void OnGamepadMenuButtonSelected(int index);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnShown() override;
    void OnHidden() override;

private:
    // Presses a toggle of the navigation bar.
    struct ToggleButton {
        static void Describe(Description<ToggleButton>& description);

        NavigationToggleType type{};
        std::string name;
        AssetPath icon;
    };

    void CreateButtons();
    void CreateGamepadMenuButton(const AssetPath& icon, const std::string& name, bool isUsable,
                                 std::function<void()> action);
    void CreateButtonOfToggle(const ToggleButton& button);
    // Of a panel that the scene may lack.
    void CreateButtonOfPanel(const AssetPath& icon, const std::string& name, const Ref<Component>& panel);
    void CreateButtonsOfRecords();
    void SetupStatistics();
    void SetNavigation(bool isOn);
    void SelectCurrentButton();
    Sequence CentreCurrentButton();
    void OnEscapeMenu();
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<HUDSlots> statContainer;
    Ref<SceneObject> statistics;
    Ref<SceneObject> buttonContainer;
    Ref<TemplateGamepadMenuButton> templateGamepadMenuButton;
    std::vector<ToggleButton> toggles;
    AssetPath menuIcon, characterDetailsIcon, countryDetailsIcon, profileIcon, warTutorialIcon;

    Ref<HUDPanelData> currentHudPanelData;
    std::vector<Ref<TemplateGamepadMenuButton>> instantiatedGamepadMenuButtons;
    int currentSelectedIndex = 0;
    Ref<HUDPanel> hiddenBar; // the war's, whose statistics stand here meanwhile
    PanelButtons buttons;
};
