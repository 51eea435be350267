#include "narrative/records/RecordField.h"

void PropertyBlock::Number(RecordField& field, int slots) {
    std::vector<std::string> titles;
    for (const std::string& title : field.titles)
        for (int slot = 1; slot <= slots; ++slot)
            titles.push_back(title + "_" + std::to_string(slot));
    field.titles = std::move(titles);
}
