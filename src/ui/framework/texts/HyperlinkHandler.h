#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/texts/Hyperlink.h"

#include <string>
#include <vector>

class Text;

// Makes the links of the text beside it live: the one under the pointer changes colour, and a click opens
// what it leads to.
class HyperlinkHandler : public Component, public ClickHandler {
public:
    enum class HyperlinkMode { CodexEntry = 0, Tooltip = 1, WebURL = 2 };

    static void Describe(Description<HyperlinkHandler>& description);

    // In the order of the text; of links with the same words or the same target only the first.
    std::vector<Hyperlink> GetHyperlinks() const;
    // By what it leads to, or by its words.
    static bool IsIn(const std::vector<Hyperlink>& links, const Hyperlink& link);
    // Beside the links it is for what lies behind the text, unless somebody here wants it.
    bool TakesClick(glm::vec2 place) const override;
    void OnPointerClick(const PointerEvent& event) override;

    Event<> onLinkClick;
    Event<> onNonLinkClick; // beside the links
    // What the link under the pointer leads to; none once there is no more.
    Event<const std::string&> onLinkHighlight;

protected:
    void OnFrame() override;
    void OnSwitchedOff() override;

private:
    Text& GetText() const;
    int LinkUnder(glm::vec2 place) const; // -1: none
    void Highlight(int link);
    // Of all links with these words, so that repeated mentions light up together.
    void ColorLinks(const std::string& words, const std::string& color);
    void Open(const std::string& target);

    HyperlinkMode hyperlinkMode = HyperlinkMode::CodexEntry;
    int highlightedLinkIndex = -1;
};
