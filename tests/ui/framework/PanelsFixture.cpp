#include "ui/framework/PanelsFixture.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "util/Managers.h"

static const ComponentClass<TestCenterPanel> registration;

void TestCenterPanel::Describe(Description<TestCenterPanel>& description) {
    description.Inherits<CenterPanel>().Fields<&TestCenterPanel::title>();
}

void TestCenterPanel::Setup(const std::string& text) {
    title->SetText(text);
    Show();
}

namespace {

std::string CenterPanelNamed(const std::string& name) {
    return R"xml(
    <Include file="panels/parts/Input Blocker.xml" id="behind )xml" +
           name + R"xml("/>
    <Object name=")xml" +
           name + R"xml(" id=")xml" + name + R"xml(">
      <RectTransform size="900 0"/> <CanvasGroup/> <FocusablePanelComponent/> <CenterPanelAnimation/>
      <TestCenterPanel title="title )xml" +
           name + R"xml(" inputBlockerPanel="behind )xml" + name + R"xml("/>
      <Object name="Sheet"> <RectTransform anchor="fill" margins="0 110 0 70"/> <Sheet style="Sheet"/>
        <ColumnLayout padding="56 36 56 40" spacing="24"/>
        <Object name="Title" id="title )xml" +
           name + R"xml("> <Text style="PageTitle"/> <HyperlinkHandler/> </Object>
        <Object name="Close"> <RectTransform size="0 64"/> <Sheet style="MainButton"/> <FirstSelectable/>
          <Button style="MainControl"> <on event="onClick" call=")xml" +
           name + R"xml(.OnCloseButtonClick"/> </Button>
          <Object name="Text"> <RectTransform anchor="fill"/> <Text style="MainButtonText" text="Close"/> </Object>
        </Object>
      </Object>
    </Object>)xml";
}

} // namespace

PanelsFixture::PanelsFixture() {
    scene = &game.Build(R"xml(<Object name="Scene">
      <Object name="Game"> <GameManager/> </Object>
      <Object name="Managers"> <Managers/> <PersistenceManager/> <TokenManager/> </Object>
      <Include file="panels/Common.xml"/>
      <Include file="panels/Story Common.xml"/>
      <Object name="Canvas"> <Canvas/>)xml" +
                        CenterPanelNamed("Act") + CenterPanelNamed("Report") + R"xml(
        <Include file="panels/Return Button.xml"/>
      </Object>
    </Object>)xml");
    Managers::Instance()->Initialize();
    Registry().Initialize();
    game.Step();
    for (const Ref<InputBlockerPanel>& blocker : Registry().InputBlockerPanels())
        blocker->Hide(); // nothing else ends the start of this scene
}

void PanelsFixture::TearDown() {
    const std::vector<std::string> errors = game.Log().Errors();
    EXPECT_EQ(errors.size(), expectedErrors) << (errors.empty() ? "" : errors.front());
}

Ref<PanelsFixture::Prompt> PanelsFixture::Ask(const std::string& question) {
    const auto prompt = MakeShared<Prompt>();
    prompt->subtitleData = question;
    prompt->buttonTextData_1 = "No";
    prompt->buttonAction_1 = [this, question] { answers.push_back(question + " No"); };
    prompt->buttonTextData_2 = "Yes";
    prompt->buttonAction_2 = [this, question] { answers.push_back(question + " Yes"); };
    prompt->onDismiss = [this, question] { answers.push_back(question + " ..."); };
    Registry().ConfirmationPanel()->Setup(prompt);
    return prompt;
}

TestCenterPanel& PanelsFixture::Panel(const std::string& name) const {
    return *scene->Find("Canvas/" + name)->Get<TestCenterPanel>();
}

std::string PanelsFixture::FocusedPanel() const {
    for (const auto* focus : scene->GetInChildren<FocusablePanelComponent>())
        if (focus->IsInFocus() && focus->Object().Get<IUIPanel>()->IsShowing())
            return focus->Object().Name();
    return "";
}
