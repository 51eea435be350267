#pragma once

#include "platform/scene/Ref.h"

#include <vector>

class FocusablePanelComponent;
class RectTransform;
struct Hyperlink;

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
    // Looked up when asked for: a panel may be inactive when its scene loads.
    virtual Ref<FocusablePanelComponent> Focus() const = 0;
    virtual int FocusPriority() const { return priorityByKind; }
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

// Carries codex links in its texts.
class IPanelWithHyperlinks {
public:
    virtual ~IPanelWithHyperlinks() = default;
    virtual std::vector<Hyperlink> GetAllHyperlinks() const = 0;
    bool IsCurrentlyShowingHyperlinks() const;
    virtual Ref<RectTransform> GetContainerRect() const = 0;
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
    virtual bool ShowsWithHUD() const { return true; }
};

// Rebuilt from the story whenever that has changed; one such panel a frame, in the order of RefreshStep.
class IRefreshablePanel {
public:
    enum class RefreshStep {
        BottomLeft,
        HUD,
        News,
        Codex,
        Overview,
        Journal,
        Connections,
        Navigation,
        CharacterDetails,
        CountryDetails,
        ReusableDecrees,
        WarProduction,
        TextFonts,
        Count
    };

    virtual ~IRefreshablePanel() = default;
    virtual RefreshStep StepOfRefresh() const = 0;
    virtual void Refresh() = 0;
};

// Marks without operations. The last three describe what happens while the panel shows.
class INonHideablePanel { // never put away with the others
public:
    virtual ~INonHideablePanel() = default;
};
class INonOverlappablePanel { // opening one closes the others
public:
    virtual ~INonOverlappablePanel() = default;
};
class IRightPanel { // one of the four on the right-hand side
public:
    virtual ~IRightPanel() = default;
};
class ICameraBlocker { // the map's camera stands still
public:
    virtual ~ICameraBlocker() = default;
};
class IRenderPauser { // the map isn't drawn behind it on phones
public:
    virtual ~IRenderPauser() = default;
};
