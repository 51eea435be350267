/*
 * Plays one player's evenings on several devices against a server whose connection can be spoiled
 * on purpose, and checks that points and achievements neither vanish nor count twice. Devices and
 * servers are subfolders of one temporary folder, so going to another device, or starting the same
 * one again, means dropping what CloudDevice holds in memory and working from the files in that
 * folder. The static line of UnsteadyServer outlasts such a start, so a test has to set it back to
 * Good itself before the server can answer again. Expected totals are sums of what was earned on
 * the devices involved.
 */
#include "platform/cloud/CloudDevice.h"

#include "platform/cloud/AwaitTask.h"
#include "platform/cloud/Database.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/scene/SceneFixture.h"
#include "support/PulledPlug.h"
#include "support/TemporaryFolder.h"

#include <csignal>
#include <filesystem>
#include <functional>
#include <random>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

using Line = UnsteadyServer::Line;

// One player with several devices and one server.
class CloudDeviceTest : public SceneFixture {
protected:
    void SetUp() override { Take("phone"); }
    // The line, the device and its events are static and not part of the fixture, so whatever a
    // test leaves in them would reach the next one. Listeners are taken off here as well, since
    // some of them throw or capture local variables of their test.
    void TearDown() override {
        UnsteadyServer::line = Line::Good;
        SceneFixture::TearDown();
        CloudDevice::Reset();
        CloudDevice::OnRenewing().RemoveAll();
        CloudDevice::OnRenewed().RemoveAll();
        CloudDevice::OnSessionEnded().RemoveAll();
    }

    // Starts the game on that device.
    void Take(const std::string& device, const std::string& server = "server") {
        // Frames are stopped and the old state is dropped before the folder changes, so nothing of
        // the former device can still run or be written into the new one's folder. Taking the
        // device that is already in use is how the tests restart the game: what is true afterwards
        // must have come from its files.
        FrameLoop::ShutDown();
        CloudDevice::Reset();
        Device::SetDataFolder(folder / device);
        // The server object is new, but its folder stays, so accounts outlive the change of
        // device. Another server name gives a server that knows none of them.
        CloudDevice::UseServer(std::make_unique<UnsteadyServer>(folder / server));
        CloudDevice::UseRules({.summedKey = "experience", .maximum = 1000, .wholeDocument = "analytics"});
    }

    // Every test uses the same address and password, so a second device reaches the same account
    // by SignIn. A failure is reported, but doesn't stop the test.
    static void SignUp() {
        EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    }
    static void SignIn() {
        EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
    }
    // The outcome is dropped, because tests also call this while the line is bad. They judge by
    // what the devices hold afterwards.
    static void Synchronize() { AwaitTask(CloudDevice::Synchronize(true)); }

    static int Experience() { return CloudDevice::Read("publicUserData").value("experience", 0); }
    // Writes a new total, not a gain: with 100 in the document, Earn(20) writes 120. What was
    // gained has to be worked out from that by CloudDevice. A negative number lowers the total,
    // and without a name the achievements stay as they are.
    static void Earn(int experience, const std::string& achievement = "") {
        CloudDocument document = CloudDevice::Read("publicUserData");
        document["experience"] = Experience() + experience;
        if (!achievement.empty())
            document["unlockedAchievements"][achievement] = {{"unlockedAt", "1"}};
        CloudDevice::Write({{"publicUserData", document}});
    }
    // Lists the names in the order the document holds them, each followed by a space. Tests
    // compare that order, and one counts the spaces to get the number of achievements.
    static std::string Achievements() {
        std::string names;
        const CloudDocument document = CloudDevice::Read("publicUserData");
        const CloudDocument unlocked = document.value("unlockedAchievements", CloudDocument::object());
        for (const auto& [name, value] : unlocked.items())
            names += name + " ";
        return names;
    }

    // As earlier versions of the game left the files: they didn't note where each point was earned.
    void ForgetPlaces() {
        // The files are edited behind the back of CloudDevice, so it has to let go of them first.
        // It has no server afterwards: callers must Take a device before they go on.
        CloudDevice::Reset();
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.Path())) {
            const std::string path = entry.path().string();
            if (path.ends_with("server.db"))
                Database(path).Run("UPDATE players SET documents = json_remove(documents, '$.earned')");
            if (!path.ends_with("device.json"))
                continue;
            std::string text;
            Files::Read(path, text);
            CloudDocument json = CloudDocument::parse(text);
            // A record holds its documents twice, as they are now and as they were sent. Both
            // copies have to lose the note, or the profile would be a mixture that has it in one
            // place only.
            for (CloudDocument& record : json["records"])
                for (const char* documents : {"documents", "sent"})
                    record[documents].erase("earned");
            Files::Replace(path, json.dump());
        }
    }

    // In another process, which is killed after so many writes. False if it was.
    static bool RunWithPlug(int writes, const std::function<void()>& work) {
        // The child gets a copy of the memory, but shares the folder. Whatever the work does to
        // CloudDevice is unknown to the parent, which therefore has to Take the device again to
        // see what is on the disk.
        const pid_t process = fork();
        if (process == 0) {
            PulledPlug::After(writes);
            work();
            // Leaves without running destructors or exit handlers. The child would otherwise
            // delete the temporary folder that the parent still needs.
            _exit(0);
        }
        int status = 0;
        waitpid(process, &status, 0);
        // A process that ends by a signal hasn't exited in this sense, so the pulled plug gives
        // false and work that came to its end gives true.
        return WIFEXITED(status);
    }

    TemporaryFolder folder;
};

} // namespace

