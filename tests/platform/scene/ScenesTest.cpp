#include "platform/assets/AssetFiles.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFixture.h"

#include <filesystem>
#include <fstream>

namespace {

// One for the whole run: the copy that a later scene brings destroys itself.
class Keeper : public Component {
public:
    static void Describe(Description<Keeper>&) {}
    void OnCreated() override {
        foundAtCreation = Scenes::FindAll<Keeper>().size();
        if (Scenes::FindAll<Keeper>().front() != this)
            Object().Destroy();
        else
            Object().Survive();
    }
    void OnFirstFrame() override { firstFrameIn = Scenes::CurrentName(); }
    static inline std::size_t foundAtCreation = 0;
    std::string firstFrameIn;
};

const ComponentClass<Keeper> keeperClass("Keeper");

class ScenesTest : public SceneFixture {
protected:
    ScenesTest() {
        std::filesystem::create_directories(folder);
        AssetFiles::SetRoots({folder.string()});
    }
    ~ScenesTest() override {
        AssetFiles::SetRoots({});
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& file, const std::string& text) { std::ofstream(folder / file) << text; }

    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("scenes" + std::to_string(getpid()));
};

TEST_F(ScenesTest, ScenesExchangeWhileOneObjectSurvives) {
    Write("one.xml",
          "<Object name='One'><Object name='Keeper'><Keeper/></Object><Object name='Old'/></Object>");
    Write("two.xml", "<Object name='Two'><Object name='Hidden' active='false'/><Object "
                     "name='Keeper'><Keeper/></Object></Object>");
    std::vector<std::string> loaded;
    Scenes::OnSceneLoaded().Add([&](const std::string& name) { loaded.push_back(name); });

    Scenes::Load("one.xml");
    Step(5);
    Ref<Keeper> keeper = Scenes::FindActive<Keeper>();
    ASSERT_TRUE(keeper);
    EXPECT_EQ(keeper->firstFrameIn, "");
    Step();
    EXPECT_EQ(keeper->firstFrameIn, "One");

    const Ref<SceneObject> old = Scenes::Find("One/Old");
    Scenes::Load("two.xml");
    Step(4);
    EXPECT_TRUE(old);
    Step(2);
    EXPECT_FALSE(old);
    EXPECT_EQ(Keeper::foundAtCreation, 2u); // both are there when the new one is created
    EXPECT_EQ(Scenes::FindAll<Keeper>(), std::vector{keeper.Get()});
    EXPECT_EQ(Scenes::Roots().front(), &keeper->Object());
    EXPECT_NE(Scenes::Find("Two/Hidden"), nullptr);
    EXPECT_EQ(loaded, (std::vector<std::string>{"One", "Two"}));
    Scenes::OnSceneLoaded().RemoveAll();
}

TEST_F(ScenesTest, AFaultyFileLeavesTheOldScene) {
    Write("one.xml", "<Object name='One'/>");
    Write("bad.xml", "<Object name='Bad'>\n<Keepr/></Object>");
    Scenes::Load("one.xml");
    Step(6);
    Scenes::Load("bad.xml");
    Step(6);
    EXPECT_EQ(Scenes::CurrentName(), "One");
    EXPECT_EQ(messages,
              (std::vector<std::string>{"SceneFileError: bad.xml:2: there is no component \"Keepr\""}));
}

} // namespace
