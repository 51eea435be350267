#include "platform/dialogue/ConversationReader.h"

#include "platform/dialogue/StoryFile.h"
#include "platform/dialogue/StoryMarkup.h"

#include <algorithm>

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

static Marks ReadMarks(StoryFile& file, const StoryElement& element, unsigned allowed) {
    Marks marks;
    for (const auto& [name, text] : element.attributes) {
        const auto found =
            std::find_if(std::begin(markNames), std::end(markNames),
                         [&](const MarkName& known) { return (known.mark & allowed) && known.name == name; });
        if (found == std::end(markNames))
            file.Report(element, "<" + std::string(element.name) + "> has no \"" + std::string(name) + "\"");
        else
            marks.*(found->member) = text;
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

DialogueConversation ConversationReader::Read(const StoryElement& conversation) {
    for (const auto& [name, text] : conversation.attributes) {
        if (name == "title")
            result.title = text;
        else if (name == "player")
            player = text;
        else
            file.Report(conversation, "<conversation> has no \"" + std::string(name) + "\"");
    }
    if (result.title.empty())
        file.Report(conversation, "a conversation needs a title");

    result.entries.reserve(usualEntryCount);
    // The game learns by this function that the conversation came to its planned end.
    end = BeginWith(AddInstruction("End();", {}));
    Add(ReadList(conversation, end));
    if (CheckJumps())
        NumberEntries(conversation);
    return std::move(result);
}

ConversationReader::Beginning ConversationReader::ReadList(const StoryElement& parent, Beginning after) {
    Beginning beginning = after;
    for (const StoryElement* element = parent.Last(); element; element = element->Previous()) {
        if (element->name.empty())
            file.Report(*element, "a text must stand in a line: <Speaker>text</Speaker>");
        else if (element->name != "else")
            beginning = ReadElement(*element, beginning);
        else if (!element->Previous() || element->Previous()->name != "if")
            file.Report(*element, "<else> must follow an </if>");
    }
    return beginning;
}

ConversationReader::Beginning ConversationReader::ReadElement(const StoryElement& element, Beginning after) {
    const std::string_view name = element.name;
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
        beginning = BeginWith(AddInstruction(file.ReadText(element), after));
    else if (name == "menu")
        beginning = ReadChoices(element, after);
    else if (name == "end")
        beginning = end;
    else if (name == "goto")
        beginning = Jump(element, marks.label);
    else
        beginning = BeginWith(AddLine(element, marks, name == "line" ? marks.speaker : name, after));

    if (!marks.condition.empty())
        beginning = Under(marks.condition, beginning, after);
    if (!marks.label.empty() && name != "goto")
        SetLabel(element, marks.label, beginning);
    return beginning;
}

int ConversationReader::AddLine(const StoryElement& element, const Marks& marks, std::string_view speaker,
                                Beginning after) {
    const bool isChoice = element.name == "choice";
    DialogueEntry& entry = Add(after);
    entry.text = isChoice ? marks.spokenText : file.ReadText(element);
    entry.menuText = marks.menuText;
    entry.mark = marks.id;
    entry.speaker = speaker;
    entry.script = marks.instruction;
    if (isChoice)
        entry.condition = marks.condition;
    AddMention(mentions, speaker, {&file, element.name.data(), isChoice});
    return entry.id;
}

int ConversationReader::AddInstruction(std::string_view instruction, Beginning after) {
    DialogueEntry& entry = Add(after);
    entry.script = instruction;
    return entry.id;
}

ConversationReader::Beginning ConversationReader::Under(std::string_view condition, Beginning part,
                                                        Beginning otherwise) {
    DialogueEntry& entry = Add(part);
    entry.condition = condition;
    return BeginWith(entry.id, otherwise);
}

ConversationReader::Beginning ConversationReader::BeginWith(int entry, Beginning otherwise) {
    links.assign(1, entry);
    links.insert(links.end(), otherwise.begin(), otherwise.end());
    return file.Database().Keep(links);
}

ConversationReader::Beginning ConversationReader::ReadBranches(const StoryElement& element, Beginning after) {
    const Marks marks = ReadMarks(file, element, Test | Label);
    if (marks.test.empty())
        file.Report(element, "<if> needs a test=\"Condition\"");
    const StoryElement* const next = element.Next();
    const Beginning otherwise = next && next->name == "else" ? ReadList(*next, after) : after;
    const Beginning beginning = Under(marks.test, ReadList(element, after), otherwise);
    if (!marks.label.empty())
        SetLabel(element, marks.label, beginning);
    return beginning;
}

ConversationReader::Beginning ConversationReader::ReadChoices(const StoryElement& parent, Beginning after) {
    std::vector<int> choices;
    for (const StoryElement* element = parent.Last(); element; element = element->Previous()) {
        if (element->name == "group") {
            DialogueEntry& group = Add(ReadChoices(*element, after));
            group.isGroup = true;
            group.condition = ReadMarks(file, *element, If).condition;
            choices.push_back(group.id);
        } else if (element->name == "choice") {
            choices.push_back(ReadChoice(*element, after));
        } else if (element->name.empty()) {
            file.Report(*element, "a text must stand in a line, before the <menu> or in a <choice>");
        } else {
            file.Report(*element, "expected <choice> or <group>, found <" + std::string(element->name) + ">");
        }
    }
    if (choices.empty())
        file.Report(parent, "<" + std::string(parent.name) + "> has no <choice>");
    std::reverse(choices.begin(), choices.end());
    return file.Database().Keep(choices);
}

int ConversationReader::ReadChoice(const StoryElement& element, Beginning after) {
    const Marks marks = ReadMarks(file, element, If | Do | Menu | Label | Id | By | Say);
    const std::string_view speaker = marks.speaker.empty() ? player : marks.speaker;
    if (speaker.empty())
        file.Report(element, "who speaks? Name the player=\"…\" on <conversation> or <story>");
    if (marks.spokenText.empty() && marks.menuText.empty())
        file.Report(element, "<choice> needs a say=\"…\"");
    const int id = AddLine(element, marks, speaker, ReadList(element, after));
    if (!marks.label.empty())
        SetLabel(element, marks.label, BeginWith(id));
    return id;
}

// Ids count from the last entry while reading; they are turned round at the end.
DialogueEntry& ConversationReader::Add(Beginning after) {
    DialogueEntry& entry = result.entries.emplace_back();
    entry.id = static_cast<int>(result.entries.size());
    entry.links = after;
    return entry;
}

ConversationReader::Beginning ConversationReader::Jump(const StoryElement& element, std::string_view label) {
    jumps.emplace_back(&element, label);
    return BeginWith(LabelNumber(label));
}

int ConversationReader::LabelNumber(std::string_view label) {
    const auto [found, isNew] = labelNumbers.emplace(label, -static_cast<int>(labels.size()) - 1);
    if (isNew)
        labels.emplace_back();
    return found->second;
}

void ConversationReader::SetLabel(const StoryElement& element, std::string_view label, Beginning beginning) {
    Beginning& place = labels[-LabelNumber(label) - 1];
    if (!place.empty())
        file.Report(element, "the label \"" + std::string(label) + "\" stands twice in this conversation");
    place = beginning;
}

bool ConversationReader::CheckJumps() {
    std::vector<std::string_view> known;
    for (const auto& [label, number] : labelNumbers)
        if (!labels[-number - 1].empty())
            known.push_back(label);
    if (known.size() == labels.size())
        return true;
    for (const auto& [element, label] : jumps)
        if (std::find(known.begin(), known.end(), label) == known.end())
            file.Report(*element, "<goto> finds no label \"" + std::string(label) +
                                      "\" in this conversation" + Suggestion(label, known));
    return false;
}

// Puts the entries in the order of the file, and what labels stand for into their links.
void ConversationReader::NumberEntries(const StoryElement& conversation) {
    const int last = static_cast<int>(result.entries.size());
    for (DialogueEntry& entry : result.entries) {
        links.clear();
        if (!Resolve(entry.links, 0))
            return file.Report(conversation,
                               "<goto> leads round in a circle in \"" + std::string(result.title) + "\"");
        for (int& link : links)
            link = last - link;
        entry.links = file.Database().Keep(links);
        entry.id = last - entry.id;
    }
    std::reverse(result.entries.begin(), result.entries.end());
    result.entries.front().id = 0;
}

// Gathers the entries of a beginning. False when labels lead only to each other.
bool ConversationReader::Resolve(Beginning beginning, std::size_t depth) {
    if (depth > labels.size())
        return false;
    for (const int id : beginning) {
        if (id < 0 && !Resolve(labels[-id - 1], depth + 1))
            return false;
        if (id > 0 && std::find(links.begin(), links.end(), id) == links.end())
            links.push_back(id);
    }
    return true;
}
