#include "platform/dialogue/StoryPart.h"

#include "platform/dialogue/StoryMarkup.h"

#include <algorithm>
#include <span>

StoryPart::StoryPart(const std::string& path, DialogueDatabase& database)
    : database(database), file(path, database) {}

void StoryPart::Read(StoryMarkup& markup, SpeakerMentions& speakers) {
    const StoryElement* const root = file.Load(markup);
    if (!root)
        return;
    const std::string_view player = root->Attribute("player");
    for (const StoryElement* element = root->First(); element; element = element->Next()) {
        const std::string_view name = element->name;
        if (name == "variables") {
            ReadVariables(*element);
        } else if (name == "conversation") {
            database.conversations.push_back(ConversationReader(file, player, speakers).Read(*element));
            conversations.push_back({database.conversations.back().title, name.data()});
        } else if (name == "actor" || (!name.empty() && name[0] >= 'A' && name[0] <= 'Z')) {
            ReadActor(*element);
        } else if (name.empty()) {
            file.Report(*element, "a text must stand in a conversation or a record");
        } else {
            file.Report(
                *element,
                "expected <variables>, <conversation> or an actor of a kind such as <Decision>, found <" +
                    std::string(name) + ">");
        }
    }
}

void StoryPart::ReadVariables(const StoryElement& element) {
    const std::string_view set = element.Attribute("set");
    if (set.empty())
        file.Report(element, "<variables> needs a set=\"Name\"");
    for (const StoryElement* variable = element.First(); variable; variable = variable->Next()) {
        const std::string_view kind = variable->name;
        DialogueVariable read;
        if (kind == "number")
            read.type = DialogueVariableType::Number;
        else if (kind == "flag")
            read.type = DialogueVariableType::Boolean;
        else if (kind != "text") {
            file.Report(*variable, "expected <number>, <flag> or <text>, found <" + std::string(kind) + ">");
            continue;
        }
        const std::string_view name = variable->Attribute("name");
        if (name.empty())
            file.Report(*variable, "a variable needs a name");
        read.name = database.Join({set, ".", name}, name);
        read.initialValue = variable->Attribute("value");
        database.variables.push_back(read);
        variables.push_back({read.name, kind.data()});
    }
}

std::string_view StoryPart::MarkerOf(std::string_view kind) {
    std::string_view& marker = markers[kind];
    if (marker.empty())
        marker = database.Join({"Is", kind}, kind);
    return marker;
}

void StoryPart::ReadActor(const StoryElement& element) {
    DialogueActor& actor = database.actors.emplace_back();
    actor.name = element.Attribute("name");
    if (actor.name.empty())
        file.Report(element, "<" + std::string(element.name) + "> needs a name");
    fields.clear();
    slotNumbers.clear();
    if (element.name != "actor")
        fields.push_back({MarkerOf(element.name), "True"});
    ReadFields(element, false);
    actor.fields = database.Keep(fields);
}

// Attributes first, then the elements inside.
void StoryPart::ReadFields(const StoryElement& element, bool isSlot) {
    for (const auto& [title, text] : element.attributes) {
        if (title == "id")
            fields.push_back({"Articy Id", text});
        else if (title != "name" || isSlot)
            fields.push_back({title, text});
    }
    for (const StoryElement* field = element.First(); field; field = field->Next()) {
        if (field->name.empty()) {
            file.Report(*field, "a text must stand in an element named as its field");
        } else if (field->name != "slot") {
            fields.push_back({field->name, file.ReadText(*field)});
        } else if (isSlot) {
            file.Report(*field, "a <slot> holds no other");
        } else {
            const std::size_t first = fields.size();
            ReadFields(*field, true);
            NumberSlot(first);
        }
    }
}

// One more than any of its fields has had, so that a slot's fields belong together whichever stands first.
void StoryPart::NumberSlot(std::size_t firstField) {
    const std::span<DialogueField> slot = std::span(fields).subspan(firstField);
    const auto isOfSlot = [&](const auto& counted) {
        return std::any_of(slot.begin(), slot.end(),
                           [&](const DialogueField& field) { return field.title == counted.first; });
    };
    int number = 1;
    for (const auto& counted : slotNumbers)
        if (isOfSlot(counted))
            number = std::max(number, counted.second + 1);
    std::erase_if(slotNumbers, isOfSlot);
    for (DialogueField& field : slot) {
        slotNumbers.emplace_back(field.title, number);
        field.title = database.Join({field.title, "_", std::to_string(number)}, field.title);
    }
}

void StoryPart::AddNames(StoryNames& names) {
    for (const auto& [name, place] : variables)
        if (const auto [other, isNew] = names.variables.try_emplace(name, &file); !isNew)
            file.Report(place,
                        "there is another variable " + std::string(name) + " in " + other->second->Path());
    for (const auto& [title, place] : conversations)
        if (const auto [other, isNew] = names.conversations.try_emplace(title, &file); !isNew)
            file.Report(place, "there is another conversation \"" + std::string(title) + "\" in " +
                                   other->second->Path());
}
