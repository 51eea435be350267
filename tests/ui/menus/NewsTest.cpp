#include "platform/device/Device.h"
#include "platform/net/Http.h"
#include "platform/scene/SceneObject.h"
#include "support/TestGame.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/FeedText.h"
#include "ui/menus/OrriskNewsPanel.h"
#include "ui/menus/SocialsButtonPanel.h"
#include "ui/menus/VersionNotice.h"

#include <gtest/gtest.h>

namespace {

using Channel = RSSFeedManager::RSSFeedChannel;
using Item = RSSFeedManager::RSSFeedItem;

// The card of the news on an empty screen.
class NewsTest : public testing::Test {
protected:
    NewsTest() {
        scene = &game.Build(R"(<Object name="Scene">
          <Object name="Game"> <GameManager/> </Object> <Object name="Managers"> <Managers/> </Object>
          <Include file="panels/Common.xml"/>
          <Object name="Canvas"> <Canvas/> <Include file="panels/News Card.xml"/> </Object> </Object>)");
        Panels::Instance()->Initialize();
    }
    ~NewsTest() override {
        Device::OverrideBrowser({});
        Http::OverrideNetwork({});
    }
    void Hear(const Item& item) {
        Channel channel;
        channel.items = {item};
        Panels::Instance()->OrriskNewsPanel()->Setup(channel);
    }
    bool IsUnread() const { return scene->GetInChildren<NotificationIcon>().front()->IsShowing(); }

    TestGame game;
    SceneObject* scene;
};

} // namespace

TEST_F(NewsTest, OpensWithItsLinksAndOnlyNewOnesAreMarked) {
    std::string opened;
    Device::OverrideBrowser([&](const std::string& address) { opened = address; });
    const Item item{.title = "Winter patch",
                    .description =
                        R"(<p class="">Trams &amp; bread. <a href="https://example.org/n">Read on</a></p>)"};
    Hear(item);
    EXPECT_TRUE(IsUnread());
    game.Click("News");
    EXPECT_FALSE(IsUnread());
    game.Expect("Trams & bread.");
    game.Click("Read on");
    EXPECT_EQ(opened, "https://example.org/n");
    game.Click("Header/Close");
    game.ExpectNo("Winter patch");
    Hear(item);
    EXPECT_FALSE(IsUnread()) << "this one was shown before";
    EXPECT_EQ(game.Log().Errors(), std::vector<std::string>());
}

// Feeds are pieces of web pages: their tags and entities once stood in the card.
TEST(FeedTextTest, ReadsLikeAPage) {
    const std::pair<const char*, const char*> cases[] = {
        {"<p>Trams<br />and bread.</p>\n<p class=\"x\">More</p>", "Trams\nand bread.\n\nMore"},
        {"Fish &amp; chips&nbsp;&#8211; &#x201C;new&#x201D;", "Fish & chips – “new”"},
        {"<div><img src='x'/>A <strong>bold</strong> step</div>", "A <b>bold</b> step"},
        {"<ul><li>one</li><li>two</li></ul>", "• one\n• two"},
        {"<a target='_blank' href='https://example.org/?a=1&amp;b=2'>Read</a>",
         "<link=\"https://example.org/?a=1&b=2\"><color=#123456>Read</color></link>"},
        {"AT&T; 3 < 4 & 5", "AT&T; 3 < 4 & 5"},
    };
    for (const auto& [page, text] : cases)
        EXPECT_EQ(FeedText(page, "123456"), text);
}

// One that never closes its tags, or only closes braces, held up the menu for minutes.
TEST(FeedTextTest, ABrokenPageIsReadAtOnce) {
    for (const char mark : {'<', '&', '}'}) {
        const std::string page(3'000'000, mark);
        EXPECT_EQ(StringExtensions::ToVariableFormatted(FeedText(page, "123456")), page);
    }
}

// Whatever the address holds: a picture shows, and anything else is left out.
TEST_F(NewsTest, APictureComesFromOutsideAndMayBeMissing) {
    std::size_t limit = 0;
    Http::OverrideNetwork([&](const std::string&, const HttpRequest& request) {
        limit = request.sizeLimit;
        return HttpAnswer{.status = 200, .body = "<html>no picture</html>", .error = ""};
    });
    Hear({.title = "Winter patch", .mediaURL = "https://example.org/picture.png"});
    game.Wait(0.2);
    EXPECT_LE(limit, 4u * 1024 * 1024);
    EXPECT_FALSE(scene->Find("Canvas/News Card/Card/Sheet/View/Scrolled/Picture")->IsActive());
    game.Click("News");
    game.Expect("Winter patch");
    EXPECT_FALSE(game.Log().Errors().empty());
}

TEST(VersionNoticeTest, FindsTheBuildOfItsSystem) {
    const std::pair<const char*, std::optional<int>> cases[] = {
        {"5", 5}, {"Build 5", 5}, {"Build 12 of 40", 12}, {"soon", std::nullopt}, {"", std::nullopt}};
    for (const auto& [description, build] : cases) {
        Channel versions;
        versions.items = {{.title = "Mac", .description = "900"},
                          {.title = "Windows", .description = description}};
        EXPECT_EQ(VersionNotice::FindBuild(versions, "Windows"), build) << description;
        EXPECT_EQ(VersionNotice::FindBuild(versions, ""), std::nullopt);
    }
    EXPECT_EQ(VersionNotice::BuildOf("1.2.3.4"), 4);
    EXPECT_EQ(VersionNotice::BuildOf("1.2.beta"), std::nullopt);
    EXPECT_EQ(VersionNotice::BuildOf(""), std::nullopt);
}
