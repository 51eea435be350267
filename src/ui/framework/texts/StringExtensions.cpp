#include "ui/framework/texts/StringExtensions.h"

#include "narrative/KeywordsManager.h"
#include "narrative/records/hud/TooltipData.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/FreeMentions.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>
#include <vector>

namespace {

// Values may hold names of variables, which are put in as well. Those that name each other would grow without
// an end.
constexpr std::size_t longestText = 50'000;

void PutIn(std::string& text, std::string_view placeholder, const std::string& value) {
    std::size_t at = text.find(placeholder);
    while (at != std::string::npos && text.size() + value.size() < longestText) {
        text.replace(at, placeholder.size(), value);
        at = text.find(placeholder, at + value.size());
    }
}

bool IsProcessed(std::string_view text, std::string_view method) {
    const bool isProcessed = text.find("</link>") != std::string_view::npos;
    if (isProcessed)
        Log::Error("Text is already processed", "StringExtensions", method, __LINE__);
    return isProcessed;
}

// A mention that a tag already wraps as a whole isn't free.
bool CanBeLinked(const std::string& text, const std::string& mention) {
    return !mention.empty() && text.find(mention) != std::string::npos &&
           text.find(">" + mention + "<") == std::string::npos;
}

std::string Link(const std::string& text, const std::string& mention, const std::string& id) {
    const std::string color = Panels::Instance()->GetColorSheet().defaultHyperlinkColor.ToHex();
    return FreeMentions::Replace(text, mention,
                                 "<link=\"" + id + "\"><color=#" + color + ">" + mention +
                                     "</color></link><alpha=#FF>");
}

} // namespace

std::string StringExtensions::ToVariableFormatted(std::string_view text) {
    std::string formatted(text);
    std::size_t end;
    for (; (end = text.find('}')) != std::string_view::npos; text.remove_prefix(end + 1)) {
        // From the last brace that opens before this one closes.
        const std::size_t start = text.substr(0, end).rfind('{');
        if (start == std::string_view::npos)
            continue;
        const std::string_view name = text.substr(start + 1, end - start - 1);
        PutIn(formatted, text.substr(start, end - start + 1), DialogueState::ReadVariable(name).AsText());
    }
    return formatted;
}

std::string StringExtensions::ToHyperlinkFormatted(std::string_view text, std::string_view ownTitle) {
    std::string formatted(text);
    const Ref<KeywordsManager> keywords = Managers::Instance()->KeywordsManager();
    if (text.empty() || IsProcessed(text, "ToHyperlinkFormatted") || !keywords)
        return formatted;
    std::vector<std::string> linkedTitles{std::string(ownTitle)};
    for (const auto& [entry, keyword] : keywords->GetCodexEntryKeywords()) {
        const std::string& title = entry->codexEntryProperties.title;
        const bool isLinked =
            std::find(linkedTitles.begin(), linkedTitles.end(), title) != linkedTitles.end();
        if (!CanBeLinked(formatted, keyword) || isLinked || !entry->IsEnabled())
            continue;
        formatted = Link(formatted, keyword, entry->id);
        linkedTitles.push_back(title);
    }
    return formatted;
}

std::string StringExtensions::ToTooltipFormatted(std::string_view text) {
    std::string formatted(text);
    const Ref<KeywordsManager> keywords = Managers::Instance()->KeywordsManager();
    if (text.empty() || IsProcessed(text, "ToTooltipFormatted") || !keywords)
        return formatted;
    for (const Ref<TooltipData>& tooltip : keywords->GetTooltipData()) {
        const std::string& title = tooltip->tooltipProperties.title;
        if (CanBeLinked(formatted, title))
            formatted = Link(formatted, title, tooltip->nameInDatabase);
    }
    return formatted;
}

std::string StringExtensions::AddSpacesOnUppercase(std::string_view text) {
    std::string spaced;
    for (const char character : text) {
        if (!spaced.empty() && character >= 'A' && character <= 'Z')
            spaced += ' ';
        spaced += character;
    }
    return spaced;
}
