#include "narrative/records/KindFields.h"

#include "narrative/records/NarrativeRecord.h"
#include "platform/scene/Texts.h"

#include <algorithm>

std::vector<std::pair<std::string_view, RecordField>>& KindFields::Unkept() {
    static std::vector<std::pair<std::string_view, RecordField>> fields;
    return fields;
}

UnkeptFields::UnkeptFields(std::string_view marker, std::vector<std::pair<std::string, TextMeaning>> fields) {
    for (auto& [title, meaning] : fields)
        KindFields::Unkept().push_back({marker, {FieldForm::Text, "", nullptr, {std::move(title)}, meaning}});
}

const KindFields& KindFields::Of(const RecordKind& kind) {
    static std::unordered_map<const RecordKind*, KindFields> known;
    const auto found = known.find(&kind);
    return found != known.end() ? found->second : known.emplace(&kind, KindFields(kind)).first->second;
}

KindFields::KindFields(const RecordKind& kind) {
    for (const RecordBlock& block : kind.blocks)
        for (const RecordField& row : *block.fields)
            Add(row, 1);
    for (const auto& [marker, row] : Unkept())
        if (marker == kind.marker)
            Add(row, 1);
    std::sort(titles.begin(), titles.end());
    titles.erase(std::unique(titles.begin(), titles.end()), titles.end());
}

void KindFields::Add(const RecordField& row, std::size_t items) {
    for (const std::string& title : row.titles) {
        titles.push_back(WithoutNumber(title));
        for (std::size_t item = 1; item <= items; ++item)
            byTitle.emplace(TitleIn(title, std::to_string(item)), &row);
    }
    for (const RecordField& column : row.columns)
        Add(column, std::max(items, row.columns.front().titles.size()));
}

const RecordField* KindFields::Find(std::string_view title) const {
    const auto row = byTitle.find(std::string(title));
    return row == byTitle.end() ? nullptr : row->second;
}

std::string_view KindFields::WithoutNumber(std::string_view title) {
    const std::size_t end = title.find_last_not_of("0123456789");
    const bool isNumbered = end != std::string_view::npos && end + 1 < title.size() && title[end] == '_';
    return isNumbered ? title.substr(0, end) : title;
}

std::string KindFields::TitleIn(std::string title, std::string_view item) {
    ReplaceAll(title, "{0}", item);
    return title;
}
