#include "platform/ui/Text.h"

#include "platform/scene/Scenes.h"
#include "platform/scene/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/InterfaceFixture.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/Typewriter.h"

namespace {

class TextTest : public InterfaceFixture {
protected:
    void BuildField(const std::string& attributes = "") {
        Build(R"(<Object name="Field"><RectTransform anchor="center" size="300 50"/><Image/><Mask/>
            <InputField shownText="words" )" +
              attributes + R"(/>
            <Object name="Words" id="words"><RectTransform anchor="fill"/><Text size="20"/></Object></Object>)");
        field = &Get<InputField>("Field");
    }
    // As the devices report it.
    void TypeOnKeyboard(const std::string& words) {
        Input::Send({Time::RealSeconds(), Control::None, {}, 0, false, words});
        Step();
    }
    void Press(Control control) {
        Input::Press(control);
        Input::Release(control);
        Step();
    }
    void PressWith(Control held, Control control) {
        Input::Press(held);
        Press(control);
        Input::Release(held);
        Step();
    }

    InputField* field = nullptr;
};

} // namespace

TEST_F(TextTest, LinksAreFoundOnTheScreen) {
    Build(
        R"(<Object name="Text"><RectTransform anchor="topLeft" size="400 200"/><Text size="20" valign="bottom"
        text="&lt;link=&quot;a&quot;&gt;Merrowick&lt;/link&gt; and &lt;link=&quot;b&quot;&gt;QDN&lt;/link&gt;"/></Object>)");
    const Text& text = Get<Text>("Text");
    ASSERT_EQ(text.Links().size(), 2u);
    EXPECT_EQ(text.Links()[1].words, "QDN");
    EXPECT_EQ(text.LinkAt({10, 610}), 0);
    EXPECT_EQ(text.LinkAt({10, 790}), -1) << "the line lies at the bottom";
    const Rectangle second = text.Links()[1].rectangles[0];
    EXPECT_EQ(text.LinkAt(text.Rect().ToScreen(text.TextOrigin() + second.Center())), 1);
}

// Hovering a link or dimming an older line must not begin the line anew.
TEST_F(TextTest, OnlyNewWordsAreRevealed) {
    Build(
        R"(<Object name="Line"><RectTransform size="400 100"/><Text/><Typewriter charactersPerSecond="60"/></Object>)");
    Text& text = Get<Text>("Line");
    Typewriter& typewriter = Get<Typewriter>("Line");
    int finished = 0;
    int changes = 0;
    typewriter.onTextShown.Add([&] { ++finished; });
    text.onTextChanged.Add([&] { ++changes; });
    text.SetText("<alpha=#FF>Twenty letters long.");
    EXPECT_EQ(text.RevealedCharacters(), 0.0f);
    Step(10);
    EXPECT_NEAR(text.RevealedCharacters(), 10.0f, 0.1f);
    text.SetText("<alpha=#88>Twenty letters long.");
    text.SetText("<alpha=#88>Twenty letters long.");
    EXPECT_NEAR(text.RevealedCharacters(), 10.0f, 0.1f);
    Step(15);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(changes, 2) << "the same text again is no change";
    typewriter.ShowText("<alpha=#88>Twenty letters long.");
    EXPECT_TRUE(typewriter.IsRevealing()) << "a pooled line shows its text anew";
    typewriter.ShowAll();
    EXPECT_EQ(finished, 2);
    typewriter.SetRevealing(false);
    text.SetText("At once");
    EXPECT_GE(text.RevealedCharacters(), 7.0f);
}

TEST_F(TextTest, FieldsTakeWhatTheirFilterAllows) {
    const struct {
        const char* attributes;
        const char* typed;
        const char* text;
    } cases[] = {
        {"", "Élan vital\n", "Élan vital"},
        {R"(filter="lettersAndDigits")", "Osk Brénn_7!", "OskBrénn7"},
        {R"(filter="digits")", "1a2-3", "123"},
        {R"(filter="email")", "osk brénn@qdn.example", "oskbrnn@qdn.example"},
        {R"(limit="4")", "e\u0301e\u0301e\u0301e\u0301e\u0301", "e\u0301e\u0301e\u0301e\u0301"},
        {R"(severalLines="true")", "a\nb\tc", "a\nbc"},
        // As some systems copy the end of a line: it once got into the name of a campaign.
        {"", "Spring\r\n", "Spring"},
        {R"(severalLines="true")", "a\r\nb", "a\nb"},
    };
    for (const auto& [attributes, typed, text] : cases) {
        BuildField(attributes);
        Click("Field");
        TypeOnKeyboard(typed);
        EXPECT_EQ(field->GetText(), text) << attributes;
        canvas->Destroy();
        Step(40); // or the next click is the second of a double click
    }
}

