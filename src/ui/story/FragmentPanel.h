#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/CenterPanel.h"

#include <functional>
#include <string>

class StoryFragmentData;

// What the panels that play a story fragment do alike: the game flow hears of its start, it can be put aside
// and taken up again, and the story goes on once the panel has left the screen.
//
// A panel calls Begin, fills its texts and shows itself; an answer of the player calls Finish.
class FragmentPanel : public CenterPanel, public IMinimizableUIPanel, public IPanelWithHyperlinks {
public:
    static void Describe(Description<FragmentPanel>& description);

    void Minimize() override;
    // Fragments of a war operation stay open until they are answered.
    bool IsMinimizable() const override;
    void OnCloseButtonClick() override { Minimize(); }
    Ref<RectTransform> GetContainerRect() const override { return container; }

protected:
    // One playing of a fragment. What belongs to it ends with it, also when another one begins meanwhile.
    struct Run : Referable {
        Ref<StoryFragmentData> fragment;
        bool isWar = false;
        std::function<void()> onFinish;
        bool isFinishing = false;
    };

    Ref<Run> Begin(const Ref<StoryFragmentData>& fragment, bool isWar);
    // The instruction runs when the panel has left the screen, before the story goes on.
    Sequence Finish(Ref<Run> run, std::string instruction);
    const Ref<Run>& CurrentRun() const { return currentRun; }

    virtual const char* MinimizedText() const = 0;
    virtual void OnFinishing() {}
    virtual void OnFinished();

    // A panel with work of its own here calls this too.
    void OnShown() override;

private:
    void GiveToGameFlow(const Run& run) const;
    static void SetLeftNavigationToggleStates(bool state);

    Ref<RectTransform> container; // of the texts
    Ref<SceneObject> minimizeButton;
    Ref<Run> currentRun; // kept after its end, until the next one
};
