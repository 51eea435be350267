/*
 * Holds the embedded and the remote server to the same tests, first by calling the server directly
 * and then through CloudDevice, as the game does. The fixture's own connection and the one that
 * Take gives to CloudDevice lead to the same data, so a test can act on an account from outside
 * while a device uses it. The last test needs no server: it puts made-up HTTP answers before
 * RemoteCloudServer and checks what it makes of them.
 */
#include "platform/cloud/AwaitTask.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/EmbeddedCloudServer.h"
#include "platform/cloud/RemoteCloudServer.h"
#include "platform/cloud/UnsteadyServer.h"
#include "platform/device/Device.h"
#include "platform/net/Http.h"
#include "platform/scene/SceneFixture.h"
#include "support/NodeServer.h"
#include "support/TemporaryFolder.h"

namespace {

// The parameter of the tests. The name becomes part of the test's name, so it has to be unique and
// may hold only letters and digits.
struct Kind {
    const char* name;
    bool isRemote;
};

// The remote one needs a database: pg_virtualenv -t lends it one, as ctest does.
std::vector<Kind> KindsHere() {
    // Without the means for a remote server its tests aren't registered at all, so they don't show
    // up as skipped or failed.
    std::vector<Kind> kinds = {{"Embedded", false}};
    if (NodeServer::IsPossible())
        kinds.push_back({"Remote", true});
    return kinds;
}

// Both kinds of server are held to one table.
class CloudServerTest : public SceneFixture, public testing::WithParamInterface<Kind> {
protected:
    // The node has to run before Connect is called, which chooses the kind of server by whether
    // there is one.
    void SetUp() override {
        if (GetParam().isRemote)
            node = std::make_unique<NodeServer>(folder.Path());
        server = Connect();
    }
    void TearDown() override {
        SceneFixture::TearDown();
        // CloudDevice holds a connection of its own. It is given up here, before the members and
        // with them the node are destroyed.
        CloudDevice::Reset();
        BadLine::line = BadLine::Line::Good;
    }

    // Each call makes a new connection to the same data: the node's address, or the one server
    // folder. Both kinds are wrapped so that BadLine can disturb them.
    std::unique_ptr<CloudServer> Connect() const {
        if (node)
            return std::make_unique<Unsteady<RemoteCloudServer>>(node->Address());
        return std::make_unique<UnsteadyServer>(folder / "server");
    }
    // Starts the game on that device.
    void Take(const std::string& device) {
        FrameLoop::ShutDown();
        CloudDevice::Reset();
        Device::SetDataFolder(folder / device);
        CloudDevice::UseServer(Connect());
        // The start is what a new player has without earning it, so it is not counted as a gain
        // when a guest signs in to an existing account. With 10 + 50 points he brings 50.
        CloudDevice::UseRules(
            {.summedKey = "experience", .start = 10, .maximum = 1000, .lastingKeys = {"mayLeave"}});
    }
    static int Experience() { return CloudDevice::Read("publicUserData").value("experience", 0); }
    static void Earn(int experience) {
        CloudDocument document = CloudDevice::Read("publicUserData");
        document["experience"] = document.value("experience", 0) + experience;
        CloudDevice::Write({{"publicUserData", document}});
    }
    // Makes the account on that device, where 200 were earned.
    void MakeAnna(const std::string& device) {
        Take(device);
        CloudDevice::BeginGuest();
        Earn(200);
        CloudDevice::Write({{"profiles", {{"name", "Anna"}, {"mayLeave", false}, {"orders", {{"Ash", 1}}}}}});
        EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    }