TEST_F(TextTest, FieldsAreWrittenWithTheKeyboard) {
    BuildField();
    std::vector<std::string> changes;
    std::vector<std::string> ends;
    field->onValueChanged.Add([&](const std::string& text) { changes.push_back(text); });
    field->onEndEdit.Add([&](const std::string& text) { ends.push_back(text); });
    field->SetText("Qoll");
    field->SetText("Qoll");
    EXPECT_EQ(changes, std::vector<std::string>{"Qoll"});
    TypeOnKeyboard("x");
    EXPECT_EQ(field->GetText(), "Qoll") << "it isn't being edited yet";

    field->Select();
    EXPECT_FALSE(field->IsEditing());
    Press(Control::Enter);
    EXPECT_TRUE(field->IsEditing());
    TypeOnKeyboard("en");
    Press(Control::LeftArrow);
    Press(Control::Backspace);
    EXPECT_EQ(field->GetText(), "Qolln");
    Press(Control::Home);
    Press(Control::Delete);
    field->SelectAll();
    EXPECT_EQ(field->SelectedText(), "olln");
    TypeOnKeyboard("Tamsk");
    EXPECT_TRUE(ends.empty());
    Press(Control::Enter);
    EXPECT_EQ(ends, std::vector<std::string>{"Tamsk"});
    EXPECT_FALSE(field->IsEditing());
    EXPECT_TRUE(field->IsSelected());
    Click("Field");
    Pointer::Press({10, 10});
    EXPECT_EQ(ends.size(), 2u) << "a press elsewhere ends it too";
}

// They once went to the ends of the whole text: a word was added to the wrong line.
TEST_F(TextTest, HomeAndEndStayInTheirLine) {
    BuildField(R"(severalLines="true")");
    Click("Field");
    TypeOnKeyboard("Qoll\nTamsk\n\nVexla");
    const struct {
        Control held;
        Control control;
        const char* text; // after an x was written there
    } presses[] = {
        {Control::LeftShift, Control::Home, "Qoll\nTamsk\n\nx"}, // selects the line, which gives way
        {Control::None, Control::UpArrow, "Qoll\nTamsk\nx\nx"},
        {Control::None, Control::UpArrow, "Qoll\nTxamsk\nx\nx"},
        {Control::None, Control::End, "Qoll\nTxamskx\nx\nx"},
        {Control::None, Control::Home, "Qoll\nxTxamskx\nx\nx"},
        {Control::LeftControl, Control::End, "Qoll\nxTxamskx\nx\nxx"},
        {Control::LeftControl, Control::Home, "xQoll\nxTxamskx\nx\nxx"},
    };
    for (const auto& [held, control, text] : presses) {
        held == Control::None ? Press(control) : PressWith(held, control);
        TypeOnKeyboard("x");
        EXPECT_EQ(field->GetText(), text);
    }
}

// They once did nothing.
TEST_F(TextTest, WithControlKeysGoByWords) {
    BuildField();
    Click("Field");
    TypeOnKeyboard("My long  évening");
    PressWith(Control::LeftControl, Control::Backspace);
    EXPECT_EQ(field->GetText(), "My long  ");
    PressWith(Control::LeftControl, Control::LeftArrow);
    TypeOnKeyboard("x");
    EXPECT_EQ(field->GetText(), "My xlong  ");
    PressWith(Control::LeftControl, Control::Delete);
    EXPECT_EQ(field->GetText(), "My x  ");
}

// Who types fast has let go of both keys before the frame begins: the next word was added to the old one.
TEST_F(TextTest, AQuickChordCounts) {
    BuildField();
    Click("Field");
    TypeOnKeyboard("Qoll");
    const auto pressWith = [this](Control held, Control control) {
        Input::Press(held);
        Input::Press(control);
        Input::Release(control);
        Input::Release(held);
        Step();
    };
    pressWith(Control::LeftShift, Control::LeftArrow);
    EXPECT_EQ(field->SelectedText(), "l");
    pressWith(Control::RightControl, Control::A);
    TypeOnKeyboard("Tamsk");
    EXPECT_EQ(field->GetText(), "Tamsk");
}