// Taking the phone a second time shows that id and points come from the file. A server object
// exists from the start, yet its folder must not: a guest's play may not even make it create its
// files.
TEST_F(CloudDeviceTest, AGuestIsTheSameTomorrowAndAsksNoServer) {
    CloudDevice::BeginGuest();
    Earn(25, "Zeal");
    const std::string id = CloudDevice::User().id;
    Take("phone");
    EXPECT_TRUE(CloudDevice::IsGuest());
    EXPECT_EQ(CloudDevice::User().id, id);
    EXPECT_EQ(Experience(), 25);
    EXPECT_FALSE(std::filesystem::exists(folder / "server"));
    // The session will lie there.
    EXPECT_EQ(std::filesystem::status(folder / "phone/Cloud").permissions(),
              std::filesystem::perms::owner_all);
}

// The desk's 20 and the phone's 3 are both earned on top of the same 100, while neither device can
// reach the server. The line is good again while the phone is in use, so Ash gets there before
// Brass. The desk then has to add its gain to a total it hasn't seen: 103 + 20 = 123.
TEST_F(CloudDeviceTest, TwoDevicesEarnOfflineAndNothingIsLost) {
    CloudDevice::BeginGuest();
    Earn(100, "Zeal");
    SignUp();
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 100);

    UnsteadyServer::line = Line::Dead;
    Earn(20, "Brass");
    Synchronize();
    Take("phone");
    Earn(3, "Ash");
    Synchronize();
    UnsteadyServer::line = Line::Good;
    Synchronize();
    Take("desk");
    Synchronize();
    EXPECT_EQ(Experience(), 123);
    EXPECT_EQ(Achievements(), "Zeal Ash Brass "); // as they reached the server
    Take("phone");
    Synchronize();
    EXPECT_EQ(Experience(), 123);

    // Who deletes his data on one of them has only what he has earned since.
    Take("desk");
    // The server now has 127, but the phone still shows 123. Taking away 123 there is a change of
    // -123 and not a total of 0, so 127 - 123 = 4 remains.
    Earn(4);
    Synchronize();
    Take("phone");
    Earn(-123);
    AwaitTask(CloudDevice::Synchronize());
    EXPECT_EQ(Experience(), 4);
}

// What is pasted may hold such bytes. Nothing was sent any more until the game was started again.
TEST_F(CloudDeviceTest, ABrokenTextIsSentRepaired) {
    // A lone 0xFF is not valid UTF-8, so it can't be sent as it is. It arrives as the replacement
    // character, while the rest of the text stays. The 5 points earned afterwards show that the
    // repaired document doesn't hold up later changes.
    CloudDevice::BeginGuest();
    SignUp();
    CloudDevice::Write({{"privateUserData", {{"motto", "\xFF!"}}}});
    Synchronize();
    Earn(5);
    Synchronize();
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 5);
    EXPECT_EQ(CloudDevice::Read("privateUserData")["motto"], "\uFFFD!");
}

// Nothing was sent any more until the game was started again.
TEST_F(CloudDeviceTest, AScreenThatFailsKeepsNothingFromTheServer) {
    CloudDevice::BeginGuest();
    SignUp();
    Take("desk");
    SignIn();
    Earn(5);
    Synchronize();

    Take("phone");
    // The listeners are tied to this object, so it has to live as long as they are meant to throw.
    // The first Synchronize brings the desk's 5 points and so runs into them, the second has to
    // send the phone's own point nevertheless: 5 + 1 = 6.
    const Ref<Referable> screen = MakeShared<Referable>();
    for (Event<>* event : {&CloudDevice::OnRenewing(), &CloudDevice::OnRenewed()})
        event->Add(screen, [] { throw std::runtime_error("as planned"); });
    Synchronize();
    Earn(1);
    Synchronize();
    Take("desk");
    Synchronize();
    EXPECT_EQ(Experience(), 6);
}

