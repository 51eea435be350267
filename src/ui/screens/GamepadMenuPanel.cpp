#include "ui/screens/GamepadMenuPanel.h"

#include "map/TokenManager.h"
#include "narrative/records/hud/HUDPanelData.h"
#include "online/accounts/AuthManager.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selection.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/HUDSlots.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/hud/navigation/NavigationToggle.h"
#include "ui/hud/navigation/TemplatePanelToggle.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/screens/TemplateGamepadMenuButton.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/choices/TutorialPanel.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<GamepadMenuPanel> registration;
static const PanelClass<GamepadMenuPanel> slot;

// It shows beside the menu.
static void EvaluateProfileCard() {
    if (const Ref<ProfileHUDPanel> card = Panels::Instance()->ProfileHUDPanel())
        card->ShowToggleAndEvaluateHUD();
}

// The war has bars of its own, which stay.
static bool IsHUDBehind() {
    return !GameManager::Instance()->IsInIntro() && !GameManager::IsInWarOperation();
}

void GamepadMenuPanel::ToggleButton::Describe(Description<ToggleButton>& description) {
    description.Fields<&ToggleButton::type, &ToggleButton::name, &ToggleButton::icon>();
}

void GamepadMenuPanel::Describe(Description<GamepadMenuPanel>& description) {
    using Self = GamepadMenuPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::statContainer, &Self::statistics, &Self::buttonContainer,
                &Self::templateGamepadMenuButton, &Self::menuIcon, &Self::toggles,
                &Self::characterDetailsIcon, &Self::countryDetailsIcon, &Self::profileIcon,
                &Self::warTutorialIcon>();
}

void GamepadMenuPanel::OnCreated() {
    PopupPanel::OnCreated();
    Focus()->Setup([this](bool) { SelectCurrentButton(); }, [this](bool isOn) { SetNavigation(isOn); }, {},
                   [this] { OnCloseButtonClick(); });
    buttons.Hear(buttons.UI().GamepadMenu(), this, &GamepadMenuPanel::Setup);
    buttons.Hear(buttons.UI().EscapeMenu(), this, &GamepadMenuPanel::OnEscapeMenu);
}

void GamepadMenuPanel::OnFirstFrame() {
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &GamepadMenuPanel::OnInputTypeChanged);
}

void GamepadMenuPanel::Setup(const Ref<HUDPanelData>& hudPanelData) {
    if (!hudPanelData)
        Log::Error("Cant find HUD panel data for current story pack for gamepad menu panel");
    currentHudPanelData = hudPanelData;
}

// --- coming and going

void GamepadMenuPanel::Setup() {
    CreateButtons();
    SetupStatistics();
    currentSelectedIndex = static_cast<int>(instantiatedGamepadMenuButtons.size()) / 2;
    if (IsShowing())
        Focus()->OnPanelFocus(true);
    Show();
    if (const Ref<::EscapeMenuPanel> menu = Panels::Instance()->EscapeMenuPanel())
        menu->Hide();
}

void GamepadMenuPanel::OnShown() {
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    const Ref<::HUDPanel> bar = Panels::Instance()->HUDPanel();
    if (IsHUDBehind()) {
        Panels::Instance()->HideHUD();
    } else if (bar && bar->IsShowing()) {
        bar->Hide();
        hiddenBar = bar;
    }
    EvaluateProfileCard();
}

void GamepadMenuPanel::OnHidden() {
    const Ref<::HUDPanel> bar = std::exchange(hiddenBar, nullptr);
    if (IsHUDBehind())
        Panels::Instance()->ShowHUD();
    else if (bar)
        bar->Show();
    EvaluateProfileCard();
}

// What it opens comes once the menu has gone.
void GamepadMenuPanel::OnGamepadMenuButtonClick(const std::function<void()>& action) {
    Hide();
    action();
}

void GamepadMenuPanel::OnEscapeMenu() {
    if (!IsShowing())
        return;
    Hide();
    Panels::Instance()->EscapeMenuPanel()->Show();
}

void GamepadMenuPanel::OnInputTypeChanged(GameManager::InputType inputType) {
    if (inputType != GameManager::InputType::Gamepad)
        Hide();
}

// --- what it offers

void GamepadMenuPanel::CreateButtons() {
    SContentCreator::RemoveAllInstances(*buttonContainer, instantiatedGamepadMenuButtons, true);
    const Ref<Panels> panels = Panels::Instance();
    CreateGamepadMenuButton(menuIcon, "Menu", true, [] { Panels::Instance()->EscapeMenuPanel()->Show(); });
    if (GameManager::Instance()->IsInIntro())
        return;
    for (const ToggleButton& button : toggles)
        CreateButtonOfToggle(button);
    CreateButtonOfPanel(characterDetailsIcon, "Character Details", panels->CharacterDetailsPanel());
    if (CountryDetailsPanel::HasCountry())
        CreateButtonOfPanel(countryDetailsIcon, "Country Details", panels->CountryDetailsPanel());
    CreateButtonsOfRecords();
    if (AuthManager::IsSignedIn())
        CreateButtonOfPanel(profileIcon, "Profile", panels->OverlayPanel());
    if (panels->IsShowing<WarTurnPanel>())
        CreateButtonOfPanel(warTutorialIcon, "War Tutorial", panels->TutorialPanel());
}

