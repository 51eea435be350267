#include "checks/FilesBeside.h"

#include "checks/StoryCheck.h"
#include "narrative/StoryFiles.h"
#include "platform/device/Files.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/MarkupMistake.h"
#include "platform/dialogue/StoryMarkup.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <filesystem>
#include <set>

static std::vector<std::string> ListFiles(const std::filesystem::path& folder) {
    std::vector<std::string> paths;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == ".xml" || entry.path().extension() == ".asset")
            paths.push_back(entry.path().generic_string());
    std::ranges::sort(paths);
    return paths;
}

static std::size_t StartOfLine(const std::string& text, int line) {
    std::size_t start = 0;
    while (--line > 0 && text.find('\n', start) != std::string::npos)
        start = text.find('\n', start) + 1;
    return text.find_first_not_of(' ', start);
}

FilesBeside::FilesBeside(const std::string& storyFolder, DialogueDatabase& story) {
    for (const StoryFiles* kind : StoryFiles::All())
        for (const std::string& path :
             ListFiles(std::filesystem::path(storyFolder).parent_path() / kind->folder)) {
            File file{kind, path, "", nullptr};
            if (!Files::Read(path, file.content))
                continue;
            file.text = story.Reserve(path, file.content.size());
            std::ranges::copy(file.content, file.text);
            files.push_back(std::move(file));
        }
}

void FilesBeside::Check(StoryCheck& check, StoryFindings& findings) const {
    for (const File& file : files)
        CheckFile(file, check, findings);
}

void FilesBeside::CheckFile(const File& file, StoryCheck& check, StoryFindings& findings) {
    const auto add = [&](std::size_t offset, std::string message) {
        findings.Add(std::string_view(file.text + offset, 0), std::move(message));
    };
    StoryMarkup markup;
    const StoryElement* const root = markup.Read(file.text);
    if (!root) {
        const StoryMistake mistake = MarkupMistake::Explain(file.path);
        return add(mistake.offset, mistake.message);
    }
    const std::size_t before = findings.Count();
    std::set<std::string_view> lacking; // however often the file names it
    CheckElement(*root, *file.kind, [&](const StoryFiles::Field& field, std::string_view text) {
        const std::size_t told = findings.Count();
        check.CheckText(text, field.meaning);
        if (!field.among.empty() && findings.Count() == told && lacking.insert(text).second)
            CheckAmong(text, field.among, *root, findings);
    });
    CheckPartners(*root, *file.kind, findings);
    if (findings.Count() > before)
        return; // the game couldn't read some of it either
    try {
        file.kind->read(file.content, file.path);
    } catch (const SceneFileError& error) {
        const std::string_view told = std::string_view(error.what()).substr(file.path.size() + 1);
        const std::size_t mark = told.find(": ");
        add(StartOfLine(file.content, ParseNumber<int>(told.substr(0, mark)).value_or(1)),
            std::string(told.substr(mark + 2)));
    }
}

// A field is an attribute, or an element with its text.
void FilesBeside::CheckElement(const StoryElement& element, const StoryFiles& kind, const CheckName& check) {
    const auto checkField = [&](std::string_view name, std::string_view text) {
        const StoryFiles::Field* const field = kind.Find(name, element.Attribute("file"));
        if (!field)
            return;
        if (field->meaning.kind == TextMeaning::Condition || field->meaning.kind == TextMeaning::Instruction)
            return check(*field, text);
        for (const std::string_view part : Split(text, ','))
            if (!Trimmed(part).empty())
                check(*field, Trimmed(part));
    };
    for (const DialogueField& attribute : element.attributes)
        checkField(attribute.title, attribute.text);
    for (const StoryElement* inside = element.First(); inside; inside = inside->Next())
        inside->name.empty() ? checkField(element.name, inside->text) : CheckElement(*inside, kind, check);
}

static std::string_view TextOf(const StoryElement& element, std::string_view field) {
    for (const StoryElement* inside = element.First(); inside; inside = inside->Next())
        if (inside->name == field && inside->First())
            return inside->First()->text;
    return element.Attribute(field);
}

void FilesBeside::CheckPartners(const StoryElement& element, const StoryFiles& kind,
                                StoryFindings& findings) {
    for (const DialogueField& attribute : element.attributes) {
        const StoryFiles::Field* const field = kind.Find(attribute.title, "");
        if (field && !field->partner.empty() && TextOf(element, field->partner).empty())
            findings.Add(attribute.text, "this needs a " + std::string(field->partner) + " beside it");
    }
    for (const StoryElement* inside = element.First(); inside; inside = inside->Next())
        CheckPartners(*inside, kind, findings);
}

// What the file names, but doesn't have itself.
void FilesBeside::CheckAmong(std::string_view name, std::string_view list, const StoryElement& file,
                             StoryFindings& findings) {
    StoryFindings::Names names;
    for (const std::string_view part : Split(TextOf(file, list), ','))
        names.push_back(Trimmed(part));
    if (std::ranges::find(names, name) == names.end())
        findings.Add(name, '"' + std::string(name) + "\" isn't among the " + std::string(list) +
                               Suggestion(name, names));
}