// The retry is refused, and the same gain was once added again.
TEST_F(CloudDeviceTest, AnAnswerThatGotLostCountsNothingTwice) {
    // Here the writes arrive and only their answers are lost, so the phone can't know that its 100
    // are on the server. It must still recognise them after a restart, and again after the next
    // lost answer, when the desk has added a point in between: 100 + 10 + 1 = 111.
    CloudDevice::BeginGuest();
    SignUp();
    Take("desk");
    SignIn();
    Take("phone");
    Earn(100);
    UnsteadyServer::line = Line::LosesAnswers;
    Synchronize();
    Take("phone"); // the game has died meanwhile
    Earn(10);
    Synchronize();
    UnsteadyServer::line = Line::Good;
    Take("desk");
    Earn(1);
    Synchronize();
    Take("phone");
    Synchronize();
    EXPECT_EQ(Experience(), 111);
}

TEST_F(CloudDeviceTest, ASignUpWhoseAnswerGotLostSucceedsAtTheSecondTry) {
    CloudDevice::BeginGuest();
    Earn(50);
    UnsteadyServer::line = Line::LosesAnswers;
    // The account exists on the server by now, though the device has to go on as a guest. The
    // second SignUp meets its own account and must be let in, with the 5 points earned meanwhile
    // added to the 50 that the first one carried.
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsUnreachable());
    EXPECT_TRUE(CloudDevice::IsGuest());
    UnsteadyServer::line = Line::Good;
    Earn(5);
    SignUp();
    Synchronize();
    EXPECT_EQ(Experience(), 55);
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 55);

    // Somebody else's address stays taken, also with the right password.
    Take("stranger");
    CloudDevice::BeginGuest();
    // The stranger gets a failed attempt of his own first, so his device is in the same state as
    // the phone was: it has tried this address without an answer. That alone must not make the
    // account his.
    UnsteadyServer::line = Line::Dead;
    AwaitTask(CloudDevice::SignUp("anna@example.org", "secret"));
    UnsteadyServer::line = Line::Good;
    EXPECT_TRUE(
        AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsRefused(CloudOutcome::AddressTaken));
    EXPECT_TRUE(CloudDevice::IsGuest());
}

TEST_F(CloudDeviceTest, WhatIsUnsentWaitsForTheNextLogin) {
    CloudDevice::BeginGuest();
    SignUp();
    // The 40 points can't leave the device before the player signs out, so they stay in a record
    // without a user. The new guest must not see them and starts at 0. The login then joins both:
    // 40 + 5 = 45.
    UnsteadyServer::line = Line::Dead;
    Earn(40);
    CloudDevice::SignOut();
    EXPECT_FALSE(CloudDevice::HasUser());
    ForgetPlaces();
    Take("phone");
    CloudDevice::BeginGuest();
    EXPECT_EQ(Experience(), 0);
    Earn(5);
    UnsteadyServer::line = Line::Good;
    SignIn();
    EXPECT_EQ(Experience(), 45);
    Synchronize();
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 45);
}

TEST_F(CloudDeviceTest, ADeletedAccountLeavesNothingOnAnyDevice) {
    CloudDevice::BeginGuest();
    SignUp();
    Take("desk");
    SignIn();
    // Deleting needs a recent login, and 301 seconds are too long ago. A refusal leaves the player
    // signed in, a wrong password doesn't renew the session, and the right one does.
    clock->Advance(301.0);
    EXPECT_TRUE(AwaitTask(CloudDevice::DeleteAccount()).IsRefused(CloudOutcome::SessionTooOld));
    EXPECT_FALSE(CloudDevice::IsGuest());
    EXPECT_FALSE(AwaitTask(CloudDevice::SignInAgain("anna@example.org", "wrong!")).IsDone());
    EXPECT_TRUE(AwaitTask(CloudDevice::SignInAgain("anna@example.org", "secret")).IsDone());
    // The deletion takes place, but its answer is lost. The device must still end up with a
    // success, although the account is gone by the time it asks again.
    UnsteadyServer::line = Line::LosesOneAnswer;
    EXPECT_TRUE(AwaitTask(CloudDevice::DeleteAccount()).IsDone());
    EXPECT_FALSE(CloudDevice::HasUser());

    // Each start changes something that is still unsent when the server says so.
    Take("phone");
    Earn(10);
    // Starts with a value other than the expected one, so an event that isn't sent fails the test
    // as well.
    CloudOutcome::Account told = CloudOutcome::Account::Known;
    const Ref<Referable> listener = MakeShared<Referable>();
    CloudDevice::OnSessionEnded().Add(listener, [&](CloudOutcome::Account account) { told = account; });
    Synchronize();
    EXPECT_EQ(told, CloudOutcome::Account::Deleted);
    EXPECT_FALSE(CloudDevice::HasUser());
    std::string file;
    EXPECT_TRUE(Files::Read(folder / "phone/Cloud/device.json", file));
    // A deleted account is the case in which unsent points are dropped: the phone's 10 must not
    // remain in its file. A session that merely ends keeps its record, as the next test shows.
    EXPECT_TRUE(CloudDocument::parse(file)["records"].empty()) << file;
    EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret"))
                    .IsRefused(CloudOutcome::WrongCredentials));
}

