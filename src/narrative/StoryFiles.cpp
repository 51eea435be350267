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

const StoryFiles::Field* StoryFiles::Find(std::string_view field, std::string_view included) const {
    const auto found = std::ranges::find_if(fields, [&](const Field& known) {
        return known.name == field && (known.included.empty() || known.included == included);
    });
    return found == fields.end() ? nullptr : &*found;
}
