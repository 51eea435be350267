#include "narrative/StoryFiles.h"

#include <algorithm>
#include <utility>

static std::vector<const StoryFiles*>& Kinds() {
    static std::vector<const StoryFiles*> kinds;
    return kinds;
}

StoryFiles::StoryFiles(std::string_view folder, Reader read, std::vector<Field> fields)
    : folder(folder), read(read), fields(std::move(fields)) {
    Kinds().push_back(this);
}

const std::vector<const StoryFiles*>& StoryFiles::All() {
    return Kinds();
}

TextMeaning StoryFiles::MeaningOf(std::string_view field) const {
    const auto found = std::ranges::find(fields, field, &Field::name);
    return found == fields.end() ? Means::Words : found->meaning;
}
