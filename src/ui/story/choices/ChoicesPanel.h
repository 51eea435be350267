#pragma once

#include "ui/story/FragmentPanel.h"
#include "ui/story/choices/FollowUp.h"

#include <functional>
#include <string>

// What the panels do alike that a script opens in the midst of the story for a set of choices: they stay
// until the player is done, ask once more, and may lead on to a follow-up. What they lie on waits for all
// that.
class ChoicesPanel : public FragmentPanel, public INonHideablePanel {
public:
    static void Describe(Description<ChoicesPanel>& description);

    bool IsMinimizable() const override { return false; }
    bool IsFollowUpTransitionInProgress() const override { return isFollowUpTransitionInProgress; }

    // The figures around the map, and what there is to tell.
    static void ShowWhatChanged();

protected:
    struct Choices : Run {
        FollowUp followUp;
        std::function<void()> afterAll; // once the last of the chain has ended
    };

    void AskToFinish(const std::string& question);
    // The panel has left the screen: now the choices count.
    virtual void OnChosen() {}
    void OnShown() override;
    void OnFinished() override;

private:
    void Leave();

    bool isFollowUpTransitionInProgress = false;
};
