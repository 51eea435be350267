#include "war/ui/WarMarkRow.h"

#include "platform/scene/Description.h"
#include "util/SContentCreator.h"
#include "war/ui/TemplateWarMark.h"

void WarMarkRow::Describe(Description<WarMarkRow>& description) {
    description.Fields<&WarMarkRow::templateMark, &WarMarkRow::container>();
}

void WarMarkRow::ShowMarks(const std::vector<WarMark>& shown, bool isPlayers) {
    SContentCreator::SetCount(shown.size(), *templateMark, *container, marks);
    for (std::size_t i = 0; i < shown.size(); ++i)
        marks[i]->Setup(shown[i], *this, isPlayers);
}

void WarMarkRow::Explain(std::size_t mark) const {
    if (mark < marks.size())
        marks[mark]->ShowForAWhile();
}
