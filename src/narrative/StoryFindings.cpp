#include "narrative/StoryFindings.h"

#include "platform/device/Files.h"
#include "platform/dialogue/DialogueDatabase.h"

#include <algorithm>
#include <numeric>
#include <tuple>

StoryFindings::StoryFindings(const DialogueDatabase& story) : story(story) {
    copies.reserve(story.Copies().size());
    for (const DialogueCopy& copy : story.Copies())
        copies.insert_or_assign(copy.text, copy.written); // an empty one shares its address with the next
}

std::string_view StoryFindings::AsWritten(std::string_view text) const {
    const auto copy = copies.find(text.data());
    return copy == copies.end() ? text : copy->second;
}

const DialogueFile* StoryFindings::FileOf(std::string_view text) const {
    const auto found = std::ranges::find_if(story.Files(), [&](const DialogueFile& file) {
        return text.data() >= file.text.get() && text.data() < file.text.get() + file.size;
    });
    return found == story.Files().end() ? nullptr : &*found;
}

const std::string& StoryFindings::FileText(const DialogueFile& file) {
    const auto [text, isNew] = fileTexts.try_emplace(&file);
    if (isNew)
        Files::Read(file.path, text->second); // of one that has gone only the place is unknown
    return text->second;
}

std::string_view StoryFindings::Place::Path() const {
    return file ? std::string_view(file->path) : std::string_view();
}

static std::size_t CountIn(std::string_view text, std::string_view word) {
    std::size_t count = 0;
    for (std::size_t at = text.find(word); at != std::string_view::npos; at = text.find(word, at + 1))
        ++count;
    return count;
}

// A text begins where it stands in its file, but what follows a mark such as &lt; or a joined line has moved:
// so the word is looked for there, past those of its kind that stand before it.
StoryFindings::Place StoryFindings::Find(std::string_view text, std::string_view word) {
    std::string_view origin = text;
    const DialogueFile* file = FileOf(origin);
    for (auto copy = copies.end(); !file && (copy = copies.find(origin.data())) != copies.end();
         file = FileOf(origin))
        origin = copy->second;
    if (!file)
        return {};
    const auto start = static_cast<std::size_t>(origin.data() - file->text.get());
    if (origin.find(word) == std::string_view::npos)
        return {file, start};
    const std::string& written = FileText(*file);
    std::size_t at = written.find(word, start);
    const std::size_t before = CountIn(text.substr(0, word.data() - text.data()), word);
    for (std::size_t i = 0; i < before && at != std::string::npos; ++i)
        at = written.find(word, at + 1);
    return {file, word.empty() || at == std::string::npos ? start : at};
}

void StoryFindings::Add(std::string_view text, std::string_view word, std::string message,
                        const Names* known) {
    const bool isInside = word.data() >= text.data() && word.data() <= text.data() + text.size();
    findings.push_back({Find(text, isInside ? word : text), std::move(message), std::string(word), known});
}

void StoryFindings::AddWithAll(std::string_view text, std::string_view word, std::string message,
                               const Names& known) {
    Add(text, word, std::move(message), &known);
    findings.back().areAllTold = true;
}

std::vector<StoryMistake> StoryFindings::Tell(std::size_t most) const {
    std::vector<std::size_t> ordered(findings.size());
    std::iota(ordered.begin(), ordered.end(), 0);
    const auto end = ordered.begin() + static_cast<std::ptrdiff_t>(std::min(most, ordered.size()));
    const auto placeOf = [this](std::size_t index) {
        const Place& place = findings[index].place;
        return std::tuple(place.Path(), place.offset, index);
    };
    std::ranges::partial_sort(ordered, end, {}, placeOf);
    ordered.erase(end, ordered.end());
    std::vector<StoryMistake> told;
    for (const std::size_t index : ordered) {
        const Finding& finding = findings[index];
        told.push_back({std::string(finding.place.Path()), finding.place.offset, finding.message});
        if (finding.areAllTold)
            told.back().message += Suggestion(finding.word, *finding.known, finding.known->size());
        else if (finding.known)
            told.back().message += Suggestion(finding.word, *finding.known);
    }
    return told;
}