// A password once went on behind the address, for all to read.
TEST_F(TextTest, TabGoesToTheNextField) {
    Build(R"(
        <Object name="Address"><RectTransform anchor="center" size="300 50" position="0 100"/><Image/><InputField/></Object>
        <Object name="Password"><RectTransform anchor="center" size="300 50"/><Image/><InputField/></Object>)");
    Click("Address");
    TypeOnKeyboard("a@b.c");
    Press(Control::Tab);
    TypeOnKeyboard("secret");
    EXPECT_EQ(Get<InputField>("Address").GetText(), "a@b.c");
    EXPECT_EQ(Get<InputField>("Password").GetText(), "secret");
    Input::Press(Control::LeftShift);
    Press(Control::Tab);
    EXPECT_TRUE(Get<InputField>("Address").IsEditing());
}

// Who scrolled a list by its search field had the keyboard over it.
TEST_F(TextTest, AFingerThatSwipesOverAFieldDoesNotWrite) {
    BuildField();
    const glm::vec2 finger = Middle("Field");
    Pointer::TouchDown(finger);
    Pointer::TouchMove(finger + glm::vec2(0.0f, 100.0f));
    Pointer::TouchUp(finger + glm::vec2(0.0f, 100.0f));
    EXPECT_FALSE(field->IsEditing());
    Pointer::TouchDown(finger);
    Pointer::TouchUp(finger);
    EXPECT_TRUE(field->IsEditing());
}

// A form sinks back with the keyboard: the button had gone from under the finger, and the press was lost.
TEST_F(TextTest, TheKeyboardStaysWhileAButtonIsPressed) {
    Build(R"(<Object name="Field"><RectTransform anchor="center" size="300 50"/><Image/><InputField/></Object>
        <Object name="Done"><RectTransform anchor="top" size="300 50"/><Image/><Button/></Object>)");
    int clicks = 0;
    Get<Button>("Done").onClick.Add([&] {
        ++clicks;
        EXPECT_EQ(InputField::Active(), nullptr) << "the writing has ended before";
    });
    const auto touch = [this](const std::string& name) {
        Input::Send({Time::RealSeconds(), Control::TouchPosition, Middle(name)});
        Input::Press(Control::TouchPress);
        Step(5);
    };
    const auto letGo = [this] {
        Input::Release(Control::TouchPress);
        Step(2);
    };
    touch("Field");
    letGo();
    touch("Done");
    EXPECT_TRUE(ScreenKeyboard::IsOpen());
    letGo();
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(ScreenKeyboard::IsOpen());
}

TEST_F(TextTest, PasswordsAreNeverShown) {
    BuildField(R"(filter="password")");
    Click("Field");
    TypeOnKeyboard("ké1");
    EXPECT_EQ(Get<Text>("Field/Words").GetText(), "•••");
    field->SelectAll();
    EXPECT_EQ(field->SelectedText(), "");
}

TEST_F(TextTest, GamepadsWriteOnTheScreen) {
    BuildField();
    Input::Connect(DeviceKind::Gamepad, GamepadFamily::Xbox);
    Press(Control::SouthButton);
    field->Select();
    Press(Control::SouthButton);
    ASSERT_TRUE(ScreenKeyboard::IsOpen());
    Press(Control::SouthButton);
    Selection::Navigate(Direction::Right);
    Selection::Navigate(Direction::Down);
    Press(Control::SouthButton);
    EXPECT_EQ(field->GetText(), "1w");
    for (const char* name : {"Shift", "1 1", "1 1"}) // for one letter, as on a phone
        for (Button* key : Scenes::FindAll<Button>())
            if (key->Object().Name() == name)
                key->Click();
    EXPECT_EQ(field->GetText(), "1wWw");
    EXPECT_TRUE(field->IsEditing());
    Selection::Clear();
    Step(2);
    EXPECT_FALSE(ScreenKeyboard::IsOpen());
    EXPECT_FALSE(field->IsEditing());
}
