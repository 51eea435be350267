#include "checks/GameScenes.h"
#include "checks/StoryEvening.h"
#include "core/GameManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/ResponseButton.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/ui/Button.h"
#include "saves/StoryState.h"
#include "support/ScreenReader.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/story/BillPanel.h"
#include "ui/story/ConversationHandler.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/DecisionPanel.h"
#include "ui/story/OpeningFixture.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "ui/story/TemplateDecisionOptionButton.h"
#include "ui/story/choices/DecreeDetailsPage.h"
#include "ui/story/choices/DecreeListPage.h"
#include "ui/story/choices/OneTimeDecreesPanel.h"
#include "ui/story/choices/PagedDecisionPanel.h"
#include "ui/story/choices/ReusableDecreesPanel.h"
#include "war/operations/WarFlowManager.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>

namespace {

// Answers whatever the story asks, as soon as the screen lets anybody: each question with its first answer,
// or each with its last.
class President {
public:
    explicit President(bool takesLast) : takesLast(takesLast) {}

    void Act() {
        const Ref<Panels> panels = Panels::Instance();
        if (!panels || !GameManager::IsReady())
            return;
        if (const Ref<ConfirmationPanel> prompt = panels->ConfirmationPanel(); prompt->CurrentPanelData())
            Confirm(*prompt);
        else if (panels->PrologueEpiloguePanel()->IsShowing())
            Press<ResponseButton>(panels->PrologueEpiloguePanel()->Object());
        else if (panels->OneTimeDecreesPanel()->IsShowing())
            SignOne(*panels->OneTimeDecreesPanel());
        else if (panels->PagedDecisionPanel()->IsShowing())
            panels->PagedDecisionPanel()->OnFinish();
        else if (panels->DecisionPanel()->IsShowing())
            Press<TemplateDecisionOptionButton>(panels->DecisionPanel()->Object());
        else if (panels->BillPanel()->IsShowing())
            takesLast ? panels->BillPanel()->VetoBill() : panels->BillPanel()->SignBill();
        else if (panels->ConversationPanel()->IsShowing())
            Talk(*panels->ConversationPanel());
        else if (panels->ContinueButtonPanel()->IsShowing()) // sooner than the last part is over
            EndTurnOrPhase(*panels->ContinueButtonPanel());
        else if (Managers::Instance()->GameFlowManager()->IsAtRest())
            GoOn(*panels);
    }

    int foughtPhases = 0;

private:
    std::size_t Choose(std::size_t count) const { return takesLast ? count - 1 : 0; }

    void EndTurnOrPhase(ContinueButtonPanel& button) {
        foughtPhases += GameManager::IsInWarOperation();
        button.OnContinueButtonClick();
    }

    static void Confirm(ConfirmationPanel& prompt) {
        const auto action = prompt.CurrentPanelData()->Answers().back().action;
        prompt.NextConfirmationPanelOrHide();
        if (action)
            action();
    }

    template <typename Answer>
    bool Press(SceneObject& panel) const {
        std::vector<Answer*> answers = panel.GetInChildren<Answer>();
        std::erase_if(answers, [](Answer* answer) { return !answer->Object().IsActiveInTree(); });
        if (answers.empty())
            return false;
        answers[Choose(answers.size())]->Object().template GetInParents<Button>()->Click();
        return true;
    }

    void Talk(ConversationPanel& panel) const {
        if (!Press<ResponseButton>(panel.Object()))
            panel.Object().GetInChildren<ConversationHandler>().front()->OnContinue();
    }

    static std::vector<Ref<DecreeData>> Open(const std::string& folder) {
        std::vector<Ref<DecreeData>> decrees = DecreeListPage::FindDecreesOf(folder);
        std::erase_if(decrees, [](const Ref<DecreeData>& decree) {
            return !decree->IsEnabled() || decree->IsEnacted() || !decree->IsValid();
        });
        return decrees;
    }

    static void Sign(SceneObject& panel, const Ref<DecreeData>& decree) {
        panel.GetInChildren<DecreeDetailsPage>().front()->onSignConfirmed.Raise(decree);
    }

    // One may be signed.
    void SignOne(OneTimeDecreesPanel& panel) const {
        const auto decrees = Open("Ink");
        if (decrees.size() > 1)
            Sign(panel.Object(), decrees[Choose(decrees.size())]);
        else
            panel.OnFinishButtonClick();
    }

    void GoOn(const Panels& panels) const {
        if (const auto decrees = Open("Folder"); !decrees.empty() && !takesLast) {
            if (!panels.ReusableDecreesPanel()->IsShowing())
                panels.ReusableDecreesPanel()->Show();
            Sign(panels.ReusableDecreesPanel()->Object(), decrees.front());
            return;
        }
        const auto& offered = Managers::Instance()->GameFlowManager()->GetEnabledNotDoneStoryFragments();
        if (!offered.empty())
            Play(panels, offered[Choose(offered.size())]);
    }

