#pragma once

#include "platform/scene/FieldSource.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/EdgePanel.h"

#include <string>
#include <vector>

class Button;
class HUDPanelData;
class HUDSlots;
class Image;
class Text;

// The bar across the top of the map: the nation's statistics, and the way to the other map.
class HUDPanel : public EdgePanel, public IRefreshablePanel {
public:
    static void Describe(Description<HUDPanel>& description);

    // Builds a row for each slot of the record.
    void Setup(const Ref<HUDPanelData>& hudPanelData);
    // Refreshes the rows.
    void Setup();
    const Ref<HUDPanelData>& GetHUDPanelData() const { return currentHudPanelData; }
    // The bar needn't be there.
    static void AddStatModifiersToStatsOnTurnEnd();

    HUDPlace PlaceInHUD() const override { return HUDPlace::Bar; }
    RefreshStep StepOfRefresh() const override { return RefreshStep::HUD; }
    void Refresh() override { Setup(); }
    void RefreshButtonState() override { SetMapButtonState(); }

    void SetMapButtonState();
    void OnMapButtonClick();
    void OpenCountryPanel(); // or closes it

    // Script functions. The slots stay in memory: after a scene load the authored ones are back.
    void AddHUDSlot(const std::string& hudSlotName);
    void RemoveHUDSlot(const std::string& hudSlotName);
    void AddHUDSlotImmediately(const std::string& hudSlotName);
    void RemoveHUDSlotImmediately(const std::string& hudSlotName);

protected:
    void OnCreated() override;
    void Slide(bool isIn, const AnimationSettings& settings) override;

private:
    void OnMapSwitch();

    Ref<HUDSlots> slots;
    Ref<Button> countryButton;
    Ref<SceneObject> mapButtonContainer;
    Ref<CanvasGroup> mapButtonCanvasGroup;
    Ref<Image> mapButtonIcon;
    Ref<Text> mapButtonText;
    AssetPath mainMapSprite;
    AssetPath worldMapSprite;
    std::string mainMapTooltipText = "National Map";
    std::string worldMapTooltipText = "Regional Map";

    Ref<HUDPanelData> currentHudPanelData;
    PanelButtons buttons;
};
