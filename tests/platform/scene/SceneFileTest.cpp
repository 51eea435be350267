#include "platform/assets/AssetFiles.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Theme.h"

#include <filesystem>
#include <fstream>
#include <vector>

namespace {

enum class Mood { Calm, Angry };

} // namespace

namespace {

struct Entry {
    static void Describe(Description<Entry>& description) {
        description.Fields<&Entry::title, &Entry::target>();
    }
    std::string title;
    Ref<Component> target;
};

class Bell : public Component {
public:
    static void Describe(Description<Bell>& description) {
        description.Events<&Bell::onRung, &Bell::onCounted>();
    }
    Event<> onRung;
    Event<int> onCounted;
};

class Ledger : public Component {
public:
    static void Describe(Description<Ledger>& description) {
        description
            .Fields<&Ledger::title, &Ledger::count, &Ledger::ratio, &Ledger::isOpen, &Ledger::mood,
                    &Ledger::ink, &Ledger::place, &Ledger::bell, &Ledger::rows, &Ledger::steps>()
            .Property("doubled", &Ledger::Doubled, &Ledger::SetDoubled)
            .Operations<&Ledger::Add, &Ledger::Close, &Ledger::Thank>();
    }
    void Add(int by) { count += by; }
    void Close() { isOpen = false; }
    void Thank(Ref<Bell> sender) { thanked = sender; }
    int Doubled() const { return doubled; }
    void SetDoubled(int value) { doubled = 2 * value; }

    std::string title;
    int count = 0;
    float ratio = 0.0f;
    bool isOpen = true;
    Mood mood = Mood::Calm;
    Color ink;
    glm::vec2 place{0.0f};
    Ref<Bell> bell;
    std::vector<Ref<SceneObject>> rows;
    std::vector<Entry> steps;
    int doubled = 0;
    Ref<Bell> thanked;
};

const ComponentClass<Bell> bellClass("Bell");
const ComponentClass<Ledger> ledgerClass("Ledger");

class SceneFileTest : public SceneFixture {
protected:
    SceneFileTest() {
        Theme::LoadText(R"(<Theme>
            <Color name="ink" value="#102030"> <In scene="abroad.xml" value="#405060"/> </Color>
            <Style name="Base" title="from the base" mood="angry"/>
            <Style name="Open" based="Base" title="from the style" ink="ink"/>
        </Theme>)",
                        "theme.xml");
    }
};

constexpr const char* panel = R"(<Object name="Panel" id="panel">
    <Ledger style="Open" count="3" ratio="-0.5" isOpen="true" place="4, 5.5" bell="bell" rows="first, second" doubled="21">
        <steps><item title="one" target="bell"/><item title="two"/></steps>
    </Ledger>
    <Object name="Bell" id="bell">
        <Bell>
            <on event="onCounted" call="panel.Add"/>
            <on event="onRung" call="Add" value="10"/>
            <on event="onRung" call="panel.Thank" with="sender"/>
        </Bell>
    </Object>
    <Object name="First" id="first" active="false"/>
    <Object name="Second" id="second" layer="6"/>
</Object>)";

TEST_F(SceneFileTest, AColourMayBeAnotherInOneScene) {
    Theme::SetScene("abroad.xml");
    EXPECT_EQ(SceneFile::BuildText(panel, "panel.xml").Get<Ledger>()->ink.ToHex(), "405060");
    Theme::SetScene("home.xml");
    EXPECT_EQ(SceneFile::BuildText(panel, "panel.xml").Get<Ledger>()->ink.ToHex(), "102030");
}

TEST_F(SceneFileTest, FillsEveryKindOfFieldAndWiresEvents) {
    SceneObject& root = SceneFile::BuildText(panel, "panel.xml");
    root.Awaken();
    auto& ledger = *root.Get<Ledger>();
    EXPECT_EQ(ledger.title, "from the style");
    EXPECT_EQ(ledger.mood, Mood::Angry);
    EXPECT_EQ(ledger.ink.ToHex(), "102030");
    EXPECT_EQ(ledger.ratio, -0.5f);
    EXPECT_EQ(ledger.place, glm::vec2(4.0f, 5.5f));
    EXPECT_EQ(ledger.doubled, 42);
    ASSERT_EQ(ledger.rows.size(), 2u);
    EXPECT_FALSE(ledger.rows[0]->IsActive());
    EXPECT_EQ(ledger.rows[1]->Layer(), 6);
    ASSERT_EQ(ledger.steps.size(), 2u);
    EXPECT_EQ(ledger.steps[0].target, ledger.bell);

    ledger.bell->onCounted.Raise(4);
    ledger.bell->onRung.RemoveAll(); // wires stay
    ledger.bell->onRung.Raise();
    EXPECT_EQ(ledger.count, 17);
    EXPECT_EQ(ledger.thanked, ledger.bell);
}