    static void Play(const Panels& panels, const Ref<StoryFragmentData>& fragment) {
        if (const auto conversation = RefCast<ConversationData>(fragment))
            panels.ConversationPanel()->Setup(conversation);
        else if (const auto decision = RefCast<DecisionData>(fragment))
            panels.DecisionPanel()->Setup(decision);
        else if (const auto bill = RefCast<BillData>(fragment))
            panels.BillPanel()->Setup(bill);
        else if (const auto phase = RefCast<WarFragmentData>(fragment))
            Fight(phase);
    }

    // Without a battle. The button that ends the phase is there at once.
    static void Fight(const Ref<WarFragmentData>& phase) {
        const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
        war->EnterPhase(phase, ArticyDataManager::Find<OperationData>("Fort"), 1);
        war->ShowEndWarFragmentButton();
    }

    bool takesLast;
};

using Files = std::map<std::string, std::string>; // by their names

struct Moment {
    Files files;
    int foughtPhases;
};

class KilledEveningTest : public OpeningFixture {
protected:
    KilledEveningTest() {
        const std::string source = VELMARCH_SOURCE_DIR;
        AssetFiles::SetRoots({source + "/tests/flow/killed", source + "/assets", source + "/build/art"});
    }

    Files OnDisk() const {
        Files files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.Path()))
            if (entry.is_regular_file()) {
                std::ifstream file(entry.path(), std::ios::binary);
                files[entry.path()] = {std::istreambuf_iterator<char>(file),
                                       std::istreambuf_iterator<char>()};
            }
        return files;
    }

    void Restore(const Files& files) const {
        for (const auto& entry : std::filesystem::directory_iterator(folder.Path()))
            std::filesystem::remove_all(entry);
        for (const auto& [path, content] : files) {
            std::filesystem::create_directories(std::filesystem::path(path).parent_path());
            std::ofstream(path, std::ios::binary) << content;
        }
    }

    // To the epilogue; answers what the story has become.
    std::string Play(President& president, double frameSeconds, std::vector<Moment>* moments = nullptr) {
        constexpr double longest = 300.0;
        constexpr double betweenLooks = 0.1;
        for (double seconds = 0.0; seconds < longest; seconds += frameSeconds) {
            const Ref<PrologueEpiloguePanel> epilogue = Panels::Instance()->PrologueEpiloguePanel();
            if (epilogue->IsShowing() &&
                epilogue->State() == PrologueEpiloguePanel::PrologueEpilogueState::Epilogue)
                return StoryState::CaptureVariables();
            president.Act();
            Step(1, frameSeconds);
            if (moments &&
                std::floor(seconds / betweenLooks) != std::floor((seconds + frameSeconds) / betweenLooks))
                if (Files files = OnDisk(); moments->empty() || moments->back().files != files)
                    moments->push_back({std::move(files), president.foughtPhases});
        }
        return "never ends: " + StoryState::CaptureVariables() + "\n" + ScreenReader::Describe();
    }

    // As ./story plays it.
    static std::string PlayWithoutScreen(bool takesLast) {
        GameScenes::Functions(); // makes scenes, so before there is one
        const std::string path = VELMARCH_SOURCE_DIR "/tests/flow/killed/winter/Winter.xml";
        StoryEvening& evening = StoryEvening::Create(
            std::make_shared<const DialogueDatabase>(StoryReader::ReadFiles({path})), {"Kastmoor"});
        evening.Play([takesLast](std::size_t count) { return takesLast ? count - 1 : 0; });
        return StoryState::CaptureVariables();
    }
};

} // namespace

TEST_F(KilledEveningTest, EndsAsIfNobodyHadStoppedIt) {
    for (const bool takesLast : {false, true})
        for (const double frameSeconds : {1.0 / 60.0, 1.0 / 20.0}) {
            President president(takesLast);
            std::vector<Moment> moments;
            Restore({});
            BeginCampaign("Winter");
            const std::string whole = Play(president, frameSeconds, &moments);
            EXPECT_GT(moments.size(), 10u) << whole;
            for (const Moment& moment : moments) {
                Quit();
                Restore(moment.files);
                Start();
                EnterStory();
                President next(takesLast);
                EXPECT_EQ(Play(next, frameSeconds), whole);
                EXPECT_EQ(moment.foughtPhases + next.foughtPhases, president.foughtPhases);
            }
            Quit();
        }
}

TEST_F(KilledEveningTest, IsTheEveningThatTheChecksPlay) {
    for (const bool takesLast : {false, true}) {
        Restore({});
        BeginCampaign("Winter");
        President president(takesLast);
        const std::string whole = Play(president, 1.0 / 60.0);
        Quit();
        const char* const told =
            takesLast ? "relief parade ashes quiet flags nap" : "treaty parade feast speech quiet flags nap";
        EXPECT_NE(whole.find(told), std::string::npos) << whole;
        EXPECT_EQ(PlayWithoutScreen(takesLast), whole);
        Scenes::DestroyAll();
    }
}
