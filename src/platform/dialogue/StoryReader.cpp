#include "platform/dialogue/StoryReader.h"

#include "platform/dialogue/DialogueValue.h"
#include "platform/dialogue/StoryFile.h"

#include <pugixml.hpp>

#include <algorithm>
#include <deque>
#include <filesystem>

static constexpr std::size_t usualFieldCount = 32;

DialogueDatabase StoryReader::ReadFiles(const std::vector<std::string>& paths, const Conversion& conversion) {
    StoryReader reader;
    std::deque<StoryFile> files; // the mentions of speakers point at them
    for (const std::string& path : paths)
        reader.ReadFile(files.emplace_back(path, reader.database));
    reader.CheckSpeakers();
    reader.Convert(conversion);
    return std::move(reader.database);
}

DialogueDatabase StoryReader::ReadFolder(const std::string& folder, const Conversion& conversion) {
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".xml")
            paths.push_back(entry.path().generic_string());
    std::sort(paths.begin(), paths.end());
    return ReadFiles(paths, conversion);
}

void StoryReader::ReadFile(StoryFile& file) {
    pugi::xml_document document;
    const pugi::xml_node root = file.Load(document);
    const std::string_view player = root.attribute("player").value();
    for (const pugi::xml_node& element : root) {
        const std::string_view name = element.name();
        if (name == "variables") {
            ReadVariables(file, element);
        } else if (name == "conversation") {
            database.conversations.push_back(ConversationReader(file, player, mentions).Read(element));
            const std::string_view title = database.conversations.back().title;
            if (!conversationTitles.insert(title).second)
                file.Fail(element, "there is another conversation \"" + std::string(title) + "\"");
        } else if (name == "actor" || (!name.empty() && name[0] >= 'A' && name[0] <= 'Z')) {
            ReadActor(file, element);
        } else {
            file.Fail(
                element,
                "expected <variables>, <conversation> or an actor of a kind such as <Decision>, found <" +
                    std::string(name) + ">");
        }
    }
}

void StoryReader::ReadVariables(const StoryFile& file, const pugi::xml_node& element) {
    const std::string set = element.attribute("set").value();
    if (set.empty())
        file.Fail(element, "<variables> needs a set=\"Name\"");
    for (const pugi::xml_node& variable : element) {
        const std::string_view kind = variable.name();
        DialogueVariable read;
        if (kind == "number")
            read.type = DialogueVariableType::Number;
        else if (kind == "flag")
            read.type = DialogueVariableType::Boolean;
        else if (kind != "text")
            file.Fail(variable, "expected <number>, <flag> or <text>, found <" + std::string(kind) + ">");
        const std::string_view name = variable.attribute("name").value();
        if (name.empty())
            file.Fail(variable, "a variable needs a name");
        read.name = database.Keep(set + '.' + std::string(name));
        read.initialValue = variable.attribute("value").value();
        if (!variableNames.insert(read.name).second)
            file.Fail(variable, "there is another variable " + std::string(read.name));
        database.variables.push_back(read);
    }
}

std::string_view StoryReader::MarkerOf(std::string_view kind) {
    std::string_view& marker = markers[kind];
    if (marker.empty())
        marker = database.Keep("Is" + std::string(kind));
    return marker;
}

void StoryReader::ReadActor(const StoryFile& file, const pugi::xml_node& element) {
    DialogueActor& actor = database.actors.emplace_back();
    actor.name = element.attribute("name").value();
    if (actor.name.empty())
        file.Fail(element, "<" + std::string(element.name()) + "> needs a name");
    actor.fields.reserve(usualFieldCount);
    if (std::string_view(element.name()) != "actor")
        actor.fields.push_back({MarkerOf(element.name()), "True"});
    ReadFields(file, element, 0, actor);
}

// Slots are numbered among those that begin with the same field.
static int SlotNumber(const pugi::xml_node& slot) {
    const auto firstTitle = [](const pugi::xml_node& slot) {
        return std::string_view(slot.first_attribute() ? slot.first_attribute().name()
                                                       : slot.first_child().name());
    };
    int number = 1;
    for (pugi::xml_node other = slot.previous_sibling("slot"); other; other = other.previous_sibling("slot"))
        number += firstTitle(other) == firstTitle(slot);
    return number;
}

// Attributes first, then the elements inside. A slot's fields carry its number.
void StoryReader::ReadFields(const StoryFile& file, const pugi::xml_node& element, int slot,
                             DialogueActor& actor) {
    const auto add = [&](std::string_view title, std::string_view text) {
        if (slot > 0)
            title = database.Keep(std::string(title) + '_' + std::to_string(slot));
        actor.fields.push_back({title, text});
    };
    for (pugi::xml_attribute attribute = element.first_attribute(); attribute;
         attribute = attribute.next_attribute()) {
        const std::string_view title = attribute.name();
        if (title == "id")
            add("Articy Id", attribute.value());
        else if (title != "name" || slot > 0)
            add(title, attribute.value());
    }
    for (pugi::xml_node field = element.first_child(); field; field = field.next_sibling()) {
        if (field.type() != pugi::node_element)
            file.Fail(field, "a text must stand in an element named as its field");
        if (std::string_view(field.name()) != "slot") {
            add(field.name(), file.ReadText(field));
            continue;
        }
        if (slot > 0)
            file.Fail(field, "a <slot> holds no other");
        ReadFields(file, field, SlotNumber(field), actor);
    }
}

void StoryReader::CheckSpeakers() {
    for (const DialogueActor& actor : database.actors) {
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

void StoryReader::Convert(const Conversion& conversion) {
    const IsVariable isVariable = [this](std::string_view name) { return variableNames.count(name) > 0; };
    for (DialogueConversation& conversation : database.conversations) {
        for (DialogueEntry& entry : conversation.entries) {
            if (!entry.condition.empty())
                entry.condition = database.Keep(conversion(entry.condition, isVariable));
            if (entry.script.empty())
                continue;
            std::string script = conversion(entry.script, isVariable);
            if (!script.empty() && script.back() != ';')
                script += ';';
            entry.script = database.Keep(script);
        }
    }
}