// References inside a template point into the copy, others stay.
TEST_F(SceneFileTest, CopiesPointIntoThemselves) {
    SceneObject& root = SceneFile::BuildText(panel, "panel.xml");
    root.Awaken();
    auto& ledger = *root.Get<Ledger>();
    auto& copy = *root.Copy(nullptr).Get<Ledger>();
    EXPECT_EQ(copy.bell->Object().Parent(), &copy.Object());
    EXPECT_EQ(copy.steps[0].target, copy.bell);
    copy.bell->onCounted.Raise(1);
    EXPECT_EQ(copy.count, 4);
    EXPECT_EQ(ledger.count, 3);
    SceneObject& bell = ledger.bell->Object().Copy(nullptr);
    bell.Get<Bell>()->onCounted.Raise(1);
    EXPECT_EQ(ledger.count, 4);
    ledger.bell->Destroy(); // with it, its wires
    EXPECT_FALSE(root.Copy(nullptr).Get<Ledger>()->bell);
}

// The part's own references were written into the list that the scene's had taken the place of.
TEST_F(SceneFileTest, ASceneSetsTheListOfAnIncludedPartAnew) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "velmarch-scene-file-test";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "part.xml") << R"(<Object name="Part">
        <Ledger rows="own, own" title="the part's"/> <Object name="Own" id="own"/> </Object>)";
    AssetFiles::SetRoots({folder.string()});
    SceneObject& root = SceneFile::BuildText(R"(<Object name="Scene"> <Object name="Row" id="row"/>
        <Include file="part.xml"> <Ledger rows="row, row, row"/> </Include> </Object>)",
                                             "scene.xml");
    AssetFiles::SetRoots({});
    std::filesystem::remove_all(folder);
    const Ref<SceneObject> row = root.Find("Row");
    EXPECT_EQ(root.Find("Part")->Get<Ledger>()->rows, std::vector(3, row));
}

TEST_F(SceneFileTest, ErrorsNameFileAndLine) {
    const struct {
        const char* inside;
        const char* error;
    } cases[] = {
        {"<Lodger/>", "there is no component \"Lodger\""},
        {"<Ledger colour='1'/>", "\"Ledger\" has no field \"colour\""},
        {"<Ledger count='two'/>", "expected a whole number, found \"two\""},
        {"<Ledger mood='glad'/>", "expected one of calm, angry, found \"glad\""},
        {"<Object active='no'/>", "expected true or false, found \"no\""},
        {"<Object layer='top'/>", "expected a whole number, found \"top\""},
        {"<Ledger bell='bell'/>", "there is no object with the id \"bell\""},
        {"<Ledger bell='p'/>", "the object \"p\" has no component of the kind that belongs here"},
        {"<Ledger style='None'/>", "the theme has no style \"None\""},
        {"<Bell><on event='onRung' call='Ring'/></Bell>", "there is no operation \"Ring\""},
        {"<Bell><on event='onFallen' call='Ring'/></Bell>", "\"Bell\" has no event \"onFallen\""},
        {"<Ledger/><Bell><on event='onRung' call='Add'/></Bell>",
         "the event does not send what \"Add\" takes"},
        {"<Include file='none.xml'/>", "there is no file \"none.xml\""},
        {"<Include file='panels/parts/Menu Row.xml'/>", "the file needs the parameter \"text\""},
        {"<Include file='panels/parts/Menu Row.xml' text='Load' height='60' icon='load'/>",
         "the file has no parameter \"icon\""},
    };
    for (const auto& [inside, error] : cases) {
        try {
            SceneFile::BuildText(std::string("<Object name='P' id='p'>\n\n") + inside + "</Object>",
                                 "panels/P.xml");
            FAIL() << inside;
        } catch (const SceneFileError& caught) {
            EXPECT_EQ(caught.what(), std::string("panels/P.xml:3: ") + error);
        }
    }
    EXPECT_TRUE(Scenes::Roots().empty());
}

} // namespace
