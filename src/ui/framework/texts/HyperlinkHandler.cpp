#include "ui/framework/texts/HyperlinkHandler.h"

#include "core/GameManager.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "util/Log.h"

#include <algorithm>

static const ComponentClass<HyperlinkHandler> registration;

void HyperlinkHandler::Describe(Description<HyperlinkHandler>& description) {
    using Self = HyperlinkHandler;
    description.Fields<&Self::hyperlinkMode>().Events<&Self::onLinkClick, &Self::onNonLinkClick>();
}

Text& HyperlinkHandler::GetText() const {
    return *Ref<Text>(Object().Get<Text>());
}

bool HyperlinkHandler::IsIn(const std::vector<Hyperlink>& links, const Hyperlink& link) {
    return std::ranges::any_of(links, [&link](const Hyperlink& known) {
        return known.linkText == link.linkText || known.displayText == link.displayText;
    });
}

std::vector<Hyperlink> HyperlinkHandler::GetHyperlinks() const {
    std::vector<Hyperlink> links;
    for (const TextLink& link : GetText().Links()) {
        if (!IsIn(links, {link.words, link.id}))
            links.push_back({link.words, link.id});
    }
    return links;
}

// A finger that has left points at nothing. The note that it asked for stays, to be read.
void HyperlinkHandler::OnFrame() {
    if (GameManager::IsPaused())
        return;
    const bool isPointedAt = Pointer::Hovered() == &Object() || hyperlinkMode == HyperlinkMode::Tooltip;
    Highlight(isPointedAt ? LinkUnder(Pointer::Position()) : -1);
}

int HyperlinkHandler::LinkUnder(glm::vec2 place) const {
    const bool isHeard = !GameManager::IsCurrentInputGamepad() && CanvasGroup::IsInteractableAt(Object());
    return isHeard ? GetText().LinkAt(place) : -1;
}

void HyperlinkHandler::OnSwitchedOff() {
    Highlight(-1);
}

void HyperlinkHandler::Highlight(int link) {
    if (link == highlightedLinkIndex)
        return;
    highlightedLinkIndex = link;
    const Ref<Panels> panels = Panels::Instance();
    if (!panels)
        return;
    const ColorSheet& colors = panels->GetColorSheet();
    const std::vector<TextLink> links = GetText().Links(); // new colours make a new list
    for (const TextLink& known : links)
        ColorLinks(known.words, colors.defaultHyperlinkColor.ToHex());
    if (link >= 0)
        ColorLinks(links[static_cast<std::size_t>(link)].words, colors.hoverHyperlinkColor.ToHex());

    onLinkHighlight.Raise(link >= 0 ? links[static_cast<std::size_t>(link)].id : "");
}

void HyperlinkHandler::ColorLinks(const std::string& words, const std::string& color) {
    static const std::string opening = "<color=#";
    static constexpr std::size_t digits = 6;
    std::string markup = GetText().GetText();
    const std::string rest = ">" + words + "</color>";
    for (std::size_t at = markup.find(opening); at != std::string::npos; at = markup.find(opening, at)) {
        at += opening.size();
        if (markup.compare(std::min(at + digits, markup.size()), rest.size(), rest) == 0)
            markup.replace(at, digits, color);
    }
    GetText().SetText(std::move(markup));
}

bool HyperlinkHandler::TakesClick(glm::vec2 place) const {
    return LinkUnder(place) >= 0 || !onNonLinkClick.IsEmpty();
}

void HyperlinkHandler::OnPointerClick(const PointerEvent& event) {
    const int link = LinkUnder(event.position);
    if (link < 0)
        return onNonLinkClick.Raise();
    const std::string target = GetText().Links()[static_cast<std::size_t>(link)].id;
    Open(target);
    onLinkClick.Raise();
    Log::Info("Hyperlink clicked for: " + target);
}

void HyperlinkHandler::Open(const std::string& target) {
    if (hyperlinkMode == HyperlinkMode::WebURL)
        Device::OpenAddress(target); // web addresses only: these texts may come from outside
    if (hyperlinkMode == HyperlinkMode::CodexEntry)
        Hyperlink::OnCodexEntryWanted().Raise(target);
}
