#pragma once

#include "platform/scene/Ref.h"

#include <vector>

class FocusablePanelComponent;
class RectTransform;
struct Hyperlink;
enum class RefreshStep;

// What panels are to each other. A panel is a component that implements those that fit it; the registry
// Panels keeps a list for each.

// Every panel that can be shown and hidden.
class IUIPanel {
public:
    virtual ~IUIPanel() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual bool IsShowing() const = 0;
};

// Takes the gamepad's focus. Of several showing panels the one with the lowest priority gets it.
class IFocusablePanel {
public:
    static constexpr int priorityByKind = -1; // as the other interfaces of the panel say

    virtual ~IFocusablePanel() = default;
    // The component beside the panel. Looked up when asked for: a panel may be inactive when its scene loads.
    Ref<FocusablePanelComponent> Focus() const;
    virtual int FocusPriority() const { return priorityByKind; }
    // The shoulder buttons move between panels, unless a showing panel uses them for itself.
    virtual bool CycleContent(int /*by*/) { return false; }
};

// Stands in the middle of the screen, beside an open right panel, or beside the navigation bar.
class ICenteredUIPanel {
public:
    virtual ~ICenteredUIPanel() = default;
    virtual void AlignToCenter() = 0;
    virtual void AlignToRightPanel() = 0;
    virtual void AlignToNavigationPanel() = 0;
};

// A story panel that can be put aside and taken up again.
class IMinimizableUIPanel {
public:
    virtual ~IMinimizableUIPanel() = default;
    virtual void Minimize() = 0;
    virtual bool IsMinimizable() const = 0;
};

// The one centre panel beside which a conversation may go on: its own.
class IConversationPanel {
public:
    virtual ~IConversationPanel() = default;
    // The row of portraits, which other panels would lie under.
    virtual void ToggleConversantPanel(bool /*state*/) {}
};

// Carries codex links in its texts. They are those of all HyperlinkHandlers below it whose objects are
// active; a panel only has to derive from this.
class IPanelWithHyperlinks {
public:
    virtual ~IPanelWithHyperlinks() = default;
    virtual std::vector<Hyperlink> GetAllHyperlinks() const;
    bool IsCurrentlyShowingHyperlinks() const;
    // What the list of links opens over: the panel's own rectangle.
    virtual Ref<RectTransform> GetContainerRect() const;
};

// A pooled list row that rebuilds its content when it scrolls back into view.
class ITemplateComponent {
public:
    virtual ~ITemplateComponent() = default;
    virtual void ReSetup() = 0;
};

// Comes and goes with the HUD, in the order of HUDPlace.
class IHUDPart {
public:
    enum class HUDPlace { Bar, Navigation, Portrait, Continue };

    virtual ~IHUDPart() = default;
    virtual HUDPlace PlaceInHUD() const = 0;
    // Whether its buttons can be used depends on the other panels, which have changed.
    virtual void RefreshButtonState() {}
    virtual bool ShowsWithHUD() const { return true; }
    // Up to where it keeps the screen's left side for itself, in pixels.
    virtual float RightEdge() const { return 0.0f; }
};

// Rebuilt from the story whenever that has changed; one such panel a frame, in the order of RefreshStep.
class IRefreshablePanel {
public:
    virtual ~IRefreshablePanel() = default;
    virtual RefreshStep StepOfRefresh() const = 0;
    virtual void Refresh() = 0;
};

// A prompt, a menu, a page as large as the screen: it covers all that is drawn under it.
class IPopupPanel {
public:
    virtual ~IPopupPanel() = default;
};

// Lies on the country map, which centre panels and operations of the war cover.
class ICountryMapPart {
public:
    virtual ~ICountryMapPart() = default;
};

// Tells of a place of the map, over which it lies: who points at it means that place.
class IMapMark {
public:
    virtual ~IMapMark() = default;
};

// Gives orders on the map, or ends a turn. A gamepad reaches it only while no panel is open, neither in the
// middle nor at the side nor beside a place of the map.
class ITurnPart {
public:
    virtual ~ITurnPart() = default;
};

// Never put away with the others. It may go on to a follow-up of its own, while the map's camera waits.
class INonHideablePanel {
public:
    virtual ~INonHideablePanel() = default;
    virtual bool IsFollowUpTransitionInProgress() const { return false; }
};

// Codex, overview, journal or connections: on the right-hand side, by a toggle of the navigation bar.
class IRightPanel {
public:
    virtual ~IRightPanel() = default;
    virtual void SwitchOff() = 0; // its toggle, which closes it
    virtual bool TakesTyping() const { return false; }
};

// Opening one closes the others.
class INonOverlappablePanel {
public:
    virtual ~INonOverlappablePanel() = default;
};

// The map's camera stands still while it shows.
class ICameraBlocker {
public:
    virtual ~ICameraBlocker() = default;
};

// On phones the map isn't drawn while it shows.
class IRenderPauser {
public:
    virtual ~IRenderPauser() = default;
};

// While it shows the player can't save.
class ISaveBlocker {
public:
    virtual ~ISaveBlocker() = default;
};
