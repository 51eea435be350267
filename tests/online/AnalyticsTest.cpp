#include "core/settings/LocalPlayerSettings.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/RSSFeedManager.h"
#include "platform/device/Files.h"
#include "platform/net/Http.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Button.h"
#include "startup/GameFixture.h"
#include "util/Log.h"

#include <nlohmann/json.hpp>

namespace {

using Json = nlohmann::ordered_json;

struct Sent {
    std::string path;
    Json body;
};

// The game with an analytics service that keeps what it gets.
class AnalyticsTest : public GameFixture {
protected:
    void SetUp() override {
        ReplaceAsset("settings/Online.xml",
                     "<OnlineSettings analytics=\"https://events.example.org\" analyticsKey=\"key\"/>");
        Http::OverrideNetwork([this](const std::string&, const HttpRequest& request) {
            sent.push_back({request.address.substr(std::string("https://events.example.org/api/").size()),
                            Json::parse(request.body)});
            return HttpAnswer{
                .status = status, .body = "{\"success\": true, \"recordsDeleted\": 2}", .error = ""};
        });
        Start();
    }
    void TearDown() override {
        GameFixture::TearDown();
        Http::OverrideNetwork({});
    }

    static AnalyticsManager& Analytics() { return *Managers::Instance()->AnalyticsManager(); }
    std::string Paths() const {
        std::string paths;
        for (const Sent& each : sent)
            paths += each.path + " ";
        return paths;
    }

    std::vector<Sent> sent;
    int status = 200;
};

} // namespace

TEST_F(AnalyticsTest, NothingIsSentWithoutConsent) {
    EXPECT_TRUE(AnalyticsManager::IsAnalyticsConsentRequired());
    Log::Error("disk full");
    Analytics().OptOut();
    Analytics().RequestDataDeletion();
    Wait(21.0);
    EXPECT_EQ(Paths(), "");
    EXPECT_FALSE(AnalyticsManager::IsAnalyticsConsentRequired());
}

TEST_F(AnalyticsTest, AfterConsentTheServiceGetsWhatItExpects) {
    Analytics().OptIn();
    Log::Error("broken \xff text");
    Wait(11.0);
    ASSERT_EQ(Paths(), "record-consent analytics ");
    const std::string user = LocalPlayerSettings::GetString("AnalyticsUserId");
    const Json consent = {
        {"userId", user}, {"consentStatus", true}, {"clientId", "velmarch"}, {"clientKey", "key"}};
    EXPECT_EQ(sent[0].body, consent);

    Json batch = sent[1].body;
    EXPECT_EQ(batch["data"]["batch_size"], 2);
    Json& event = batch["data"]["events"][1];
    EXPECT_EQ(event["timestamp"].get<std::string>().size(),
              std::string("2026-03-01T09:05:07.1234567Z").size());
    event["timestamp"] = event["session_id"] = event["game_version"] = event["platform"] =
        event["device_model"] = "";
    EXPECT_EQ(event.dump(),
              "{\"event_name\":\"errorLog\",\"timestamp\":\"\",\"session_id\":\"\",\"user_id\":\"" + user +
                  "\",\"game_version\":\"\",\"platform\":\"\",\"device_model\":\"\",\"variables\":"
                  "[{\"variableName\":\"errorMessage\",\"variableValue\":\"broken \uFFFD text\"}]}");

    // Once withdrawn, only the withdrawal and a deletion.
    sent.clear();
    Log::Error("waits");
    Analytics().OptOut();
    Analytics().RequestDataDeletion();
    Log::Error("too late");
    Wait(21.0);
    EXPECT_EQ(Paths(), "record-consent data-deletion ");
    EXPECT_EQ(sent[0].body["consentStatus"], false);
    EXPECT_EQ(sent[1].body, (Json{{"userId", user}, {"clientId", "velmarch"}, {"clientKey", "key"}}));
}

TEST_F(AnalyticsTest, AnEventOfAStorySaysWhereItStands) {
    Analytics().OptIn();
    Enter("Kastmoor");
    Flow().SetCurrentTurnNo(3);
    Log::Error("broken");
    Wait(11.0);
    std::string variables;
    for (const Json& variable : sent.back().body["data"]["events"].back()["variables"])
        variables += variable["variableValue"].get<std::string>() + " ";
    EXPECT_EQ(variables, "broken StoryPack_Main 3 1 ");
}

TEST_F(AnalyticsTest, AFailedBatchIsSentAgainAndAgreeingIsToldOnceARun) {
    Analytics().OptIn();
    status = 500;
    Wait(11.0);
    status = 200;
    Enter("Main Menu");
    Wait(11.0);
    EXPECT_EQ(Paths(), "record-consent analytics analytics ");
    EXPECT_EQ(sent[1].body, sent[2].body);
}

TEST_F(AnalyticsTest, WhoeverSetsItUpSendsAFirstEvent) {
    Analytics().OptIn();
    SceneObject& console = SceneFile::BuildText(R"(<Object name="Test" id="test"> <AnalyticsTest/>
        <Object name="Event"> <Button> <on event="onClick" call="test.SendTestEvent"/> </Button> </Object>
        <Object name="Now"> <Button> <on event="onClick" call="test.FlushEvents"/> </Button> </Object>
        </Object>)",
                                                "test");
    console.Awaken();
    for (const char* button : {"Event", "Now"})
        console.Find(button)->Get<Button>()->onClick.Raise();
    Wait(0.1);
    EXPECT_EQ(Paths(), "record-consent analytics ");
    EXPECT_EQ(sent.back().body["data"]["events"].back()["event_name"], "test_event");
}

TEST(RSSFeedTest, ReadsWhatStandsBelowEachElement) {
    const RSSFeedManager::RSSFeedChannel channel = RSSFeedManager::CreateRSSFeedChannel(
        "<rss><channel><title>News</title><item><title>One <b>and</b> <![CDATA[<half>]]></title>"
        "<description>a link</description><media:content "
        "url=\"https://a/b.png\"/></item><item/></channel></rss>");
    EXPECT_EQ(channel.title, "News");
    ASSERT_EQ(channel.items.size(), 2u);
    EXPECT_EQ(channel.items[0].title, "One and <half>");
    EXPECT_EQ(channel.items[0].link, "");
    EXPECT_EQ(channel.items[0].mediaURL, "https://a/b.png");
    EXPECT_TRUE(RSSFeedManager::CreateRSSFeedChannel("<html/>").items.empty());
    EXPECT_THROW(RSSFeedManager::CreateRSSFeedChannel("<rss>"), std::runtime_error);

    // A feed comes from outside: one that was nested deep enough once ended the game.
    constexpr std::size_t depth = 500'000;
    std::string deep = "<rss><channel><title>";
    for (std::size_t level = 0; level < depth; ++level)
        deep += "<b>";
    deep += "News";
    for (std::size_t level = 0; level < depth; ++level)
        deep += "</b>";
    EXPECT_EQ(RSSFeedManager::CreateRSSFeedChannel(deep + "</title></channel></rss>").title, "News");
}
