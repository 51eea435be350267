#include "war/ui/WarMarkRow.h"

#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "war/ui/TemplateWarMark.h"

void WarMarkRow::Describe(Description<WarMarkRow>& description) {
    description.Field("templateMark", &WarMarkRow::templateMark).Field("container", &WarMarkRow::container);
}

Ref<TemplateWarMark> WarMarkRow::AddMark(const WarMark& mark, bool isPlayers) {
    TemplateWarMark& made = SContentCreator::GetInstance(*templateMark, *container, marks);
    made.Setup(mark, *this, isPlayers);
    return &made;
}

void WarMarkRow::RemoveMark(const Ref<TemplateWarMark>& mark) {
    SContentCreator::RemoveOrDestroyInstance(mark, *container, marks, true);
}
