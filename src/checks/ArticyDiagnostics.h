#pragma once

#include "checks/StoryNouns.h"
#include "platform/scene/Ref.h"

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class DialogueDatabase;
struct DialogueActor;
struct DialogueConversation;
struct DialogueEntry;
struct DialogueField;
struct RecordField;

// The report on a story for its authors, section by section, with a summary of counts. It needs the records
// that are loaded, and changes nothing.
class ArticyDiagnostics {
public:
    struct FormattingError {
        std::string incorrectPart; // the statement
        std::string issue;
    };

    explicit ArticyDiagnostics(const DialogueDatabase& story);

    // Into the day's diagnostics file, and given back.
    static std::string RunDiagnostics(const DialogueDatabase& story);

    std::string Report();

    // Assignments and increments without a blank on each side of their sign.
    static std::vector<FormattingError> CheckTextForFormattingErrors(std::string_view text);

private:
    struct BrokenLink {
        std::string articyId;
        std::string entryTitle;
        bool isCondition;
    };
    struct IncorrectParameter {
        std::string articyId;
        std::string parameter;
        std::string field;
        std::string text;
    };
    struct IncorrectVariableFormatting {
        std::string articyId;
        std::string fieldName;
        FormattingError error;
    };
    // In the order in which the names came up.
    template <typename Finding>
    using Groups = std::vector<std::pair<std::string, std::vector<Finding>>>;

    void ProcessIntro();
    void ProcessBrokenLinks();
    void ProcessDuplicateNamesInDatabase();
    void ProcessIncorrectVariableFormatting();
    void ProcessUnassignedStoryFragments();
    void ProcessIncorrectParameters();
    void ProcessSummary();

    static std::vector<BrokenLink> FindBrokenLinks(const DialogueConversation& conversation);
    static bool IsBrokenCondition(const DialogueConversation& conversation, const DialogueEntry& entry);
    const RecordField* RowOf(const DialogueActor& actor, const DialogueField& field) const;
    bool IsScript(const DialogueActor& actor, const DialogueField& field) const;
    std::set<std::string> NamedRecords() const;
    template <typename Record>
    void ListUnassigned(const std::string& category, const std::vector<Ref<Record>>& records,
                        const std::set<std::string>& named);

    // How many were found.
    int AddParameters(const std::string& group, const std::string& articyId, const std::string& field,
                      std::string_view text);
    int AddFormatting(const std::string& group, const std::string& articyId, const std::string& field,
                      std::string_view text);

    void Line(const std::string& text = "");
    void Header(std::string_view title, std::size_t before, std::size_t after);

    const DialogueDatabase& story;
    StoryFindings written;
    StoryNouns nouns;
    std::string log;
    std::map<std::string, int> stats;
    Groups<IncorrectParameter> parameters;
    Groups<IncorrectVariableFormatting> formatting;
};
