#include "online/services/RSSFeedManager.h"

#include "core/GameManager.h"
#include "online/services/OnlineSettings.h"
#include "platform/net/Http.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "util/Managers.h"

#include <pugixml.hpp>

#include <stdexcept>

static const ComponentClass<RSSFeedManager> registration;
static const ManagerClass<RSSFeedManager> slot;

namespace {

using Channel = RSSFeedManager::RSSFeedChannel;
using Item = RSSFeedManager::RSSFeedItem;

constexpr double patience = 2.0;

template <typename Record>
struct Field {
    const char* element;
    std::string Record::*text;
};
constexpr Field<Channel> channelFields[] = {{"title", &Channel::title},
                                            {"link", &Channel::link},
                                            {"description", &Channel::description},
                                            {"docs", &Channel::docs},
                                            {"lastBuildDate", &Channel::lastBuildDate},
                                            {"managingEditor", &Channel::managingEditor},
                                            {"webMaster", &Channel::webMaster}};
constexpr Field<Item> itemFields[] = {{"title", &Item::title},
                                      {"category", &Item::category},
                                      {"dc:creator", &Item::creator},
                                      {"guid", &Item::guid},
                                      {"link", &Item::link},
                                      {"pubDate", &Item::pubDate},
                                      {"description", &Item::description}};

// All text below an element, which a stranger may have nested as deep as he likes.
std::string InnerText(pugi::xml_node node) {
    struct Collector : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node& below) override {
            text += below.value();
            return true;
        }
        std::string text;
    } collector;
    node.traverse(collector);
    return collector.text;
}

template <typename Record, std::size_t count>
void Read(const pugi::xml_node& from, Record& record, const Field<Record> (&fields)[count]) {
    for (const auto& [element, text] : fields)
        record.*text = InnerText(from.child(element));
}

pugi::xml_node LastChild(const pugi::xml_node& parent, const char* name) {
    pugi::xml_node last;
    for (const pugi::xml_node& child : parent.children(name))
        last = child;
    return last;
}

} // namespace

void RSSFeedManager::Describe(Description<RSSFeedManager>&) {}

void RSSFeedManager::Setup() {
    GameManager::OnReady(this, &RSSFeedManager::LoadFeeds);
}

void RSSFeedManager::LoadFeeds() {
    newsLoad.Stop();
    versionLoad.Stop();
    newsLoad = SetupRSSFeedChannel(OnlineSettings::Instance().newsFeed, onNewsFeedLoaded);
    versionLoad = SetupRSSFeedChannel(OnlineSettings::Instance().versionFeed, onVersionFeedLoaded);
}

Sequence RSSFeedManager::SetupRSSFeedChannel(std::string url, Event<const RSSFeedChannel&>& onLoaded) {
    if (url.empty())
        co_return;
    const Task<HttpAnswer> request = Http::Get({.address = url, .timeout = patience});
    while (!request.IsDone())
        co_await NextFrame();
    const HttpAnswer answer = request.Result();
    if (answer.IsSuccess())
        onLoaded.Raise(CreateRSSFeedChannel(answer.body));
    else
        Console::Error(answer.error.empty() ? "The feed answers with status " + std::to_string(answer.status)
                                            : answer.error);
}

RSSFeedManager::RSSFeedChannel RSSFeedManager::CreateRSSFeedChannel(const std::string& text) {
    pugi::xml_document document;
    if (const auto result =
            document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata);
        !result)
        throw std::runtime_error(std::string("The feed can't be read: ") + result.description());
    const pugi::xml_node from = LastChild(LastChild(document, "rss"), "channel");
    RSSFeedChannel channel;
    Read(from, channel, channelFields);
    for (const pugi::xml_node& element : from.children("item")) {
        RSSFeedItem& item = channel.items.emplace_back();
        Read(element, item, itemFields);
        item.mediaURL = element.child("media:content").attribute("url").value();
    }
    return channel;
}
