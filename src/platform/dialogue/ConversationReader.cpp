#include "platform/dialogue/ConversationReader.h"

#include "platform/dialogue/StoryFile.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cstdint>
#include <cstring>

static constexpr std::size_t usualEntryCount = 32;

// The attributes that lines and choices may carry.
struct Marks {
    std::string_view condition;
    std::string_view instruction;
    std::string_view menuText;
    std::string_view label;
    std::string_view id;
    std::string_view speaker;
    std::string_view spokenText;
    std::string_view test;
};

enum Mark : unsigned { If = 1, Do = 2, Menu = 4, Label = 8, Id = 16, By = 32, Say = 64, Test = 128 };

struct MarkName {
    std::string_view name;
    Mark mark;
    std::string_view Marks::*member;
};

static constexpr MarkName markNames[] = {
    {"if", If, &Marks::condition},    {"do", Do, &Marks::instruction}, {"menu", Menu, &Marks::menuText},
    {"label", Label, &Marks::label},  {"id", Id, &Marks::id},          {"by", By, &Marks::speaker},
    {"say", Say, &Marks::spokenText}, {"test", Test, &Marks::test},
};

static Marks ReadMarks(StoryFile& file, const pugi::xml_node& element, unsigned allowed) {
    Marks marks;
    for (pugi::xml_attribute attribute = element.first_attribute(); attribute;
         attribute = attribute.next_attribute()) {
        const std::string_view name = attribute.name();
        const auto found =
            std::find_if(std::begin(markNames), std::end(markNames),
                         [&](const MarkName& known) { return (known.mark & allowed) && known.name == name; });
        if (found == std::end(markNames))
            file.Report(element,
                        "<" + std::string(element.name()) + "> has no \"" + std::string(name) + "\"");
        else
            marks.*(found->member) = attribute.value();
    }
    return marks;
}

void AddMention(SpeakerMentions& mentions, std::string_view speaker, const SpeakerMention& mention) {
    const auto [known, isNew] = mentions.try_emplace(speaker, mention);
    if (!isNew && mention.isPlayer && !known->second.isPlayer)
        known->second = mention;
}

ConversationReader::ConversationReader(StoryFile& file, std::string_view player, SpeakerMentions& mentions)
    : file(file), player(player), mentions(mentions) {}

DialogueConversation ConversationReader::Read(const pugi::xml_node& conversation) {
    for (const pugi::xml_attribute& attribute : conversation.attributes()) {
        const std::string_view name = attribute.name();
        if (name == "title")
            result.title = attribute.value();
        else if (name == "player")
            player = attribute.value();
        else
            file.Report(conversation, "<conversation> has no \"" + std::string(name) + "\"");
    }
    if (result.title.empty())
        file.Report(conversation, "a conversation needs a title");

    result.entries.reserve(usualEntryCount);
    // The game learns by this function that the conversation came to its planned end.
    end = {AddInstruction("End();", {})};
    DialogueEntry start;
    start.links = file.Database().Keep(ReadList(conversation, end));
    result.entries.push_back(std::move(start));
    ResolveLabels(conversation);

    std::reverse(result.entries.begin(), result.entries.end());
    const int last = static_cast<int>(result.entries.size());
    for (DialogueEntry& entry : result.entries) {
        entry.id = last - entry.id;
        for (int& link : entry.links)
            link = last - link;
    }
    result.entries.front().id = 0;
    return std::move(result);
}

ConversationReader::Beginning ConversationReader::ReadList(const pugi::xml_node& parent,
                                                           const Beginning& after) {
    Beginning beginning = after;
    for (pugi::xml_node element = parent.last_child(); element; element = element.previous_sibling()) {
        if (element.type() != pugi::node_element)
            file.Report(element, "a text must stand in a line: <Speaker>text</Speaker>");
        else if (std::string_view(element.name()) != "else")
            beginning = ReadElement(element, beginning);
        else if (std::string_view(element.previous_sibling().name()) != "if")
            file.Report(element, "<else> must follow an </if>");
    }
    return beginning;
}