void GamepadMenuPanel::CreateGamepadMenuButton(const AssetPath& icon, const std::string& name, bool isUsable,
                                               std::function<void()> action) {
    const int index = static_cast<int>(instantiatedGamepadMenuButtons.size());
    TemplateGamepadMenuButton& made = SContentCreator::GetInstance(
        *templateGamepadMenuButton, *buttonContainer, instantiatedGamepadMenuButtons);
    made.Setup(index, icon, name, isUsable,
               [this, action = std::move(action)] { OnGamepadMenuButtonClick(action); });
    made.onGamepadMenuButtonSelected.Add(this, &GamepadMenuPanel::OnGamepadMenuButtonSelected);
}

void GamepadMenuPanel::CreateButtonOfToggle(const ToggleButton& button) {
    const Ref<::NavigationPanel> navigation = Panels::Instance()->NavigationPanel();
    if (const Ref<NavigationToggle> toggle = navigation ? navigation->GetToggle(button.type) : nullptr)
        CreateGamepadMenuButton(button.icon, button.name, !toggle->IsOn(),
                                [toggle] { toggle->SetToggleState(true); });
}

void GamepadMenuPanel::CreateButtonOfPanel(const AssetPath& icon, const std::string& name,
                                           const Ref<Component>& panel) {
    if (const Ref<IUIPanel> opened = RefCast<IUIPanel>(panel))
        CreateGamepadMenuButton(icon, name,
                                !opened->IsShowing() && !Panels::Instance()->WouldOpenCovered(*panel),
                                [opened] { opened->Show(); });
}

void GamepadMenuPanel::CreateButtonsOfRecords() {
    const Ref<::NavigationPanel> navigation = Panels::Instance()->NavigationPanel();
    if (!navigation)
        return;
    for (const Ref<TemplatePanelToggle>& toggle : navigation->GetInstantiatedPanelToggles())
        CreateGamepadMenuButton(toggle->Icon(), toggle->GetTooltipText(),
                                toggle->IsInteractable() && !toggle->IsOn(),
                                [toggle] { toggle->SetToggleState(true); });
}

void GamepadMenuPanel::SetupStatistics() {
    const bool areKnown = currentHudPanelData && !GameManager::Instance()->IsInIntro();
    statContainer->Setup(areKnown ? currentHudPanelData->HUDSlots() : std::vector<std::string>());
    statistics->SetActive(!statContainer->IsEmpty());
}

// --- the gamepad's way

void GamepadMenuPanel::SetNavigation(bool isOn) {
    const auto& strip = instantiatedGamepadMenuButtons;
    const std::vector<Button*> above = statContainer->Object().GetInChildren<Button>();
    const auto first = std::ranges::find_if(above, &Button::IsOn); // after the template of their rows
    for (std::size_t i = 0; i < strip.size(); ++i) {
        Button& button = *strip[i]->GetButton();
        button.SetNavigation(isOn ? Selectable::NavigationMode::Named : Selectable::NavigationMode::None);
        button.SetNeighbour(Direction::Left, i > 0 ? strip[i - 1]->GetButton() : nullptr);
        button.SetNeighbour(Direction::Right, i + 1 < strip.size() ? strip[i + 1]->GetButton() : nullptr);
        button.SetNeighbour(Direction::Up, first == above.end() ? nullptr : *first);
    }
}

void GamepadMenuPanel::SelectCurrentButton() {
    const auto index = static_cast<std::size_t>(currentSelectedIndex);
    if (index >= instantiatedGamepadMenuButtons.size())
        return;
    Selection::Clear();
    instantiatedGamepadMenuButtons[index]->GetButton()->Select();
}

void GamepadMenuPanel::OnGamepadMenuButtonSelected(int index) {
    currentSelectedIndex = index;
    const Ref<Button> button =
        instantiatedGamepadMenuButtons.at(static_cast<std::size_t>(index))->GetButton();
    for (Button* statistic : statContainer->Object().GetInChildren<Button>())
        statistic->SetNeighbour(Direction::Down, button); // back to where one came from
    CentreCurrentButton();
}

// Once the buttons have their places.
Sequence GamepadMenuPanel::CentreCurrentButton() {
    co_await NextFrame();
    co_await NextFrame();
    const auto index = static_cast<std::size_t>(currentSelectedIndex);
    if (index >= instantiatedGamepadMenuButtons.size())
        co_return;
    const RectTransform& button = RectTransform::Of(instantiatedGamepadMenuButtons[index]->Object());
    Tween::SlideX(&RectTransform::Of(*buttonContainer), -button.AreaInParent().Center().x, animationSettings);
}
