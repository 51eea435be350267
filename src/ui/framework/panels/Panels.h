#pragma once

#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/focus/PanelFocus.h"
#include "ui/framework/looks/ColorSheet.h"
#include "ui/framework/looks/IconSet.h"
#include "ui/framework/panels/CenterPanels.h"
#include "ui/framework/panels/PanelCovers.h"
#include "ui/framework/panels/PanelInterfaces.h"
#include "ui/framework/panels/PanelSlots.h"
#include "util/Singleton.h"

#include <functional>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#define FORWARD_DECLARE(Type) class Type;
PANEL_SLOTS(FORWARD_DECLARE)
#undef FORWARD_DECLARE

class DialogueInterface;
class InputBlockerPanel;
class ScalableCanvas;

// Where code finds the panels of the current scene, alone and as groups: Panels::Instance()->BillPanel().
// Two of its parts have files of their own: CenterPanels, for what those in the middle of the screen do
// together, and PanelFocus, for which of all panels the gamepad reaches.
//
// It survives scene loads and is filled anew after each. A slot whose panel the scene lacks reads as empty. A
// panel's class takes its slot by one line in its own .cpp file:
//   static const PanelClass<BillPanel> slot;
class Panels : public Singleton<Panels, PanelFocus>, public CenterPanels {
public:
    static void Describe(Description<Panels>& description);

    // After every scene load.
    void Initialize();
    void AcquireReferences();

    // Whether the scene has that panel and it shows. Only who wants more of it needs its header.
    template <typename Panel>
    bool IsShowing() const {
        static_assert(std::is_reference_v<decltype(std::declval<Panels&>().SlotOf(std::declval<Panel&>()))>,
                      "only panels with a slot are known");
        const auto found = isShowingByType.find(&typeMark<Panel>);
        return found != isShowingByType.end() && found->second();
    }

    // Questions about groups.
    bool IsAnyRightPanelShowing() const { return static_cast<bool>(GetShowingRightPanel()); }
    Ref<IUIPanel> GetShowingRightPanel() const;
    bool IsAnyNonHideablePanelOn() const;
    bool IsAnyInputFieldEnabled() const;
    bool IsCameraMovementBlocked() const;
    bool IsMapUnderPopup() const; // the war's veil leaves it to the player
    bool IsAnyFollowUpTransitionInProgress() const;
    const std::vector<Ref<InputBlockerPanel>>& InputBlockerPanels() const { return inputBlockerPanels; }
    const std::vector<Ref<ScalableCanvas>>& ScalableCanvasList() const { return scalableCanvasList; }

    bool IsAnySaveBlockerShowing() const;
    // The pause menu or the gamepad's menu.
    bool IsMenuShowing() const { return IsShowing<::EscapeMenuPanel>() || IsShowing<::GamepadMenuPanel>(); }
    // A question has to be answered first.
    bool IsPromptShowing() const { return IsShowing<::ConfirmationPanel>(); }
    // The buttons around the map rest while something else has to be finished.
    bool AreOnScreenButtonsUsable() const;

    // Up to where the HUD keeps the screen's left side for itself, in pixels.
    float LeftEdge() const;

    // Showing and hiding groups.
    void HideAllRightPanels();
    void HideRightPanels();
    void ShowHUD();
    void HideHUD();
    void EvaluateRenderPause();
    void SetOnScreenButtonState();
    void SwitchDialogueUI(const Ref<DialogueInterface>& dialogueInterface);

    // Rebuilds the HUD and the side panels, one a frame; also a script function.
    void UpdatePanels() { RefreshPanels(); }
    // Those of one step, at once.
    void Refresh(RefreshStep step);
    bool IsPanelUpdatesInProgress() const { return isPanelUpdatesInProgress; }

    // Something lies on it: it gets neither focus nor buttons until that has gone.
    bool IsCovered(const Component& part) const;
    // As it was before this frame's first press was heard. Who answers one asks this, or calls NotePress.
    bool WasCovered(const Component& part);
    void NotePress();
    // A panel in the middle would come under another one that stays open, and nobody would see it.
    bool WouldOpenCovered(const Component& panel) const;

    const ColorSheet& GetColorSheet() const { return colorSheet; }
    const IconSet& GetIconSet() const { return iconSet; }

    Event<> onPanelsUpdated;

    // On phones the map isn't drawn under large panels.
    static Event<bool>& OnRenderPause();

#define SLOT_ACCESSOR(Type)                                                                                  \
    Ref<::Type> Type() const {                                                                               \
        return slots.Type;                                                                                   \
    }
    PANEL_SLOTS(SLOT_ACCESSOR)
#undef SLOT_ACCESSOR

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    template <typename T>
    friend class PanelClass;
    using Fill = void (*)(Panels& panels, Component& component);
    static void Register(Fill fill);

    Sequence RefreshPanels();

#define SLOT_MEMBER(Type) Ref<::Type> Type;
    struct Slots {
        PANEL_SLOTS(SLOT_MEMBER)
    } slots;
#undef SLOT_MEMBER
#define SLOT_BY_TYPE(Type)                                                                                   \
    Ref<::Type>& SlotOf(const ::Type&) {                                                                     \
        return slots.Type;                                                                                   \
    }
    PANEL_SLOTS(SLOT_BY_TYPE)
#undef SLOT_BY_TYPE

    template <typename Panel>
    static constexpr char typeMark = 0; // its address tells the types apart
    std::unordered_map<const char*, std::function<bool()>> isShowingByType;

    std::vector<Ref<InputBlockerPanel>> inputBlockerPanels;
    std::vector<Ref<ScalableCanvas>> scalableCanvasList;
    // Of these, every frame asks which one shows.
    std::vector<Ref<IUIPanel>> cameraBlockers;
    std::vector<Ref<IUIPanel>> renderPausers;
    std::vector<Ref<IUIPanel>> rightPanels;
    std::vector<Ref<IUIPanel>> saveBlockers;
    std::vector<Ref<IUIPanel>> popupPanels;
    std::vector<Ref<INonHideablePanel>> nonHideablePanels;
    std::vector<Ref<IHUDPart>> hudParts;
    std::vector<Ref<IRefreshablePanel>> refreshablePanels;

    ColorSheet colorSheet;
    IconSet iconSet;
    long long screenChange = 0;
    bool isPanelUpdatesInProgress = false;
    int refreshCount = 0;
    PanelCovers coversAtPress;
    long long pressFrame = -1;
};

template <typename T>
class PanelClass {
public:
    PanelClass() {
        Panels::Register([](Panels& panels, Component& component) {
            T* panel = dynamic_cast<T*>(&component);
            if (!panel)
                return;
            panels.SlotOf(*panel) = panel;
            if constexpr (requires { panel->IsShowing(); })
                panels.isShowingByType[&Panels::typeMark<T>] = [panel = Ref<T>(panel)] {
                    return panel && panel->IsShowing();
                };
        });
    }
};