    // Goes straight to the server, so no device knows the account. The password is the same for
    // everybody, which the tests rely on when they sign in.
    CloudAccount SignUp(const std::string& email, const CloudDocument& documents = CloudDocument::object()) {
        const auto answer = AwaitTask(server->SignUp(email, "secret", documents));
        EXPECT_TRUE(answer.IsDone()) << answer.text;
        return answer.value;
    }
    // A refused Read also tells what became of the account. Devices depend on the difference: they
    // forget a deleted account, but keep what they have of an unknown one.
    void ExpectEnded(const std::string& session, CloudOutcome::Account account) const {
        const auto answer = AwaitTask(server->Read(session));
        EXPECT_TRUE(answer.IsRefused(CloudOutcome::SessionEnded)) << session;
        EXPECT_EQ(answer.account, account) << session;
    }
    // The test's clock governs only the embedded server. The remote one goes by times in its
    // database, so there the sessions are moved back instead.
    void MakeSessionsOld() {
        if (node)
            node->RunSql("UPDATE sessions SET began = began - interval '301 seconds'");
        else
            clock->Advance(301.0);
    }

    // Members are destroyed from the last to the first: the connection, then the node, then the
    // folder it works in.
    TemporaryFolder folder;
    std::unique_ptr<NodeServer> node;
    std::unique_ptr<CloudServer> server;
};

} // namespace

TEST_P(CloudServerTest, KeepsDocumentsWordForWord) {
    // The keys are out of alphabetical order, and the number is 2^53 + 1, which a double would
    // round to 9007199254740992. Comparing the dumps notices both a sorted key and a rounded
    // number.
    const CloudDocument documents = {{"z", {{"b", 1}, {"a", 9007199254740993}}}, {"a", {{"é", "é"}}}};
    const CloudAccount made = SignUp("Anna@Example.org", documents);
    EXPECT_EQ(made.user.email, "anna@example.org");
    const CloudAccount again = AwaitTask(server->SignIn("anna@example.org", "secret")).value;
    EXPECT_EQ(again.user.id, made.user.id);
    EXPECT_EQ(again.documents.dump(), documents.dump());

    const auto next = AwaitTask(server->Write(made.session, {{"x", {{"y", 1}}}}, made.revision));
    EXPECT_EQ(next.value, made.revision + 1);
    // Both sessions know the same revision, but the first write has used it up. The second must be
    // refused and leave no trace, as otherwise one device would overwrite what another has just
    // sent.
    EXPECT_TRUE(AwaitTask(server->Write(again.session, {{"x", {{"y", 2}}}}, made.revision))
                    .IsRefused(CloudOutcome::NotLatestRevision));
    EXPECT_EQ(AwaitTask(server->Read(again.session)).value.documents.dump(), "{\"x\":{\"y\":1}}");
    EXPECT_TRUE(AwaitTask(server->SignOut(made.session)).IsDone());
    // Signing out ends one session, not the account, so the answer is Known.
    ExpectEnded(made.session, CloudOutcome::Account::Known);
}

// An unknown account was taken for a deleted one, and the device forgot name and rank.
TEST_P(CloudServerTest, TellsWhatHasBecomeOfAnAccount) {
    const CloudAccount account = SignUp("anna@example.org");
    // An empty session, one with characters that need escaping and two that have a dot in them:
    // whatever the form, a session the server can't place must not be reported as that of a
    // deleted account.
    for (const char* unknown :
         {"", "of another server", "of.another+server/=", "x.00000000-0000-4000-8000-000000000000"})
        ExpectEnded(unknown, CloudOutcome::Account::Unknown);
    EXPECT_TRUE(AwaitTask(server->DeleteAccount(account.session)).IsDone());
    ExpectEnded(account.session, CloudOutcome::Account::Deleted);
}

