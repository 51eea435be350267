#include "ui/story/FragmentPanel.h"

#include "flow/GameFlowManager.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/ContinueCenterPanel.h"
#include "util/Managers.h"

void FragmentPanel::Describe(Description<FragmentPanel>& description) {
    description.Inherits<CenterPanel>()
        .Fields<&FragmentPanel::container, &FragmentPanel::minimizeButton>()
        .Operations<&FragmentPanel::Minimize>();
}

void FragmentPanel::Begin(const Ref<Run>& run, bool isDuringWar) {
    run->panel = this;
    run->isDuringWar = isDuringWar;
    Managers::Instance()->GameFlowManager()->OnStoryFragmentStart(run);
}

void FragmentPanel::Run::Play() {
    if (isFinishing)
        return;
    panel->currentRun = this;
    if (panel->minimizeButton)
        panel->minimizeButton->SetActive(panel->IsMinimizable());
    panel->Open();
}

void FragmentPanel::Run::Rest() {
    if (panel->currentRun.Get() == this && !isFinishing)
        panel->Rest();
}

// --- putting aside

bool FragmentPanel::IsMinimizable() const {
    return currentRun && !currentRun->isAnswered && !currentRun->isDuringWar &&
           Managers::Instance()->GameFlowManager()->IsOnTop(currentRun);
}

void FragmentPanel::Minimize() {
    if (!IsShowing() || !IsMinimizable())
        return;
    std::vector<Ref<Run>> together; // the one on top comes last
    for (const Ref<RunningPart>& part : Managers::Instance()->GameFlowManager()->RunningParts())
        if (const Ref<Run> run = RefCast<Run>(part); run && run->panel->IsShowing())
            together.push_back(run);
    const std::function<void()> restore = [together] {
        for (const Ref<Run>& run : together)
            if (run->panel && !run->isFinishing)
                run->panel->Show();
    };
    if (const Ref<ContinueCenterPanel> button = Panels::Instance()->ContinueCenterPanel())
        button->Setup(restore, MinimizedText());
    for (const Ref<Run>& run : together)
        run->panel->Hide();
}

void FragmentPanel::OnShown() {
    if (const Ref<ContinueCenterPanel> button = Panels::Instance()->ContinueCenterPanel())
        button->Forget();
}

// --- the end

Sequence FragmentPanel::Finish(Ref<Run> run, std::function<void()> answer) {
    if (run->isFinishing)
        co_return;
    run->isFinishing = run->isAnswered = true;
    OnFinishing();
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    const Ref<ContinueCenterPanel> button = Panels::Instance()->ContinueCenterPanel();
    if (button && flow->IsOnTop(run))
        button->Forget();
    if (run == currentRun)
        SlideOut();
    if (run->onFinish)
        run->onFinish();
    co_await Seconds(Animation().GetHideDuration());
    co_await NextFrame();

    if (answer)
        answer();
    flow->FinishStoryFragment(run);
    if (run == currentRun && inputBlockerPanel)
        inputBlockerPanel->Hide();
    OnFinished();
}

void FragmentPanel::OnFinished() {
    Panels::Instance()->FocusTopShowingPanel();
}