ConversationReader::Beginning ConversationReader::ReadElement(const pugi::xml_node& element,
                                                              const Beginning& after) {
    const std::string_view name = element.name();
    if (name == "if")
        return ReadBranches(element, after);
    if (name == "choice" || name == "group") {
        file.Report(element, "<" + std::string(name) + "> must stand in a <menu>");
        return after;
    }

    const bool isInstruction = name == "run";
    const bool isSilent = isInstruction || name == "menu" || name == "goto" || name == "end";
    const Marks marks = ReadMarks(
        file, element, isSilent ? If | Label : If | Do | Menu | Label | Id | (name == "line" ? By : 0u));
    Beginning beginning;
    if (isInstruction)
        beginning = {AddInstruction(file.ReadText(element), after)};
    else if (name == "menu")
        beginning = ReadChoices(element, after);
    else if (name == "end")
        beginning = end;
    else if (name == "goto")
        beginning = Jump(element, marks.label);
    else
        beginning = {AddLine(element, marks, name == "line" ? marks.speaker : name, after)};

    if (!marks.condition.empty())
        beginning = Under(marks.condition, beginning, after);
    if (!marks.label.empty() && name != "goto")
        SetLabel(element, marks.label, beginning);
    return beginning;
}

int ConversationReader::AddLine(const pugi::xml_node& element, const Marks& marks, std::string_view speaker,
                                const Beginning& after) {
    DialogueEntry entry;
    entry.speaker = speaker;
    entry.script = marks.instruction;
    entry.links = file.Database().Keep(after);
    const bool isChoice = std::string_view(element.name()) == "choice";
    const std::string_view text = isChoice ? marks.spokenText : file.ReadText(element);
    std::vector<DialogueField> fields{
        {"Articy Id", marks.id.empty() ? MakeId(speaker, text) : marks.id},
        {"Dialogue Text", text},
    };
    if (!marks.menuText.empty())
        fields.push_back({"Menu Text", marks.menuText});
    entry.fields = file.Database().Keep(fields);
    if (isChoice)
        entry.condition = marks.condition;
    AddMention(mentions, speaker, {&file, element.offset_debug(), isChoice});
    return Add(std::move(entry));
}

int ConversationReader::AddInstruction(std::string_view instruction, const Beginning& after) {
    DialogueEntry entry;
    entry.fields = file.Database().Keep(std::vector<DialogueField>{{"Title", instruction}});
    entry.script = instruction;
    entry.links = file.Database().Keep(after);
    return Add(std::move(entry));
}

ConversationReader::Beginning ConversationReader::Under(std::string_view condition, const Beginning& part,
                                                        const Beginning& otherwise) {
    DialogueEntry entry;
    entry.condition = condition;
    entry.links = file.Database().Keep(part);
    Beginning beginning{Add(std::move(entry))};
    beginning.insert(beginning.end(), otherwise.begin(), otherwise.end());
    return beginning;
}

ConversationReader::Beginning ConversationReader::ReadBranches(const pugi::xml_node& element,
                                                               const Beginning& after) {
    const Marks marks = ReadMarks(file, element, Test | Label);
    if (marks.test.empty())
        file.Report(element, "<if> needs a test=\"Condition\"");
    const pugi::xml_node next = element.next_sibling();
    const Beginning otherwise = std::string_view(next.name()) == "else" ? ReadList(next, after) : after;
    const Beginning beginning = Under(marks.test, ReadList(element, after), otherwise);
    if (!marks.label.empty())
        SetLabel(element, marks.label, beginning);
    return beginning;
}

ConversationReader::Beginning ConversationReader::ReadChoices(const pugi::xml_node& parent,
                                                              const Beginning& after) {
    Beginning choices;
    for (pugi::xml_node element = parent.last_child(); element; element = element.previous_sibling()) {
        const std::string_view name = element.name();
        if (name == "group") {
            DialogueEntry group;
            group.isGroup = true;
            group.condition = ReadMarks(file, element, If).condition;
            group.links = file.Database().Keep(ReadChoices(element, after));
            choices.push_back(Add(std::move(group)));
        } else if (name == "choice") {
            choices.push_back(ReadChoice(element, after));
        } else {
            file.Report(element, "expected <choice> or <group>, found <" + std::string(name) + ">");
        }
    }
    if (choices.empty())
        file.Report(parent, "<" + std::string(parent.name()) + "> has no <choice>");
    std::reverse(choices.begin(), choices.end());
    return choices;
}