// The game can't read more, so nobody could sign in any more.
TEST_P(CloudServerTest, TakesNoMoreDocumentsThanItCanGive) {
    const auto ofSize = [](std::size_t size) {
        return CloudDocument{
            {"a", {{"b", std::string(size, '"')}}}}; // each is escaped: two bytes, and four in an answer
    };
    // 240,000 quotation marks are 480,000 bytes as a document and 960,000 inside the remote
    // server's answer, where the document is a text within JSON. The embedded one has no such
    // second escaping, so 500,000 marks make about 1,000,000 bytes.
    const CloudDocument large = ofSize(node ? 240'000 : 500'000);
    const CloudAccount account = SignUp("anna@example.org", large);
    EXPECT_EQ(AwaitTask(server->Read(account.session)).value.documents, large);
    EXPECT_TRUE(
        AwaitTask(server->Write(account.session, ofSize(600'000), 1)).IsRefused(CloudOutcome::WrongValue));
}

TEST_P(CloudServerTest, RefusesWithACodeThatTellsWhy) {
    const CloudAccount anna = SignUp("anna@example.org");
    SignUp("bert@example.org");
    const auto signUp = [&](const char* email, const char* password) {
        return AwaitTask(server->SignUp(email, password, CloudDocument::object()));
    };
    EXPECT_TRUE(signUp("ANNA@example.org", "secret").IsRefused(CloudOutcome::AddressTaken));
    EXPECT_TRUE(signUp("anna", "secret").IsRefused(CloudOutcome::MalformedAddress));
    // "secret" has six characters and is accepted, "12345" has five. The other one has three
    // characters in six bytes, so it is refused only if characters are counted and not bytes.
    for (const char* password : {"12345", "äöü"})
        EXPECT_TRUE(signUp("new@example.org", password).IsRefused(CloudOutcome::WrongValue)) << password;
    for (const char* email : {"anna@example.org", "nobody@example.org"}) {
        const auto answer = AwaitTask(server->SignIn(email, "a guess"));
        EXPECT_TRUE(answer.IsRefused(CloudOutcome::WrongCredentials));
        // Code and text are the same for a wrong password and for an address without an account,
        // so the answer doesn't reveal which addresses exist. ResetPassword reports success for an
        // unknown address to the same effect.
        EXPECT_EQ(answer.text, "An internal error has occurred.");
    }
    EXPECT_TRUE(AwaitTask(server->ChangeEmail(anna.session, "bert@example.org"))
                    .IsRefused(CloudOutcome::AddressTaken));
    EXPECT_TRUE(AwaitTask(server->ResetPassword("nobody@example.org")).IsDone());

    MakeSessionsOld();
    EXPECT_TRUE(AwaitTask(server->DeleteAccount(anna.session)).IsRefused(CloudOutcome::SessionTooOld));
    EXPECT_TRUE(
        AwaitTask(server->ChangeEmail(anna.session, "c@example.org")).IsRefused(CloudOutcome::SessionTooOld));
    // The age belongs to the session and not to the account: a new login may delete at once, while
    // the old session is still refused.
    const std::string fresh = AwaitTask(server->SignIn("anna@example.org", "secret")).value.session;
    EXPECT_TRUE(AwaitTask(server->DeleteAccount(fresh)).IsDone());
}

TEST_P(CloudServerTest, KeepsBackupsApart) {
    const CloudAccount anna = SignUp("anna@example.org");
    const CloudAccount bert = SignUp("bert@example.org");
    // The length is given because the data begins with a zero byte, at which a plain literal would
    // end. The backup must come back with both bytes.
    CloudBackup backup{
        .name = "Save_4.gz", .version = "7", .originalFileName = "a.json", .data = std::string("\0\xff", 2)};
    EXPECT_TRUE(AwaitTask(server->PutBackup(anna.session, backup)).IsDone());
    const auto listed = AwaitTask(server->ListBackups(anna.session)).value;
    ASSERT_EQ(listed.size(), 1u);
    EXPECT_EQ(listed[0].name + listed[0].version + listed[0].originalFileName, "Save_4.gz7a.json");
    EXPECT_EQ(AwaitTask(server->FetchBackup(anna.session, "Save_4.gz")).value.data, backup.data);
    EXPECT_TRUE(
        AwaitTask(server->FetchBackup(bert.session, "Save_4.gz")).IsRefused(CloudOutcome::WrongCredentials));
    // The same name in Bert's hands means his own backups, so Anna's is still listed afterwards.
    AwaitTask(server->DeleteBackup(bert.session, "Save_4.gz"));
    EXPECT_EQ(AwaitTask(server->ListBackups(anna.session)).value.size(), 1u);

    // A number out of range, a path that leads out of the folder, and no name at all.
    for (const char* name : {"Save_5.gz", "../Save_1.gz", ""}) {
        backup.name = name;
        EXPECT_TRUE(AwaitTask(server->PutBackup(anna.session, backup)).IsRefused(CloudOutcome::WrongValue))
            << name;
    }
    // One byte more than 8 MiB, 8,388,609 in all. The name is replaced along with the rest, so the
    // refusal is not due to the names tried before.
    backup = {.name = "Save_0.gz",
              .version = "1",
              .originalFileName = "b",
              .data = std::string(8 * 1024 * 1024 + 1, 'x')};
    EXPECT_TRUE(AwaitTask(server->PutBackup(anna.session, backup)).IsRefused(CloudOutcome::WrongValue));
    AwaitTask(server->DeleteBackup(anna.session, "Save_4.gz"));
    // An empty list also shows that none of the refused uploads was kept.
    EXPECT_TRUE(AwaitTask(server->ListBackups(anna.session)).value.empty());
}

TEST_P(CloudServerTest, TwoDevicesAddUpWhatTheyEarned) {
    Take("phone");
    CloudDevice::BeginGuest();
    Earn(100);
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    Take("desk");
    EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
    Earn(20);
    Take("phone");
    Earn(3);
    // The phone sends its 3, the desk fetches them and adds its 20, and the phone comes back for
    // the sum: 100 + 3 + 20 = 123.
    for (const char* device : {"phone", "desk", "phone"}) {
        Take(device);
        AwaitTask(CloudDevice::Synchronize(true));
    }
    EXPECT_EQ(CloudDevice::Read("publicUserData")["experience"], 123);
}

// They were gone without a word.
TEST_P(CloudServerTest, WhatAGuestHasEarnedGoesAlongOnce) {
    MakeAnna("desk");
    Take("phone");
    CloudDevice::BeginGuest();
    // Of these the first 10 are the start, so Anna gets 200 + 50 = 250. In the loop each later
    // guest has just the start and brings nothing, and the second login must not add the 50 again.
    Earn(10 + 50);
    CloudDevice::Write({{"profiles", {{"name", "Guest"}, {"mayLeave", true}, {"orders", {{"Brass", 2}}}}}});
    for (int login = 0; login < 2; ++login) {
        EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
        Take("phone");
        AwaitTask(CloudDevice::Synchronize(true));
        CloudDevice::SignOut();
        CloudDevice::BeginGuest();
        Earn(10);
    }
    Take("desk");
    AwaitTask(CloudDevice::Synchronize(true));
    EXPECT_EQ(Experience(), 250);
    // The account's name wins over the guest's, and orders are joined. The lasting key is true
    // because it was true for one of the two.
    EXPECT_EQ(CloudDevice::Read("profiles").dump(),
              R"({"name":"Anna","mayLeave":true,"orders":{"Ash":1,"Brass":2}})");
}

// The player was nobody any more, and what was earned from then on got lost.
TEST_P(CloudServerTest, WhoIsSignedInStaysSoUntilAnotherAccountIsMade) {
    SignUp("bert@example.org");
    MakeAnna("phone");
    // A failed attempt to make another account, whether refused or without an answer, must leave
    // Anna signed in with her record. The point earned afterwards and the restart prove that: 200
    // + 1.
    EXPECT_TRUE(
        AwaitTask(CloudDevice::SignUp("bert@example.org", "a guess")).IsRefused(CloudOutcome::AddressTaken));
    BadLine::line = BadLine::Line::Dead;
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.com", "secret")).IsUnreachable());
    BadLine::line = BadLine::Line::Good;
    EXPECT_EQ(CloudDevice::User().email, "anna@example.org");
    Earn(1);
    Take("phone");
    AwaitTask(CloudDevice::Synchronize(true));
    EXPECT_FALSE(CloudDevice::IsGuest());
    EXPECT_EQ(Experience(), 201);

    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.com", "secret")).IsDone());
    EXPECT_EQ(CloudDevice::User().email, "anna@example.com");
    // The new account starts with nothing, since only a guest's points go along. Anna's remain
    // hers and are there at her next login.
    EXPECT_EQ(Experience(), 0);
    EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
    EXPECT_EQ(Experience(), 201);
}

// The other's answer took the player's place.
TEST_P(CloudServerTest, WhoSignsInLaterStays) {
    SignUp("bert@example.org");
    MakeAnna("desk");
    for (const bool isNew : {false, true}) {
        Take(isNew ? "phone" : "laptop");
        CloudDevice::BeginGuest();
        // The delay is set for the first request only and taken back before the second, so the
        // login that began later is answered first.
        BadLine::delay = 4000;
        const Task<CloudOutcome> late = isNew ? CloudDevice::SignUp("carl@example.org", "secret")
                                              : CloudDevice::SignIn("bert@example.org", "secret");
        BadLine::delay = 0;
        EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
        // Steps on until the late answer has come, as only then could it take Anna's place. Its
        // task must report that it didn't succeed, and her 200 points stay as they were.
        while (!late.IsDone())
            Step(1, 1.0);
        EXPECT_FALSE(late.Result().IsDone());
        EXPECT_EQ(CloudDevice::User().email, "anna@example.org");
        EXPECT_EQ(Experience(), 200);
    }
}

// It was told as "already in use", and counted twice after the login.
TEST_P(CloudServerTest, ASignUpThatIsSentTwiceByItselfIsOne) {
    for (const bool wasPasswordWrong : {false, true}) {
        const std::string email = wasPasswordWrong ? "anna@example.com" : "anna@example.org";
        // The address serves as the name of the device, so each case starts in a folder of its
        // own.
        Take(email);
        CloudDevice::BeginGuest();
        Earn(50);
        BadLine::line = wasPasswordWrong ? BadLine::Line::LosesAnswers : BadLine::Line::SendsTwice;
        const CloudOutcome outcome = AwaitTask(CloudDevice::SignUp(email, "secret"));
        BadLine::line = BadLine::Line::Good;
        // In this case the account was made but the answer was lost. Trying again with another
        // password must not open it. The right one does, and the 50 points that came with the
        // sign-up are not added a second time as a guest's gain.
        if (wasPasswordWrong) {
            EXPECT_TRUE(
                AwaitTask(CloudDevice::SignUp(email, "secrets")).IsRefused(CloudOutcome::AddressTaken));
            EXPECT_TRUE(AwaitTask(CloudDevice::SignIn(email, "secret")).IsDone());
        } else {
            EXPECT_TRUE(outcome.IsDone()) << outcome.text;
        }
        AwaitTask(CloudDevice::Synchronize(true));
        EXPECT_EQ(Experience(), 50);
    }
}

// Nobody could sign in any more, whatever the owner's new password was.
TEST_P(CloudServerTest, NothingThatAThiefWritesClosesTheAccount) {
    Take("phone");
    CloudDevice::BeginGuest();
    Earn(40);
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    for (const std::string owner : {"laptop", "phone"}) { // the first one has only read so far
        Take("laptop");
        EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
        const CloudAccount thief = AwaitTask(server->SignIn("anna@example.org", "secret")).value;
        // The revision is that of the login just before, so the write isn't turned down as
        // outdated. A number now stands where a document belongs, and the 40 points are gone from
        // the server.
        AwaitTask(server->Write(thief.session, {{"profiles", 7}}, thief.revision));
        Take(owner);
        AwaitTask(CloudDevice::Synchronize(true));
        // The owner's device has put its own copy back. A device without any copy then shows what
        // the server really has.
        Take("desk of " + owner);
        EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
        EXPECT_EQ(CloudDevice::Read("publicUserData").value("experience", 0), 40) << owner;
    }
}

// As an update does that enters a server's address: the account of the device was taken for deleted.
TEST_P(CloudServerTest, AnotherServerTakesOverWhatTheOldOneHad) {
    Take("phone");
    // Replaces the server that Take has just set. The next Take brings back the one under test,
    // which has never heard of this account.
    CloudDevice::UseServer(std::make_unique<EmbeddedCloudServer>(folder / "old"));
    CloudDevice::BeginGuest();
    Earn(100);
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    Take("phone");
    AwaitTask(CloudDevice::Synchronize(true));
    // The player goes on as a guest with his 100 points, so the new account gets them together
    // with the one earned since.
    EXPECT_TRUE(CloudDevice::IsGuest());
    Earn(1);
    EXPECT_TRUE(AwaitTask(CloudDevice::SignUp("anna@example.org", "secret")).IsDone());
    Take("desk");
    EXPECT_TRUE(AwaitTask(CloudDevice::SignIn("anna@example.org", "secret")).IsDone());
    EXPECT_EQ(CloudDevice::Read("publicUserData")["experience"], 101);
}

INSTANTIATE_TEST_SUITE_P(Both, CloudServerTest, testing::ValuesIn(KindsHere()),
                         [](const auto& tested) { return tested.param.name; });

// Nonsense is no answer, and a redirection would carry the password away.
TEST(RemoteCloudServerTest, TrustsNoNonsense) {
    struct Case {
        int status;
        const char* body;
        CloudOutcome::Kind kind;
    };
    // An answer counts as a refusal only if the server itself gave it: the same code is believed
    // with status 400, but not with 500. Whatever doesn't have the expected form means that the
    // server is out of reach, so the device keeps its data and can try again.
    const Case cases[] = {
        {200, "{\"result\": {\"revision\": 2}}", CloudOutcome::Kind::Done},
        {200, "{\"result\": {\"revision\": \"two\"}}", CloudOutcome::Kind::Unreachable},
        {200, "{}", CloudOutcome::Kind::Unreachable},
        {200, "<html>", CloudOutcome::Kind::Unreachable},
        {404, "{}", CloudOutcome::Kind::Unreachable},
        {400, "{\"code\": 409}", CloudOutcome::Kind::Refused},
        {500, "{\"code\": 409}", CloudOutcome::Kind::Unreachable},
    };
    RemoteCloudServer server("https://cloud.example.org");
    for (const Case& answered : cases) {
        Http::OverrideNetwork([&](const std::string&, const HttpRequest& request) {
            EXPECT_FALSE(request.followsRedirections);
            return HttpAnswer{.status = answered.status, .body = answered.body, .error = ""};
        });
        EXPECT_EQ(AwaitTask(server.Write("session", CloudDocument::object(), 1)).kind, answered.kind)
            << answered.body;
    }

    const auto answer = [](const std::string& body) {
        // The text is captured by value, because the function stays in use after this lambda has
        // returned.
        Http::OverrideNetwork([body](const std::string&, const HttpRequest&) {
            return HttpAnswer{.status = 200, .body = body, .error = ""};
        });
    };
    answer("{}"); // no list is not an empty one: the next upload would take the place of a backup
    EXPECT_TRUE(AwaitTask(server.ListBackups("session")).IsUnreachable());
    // Here the documents themselves are unusable, while the answer around them is in order. That
    // must count as an account with empty documents, so that the player can still sign in. The
    // doubled escapes are needed because the documents are a text within the JSON.
    for (const char* documents : {"[]", "7", "{\\\"profiles\\\": 7}", "{\\\"profiles"}) {
        answer(std::string(
                   "{\"result\": {\"id\": \"1\", \"email\": \"\", \"emailVerified\": true, \"revision\": 3, "
                   "\"documents\": \"") +
               documents + "\"}}");
        const auto read = AwaitTask(server.Read("session"));
        EXPECT_TRUE(read.IsDone() && read.value.documents.empty()) << documents;
    }
    // Without any documents in it the answer is incomplete. It must not pass for an empty account,
    // unlike the cases above.
    answer("{\"result\": {\"id\": \"1\", \"email\": \"\", \"emailVerified\": true, \"revision\": 3}}");
    EXPECT_TRUE(AwaitTask(server.Read("session")).IsUnreachable());
    // The override is static and would outlast this test.
    Http::OverrideNetwork({});
}
