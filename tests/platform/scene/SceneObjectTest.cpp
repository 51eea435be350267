#include "platform/scene/SceneFixture.h"

#include <stdexcept>

namespace {

using Log = std::vector<std::string>;

// Writes down every callback.
class Witness : public Component {
public:
    void OnCreated() override { Note("created"); }
    void OnSwitchedOn() override { Note("on"); }
    void OnSwitchedOff() override { Note("off"); }
    void OnDestroyed() override { Note("destroyed"); }
    void OnFirstFrame() override { Note("first"); }
    void OnFrame() override {
        if (destroysItself)
            Object().Destroy();
        Note("frame");
        if (fails)
            throw std::runtime_error("as planned");
    }

    void Note(const std::string& what) { log.push_back(Object().Name() + " " + what); }

    static inline Log log; // outlives the objects, which still speak when the scene ends
    bool fails = false;
    bool destroysItself = false;
};

class SceneObjectTest : public SceneFixture {
protected:
    SceneObjectTest() { Witness::log.clear(); }

    Witness& Make(const std::string& name, SceneObject* parent = nullptr) {
        return SceneObject::Create(name, parent).Add<Witness>();
    }
    Log Taken() { return std::exchange(Witness::log, {}); }
};

TEST_F(SceneObjectTest, CallbacksFollowTheTreeAndCreationOrder) {
    SceneObject& root = SceneObject::CreateAsleep("root");
    SceneObject& hidden = SceneObject::Create("hidden", &root);
    hidden.SetActive(false);
    Make("b", &hidden);
    Make("a", &root).SetEnabled(false);
    Step();
    EXPECT_EQ(Taken(), Log{});

    root.Awaken();
    EXPECT_EQ(Taken(), Log{"a created"}); // created with its object, on only once enabled
    hidden.SetActive(true);
    Step();
    EXPECT_EQ(Taken(), (Log{"b created", "b on", "b first", "b frame"}));

    root.SetActive(false);
    root.SetActive(true);
    Step();
    EXPECT_EQ(Taken(), (Log{"b off", "b on", "b frame"}));
}

TEST_F(SceneObjectTest, AnErrorEndsOnlyThatCall) {
    Make("bad").fails = true;
    Make("good");
    Step();
    EXPECT_EQ(Witness::log.back(), "good frame");
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0], "std::runtime_error: as planned");
}

// A button may destroy its own row while its click is handled.
TEST_F(SceneObjectTest, DestroyedObjectsVanishAtOnceButLiveOutTheFrame) {
    Witness& witness = Make("parent");
    Witness& child = Make("child", &witness.Object());
    Ref<Witness> ref = &witness;
    Ref<SceneObject> childObject = &child.Object();
    Step();
    Taken();

    witness.destroysItself = true;
    Step();
    EXPECT_EQ(Taken(),
              (Log{"parent off", "parent destroyed", "child off", "child destroyed", "parent frame"}));
    EXPECT_FALSE(ref);
    EXPECT_FALSE(childObject);
    EXPECT_TRUE(Scenes::Roots().empty());
    EXPECT_THROW(ref->Note(""), std::logic_error);
}

TEST_F(SceneObjectTest, MovesInTheTree) {
    SceneObject& root = SceneObject::Create("root");
    SceneObject& a = SceneObject::Create("a", &root);
    SceneObject& b = SceneObject::Create("b", &root);
    SceneObject& c = SceneObject::Create("c");
    c.SetParent(&root, 1);
    EXPECT_EQ(root.Children(), (std::vector{&a, &c, &b}));
    a.SetSiblingIndex(99);
    EXPECT_EQ(a.SiblingIndex(), 2);
    b.SetParent(&c);
    c.SetParent(&b); // below itself: ignored
    EXPECT_EQ(root.Find("c/b"), &b);
    EXPECT_EQ(b.Path(), "root/c/b");
}

// Freed with the list that was just closing, the row was still called in every frame.
TEST_F(SceneObjectTest, NothingMovesBelowADestroyedObject) {
    SceneObject& list = SceneObject::Create("list");
    Witness& row = Make("row");
    list.Destroy();
    row.Object().SetParent(&list);
    Step(2);
    EXPECT_EQ(Witness::log.back(), "row frame");
}

// A row that was just taken off its list came back into it, and the list kept it after it was freed.
TEST_F(SceneObjectTest, ADestroyedObjectStaysOutOfTheTree) {
    SceneObject& list = SceneObject::Create("list");
    SceneObject& row = SceneObject::Create("row", &list);
    row.Destroy();
    row.SetSiblingIndex(0);
    EXPECT_TRUE(list.Children().empty());
}

struct Record : Referable {
    explicit Record(int& alive) : alive(alive) { ++alive; }
    ~Record() override { --alive; }
    int& alive;
};

TEST_F(SceneObjectTest, SharedRecordsLiveAsLongAsSomebodyHoldsThem) {
    int alive = 0;
    Ref<Record> kept;
    {
        Ref<Record> first = MakeShared<Record>(alive);
        kept = first;
    }
    EXPECT_EQ(alive, 1);
    EXPECT_TRUE(kept);
    kept = nullptr;
    EXPECT_EQ(alive, 0);
}

struct Listener : Component {
    void Hear(int value) { heard.push_back(value); }
    std::vector<int> heard;
};

TEST_F(SceneObjectTest, EventsCallWhoWasThereWhenTheyBegan) {
    Event<int> event;
    auto& listener = SceneObject::Create("listener").Add<Listener>();
    auto& doomed = SceneObject::Create("doomed").Add<Listener>();
    event.Add(&listener, &Listener::Hear);
    event.Add(&listener, &Listener::Hear); // the same method counts once
    event.Add([&](int) { doomed.Object().Destroy(); });
    event.Add(&doomed, &Listener::Hear);
    event.Add([&](int) {
        event.RemoveAll();
        event.Add(&listener, &Listener::Hear);
    });
    event.Add(&listener, [&](int value) { listener.heard.push_back(-value); });
    event.Raise(7);
    EXPECT_EQ(listener.heard, (std::vector{7, -7}));
    EXPECT_TRUE(doomed.heard.empty());
    event.Raise(8);
    EXPECT_EQ(listener.heard, (std::vector{7, -7, 8}));
}

// Some last as long as the program and are hardly ever raised: each scene once left its listeners there.
TEST_F(SceneObjectTest, EventsForgetTheDeadAlsoWhenNobodyRaisesThem) {
    Event<> event;
    const auto held = std::make_shared<int>();
    for (int scene = 0; scene < 100; ++scene) {
        auto& listener = SceneObject::Create("listener").Add<Listener>();
        event.Add(&listener, [held] {});
        listener.Object().Destroy();
    }
    EXPECT_LT(held.use_count(), 10);
}

} // namespace
