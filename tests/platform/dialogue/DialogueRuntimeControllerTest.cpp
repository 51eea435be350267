#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/ResponseButton.h"
#include "platform/dialogue/ScriptFunction.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFixture.h"
#include "platform/ui/Text.h"

#include <fstream>

namespace {

// Writes down what it hears, and does what a test asks of it in the middle of that.
class Witness : public Component, public ConversationListener {
public:
    static void Describe(Description<Witness>& description) { description.Operations<&Witness::Shown>(); }
    void OnConversationStart(Ref<SceneObject>) override { Note("start"); }
    void OnConversationLine(Ref<ConversationLine> line) override {
        Note(line->text.empty() ? "-" : line->text);
        lines.push_back(line);
    }
    void OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) override {
        std::string menu = "menu";
        for (const ConversationResponse& response : responses)
            menu += ' ' + response.text;
        Note(menu);
    }
    void OnConversationEnd(Ref<SceneObject>) override { Note("end"); }
    void Shown() { Note("shown"); }

    void Note(const std::string& what) {
        heard += (heard.empty() ? "" : ", ") + what;
        if (onHeard)
            onHeard(what);
    }

    std::string heard;
    std::function<void(const std::string&)> onHeard;
    std::vector<Ref<ConversationLine>> lines;
};

const ComponentClass<Witness> witnessClass("Witness");

constexpr const char* panel = R"(<Object name="Panel" id="panel">
    <Witness/>
    <DialogueInterface receiver="panel" responseTemplate="template" responsesContainer="responses">
        <on event="onResponsesShown" call="Shown"/>
    </DialogueInterface>
    <Object name="Template" id="template" active="false">
        <ResponseButton text="label"/><Object name="Label" id="label"><Text/></Object>
    </Object>
    <Object name="Responses" id="responses"/>
</Object>)";

constexpr const char* story = R"xml(<story player="You">
    <variables set="S"><number name="Count"/><flag name="IsOpen"/></variables>
    <actor name="N"/><actor name="A"/><actor name="You" IsPlayer="true"/>

    <conversation title="Main">
        <N do="Do('n')">N</N>
        <A do="Do('a')">A</A>
        <menu><choice say="R1" do="Do('r1')"/><choice say="Second" menu="R2"/></menu>
    </conversation>

    <conversation title="Branches">
        <N if="Variable['S.IsOpen']">open</N>
        <if test="Variable['S.Count'] > 0"><menu><choice say="alone"/></menu></if>
        <else><run>Variable['S.Count'] = 5</run><N>none</N></else>
        <menu>
            <group if="Variable['S.IsOpen']"><choice say="hidden"/></group>
            <group><choice say="a"/><choice say="b" if="Variable['S.Count'] == 5"/></group>
        </menu>
    </conversation>

    <conversation title="Loop"><run label="again">Variable['S.Count'] = Variable['S.Count'] + 1</run><goto label="again"/></conversation>
    <conversation title="Silent"><run>Do('pause')</run><N>after</N></conversation>
    <conversation title="Jump"><N do="Do('start')">never shown</N></conversation>
</story>)xml";

} // namespace

class DialogueRuntimeControllerTest : public SceneFixture {
protected:
    DialogueRuntimeControllerTest() {
        const std::string path = testing::TempDir() + "conversations.xml";
        std::ofstream(path) << story;
        DialogueState::Reset();
        DialogueState::AddDatabase(std::make_shared<const DialogueDatabase>(StoryReader::ReadFiles({path})));
        std::remove(path.c_str());

        controller = &SceneObject::Create("Controller").Add<DialogueRuntimeController>();
        witness = &AddPanel();
        controller->SetDialogueInterface(witness->Object().Get<DialogueInterface>());
        DialogueState::Register({"Do", controller, {ScriptParameter::Text}, [this](const auto& values) {
                                     witness->Note("do " + values[0].AsText());
                                     return DialogueValue();
                                 }});
    }
    ~DialogueRuntimeControllerTest() override { DialogueState::Reset(); }

    static Witness& AddPanel() {
        SceneObject& object = SceneFile::BuildText(panel, "panel.xml");
        object.Awaken();
        return *object.Get<Witness>();
    }

    const SceneObject& Response(int index) {
        return *witness->Object().Find("Responses")->Children().at(index);
    }
    void Choose(int index) { Response(index).Get<ResponseButton>()->Choose(); }
    // What was heard since the last time.
    std::string Heard() { return std::exchange(witness->heard, {}); }

    DialogueRuntimeController* controller;
    Witness* witness;
};