int ConversationReader::ReadChoice(const pugi::xml_node& element, const Beginning& after) {
    const Marks marks = ReadMarks(file, element, If | Do | Menu | Label | Id | By | Say);
    const std::string_view speaker = marks.speaker.empty() ? player : marks.speaker;
    if (speaker.empty())
        file.Report(element, "who speaks? Name the player=\"…\" on <conversation> or <story>");
    if (marks.spokenText.empty() && marks.menuText.empty())
        file.Report(element, "<choice> needs a say=\"…\"");
    const int id = AddLine(element, marks, speaker, ReadList(element, after));
    if (!marks.label.empty())
        SetLabel(element, marks.label, {id});
    return id;
}

// Ids count from the last entry while reading; they are turned round at the end.
int ConversationReader::Add(DialogueEntry entry) {
    entry.id = static_cast<int>(result.entries.size()) + 1;
    result.entries.push_back(std::move(entry));
    return result.entries.back().id;
}

// Marks outlive versions of the game, so this must stay as it is.
static std::uint64_t Hash(std::string_view text, std::uint64_t hash) {
    const auto mix = [&hash](std::uint64_t chunk) {
        hash = (hash ^ chunk) * 0x9E3779B97F4A7C15;
        hash ^= hash >> 32;
    };
    hash += text.size();
    std::uint64_t chunk = 0;
    for (; text.size() >= sizeof(chunk); text.remove_prefix(sizeof(chunk))) {
        std::memcpy(&chunk, text.data(), sizeof(chunk));
        mix(chunk);
    }
    chunk = 0;
    for (const char character : text)
        chunk = chunk << 8 | static_cast<unsigned char>(character);
    mix(chunk);
    return hash;
}

// The mark under which a line counts as read. It stays while the line does, wherever in the file it moves.
std::string_view ConversationReader::MakeId(std::string_view speaker, std::string_view text) const {
    std::uint64_t hash = 0;
    for (const std::string_view part : {result.title, speaker, text})
        hash = Hash(part, hash);
    char id[] = "0x0000000000000000";
    for (char* digit = id + 17; digit > id + 1; --digit, hash >>= 4)
        *digit = "0123456789ABCDEF"[hash & 15];
    return file.Database().Keep(id);
}

ConversationReader::Beginning ConversationReader::Jump(const pugi::xml_node& element,
                                                       std::string_view label) {
    jumps.emplace_back(element.offset_debug(), label);
    return {LabelNumber(label)};
}

int ConversationReader::LabelNumber(std::string_view label) {
    const auto [found, isNew] = labelNumbers.emplace(label, -static_cast<int>(labels.size()) - 1);
    if (isNew)
        labels.emplace_back();
    return found->second;
}

void ConversationReader::SetLabel(const pugi::xml_node& element, std::string_view label,
                                  Beginning beginning) {
    Beginning& place = labels[-LabelNumber(label) - 1];
    if (!place.empty())
        file.Report(element, "the label \"" + std::string(label) + "\" stands twice in this conversation");
    place = std::move(beginning);
}

bool ConversationReader::CheckJumps() {
    std::vector<std::string_view> known;
    for (const auto& [label, number] : labelNumbers)
        if (!labels[-number - 1].empty())
            known.push_back(label);
    if (known.size() == labels.size())
        return true;
    for (const auto& [offset, label] : jumps)
        if (std::find(known.begin(), known.end(), label) == known.end())
            file.Report(offset, "<goto> finds no label \"" + std::string(label) + "\" in this conversation" +
                                    Suggestion(label, known));
    return false;
}

void ConversationReader::ResolveLabels(const pugi::xml_node& conversation) {
    if (labels.empty())
        return;
    if (!CheckJumps())
        return;
    for (DialogueEntry& entry : result.entries) {
        std::vector<int> links;
        if (!Resolve(entry.links, 0, links))
            return file.Report(conversation,
                               "<goto> leads round in a circle in \"" + std::string(result.title) + "\"");
        entry.links = file.Database().Keep(links);
    }
}

// Writes the entries that labels stand for. False when labels lead only to each other.
bool ConversationReader::Resolve(std::span<const int> beginning, std::size_t depth,
                                 std::vector<int>& links) const {
    if (depth > labels.size())
        return false;
    for (const int id : beginning) {
        if (id < 0 && !Resolve(labels[-id - 1], depth + 1, links))
            return false;
        if (id > 0 && std::find(links.begin(), links.end(), id) == links.end())
            links.push_back(id);
    }
    return true;
}
