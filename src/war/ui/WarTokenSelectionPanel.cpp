#include "war/ui/WarTokenSelectionPanel.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "util/Managers.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/TemplateWarTokenUnitStats.h"
#include "war/ui/WarPlayerActionsPanel.h"
#include "war/ui/WarTokenIndicatorPanel.h"
#include "war/units/WarToken.h"

static const ComponentClass<WarTokenSelectionPanel> registration;
static const PanelClass<WarTokenSelectionPanel> slot;

namespace {

constexpr float fadedOpacity = 0.75f; // of a button that rests
constexpr float emptyOpacity = 0.5f;  // of values that there are not, and of what the unit can't do

} // namespace

void WarTokenSelectionPanel::Describe(Description<WarTokenSelectionPanel>& description) {
    using Self = WarTokenSelectionPanel;
    description
        .Fields<&Self::container, &Self::containerCanvasGroup, &Self::cancelButton,
                &Self::cancelButtonCanvasGroup, &Self::fortifyButton, &Self::unitName, &Self::unitIcon,
                &Self::unitDescription, &Self::unitStats, &Self::unitStatsCanvasGroup,
                &Self::unitNameBackground, &Self::defaultBackground, &Self::unselectedBackground,
                &Self::shownX, &Self::hiddenX, &Self::animationSettings>()
        .Operations<&Self::OnCancelActionButtonClick, &Self::OnFortifyButtonClick>();
}

void WarTokenSelectionPanel::OnCreated() {
    const Ref<GameManager> game = GameManager::Instance();
    game->RegisterToOnInputTypeChanged(this, &WarTokenSelectionPanel::OnInputTypeChanged);
    OnInputTypeChanged(GameManager::GetCurrentInputType());
}

void WarTokenSelectionPanel::OnInputTypeChanged(GameManager::InputType type) {
    cancelButton->SetActive(type != GameManager::InputType::MouseKeyboard);
}

void WarTokenSelectionPanel::Setup() {
    unitName->SetText("Nothing Selected");
    unitDescription->SetText("Select a token to control");
    unitStats->Setup();
    SetSelected(false);
    if (const Ref<WarTokenIndicatorPanel> marker = Panels::Instance()->WarTokenIndicatorPanel())
        marker->Hide();
    Show();
}

void WarTokenSelectionPanel::Setup(const Ref<WarToken>& unit) {
    const WarUnitTypeData& type = unit->Type();
    unitName->SetText(type.unitName);
    unitDescription->SetText(StringExtensions::ToVariableFormatted(type.unitDescription));
    unitIcon->SetPicturePath(StoryPicture::PathOf("Icons/" + type.deploymentIcon));
    unitStats->Setup(type);
    const bool canFortify = WarPlayerActionsPanel::CanFortify(*unit);
    fortifyButton->SetInteractable(canFortify);
    fortifyButton->Object().Get<CanvasGroup>()->SetOpacity(canFortify ? 1.0f : emptyOpacity);
    SetSelected(true);
    if (const Ref<WarTokenIndicatorPanel> marker = Panels::Instance()->WarTokenIndicatorPanel())
        marker->Setup(unit);
    Show();
}

void WarTokenSelectionPanel::SetSelected(bool isAnySelected) {
    unitIcon->Object().SetActive(isAnySelected);
    fortifyButton->Object().SetActive(isAnySelected);
    unitNameBackground->SetColor(isAnySelected ? defaultBackground : unselectedBackground);
    unitStatsCanvasGroup->SetOpacity(isAnySelected ? 1.0f : emptyOpacity);
    cancelButtonCanvasGroup->SetInteractable(isAnySelected);
    cancelButtonCanvasGroup->SetOpacity(isAnySelected ? 1.0f : fadedOpacity);
}

void WarTokenSelectionPanel::Show() {
    if (!isShowing)
        Slide(true);
}

void WarTokenSelectionPanel::Hide() {
    if (!isShowing)
        return;
    Slide(false);
    if (const Ref<WarTokenIndicatorPanel> marker = Panels::Instance()->WarTokenIndicatorPanel())
        marker->Hide();
}

void WarTokenSelectionPanel::Slide(bool isIn) {
    isShowing = isIn;
    Tween::SlideX(container, isIn ? shownX : hiddenX, animationSettings);
    PanelMotion::Fade(containerCanvasGroup, isIn, animationSettings);
}

void WarTokenSelectionPanel::OnCancelActionButtonClick() {
    if (const Ref<WarTileRaycaster> picking = Managers::Instance()->WarTileRaycaster())
        picking->ResetTouchSelectionAndHideWarPanels();
}

void WarTokenSelectionPanel::OnFortifyButtonClick() {
    if (const Ref<WarPlayerActionsPanel> commands = Panels::Instance()->WarPlayerActionsPanel())
        commands->OnFortifyButtonClick();
}
