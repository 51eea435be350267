#include "ui/story/FragmentPanel.h"

#include "core/flow/GameFlowManager.h"
#include "core/startup/Managers.h"
#include "narrative/records/StoryFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/CenterPanelAnimation.h"
#include "ui/framework/InputBlockerPanel.h"
#include "ui/framework/Panels.h"
#include "ui/hud/NavigationPanel.h"
#include "ui/screens/ContinueCenterPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"

void FragmentPanel::Describe(Description<FragmentPanel>& description) {
    description.Inherits<CenterPanel>()
        .Field("container", &FragmentPanel::container)
        .Field("minimizeButton", &FragmentPanel::minimizeButton)
        .Operation("Minimize", &FragmentPanel::Minimize);
}

Ref<FragmentPanel::Run> FragmentPanel::Begin(const Ref<StoryFragmentData>& fragment, bool isWar) {
    Managers::Instance()->GameFlowManager()->OnStoryFragmentStart();
    const std::string& instruction = fragment->storyFragmentProperties.onStoryFragmentBeginInstruction;
    if (!instruction.empty())
        ArticyLuaHelper::Run(instruction);
    currentRun = MakeShared<Run>();
    currentRun->fragment = fragment;
    currentRun->isWar = isWar;
    minimizeButton->SetActive(!isWar);
    SetLeftNavigationToggleStates(false);
    return currentRun;
}

bool FragmentPanel::IsMinimizable() const {
    return currentRun && !currentRun->isWar;
}

void FragmentPanel::Minimize() {
    if (!IsShowing() || !IsMinimizable())
        return;
    const std::function<void()> restore = [panel = Ref<FragmentPanel>(this)] {
        if (panel)
            panel->Show();
    };
    if (const Ref<ContinueCenterPanel> button = Panels::Instance()->ContinueCenterPanel())
        button->Setup(restore, MinimizedText(), this);
    Hide();
}

void FragmentPanel::OnShown() {
    if (const Ref<ContinueCenterPanel> button = Panels::Instance()->ContinueCenterPanel())
        button->Forget(this);
}

Sequence FragmentPanel::Finish(Ref<Run> run, std::string instruction) {
    if (run->isFinishing)
        co_return;
    run->isFinishing = true;
    OnFinishing();
    const Ref<Panels> panels = Panels::Instance();
    const bool isSaved = Managers::Instance()->GameFlowManager()->ShouldAutoSaveOnFinishStoryFragment();
    if (panels->SaveGameVisualPanel() && isSaved && !run->isWar)
        panels->SaveGameVisualPanel()->Show();
    if (panels->ContinueCenterPanel())
        panels->ContinueCenterPanel()->Forget(this);
    SlideOut();
    if (run->onFinish)
        run->onFinish();
    co_await Seconds(Animation().GetHideDuration());
    co_await NextFrame();

    ArticyLuaHelper::Run(instruction);
    if (run != currentRun) {
        // Another fragment has been opened here: the story goes on with the end of that one.
        Managers::Instance()->GameFlowManager()->SetStoryFragmentAsDone(run->fragment);
        co_return;
    }
    GiveToGameFlow(*run);
    inputBlockerPanel->Hide();
    SetLeftNavigationToggleStates(true);
    OnFinished();
}

void FragmentPanel::GiveToGameFlow(const Run& run) const {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    if (run.isWar)
        flow->FinishStoryFragmentDuringWar(run.fragment);
    else
        flow->FinishStoryFragment(run.fragment);
}

void FragmentPanel::OnFinished() {
    Panels::Instance()->FocusTopShowingPanel();
}

void FragmentPanel::SetLeftNavigationToggleStates(bool state) {
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetLeftNavigationToggleStates(state);
}