TEST_F(DialogueRuntimeControllerTest, PlaysInOrder) {
    controller->StartConversation("Main");
    EXPECT_EQ(Heard(), "start, do n, N");
    EXPECT_EQ(witness->lines.back()->script, "Do('n');");
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "do a, A");
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "menu R1 R2, shown");
    EXPECT_EQ(Response(1).Find("Label")->Get<Text>()->GetText(), "R2");
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "");
    Choose(0);
    EXPECT_EQ(Heard(), "do r1, R1");
    EXPECT_TRUE(witness->lines.back()->isPlayer);
    EXPECT_TRUE(witness->Object().Find("Responses")->Children().empty());
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "-, end");
    EXPECT_EQ(witness->lines.back()->script, "End();");
    EXPECT_FALSE(controller->IsConversationActive());
    controller->OnConversationContinue();
    controller->StopConversation();
    EXPECT_EQ(Heard(), "");
}

TEST_F(DialogueRuntimeControllerTest, OffersWhatIsOpen) {
    controller->StartConversation("Branches");
    EXPECT_EQ(Heard(), "start, -, none");
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "menu a b, shown");

    // A single answer is a menu too, even before other people's lines.
    controller->StartConversation("Branches");
    EXPECT_EQ(Heard(), "end, start, -, menu alone, shown");
}

TEST_F(DialogueRuntimeControllerTest, PausesAfterTheLineWhoseScriptAsksForIt) {
    witness->onHeard = [this](const std::string& what) {
        if (what == "do pause")
            controller->Pause();
    };
    controller->StartConversation("Silent");
    EXPECT_EQ(Heard(), "start, do pause, -");
    Step(3);
    EXPECT_EQ(Heard(), "");
    controller->Unpause();
    Step();
    EXPECT_EQ(Heard(), "after");

    controller->Pause();
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "");
    witness->onHeard = nullptr;
    controller->StartConversation("Main"); // a new one once started frozen
    EXPECT_EQ(Heard(), "end, start, do n, N");
}

TEST_F(DialogueRuntimeControllerTest, AScriptStartsAnotherConversation) {
    witness->onHeard = [this](const std::string& what) {
        if (what == "do start")
            controller->StartConversation("Main");
    };
    controller->StartConversation("Jump");
    EXPECT_EQ(Heard(), "start, do start, end, start, do n, N");
}

TEST_F(DialogueRuntimeControllerTest, AListenerMayContinueOrStopAtOnce) {
    witness->onHeard = [this](const std::string& what) {
        if (what == "N")
            controller->OnConversationContinue();
        if (what == "do a")
            controller->StopConversation();
    };
    controller->StartConversation("Main");
    EXPECT_EQ(Heard(), "start, do n, N, do a, end");
}

// Its panel once stayed open: the conversation that came between was dropped without an end message.
TEST_F(DialogueRuntimeControllerTest, WhatAnEndMessageStartsHearsOfItsOwnEnd) {
    controller->StartConversation("Silent");
    Heard();
    witness->onHeard = [this, hasStarted = false](const std::string& what) mutable {
        if (what == "end" && !std::exchange(hasStarted, true))
            controller->StartConversation("Main");
    };
    controller->StartConversation("Branches");
    EXPECT_EQ(Heard(), "end, start, do n, N, end, start, -, none");
}

TEST_F(DialogueRuntimeControllerTest, AnotherInterfaceTakesOver) {
    Witness& other = AddPanel();
    controller->StartConversation("Main");
    controller->SetDialogueInterface(other.Object().Get<DialogueInterface>());
    EXPECT_EQ(Heard(), "start, do n, N, end");
    controller->StartConversation("Silent");
    EXPECT_EQ(other.heard, "start, -, after");
    controller->StopAllConversations();
    EXPECT_EQ(other.heard, "start, -, after");
    EXPECT_FALSE(controller->IsConversationActive());
}

TEST_F(DialogueRuntimeControllerTest, AnUnknownTitleStartsAndEnds) {
    controller->StartConversation("Nothing");
    EXPECT_EQ(Heard(), "start, end");
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0], "There is no conversation \"Nothing\"");
}

TEST_F(DialogueRuntimeControllerTest, ResumesWithoutTheScript) {
    controller->ResumeConversation("Main", 2);
    EXPECT_EQ(Heard(), "start, A");
    EXPECT_EQ(witness->lines.back()->script, "");
    controller->OnConversationContinue();
    EXPECT_EQ(Heard(), "menu R1 R2, shown");
    controller->ResumeConversation("Main", 99);
    EXPECT_EQ(Heard(), "end, start, do n, N");
}

TEST_F(DialogueRuntimeControllerTest, AnEndlessRoundLeavesTheFrameRunning) {
    controller->StartConversation("Loop");
    EXPECT_EQ(DialogueState::ReadVariable("S.Count"), 100);
    Step();
    EXPECT_EQ(DialogueState::ReadVariable("S.Count"), 200);
}