// It was dropped, as the server had it: but that may be an older copy by now.
TEST_F(CloudDeviceTest, ASessionThatEndsLeavesEverythingForTheNextLogin) {
    CloudDevice::BeginGuest();
    Earn(40);
    SignUp();
    // Ends the session on the server's side alone, so the device learns of it from the refusal at
    // the next Synchronize.
    Database(folder / "server/server.db").Run("DELETE FROM sessions");
    Synchronize();
    EXPECT_FALSE(CloudDevice::HasUser());
    UnsteadyServer::line = Line::Dead;
    std::string file;
    Files::Read(folder / "phone/Cloud/device.json", file);
    // Looks into the raw file, since CloudDevice shows nothing of the record while nobody is
    // signed in. The search text has no space after the colon, as the file is written in compact
    // form.
    EXPECT_NE(file.find("\"experience\":40"), std::string::npos);
}

// Damaged, full or closed: each was told as a server out of reach, and the first two closed accounts for
// good.
TEST_F(CloudDeviceTest, AnAccidentToTheServersFileTakesNothingFromThePlayer) {
    const std::string file = folder / "server/server.db";
    // The four cases are no file, an empty one, one that isn't a database and the first half of a
    // real one. Each round starts from an empty folder, so nothing put aside earlier can be taken
    // for this round's.
    for (const std::string damage : {"missing", "", "no database", "half"}) {
        std::filesystem::remove_all(folder.Path());
        Take("phone");
        CloudDevice::BeginGuest();
        Earn(40);
        SignUp();
        std::string content;
        // Lets go of the database before it is read, so that the content is complete and the
        // damage isn't done to an open file.
        CloudDevice::Reset();
        Files::Read(file, content);
        if (damage == "missing")
            Files::Delete(file);
        else
            Files::Replace(file, damage == "half" ? content.substr(0, content.size() / 2) : damage);
        Take("phone");
        Synchronize();
        // The new, empty server doesn't know the account. The device must not take it for deleted:
        // the player becomes a guest who keeps his 40 points and can sign up again under the same
        // address.
        EXPECT_TRUE(CloudDevice::IsGuest()) << damage;
        EXPECT_EQ(Experience(), 40) << damage;
        SignUp();
        Take("desk");
        SignIn();
        EXPECT_EQ(Experience(), 40) << damage;
        // Only a file with content is worth keeping. "no database" and "half" are longer than
        // three characters and must be found in the folder, while "" and "missing" left nothing to
        // put aside.
        EXPECT_EQ(std::filesystem::exists(folder / "server/damaged/server.db"),
                  damage.size() > 3 && damage != "missing");
    }
}

