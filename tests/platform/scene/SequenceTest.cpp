#include "platform/scene/Sequence.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Task.h"
#include "platform/scene/Time.h"

#include <stdexcept>

namespace {

class Actor : public Component {
public:
    Sequence Walk(std::string name, double seconds) {
        Say(name + " begins");
        co_await Seconds(seconds);
        Say(name + " ends");
    }
    Sequence WalkInTurn() {
        co_await Walk("child", 0.5);
        Say("parent goes on");
        co_await EndOfFrame();
        Say("end of frame");
    }
    Sequence Fail(double after) {
        co_await Seconds(after);
        throw std::runtime_error("lost the way");
    }
    Sequence Catch() {
        try {
            co_await Fail(0.0);
        } catch (const std::runtime_error& error) {
            Say(error.what());
        }
    }
    Sequence WaitFor(bool& condition) {
        co_await Until([&condition] { return condition; });
        Say("condition holds");
    }
    Sequence WaitFor(Sequence other, std::string name) {
        co_await std::move(other);
        Say(name + " goes on");
    }
    Sequence Outlive(Sequence other, Ref<Component> victim) {
        co_await std::move(other);
        victim->Object().Destroy();
    }
    Sequence DestroyItself() {
        const Ref<Actor> self = this;
        co_await NextFrame();
        Object().Destroy();
        said.push_back(self ? "alive" : "gone");
        co_await NextFrame();
        said.push_back("never said");
    }

    void Say(const std::string& text) { said.push_back(std::to_string(Time::Frame()) + " " + text); }
    static inline std::vector<std::string> said;
};

class Holder : public Component {
public:
    ~Holder() override { Actor::said.push_back("freed"); }
    Sequence Hold() {
        const struct Grip {
            ~Grip() { Actor::said.push_back("let go"); }
        } grip;
        co_await Seconds(100.0);
    }
};

class SequenceTest : public SceneFixture {
protected:
    SequenceTest() : actor(&SceneObject::Create("actor").Add<Actor>()) { Actor::said.clear(); }
    Ref<Actor> actor;
};

using Said = std::vector<std::string>;

TEST_F(SequenceTest, ParentsGoOnInTheFrameTheChildEnds) {
    actor->WalkInTurn();
    actor->Object().SetActive(false); // goes on all the same
    Step(3, 0.25);
    EXPECT_EQ(Actor::said, (Said{"0 child begins", "2 child ends", "2 parent goes on", "2 end of frame"}));
}

TEST_F(SequenceTest, NoWaitEndsInItsOwnFrameButAHoldingConditionIsNoWait) {
    bool isTrue = true;
    bool isFalse = false;
    actor->Walk("short", 0.0);
    actor->WaitFor(isTrue);
    actor->WaitFor(isFalse);
    Step();
    EXPECT_EQ(Actor::said, (Said{"0 short begins", "0 condition holds", "1 short ends"}));
    isFalse = true;
    Step();
    EXPECT_EQ(Actor::said.back(), "2 condition holds");
}

TEST_F(SequenceTest, StopsByHandleAndWithItsOwner) {
    Sequence stopped = actor->Walk("stopped", 0.1);
    stopped.Stop();
    actor->DestroyItself();
    Step(4, 0.2);
    EXPECT_EQ(Actor::said, (Said{"0 stopped begins", "gone"}));
    EXPECT_EQ(Sequences::CountRunning(), 0);
}

TEST_F(SequenceTest, SeveralMayAwaitTheSameOne) {
    const Sequence shared = actor->Walk("shared", 0.1);
    actor->WaitFor(shared, "first");
    actor->WaitFor(shared, "second");
    Step(1, 0.2);
    EXPECT_EQ(Actor::said, (Said{"0 shared begins", "1 shared ends", "1 first goes on", "1 second goes on"}));
}

// What a sequence keeps may refer to its component, also when that dies while others are freed.
TEST_F(SequenceTest, FreedBeforeItsOwner) {
    Holder& holder = SceneObject::Create("holder").Add<Holder>();
    holder.Hold();
    Actor& awaited = SceneObject::Create("awaited").Add<Actor>();
    actor->Outlive(awaited.Walk("awaited", 100.0), &holder);
    awaited.Object().Destroy();
    Graveyard::Clear();
    EXPECT_EQ(Actor::said, (Said{"0 awaited begins", "let go", "freed"}));
}

TEST_F(SequenceTest, ErrorsReachWhoAwaitsOrTheConsole) {
    actor->Catch();
    Step(2);
    EXPECT_EQ(Actor::said, (Said{"1 lost the way"}));
    EXPECT_TRUE(messages.empty());
    actor->Fail(0.0);
    Step(2);
    EXPECT_EQ(messages, (Said{"std::runtime_error: lost the way"}));
}

Task<int> Count(int milliseconds) {
    co_await Milliseconds{milliseconds};
    if (milliseconds > 900)
        throw std::runtime_error("too long");
    co_return milliseconds;
}

Task<> Sum(int& result) {
    const Task<int> shared = Count(100);
    const int first = co_await shared;
    const int second = co_await Count(50);
    result = first + second + shared.Result();
}

Task<> Survive(std::string& text) {
    try {
        co_await Count(1000);
    } catch (const std::runtime_error& error) {
        text = error.what();
    }
}

TEST_F(SequenceTest, TasksWaitWallTimeAndPassErrorsOn) {
    int result = 0;
    std::string text;
    Sum(result);
    Survive(text);
    Count(950);
    Step(1, 0.1);
    EXPECT_EQ(result, 0);
    Step(1, 0.05);
    EXPECT_EQ(result, 250);
    Step(2, 1.0);
    EXPECT_EQ(text, "too long");
    EXPECT_EQ(messages, (Said{"std::runtime_error: too long"}));
}

// An answer that came after its panel had gone once ended the program.
TEST_F(SequenceTest, ATasksFailingCallbackEndsOnlyItself) {
    int heard = 0;
    const Task<int> task = Count(50);
    task.Then([] { throw std::runtime_error("nobody is there"); });
    task.Then([&] { heard = task.Result(); });
    Step(1, 0.05);
    EXPECT_EQ(heard, 50);
    EXPECT_EQ(messages, (Said{"std::runtime_error: nobody is there"}));
}

// Nobody frees a waiting task but the end of the program: the sanitizers watch this one.
TEST_F(SequenceTest, WaitingTasksAreFreedAtTheEnd) {
    int result = 0;
    Sum(result);
    TaskSource<int> late;
    [](Task<int> task, int& heard) -> Task<> { heard = co_await task; }(late.GetTask(), result);
    FrameLoop::ShutDown();
    late.Finish(1);
    EXPECT_EQ(result, 0);
}

} // namespace
