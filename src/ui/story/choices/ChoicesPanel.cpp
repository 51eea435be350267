#include "ui/story/choices/ChoicesPanel.h"

#include "flow/GameFlowManager.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/hud/NotificationPanel.h"
#include "util/Managers.h"

void ChoicesPanel::Describe(Description<ChoicesPanel>& description) {
    description.Inherits<FragmentPanel>();
}

// Sheets of other sizes would look out from under this one. They come back by themselves.
void ChoicesPanel::OnShown() {
    FragmentPanel::OnShown();
    for (const Ref<RunningPart>& part : Managers::Instance()->GameFlowManager()->RunningParts())
        if (const Ref<Run> run = RefCast<Run>(part); run && run->panel.Get() != this)
            run->panel->Hide();
}

void ChoicesPanel::AskToFinish(const std::string& question) {
    PlayerPrompt::Ask(question, [panel = Ref<ChoicesPanel>(this)] {
        if (panel)
            panel->Leave();
    });
}

void ChoicesPanel::Leave() {
    const Ref<Choices> choices = RefCast<Choices>(CurrentRun());
    isFollowUpTransitionInProgress = choices->followUp.IsNamed();
    Finish(choices, [this, choices] {
        OnChosen();
        choices->followUp.Start(choices->afterAll);
        isFollowUpTransitionInProgress = false;
    });
}

void ChoicesPanel::OnFinished() {
    FragmentPanel::OnFinished();
    ShowWhatChanged();
}

void ChoicesPanel::ShowWhatChanged() {
    const Ref<Panels> panels = Panels::Instance();
    panels->Refresh(RefreshStep::HUD);
    panels->Refresh(RefreshStep::WarProduction);
    if (const Ref<NotificationPanel> notifications = panels->NotificationPanel())
        notifications->Show();
}
