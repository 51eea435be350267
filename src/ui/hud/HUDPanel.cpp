#include "ui/hud/HUDPanel.h"

#include "core/GameManager.h"
#include "flow/AtStoryFragmentEnd.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "narrative/records/hud/HUDPanelData.h"
#include "narrative/records/hud/HUDStatData.h"
#include "narrative/records/hud/HUDTextStatData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/HUDSlots.h"
#include "ui/hud/StatModifiers.h"
#include "ui/story/CountryDetailsPanel.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<HUDPanel> registration;
static const PanelClass<HUDPanel> slot;

namespace {

constexpr float dimmed = 0.8f;

// The pack's record, when the name is one of its statistics.
Ref<HUDPanelData> FindPanelFor(const std::string& hudSlotName) {
    const auto& panels = ArticyDataManager::HUDPanelData();
    const bool isStat = ArticyDataManager::Find<HUDStatData>(hudSlotName) ||
                        ArticyDataManager::Find<HUDTextStatData>(hudSlotName);
    return panels.empty() || !isStat ? nullptr : panels.front();
}

} // namespace

void HUDPanel::Describe(Description<HUDPanel>& description) {
    using Self = HUDPanel;
    description.Inherits<EdgePanel>()
        .Fields<&Self::slots, &Self::countryButton, &Self::mapButtonContainer, &Self::mapButtonCanvasGroup,
                &Self::mapButtonIcon, &Self::mapButtonText, &Self::mainMapSprite, &Self::worldMapSprite,
                &Self::mainMapTooltipText, &Self::worldMapTooltipText>()
        .Operations<&Self::OpenCountryPanel, &Self::OnMapButtonClick>();
}

void HUDPanel::OnCreated() {
    EdgePanel::OnCreated();
    FunctionRegistry::Register(this, "AddHUDSlot", &HUDPanel::AddHUDSlot,
                               {Means::Record("HUDStat HUDTextStat")});
    FunctionRegistry::Register(this, "RemoveHUDSlot", &HUDPanel::RemoveHUDSlot,
                               {Means::Record("HUDStat HUDTextStat")});
    FunctionRegistry::Register(this, "AddHUDSlotImmediately", &HUDPanel::AddHUDSlotImmediately,
                               {Means::Record("HUDStat HUDTextStat")});
    FunctionRegistry::Register(this, "RemoveHUDSlotImmediately", &HUDPanel::RemoveHUDSlotImmediately,
                               {Means::Record("HUDStat HUDTextStat")});
    buttons.Hear(buttons.UI().MapSwitch(), this, &HUDPanel::OnMapSwitch);
}

void HUDPanel::Slide(bool isIn, const AnimationSettings& settings) {
    Tween::SlideY(&Rect(), isIn ? 0.0f : Rect().Height(), settings);
}

void HUDPanel::Setup(const Ref<HUDPanelData>& hudPanelData) {
    if (!hudPanelData) {
        Log::Error("Cant find HUD panel data for current story pack");
        return;
    }
    currentHudPanelData = hudPanelData;
    slots->Setup(hudPanelData->HUDSlots());
    countryButton->SetEnabled(CountryDetailsPanel::HasCountry());
    LeaveOutOfNavigation();
}

// Whatever has changed the numbers, their histories get what the bar shows, which is within the limits.
void HUDPanel::Setup() {
    slots->Refresh();
    LeaveOutOfNavigation();
    StatModifiers::StoreTotals();
    for (const Ref<GraphPanelData>& graph : ArticyDataManager::GraphPanelData())
        graph->UpdateHistoricalData();
}

void HUDPanel::AddStatModifiersToStatsOnTurnEnd() {
    StatModifiers::AddToStats();
}

void HUDPanel::SetMapButtonState() {
    const bool isInteractable = Panels::Instance()->AreOnScreenButtonsUsable();
    mapButtonContainer->SetActive(!GameManager::IsInWarOperation());
    mapButtonCanvasGroup->SetInteractable(isInteractable);
    mapButtonCanvasGroup->SetOpacity(isInteractable ? 1.0f : dimmed);
    // It names the map that it leads to.
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    const bool isOnMainMap = !camera || camera->IsCameraOnMainMap();
    mapButtonIcon->SetPicturePath(isOnMainMap ? worldMapSprite : mainMapSprite);
    mapButtonText->SetText(isOnMainMap ? worldMapTooltipText : mainMapTooltipText);
}

void HUDPanel::OpenCountryPanel() {
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    if (country->IsShowing())
        country->Hide();
    else
        country->Show();
}

void HUDPanel::OnMapButtonClick() {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    if (!mapButtonCanvasGroup->IsInteractable() || !camera)
        return;
    Panels::Instance()->HideOrMinimizeCenteredPanels();
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    if (camera->IsCameraOnMainMap())
        camera->GoToWorldMapCenter();
    else
        camera->GoToMainMapCenter();
}

void HUDPanel::OnMapSwitch() {
    if (IsShowing())
        OnMapButtonClick();
}

void HUDPanel::AddHUDSlot(const std::string& hudSlotName) {
    AtStoryFragmentEnd(this, &HUDPanel::AddHUDSlotImmediately, hudSlotName);
}

void HUDPanel::RemoveHUDSlot(const std::string& hudSlotName) {
    AtStoryFragmentEnd(this, &HUDPanel::RemoveHUDSlotImmediately, hudSlotName);
}

void HUDPanel::AddHUDSlotImmediately(const std::string& hudSlotName) {
    const Ref<HUDPanelData> panel = FindPanelFor(hudSlotName);
    if (!panel)
        return;
    std::vector<std::string> names = panel->HUDSlots();
    if (std::find(names.begin(), names.end(), hudSlotName) != names.end())
        return;
    names.push_back(hudSlotName);
    panel->SetHUDSlots(std::move(names));
    Setup(panel);
}

void HUDPanel::RemoveHUDSlotImmediately(const std::string& hudSlotName) {
    const Ref<HUDPanelData> panel = FindPanelFor(hudSlotName);
    if (!panel)
        return;
    std::vector<std::string> names = panel->HUDSlots();
    if (std::erase(names, hudSlotName) == 0)
        return;
    panel->SetHUDSlots(std::move(names));
    Setup(panel);
}
