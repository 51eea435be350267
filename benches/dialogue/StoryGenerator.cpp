#include "dialogue/StoryGenerator.h"

#include <filesystem>
#include <fstream>
#include <random>

static constexpr int actorCount = 6'000;
static constexpr int shortFieldCount = 25; // beside the marker, three slots and a long text
static constexpr int variableCount = 8'000;
static constexpr int conversationCount = 1'000;
static constexpr int linesInConversation = 16;

static std::mt19937 dice; // NOLINT: the same story every time

static std::string Prose(int words) {
    static const char* const vocabulary[] = {"the",      "minister", "of",     "a",    "winter",    "never",
                                             "treasury", "and",      "asked",  "for",  "railways",  "paper",
                                             "quietly",  "border",   "cannot", "will", "president", "it"};
    std::string prose = "So";
    for (int i = 1; i < words; ++i)
        prose += std::string(" ") + vocabulary[dice() % std::size(vocabulary)];
    return prose + '.';
}

static std::string Variable() {
    return "Set" + std::to_string(dice() % 40) + ".Count" + std::to_string(dice() % 200);
}

static void WriteVariables(const std::string& path) {
    std::ofstream file(path);
    file << "<story>\n";
    for (int i = 0; i < variableCount; ++i) {
        if (i % 200 == 0)
            file << (i ? "    </variables>\n" : "") << "    <variables set=\"Set" << i / 200 << "\">\n";
        file << "        <number name=\"Count" << i % 200 << "\" value=\"" << i % 7 << "\"/>\n";
    }
    file << "    </variables>\n</story>\n";
}

static void WriteActors(const std::string& path, int first, int last) {
    static const char* const kinds[] = {"CodexEntry", "News", "Report", "Decision", "Character", "Policy"};
    std::ofstream file(path);
    file << "<story>\n";
    for (int i = first; i < last; ++i) {
        const char* const kind = kinds[i % std::size(kinds)];
        file << "    <" << kind << " name=\"Actor" << i << "\"";
        for (int field = 0; field < shortFieldCount; ++field) {
            file << " ShortField" << field << "=\"";
            if (field % 5 == 0)
                file << Variable() << " > " << dice() % 9;
            else if (field % 5 == 1)
                file << Prose(6);
            else
                file << (field % 2 ? "True" : "12");
            file << '"';
        }
        file << ">\n        <Description>" << Prose(40) << "</Description>\n";
        for (int slot = 0; slot < 3; ++slot)
            file << "        <slot Step=\"Actor" << dice() % actorCount << "\"/>\n";
        file << "    </" << kind << ">\n";
    }
    file << "</story>\n";
}

// 25 entries each: 16 lines, 4 choices with a line of their own, and the end.
static void WriteConversations(const std::string& path, int first, int last) {
    std::ofstream file(path);
    file << "<story player=\"President\">\n";
    if (first == 0)
        file << "    <actor name=\"President\" IsPlayer=\"True\"/>\n";
    for (int i = first; i < last; ++i) {
        file << "    <conversation title=\"Conversation" << i << "\">\n";
        for (int line = 0; line < linesInConversation; ++line) {
            const std::string speaker = "Actor" + std::to_string(dice() % 60);
            file << "        <" << speaker;
            if (line % 4 == 1)
                file << " do=\"" << Variable() << " += 1; " << Variable() << " = 3\"";
            file << '>' << Prose(18) << "</" << speaker << ">\n";
        }
        file << "        <menu>\n";
        for (int choice = 0; choice < 4; ++choice)
            file << "            <choice say=\"" << Prose(8) << "\" if=\"" << Variable() << " > 2 && "
                 << Variable() << " != 1\"><Actor1>" << Prose(12) << "</Actor1></choice>\n";
        file << "        </menu>\n    </conversation>\n";
    }
    file << "</story>\n";
}

void StoryGenerator::Write(const std::string& folder) {
    dice.seed(1);
    std::filesystem::create_directories(folder);
    WriteVariables(folder + "/variables.xml");
    for (int part = 0; part < 10; ++part) {
        const std::string number = std::to_string(part);
        WriteActors(folder + "/actors" + number + ".xml", part * actorCount / 10,
                    (part + 1) * actorCount / 10);
        WriteConversations(folder + "/conversations" + number + ".xml", part * conversationCount / 10,
                           (part + 1) * conversationCount / 10);
    }
}
