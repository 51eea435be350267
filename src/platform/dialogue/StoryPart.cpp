#include "platform/dialogue/StoryPart.h"

#include <pugixml.hpp>

#include <algorithm>

StoryPart::StoryPart(const std::string& path) : file(path, database) {}

void StoryPart::Read() {
    pugi::xml_document document;
    const pugi::xml_node root = file.Load(document);
    const std::string_view player = root.attribute("player").value();
    for (const pugi::xml_node& element : root) {
        const std::string_view name = element.name();
        if (name == "variables") {
            ReadVariables(element);
        } else if (name == "conversation") {
            database.conversations.push_back(ConversationReader(file, player, speakers).Read(element));
            conversationOffsets.push_back(element.offset_debug());
        } else if (name == "actor" || (!name.empty() && name[0] >= 'A' && name[0] <= 'Z')) {
            ReadActor(element);
        } else {
            file.Report(
                element,
                "expected <variables>, <conversation> or an actor of a kind such as <Decision>, found <" +
                    std::string(name) + ">");
        }
    }
}

void StoryPart::ReadVariables(const pugi::xml_node& element) {
    const std::string set = element.attribute("set").value();
    if (set.empty())
        file.Report(element, "<variables> needs a set=\"Name\"");
    for (const pugi::xml_node& variable : element) {
        const std::string_view kind = variable.name();
        DialogueVariable read;
        if (kind == "number")
            read.type = DialogueVariableType::Number;
        else if (kind == "flag")
            read.type = DialogueVariableType::Boolean;
        else if (kind != "text") {
            file.Report(variable, "expected <number>, <flag> or <text>, found <" + std::string(kind) + ">");
            continue;
        }
        const std::string_view name = variable.attribute("name").value();
        if (name.empty())
            file.Report(variable, "a variable needs a name");
        read.name = database.Keep(set + '.' + std::string(name), name);
        read.initialValue = variable.attribute("value").value();
        database.variables.push_back(read);
        variableOffsets.push_back(variable.offset_debug());
    }
}

std::string_view StoryPart::MarkerOf(std::string_view kind) {
    std::string_view& marker = markers[kind];
    if (marker.empty())
        marker = database.Keep("Is" + std::string(kind), kind);
    return marker;
}

void StoryPart::ReadActor(const pugi::xml_node& element) {
    DialogueActor& actor = database.actors.emplace_back();
    actor.name = element.attribute("name").value();
    if (actor.name.empty())
        file.Report(element, "<" + std::string(element.name()) + "> needs a name");
    fields.clear();
    slotNumbers.clear();
    if (std::string_view(element.name()) != "actor")
        fields.push_back({MarkerOf(element.name()), "True"});
    ReadFields(element, 0);
    actor.fields = database.Keep(fields);
}

// One more than any of its fields has had, so that a slot's fields belong together whichever stands first.
int StoryPart::NumberSlot(const pugi::xml_node& slot) {
    std::vector<std::string_view> titles;
    for (const pugi::xml_attribute& attribute : slot.attributes())
        titles.emplace_back(attribute.name());
    for (const pugi::xml_node& field : slot)
        titles.emplace_back(field.name());

    const auto isOfSlot = [&](const auto& counted) {
        return std::find(titles.begin(), titles.end(), counted.first) != titles.end();
    };
    int number = 1;
    for (const auto& counted : slotNumbers)
        if (isOfSlot(counted))
            number = std::max(number, counted.second + 1);
    std::erase_if(slotNumbers, isOfSlot);
    for (const std::string_view title : titles)
        slotNumbers.emplace_back(title, number);
    return number;
}

// Attributes first, then the elements inside. A slot's fields carry its number.
void StoryPart::ReadFields(const pugi::xml_node& element, int slot) {
    const auto add = [&](std::string_view title, std::string_view text) {
        if (slot > 0)
            title = database.Keep(std::string(title) + '_' + std::to_string(slot), title);
        fields.push_back({title, text});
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
        if (field.type() != pugi::node_element) {
            file.Report(field, "a text must stand in an element named as its field");
            continue;
        }
        if (std::string_view(field.name()) != "slot") {
            add(field.name(), file.ReadText(field));
            continue;
        }
        if (slot > 0)
            file.Report(field, "a <slot> holds no other");
        else
            ReadFields(field, NumberSlot(field));
    }
}

void StoryPart::AddNames(StoryNames& names) {
    for (std::size_t i = 0; i < database.variables.size(); ++i)
        if (!names.variables.insert(database.variables[i].name).second)
            file.Report(variableOffsets[i],
                        "there is another variable " + std::string(database.variables[i].name));
    for (std::size_t i = 0; i < database.conversations.size(); ++i)
        if (!names.conversations.insert(database.conversations[i].title).second)
            file.Report(conversationOffsets[i], "there is another conversation \"" +
                                                    std::string(database.conversations[i].title) + '"');
    for (const auto& [speaker, mention] : speakers)
        AddMention(names.speakers, speaker, mention);
}

void StoryPart::Convert(const StoryReader::Conversion& conversion,
                        const StoryReader::IsVariable& isVariable) {
    for (DialogueConversation& conversation : database.conversations) {
        for (DialogueEntry& entry : conversation.entries) {
            if (!entry.condition.empty())
                entry.condition = database.Keep(conversion(entry.condition, isVariable), entry.condition);
            if (entry.script.empty())
                continue;
            std::string script = conversion(entry.script, isVariable);
            if (!script.empty() && script.back() != ';')
                script += ';';
            entry.script = database.Keep(script, entry.script);
        }
    }
}
