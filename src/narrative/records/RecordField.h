#pragma once

#include "narrative/TextMeaning.h"
#include "platform/scene/EnumName.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// How a value is written in the fields of the story's database.
enum class FieldForm {
    Text,    // trimmed
    RawText, // as it stands
    Bool,
    WholeNumber,     // 0 when it is none
    Decimal,         // with a point or a comma; anything else makes the record unreadable
    OptionalDecimal, // an empty one is reported and counts as 0
    Vector,          // two optional decimals: X and Y
    Colour,          // "#7A1F24"; black when it is none
    Enumeration,     // the value's number
    Picture,         // a file's name; the record holds its path
    VariableValue,   // names a variable, whose whole number is taken at the load
    TextList,        // numbered fields; blank ones are skipped
    SeparatedTexts,  // one field, with semicolons
    Slots,           // numbered fields side by side, those of one number belong together
    Pairs,           // numbered fields side by side, the first filled ones belong together, then the second
};

struct RecordField;
using FieldTable = std::vector<RecordField>;

// What the numbered fields of a list of pairs hold: one list of texts for each column.
using PairColumns = std::vector<std::vector<std::string>>;

// One row of a record's table: where a value stands in the database, how it is written there and where the
// record keeps it. Reading, writing back, exports and checks all go by these rows.
struct RecordField {
    FieldForm form;
    std::string_view member;         // its name in the code
    void* (*locate)(void* owner);    // the member of a block, or of an item of a list
    std::vector<std::string> titles; // of the actor's fields: one, or one for each number

    TextMeaning meaning{};                    // of each of its texts
    std::string folder{};                     // Picture
    const EnumNameList* valueNames = nullptr; // Enumeration
    bool keepsBlanks = false;                 // a column that counts blank fields too
    bool isTrimmed = false;                   // a picture's name
    bool isRequired = false;                  // the record, or its slot, is lost without it

    // Slots and Pairs
    FieldTable columns{};
    void (*arrange)(PairColumns& columns, const std::string& actor) = nullptr; // before they are paired
    std::size_t (*count)(const void* list) = nullptr;
    void* (*append)(void* list) = nullptr;
    void* (*item)(void* list, std::size_t index) = nullptr;
};

template <auto Member>
struct MemberTraits;
template <typename OwnerType, typename ValueType, ValueType OwnerType::*Member>
struct MemberTraits<Member> {
    using Owner = OwnerType;
    using Value = ValueType;
};

// The base of a record's blocks of values. It only brings the words in which their tables are written.
struct PropertyBlock {
protected:
    template <auto Member>
    static RecordField Text(std::string title, TextMeaning meaning = Means::Words) {
        return Meaning(meaning, Single<Member, std::string>(FieldForm::Text, std::move(title)));
    }
    template <auto Member>
    static RecordField RawText(std::string title, TextMeaning meaning = Means::Words) {
        return Meaning(meaning, Single<Member, std::string>(FieldForm::RawText, std::move(title)));
    }
    template <auto Member>
    static RecordField Bool(std::string title) {
        return Single<Member, bool>(FieldForm::Bool, std::move(title));
    }
    template <auto Member>
    static RecordField WholeNumber(std::string title) {
        return Single<Member, int>(FieldForm::WholeNumber, std::move(title));
    }
    template <auto Member>
    static RecordField Decimal(std::string title) {
        return Single<Member, double>(FieldForm::Decimal, std::move(title));
    }
    template <auto Member>
    static RecordField OptionalDecimal(std::string title) {
        return Single<Member, double>(FieldForm::OptionalDecimal, std::move(title));
    }
    template <auto Member>
    static RecordField Picture(std::string title, std::string folder) {
        RecordField field = Single<Member, std::string>(FieldForm::Picture, std::move(title));
        field.folder = std::move(folder);
        return field;
    }
    // From the fields titled so with X and with Y.
    template <auto Member>
    static RecordField Vector(const std::string& title) {
        RecordField field =
            Single<Member, typename MemberTraits<Member>::Value>(FieldForm::Vector, title + "X");
        field.titles.push_back(title + "Y");
        return field;
    }
    template <auto Member>
    static RecordField Colour(std::string title) {
        using Value = typename MemberTraits<Member>::Value;
        return Meaning(Means::Colour, Single<Member, Value>(FieldForm::Colour, std::move(title)));
    }
    template <auto Member>
    static RecordField VariableValue(std::string title) {
        return Meaning(Means::Variable, Single<Member, int>(FieldForm::VariableValue, std::move(title)));
    }
    template <auto Member>
    static RecordField Enumeration(std::string title) {
        using Value = typename MemberTraits<Member>::Value;
        static_assert(std::is_same_v<std::underlying_type_t<Value>, int>);
        static constexpr EnumNameList names = EnumNamesOf<Value>();
        RecordField field = Single<Member, Value>(FieldForm::Enumeration, std::move(title));
        field.valueNames = &names;
        return field;
    }
    template <auto Member>
    static RecordField TextList(const std::string& title, int slots, TextMeaning meaning = Means::Words) {
        RecordField field =
            Meaning(meaning, Single<Member, std::vector<std::string>>(FieldForm::TextList, title));
        Number(field, slots);
        return field;
    }
    template <auto Member>
    static RecordField SeparatedTexts(std::string title) {
        return Single<Member, std::vector<std::string>>(FieldForm::SeparatedTexts, std::move(title));
    }
    template <auto Member>
    static RecordField Slots(int slots, FieldTable columns) {
        return Items<Member>(FieldForm::Slots, slots, std::move(columns));
    }
    // The first column decides how many pairs there are.
    template <auto Member>
    static RecordField Pairs(int slots, FieldTable columns,
                             decltype(RecordField::arrange) arrange = nullptr) {
        RecordField field = Items<Member>(FieldForm::Pairs, slots, std::move(columns));
        field.arrange = arrange;
        return field;
    }

    static RecordField KeepingBlanks(RecordField column) {
        column.keepsBlanks = true;
        return column;
    }
    static RecordField Trimmed(RecordField field) {
        field.isTrimmed = true;
        return field;
    }
    static RecordField Required(RecordField column) {
        column.isRequired = true;
        return column;
    }

    static RecordField Meaning(TextMeaning meaning, RecordField field) {
        field.meaning = meaning;
        return field;
    }

    template <auto Member, typename Expected>
    static RecordField Single(FieldForm form, std::string title) {
        using Traits = MemberTraits<Member>;
        static_assert(std::is_same_v<typename Traits::Value, Expected>);
        return {form,
                NameOf<Member>(),
                [](void* owner) -> void* { return &(static_cast<typename Traits::Owner*>(owner)->*Member); },
                {std::move(title)}};
    }

private:
    template <auto Member>
    static RecordField Items(FieldForm form, int slots, FieldTable columns) {
        using List = typename MemberTraits<Member>::Value;
        RecordField field = Single<Member, List>(form, "");
        field.titles.clear();
        for (RecordField& column : columns)
            Number(column, slots);
        field.columns = std::move(columns);
        field.count = [](const void* list) { return static_cast<const List*>(list)->size(); };
        field.append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); };
        field.item = [](void* list, std::size_t index) -> void* {
            return &static_cast<List*>(list)->at(index);
        };
        return field;
    }

    // "Step" stands for the fields Step_1, Step_2 and so on.
    static void Number(RecordField& field, int slots);
};
