#pragma once

#include "flow/RunningPart.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/CenterPanel.h"

#include <functional>

// What the panels that play a part of the story do alike: the game flow hears of its start and its end, and
// it can be put aside and taken up again.
//
// A panel calls Begin and fills itself in Open; an answer of the player calls Finish. When the same panel has
// to play another part meanwhile, or something lies on it, the game flow brings the first one back.
class FragmentPanel : public CenterPanel, public IMinimizableUIPanel, public IPanelWithHyperlinks {
public:
    static void Describe(Description<FragmentPanel>& description);

    // What lies under it goes with it, and returns with it.
    void Minimize() override;
    // What an operation of the war has opened stays until it is answered.
    bool IsMinimizable() const override;
    void OnCloseButtonClick() override { Minimize(); }
    Ref<RectTransform> GetContainerRect() const override { return container; }

protected:
    // One playing of a part. What belongs to it ends with it, also when another one begins meanwhile.
    struct Run : RunningPart {
        using RunningPart::RunningPart;
        void Play() override;
        void Rest() override;

        Ref<FragmentPanel> panel;
        std::function<void()> onFinish;
        bool isFinishing = false;
    };

    void Begin(const Ref<Run>& run, bool isDuringWar);
    // What the player has answered takes effect when the panel has left the screen, and may open another
    // part.
    Sequence Finish(Ref<Run> run, std::function<void()> answer = {});
    // The latest that this panel has played; kept after its end.
    const Ref<Run>& CurrentRun() const { return currentRun; }

    // Fills the panel for the current run and shows it: at first, and again when nothing lies on it any more.
    virtual void Open() = 0;
    // Something lies on it now.
    virtual void Rest() { Hide(); }
    // For those that can be put aside: what the button says that brings them back.
    virtual const char* MinimizedText() const { return ""; }
    virtual void OnFinishing() {}
    virtual void OnFinished();

    // A panel with work of its own here calls this too.
    void OnShown() override;

private:
    Ref<RectTransform> container;    // of the texts
    Ref<SceneObject> minimizeButton; // may be left out
    Ref<Run> currentRun;
};