// An evening of changes while the server could be read, but not written, made the file some hundred times as
// large.
TEST_F(CloudDeviceTest, WritesThatMayHaveArrivedKeepOnlyWhatChanged) {
    CloudDevice::BeginGuest();
    // The long text makes copies visible. If each of the 100 failed writes kept the whole
    // documents, the file would hold about 100 * 10,000 = 1,000,000 characters. The limit of
    // 50,000 bytes has room for a few copies only.
    CloudDevice::Write({{"profiles", {{"text", std::string(10'000, 'x')}}}});
    SignUp();
    for (int change = 0; change < 100; ++change) {
        Earn(1);
        UnsteadyServer::line = Line::LosesWrites;
        Synchronize();
    }
    EXPECT_LT(std::filesystem::file_size(folder / "phone/Cloud/device.json"), 50'000u);
    Take("phone");
    EXPECT_EQ(Experience(), 100);
    UnsteadyServer::line = Line::Good;
    Synchronize();
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 100);
}

// It was asked again at once, some 14 times a second.
TEST_F(CloudDeviceTest, AServerThatRefusesEveryWriteIsLeftAloneUntilTheNextChange) {
    CloudDevice::BeginGuest();
    SignUp();
    UnsteadyServer::line = Line::RefusesWrites;
    Earn(5);
    // Isn't awaited: the frames stepped next carry it on. Requests within the first 600 steps are
    // allowed, but the count must stand still during the 600 after them. The next change then
    // takes the refused 5 points along: 5 + 1 = 6.
    CloudDevice::Synchronize();
    Step(600);
    const int requests = UnsteadyServer::requests;
    Step(600);
    EXPECT_EQ(UnsteadyServer::requests, requests);
    UnsteadyServer::line = Line::Good;
    Earn(1);
    Synchronize();
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 6);
}

// All accounts of the device were put aside, and everybody was told that his password is wrong.
TEST_F(CloudDeviceTest, UnreadableDocumentsOfOneHarmNobodyElse) {
    CloudDevice::BeginGuest();
    Earn(40);
    SignUp();
    Take("desk");
    CloudDevice::BeginGuest();
    Earn(7);
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("bert@example.org", "secret")).IsDone());
    // One text breaks off and can't be parsed, the other is valid JSON with a number where a
    // document belongs. They are written by SQL, past the checks of the server, and the revision
    // is raised by hand as a real write would do.
    for (const std::string documents : {"{\"profiles", "{\"profiles\": 7}"}) {
        Database(folder / "server/server.db")
            .Run("UPDATE players SET revision = revision + 1, documents = ? WHERE email = 'anna@example.org'",
                 {documents});
        // The laptop has no copy of its own, so its login gets only what the server can read. That
        // must neither fail nor disturb Bert, who signs in on the same device and has his 7
        // points.
        Take("laptop");
        SignIn();
        CloudDevice::SignOut();
        EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("bert@example.org", "secret")).IsDone());
        EXPECT_EQ(Experience(), 7);
        // The text is put aside as it was, byte for byte, before the server goes on without it.
        const auto kept = Database(folder / "server/damaged/server.db")
                              .Run("SELECT documents FROM players WHERE email = 'anna@example.org'");
        EXPECT_EQ(kept.at(0)["documents"], documents);
        Take("phone"); // has what was lost
        Synchronize();
        EXPECT_EQ(Experience(), 40);
        // The phone has restored the account from its own copy. A device that was never used
        // before shows that the 40 points are really on the server again.
        Take("tablet");
        SignIn();
        EXPECT_EQ(Experience(), 40);
        // The second text needs an empty place for what is put aside, and two devices that know
        // nothing of the first round.
        std::filesystem::remove_all(folder / "server/damaged");
        std::filesystem::remove_all(folder / "laptop");
        std::filesystem::remove_all(folder / "tablet");
    }
}

// The file said that she was signed in and had nothing, and the next start sent that.
TEST_F(CloudDeviceTest, ALoginThatTheDiskHasNoRoomForChangesNothing) {
    CloudDevice::BeginGuest();
    CloudDevice::Write({{"profiles", {{"text", std::string(10'000, 'x')}}}});
    Earn(100);
    SignUp();
    Take("desk");
    CloudDevice::BeginGuest();
    Earn(5);
    // Writing beyond the size limit ends the process by this signal. Ignored, it makes the write
    // fail with an error instead, much like a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    const Ref<Referable> listener = MakeShared<Referable>();
    // The limit holds for the whole process, so the server's own file would be hit too if it were
    // set before the login. By now the account is here, and its text of 10,000 characters can't be
    // saved within 5,000 bytes. Only the soft limit is lowered, so it can be raised again.
    CloudDevice::OnRenewing().Add(listener, [&] { // the account has come
        const rlimit nearlyFull{5'000, limit.rlim_max};
        setrlimit(RLIMIT_FSIZE, &nearlyFull);
    });
    const CloudOutcome outcome = AwaitTask(CloudDevice::SignIn("anna@example.org", "secret"));
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_EQ(outcome.text, "There is no space left on this device. Free some and try again.");
    EXPECT_TRUE(CloudDevice::IsGuest());
    // Otherwise the next login would lower the limit once more.
    CloudDevice::OnRenewing().RemoveAll();
    Take("desk");
    Synchronize();
    EXPECT_TRUE(CloudDevice::IsGuest());
    EXPECT_EQ(Experience(), 5);
    SignIn();
    Synchronize();
    Take("phone");
    Synchronize();
    // The failed login has neither lost nor spent the guest's 5 points: they go along with the
    // second one, 100 + 5.
    EXPECT_EQ(Experience(), 105);
}

TEST_F(CloudDeviceTest, WhereverALoginIsKilledNothingIsLost) {
    for (const std::string email : {"anna@example.org", "bert@example.org"}) {
        // Anna's account exists, so the guest signs in to it and 200 + 50 = 250 are expected.
        // Bert's doesn't, so the guest signs up and keeps his 50.
        const auto enter = [&] {
            AwaitTask(email.starts_with("anna") ? CloudDevice::SignIn(email, "secret")
                                                : CloudDevice::SignUp(email, "secret"));
        };
        bool isWhole = false;
        // Each round builds everything anew and allows one more write before the kill. The first
        // round that comes to its end has shown that there are no later writes to interrupt, which
        // ends the loop.
        for (int writes = 0; !isWhole; ++writes) {
            std::filesystem::remove_all(folder.Path());
            Take("desk");
            CloudDevice::BeginGuest();
            Earn(200);
            SignUp();
            Take("phone");
            CloudDevice::BeginGuest();
            Earn(50);
            isWhole = RunWithPlug(writes, [&] {
                enter();
                Synchronize();
            });
            Take("phone");
            Synchronize();
            // The kill may have come before or after the login was saved. Only a device that is
            // still a guest tries again, and both ways must give the same total.
            if (CloudDevice::IsGuest())
                enter();
            Synchronize();
            EXPECT_EQ(CloudDevice::User().email, email) << writes;
            EXPECT_EQ(Experience(), email.starts_with("anna") ? 250 : 50) << writes;
        }
    }
}

// Values of another kind gave errors at every start, or a guest in the player's place.
TEST_F(CloudDeviceTest, DamagedProfilesArePutAside) {
    CloudDevice::BeginGuest();
    SignUp();
    Earn(1);
    // A write without an answer leaves its traces in the profile, so the damage below can also hit
    // what is noted for such writes.
    UnsteadyServer::line = Line::LosesWrites;
    Synchronize();
    const std::string path = folder / "phone/Cloud/device.json";
    std::string whole;
    Files::Read(path, whole);
    const std::string id = CloudDevice::User().id;
    std::vector<std::string> damages = {"", "7", whole.substr(0, whole.size() / 2),
                                        "{\"session\": " + std::string(100'000, '[')};
    // The reference points into the vector and is valid only until something is added to it. It
    // has to be complete before spoil appends its own texts.
    std::string& crowded = damages.emplace_back("{\"session\": \"\""); // took minutes
    for (int i = 0; i < 300'000; ++i)
        crowded += ", \"" + std::to_string(i) + "\": 0";
    crowded += "}";
    const auto spoil = [&](const CloudDocument::json_pointer& place) {
        for (const CloudDocument& wrong :
             {CloudDocument("seven"), CloudDocument(nullptr), CloudDocument({{"a", 1}})}) {
            CloudDocument json = CloudDocument::parse(whole);
            // A value of the same kind wouldn't be damage. Where the profile holds a text, "seven"
            // is left out, and null and the object give two damaged profiles.
            if (json[place].type() == wrong.type())
                continue;
            json[place] = wrong;
            damages.push_back(json.dump());
        }
    };
    const CloudDocument json = CloudDocument::parse(whole);
    for (const auto& [key, value] : json.items())
        spoil(CloudDocument::json_pointer() / key);
    for (const auto& [key, value] : json["records"][id].items())
        spoil(CloudDocument::json_pointer() / "records" / id / key);
    for (const std::string& damage : damages) {
        Files::Replace(path, damage);
        Take("phone");
        CloudDevice::BeginGuest();
        std::string kept;
        Files::Read(folder / "phone/Cloud/damaged/device.json", kept);
        // The file must be put aside unchanged, whatever was wrong with it. The second start after
        // that shows that the new profile can be read and that the guest has stayed one.
        EXPECT_EQ(kept, damage);
        std::filesystem::remove_all(folder / "phone/Cloud/damaged");
        Take("phone");
        EXPECT_TRUE(CloudDevice::IsGuest());
    }
}

// The next start took what had come from there for damage of its own file.
TEST_F(CloudDeviceTest, WhatTheServerGaveCanBeReadAgain) {
    CloudDevice::BeginGuest();
    Earn(40);
    SignUp();
    // The server hands out these documents as they are: valid JSON, but with a text one level
    // below where an object might be expected. The device saves them, and must accept them from
    // its own file at the next start, still signed in.
    Database(folder / "server/server.db")
        .Run("UPDATE players SET revision = 9, documents = '{\"writes\": {\"key\": \"text\"}}'");
    Synchronize();
    Take("phone");
    EXPECT_FALSE(CloudDevice::IsGuest());
    EXPECT_TRUE(CloudDevice::HasUser());
}

// A killed process leaves a half-written profile, with the session of whoever was signed in.
TEST_F(CloudDeviceTest, NoProfileIsLeftOver) {
    const std::string leftover = folder / "phone/Cloud/tmp/device.json.4711.1";
    // Planted after the start but before the first use of the profile, so BeginGuest is what has
    // to remove it.
    Files::Replace(leftover, "{\"session\": \"");
    CloudDevice::BeginGuest();
    EXPECT_FALSE(std::filesystem::exists(leftover));
}

// Its writes had the same numbers as the other's, so an evening counted as sent that wasn't.
TEST_F(CloudDeviceTest, ACopiedFolderIsADeviceOfItsOwn) {
    CloudDevice::BeginGuest();
    Earn(100);
    SignUp();
    CloudDevice::Reset();
    // Both folders now claim to be the same device in the same session. The desk's first write
    // must not be taken for the phone's, which has already arrived, so both gains have to be
    // counted: 100 + 20 + 3.
    std::filesystem::copy(folder / "phone", folder / "desk", std::filesystem::copy_options::recursive);
    Take("phone");
    Earn(20, "Brass");
    Synchronize();
    Take("desk");
    Earn(3, "Ash");
    AwaitTask(CloudDevice::Synchronize());
    EXPECT_EQ(Experience(), 123);
    EXPECT_EQ(Achievements(), "Brass Ash ");
}

// The device went back along with it.
TEST_F(CloudDeviceTest, AServerThatWasSetBackGetsEverythingAgain) {
    CloudDevice::BeginGuest();
    Earn(100, "Zeal");
    SignUp();
    Take("desk");
    SignIn();
    CloudDevice::Reset();
    std::string backup;
    // The backup holds 100 points and both sessions. The devices then bring the server to 140 and
    // lose that when the old file comes back.
    Files::Read(folder / "server/server.db", backup);
    for (const std::string device : {"phone", "desk"}) {
        Take(device);
        Synchronize();
        Earn(20, device);
        Synchronize();
    }
    CloudDevice::Reset();
    Files::Replace(folder / "server/server.db", backup);
    // The phone and the desk each return what they know, and the phone comes a second time to see
    // what the desk has added.
    for (const std::string device : {"phone", "desk", "phone"}) {
        Take(device);
        Synchronize();
    }
    EXPECT_EQ(Experience(), 140);
    EXPECT_EQ(Achievements(), "Zeal phone desk ");
}

// As another device had written since, the number was no lower, and what this one had sent was lost.
TEST_F(CloudDeviceTest, AServerThatWasSetBackAndWentOnGetsEverythingAgain) {
    // After the backup the desk has written one evening, which is lost. With one evening the phone
    // writes as often as the desk had, with two more often, so the desk can't tell from a lower
    // number that the server was set back.
    for (const int evenings : {1, 2}) {
        std::filesystem::remove_all(folder.Path());
        Take("phone");
        CloudDevice::BeginGuest();
        Earn(100);
        SignUp();
        Take("desk");
        SignIn();
        CloudDevice::Reset();
        std::string backup;
        Files::Read(folder / "server/server.db", backup);
        Take("desk");
        Earn(20, "Brass");
        Synchronize();
        CloudDevice::Reset();
        Files::Replace(folder / "server/server.db", backup);
        Take("phone");
        for (int evening = 0; evening < evenings; ++evening) {
            Earn(3, "Ash");
            Synchronize();
        }
        for (const std::string device : {"desk", "phone"}) {
            Take(device);
            Earn(1);
            Synchronize();
        }
        EXPECT_EQ(Achievements(), "Ash Brass ") << evenings;
        // The account's 100, the desk's 20, one more point from each device and 3 for each of the
        // phone's evenings: 125 after one, 128 after two. Ash is earned again on the second
        // evening, but is listed once.
        EXPECT_EQ(Experience(), 122 + 3 * evenings) << evenings;
    }
}

// What was earned with the other one was lost at the login.
TEST_F(CloudDeviceTest, AServerThatComesBackGetsWhatWasEarnedWithAnother) {
    CloudDevice::BeginGuest();
    Earn(100, "Zeal");
    SignUp();
    for (const std::string server : {"other", "server"}) {
        Take("phone", server);
        Synchronize();
        // This server doesn't know the session of the other one, so the player is a guest again,
        // but keeps his points. The first server already has the account, so he signs in there
        // instead of signing up.
        EXPECT_TRUE(CloudDevice::IsGuest());
        server == "other" ? SignUp() : SignIn();
        Earn(20, server);
        Synchronize();
    }
    Take("desk");
    SignIn();
    EXPECT_EQ(Experience(), 140);
    EXPECT_EQ(Achievements(), "Zeal other server ");

    // No record stays behind.
    Take("phone");
    AwaitTask(CloudDevice::SignInAgain("anna@example.org", "secret"));
    EXPECT_TRUE(AwaitTask(CloudDevice::DeleteAccount()).IsDone());
    std::string file;
    Files::Read(folder / "phone/Cloud/device.json", file);
    // The phone has had an account on two servers, so this also covers what it noted for the other
    // one.
    EXPECT_TRUE(CloudDocument::parse(file)["records"].empty()) << file;
}

// As an update does that enters a server's address: the login to an account that was already there took rank
// and orders.
TEST_F(CloudDeviceTest, ALoginElsewhereTakesAlongWhatAnotherServerHas) {
    Take("desk", "new");
    CloudDevice::BeginGuest();
    Earn(30, "Brass");
    SignUp();
    Take("phone", "old");
    CloudDevice::BeginGuest();
    Earn(200, "Zeal");
    SignUp();
    ForgetPlaces();
    // The desk's 30 on the new server and the phone's 200 from the old one. From the first login
    // on, each server must show the sum, plus the one point that is earned at each visit, though
    // neither has seen what was earned at the other until the phone brings it.
    int earned = 230;
    for (const std::string server : {"new", "old", "new", "old", "new"}) {
        Take("phone", server);
        Synchronize();
        EXPECT_TRUE(CloudDevice::IsGuest());
        SignIn();
        EXPECT_EQ(Experience(), earned);
        Earn(1);
        ++earned;
        Synchronize();
    }
    Take("desk", "new");
    Synchronize();
    EXPECT_EQ(Experience(), earned);
    EXPECT_EQ(Achievements(), "Brass Zeal ");
}

// Each point comes with an order of its own, so the player always has as many of both. In the end all are
// with him.
TEST_F(CloudDeviceTest, HoweverServersChangeEveryPointCountsOnce) {
    const auto enter = [](bool isNew) {
        return AwaitTask(isNew ? CloudDevice::SignUp("anna@example.org", "secret")
                               : CloudDevice::SignIn("anna@example.org", "secret"));
    };
    for (const unsigned evening : {0, 61}) {
        std::filesystem::remove_all(folder.Path());
        // The seed fixes the whole evening, so a failure can be repeated. An additional draw
        // anywhere changes everything that follows it.
        std::mt19937 chance(evening);
        const auto oneOf = [&](unsigned count) { return chance() % count; };
        std::string story = "evening " + std::to_string(evening);
        int points = 0;
        // Appends to the story, which is printed on failure, and compares the points with the
        // number of names. A point lost or counted twice breaks the balance at once, not only at
        // the end.
        const auto goOn = [&](const std::string& deed) {
            if (!CloudDevice::HasUser())
                CloudDevice::BeginGuest();
            const std::string orders = Achievements();
            story += deed + " " + std::to_string(Experience());
            ASSERT_EQ(Experience(), std::ranges::count(orders, ' ')) << story << "\n" << orders;
        };
        for (int visit = 0; visit < 12; ++visit) {
            // Two times in three the line is good, otherwise dead or losing answers with equal
            // chance. It stays so for the whole visit.
            UnsteadyServer::line = oneOf(3) ? Line::Good : oneOf(2) ? Line::Dead : Line::LosesAnswers;
            const std::string device = oneOf(2) ? "phone" : "desk";
            const std::string server = oneOf(2) ? "old" : "new";
            Take(device, server);
            // An ASSERT inside a lambda only leaves the lambda. This wrapper is what ends the
            // test.
            ASSERT_NO_FATAL_FAILURE(goOn("\n" + device + " " + server));
            for (int deed = 0; deed < 3; ++deed) {
                // A deed that doesn't fit the state becomes a point: 0 or 1 while signed in and 2
                // as a guest end in Earn. The counter gives each point a name of its own, so two
                // devices can't earn the same one.
                const unsigned chosen = oneOf(5);
                if (chosen < 2 && CloudDevice::IsGuest())
                    enter(chosen == 0);
                else if (chosen == 2 && !CloudDevice::IsGuest())
                    CloudDevice::SignOut();
                else if (chosen == 3)
                    Synchronize();
                else
                    Earn(1, std::to_string(++points));
                ASSERT_NO_FATAL_FAILURE(goOn(", deed " + std::to_string(chosen)));
            }
        }
        UnsteadyServer::line = Line::Good;
        // Two rounds, because a point may lie on one device and belong to one server. The first
        // round brings the points out, the second carries them to the places that were visited
        // before they came.
        for (const std::string server : {"old", "new", "old", "new"})
            for (const std::string device : {"phone", "desk"}) {
                Take(device, server);
                Synchronize();
                ASSERT_NO_FATAL_FAILURE(goOn("\nat last " + device + " " + server));
                // By chance the account may not have been made on this server yet. Then the login
                // fails and it is made now.
                if (CloudDevice::IsGuest() && !enter(false).IsDone())
                    enter(true);
                Synchronize();
                ASSERT_NO_FATAL_FAILURE(goOn(""));
            }
        EXPECT_EQ(Experience(), points) << story;
    }
}
