#pragma once

#include "narrative/StoryFindings.h"
#include "narrative/TextMeaning.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

struct RecordField;
struct RecordKind;

// Fields that no record keeps, since they are read anew each time: those that read them say so here.
//   static const UnkeptFields fields("IsCountryToken", {{"MilitaryStrength_Condition_1", Means::Condition}});
class UnkeptFields {
public:
    UnkeptFields(std::string_view marker, std::vector<std::pair<std::string, TextMeaning>> fields);
};

// The fields of a kind by their titles in the story, those of lists with their numbers.
class KindFields {
public:
    static const KindFields& Of(const RecordKind& kind);

    // None for a title that nobody reads.
    const RecordField* Find(std::string_view title) const;
    // Without numbers, in order.
    const StoryFindings::Names& Titles() const { return titles; }

    // "Step_3" is a "Step".
    static std::string_view WithoutNumber(std::string_view title);
    // In a list within a list, "{0}" stands for the number of the outer item.
    static std::string TitleIn(std::string title, std::string_view item);

private:
    explicit KindFields(const RecordKind& kind);
    void Add(const RecordField& row, std::size_t items);

    friend class UnkeptFields;
    static std::vector<std::pair<std::string_view, RecordField>>& Unkept();

    std::unordered_map<std::string, const RecordField*> byTitle;
    StoryFindings::Names titles;
};
