#include "platform/dialogue/StoryReader.h"

#include "platform/device/Parallel.h"
#include "platform/dialogue/DialogueValue.h"
#include "platform/dialogue/StoryPart.h"

#include <algorithm>
#include <deque>
#include <filesystem>

static void CheckSpeakers(const DialogueDatabase& story, SpeakerMentions mentions) {
    for (const DialogueActor& actor : story.actors) {
        const auto mention = mentions.find(actor.name);
        if (mention == mentions.end())
            continue;
        const DialogueField* isPlayer = actor.FindField("IsPlayer");
        if (mention->second.isPlayer && (!isPlayer || !DialogueValue(isPlayer->text).AsBool()))
            mention->second.file->Fail(mention->second.offset, "a choice is the player's, but \"" +
                                                                   std::string(actor.name) +
                                                                   "\" has no IsPlayer=\"True\"");
        mentions.erase(mention);
    }
    for (const auto& [speaker, mention] : mentions)
        mention.file->Fail(mention.offset, "there is no actor \"" + std::string(speaker) + '"');
}

DialogueDatabase StoryReader::ReadFiles(const std::vector<std::string>& paths, const Conversion& conversion) {
    std::deque<StoryPart> parts(paths.begin(), paths.end());
    InParallel(parts.size(), [&](std::size_t index) { parts[index].Read(); });

    StoryNames names;
    for (const StoryPart& part : parts)
        part.AddNames(names);
    const IsVariable isVariable = [&](std::string_view name) { return names.variables.count(name) > 0; };
    InParallel(parts.size(), [&](std::size_t index) { parts[index].Convert(conversion, isVariable); });

    DialogueDatabase story;
    for (StoryPart& part : parts)
        story.Add(std::move(part.Database()));
    CheckSpeakers(story, std::move(names.speakers));
    return story;
}

DialogueDatabase StoryReader::ReadFolder(const std::string& folder, const Conversion& conversion) {
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".xml")
            paths.push_back(entry.path().generic_string());
    std::sort(paths.begin(), paths.end());
    return ReadFiles(paths, conversion);
}
