#include "platform/dialogue/StoryReader.h"

#include "platform/dialogue/DialogueValue.h"
#include "platform/dialogue/StoryMarkup.h"
#include "platform/dialogue/StoryPart.h"

#include <algorithm>
#include <deque>
#include <filesystem>

static void CheckSpeakers(const DialogueDatabase& story, SpeakerMentions mentions) {
    std::vector<std::string_view> names;
    for (const DialogueActor& actor : story.actors) {
        names.push_back(actor.name);
        const auto mention = mentions.find(actor.name);
        if (mention == mentions.end())
            continue;
        const DialogueField* isPlayer = actor.FindField("IsPlayer");
        if (mention->second.isPlayer && (!isPlayer || !DialogueValue(isPlayer->text).AsBool()))
            mention->second.file->Report(mention->second.place, "a choice is the player's, but \"" +
                                                                    std::string(actor.name) +
                                                                    "\" has no IsPlayer=\"True\"");
        mentions.erase(mention);
    }
    for (const auto& [speaker, mention] : mentions)
        mention.file->Report(mention.place, "there is no actor \"" + std::string(speaker) + '"' +
                                                Suggestion(speaker, names));
}

// What one part gets wrong makes more wrong in the others, so nothing goes on from there.
static void FailOnMistakes(const std::deque<StoryPart>& parts) {
    std::vector<StoryMistake> mistakes;
    for (const StoryPart& part : parts)
        mistakes.insert(mistakes.end(), part.Mistakes().begin(), part.Mistakes().end());
    if (!mistakes.empty())
        throw StoryError(std::move(mistakes));
}

// One file after the other: threads would each need memory of their own, and that costs more time than they
// save.
DialogueDatabase StoryReader::ReadFiles(const std::vector<std::string>& paths) {
    DialogueDatabase story;
    StoryNames names;
    std::deque<StoryPart> parts;
    StoryMarkup markup;
    for (const std::string& path : paths)
        parts.emplace_back(path, story).Read(markup, names.speakers);
    FailOnMistakes(parts);

    names.variables.reserve(story.variables.size());
    for (StoryPart& part : parts)
        part.AddNames(names);
    CheckSpeakers(story, std::move(names.speakers));
    FailOnMistakes(parts);
    return story;
}

DialogueDatabase StoryReader::ReadFolder(const std::string& folder) {
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".xml")
            paths.push_back(entry.path().generic_string());
    std::sort(paths.begin(), paths.end());
    return ReadFiles(paths);
}
