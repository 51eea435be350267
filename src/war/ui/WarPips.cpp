#include "war/ui/WarPips.h"

#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "war/ui/TemplateWarPip.h"

static const ComponentClass<WarPips> registration("WarPips");

void WarPips::Describe(Description<WarPips>& description) {
    description.Field("templatePip", &WarPips::templatePip);
}

void WarPips::Show(int count, int filledCount) {
    SContentCreator::RemoveAllInstances(Object(), pips);
    for (int i = 0; i < count; ++i)
        SContentCreator::GetInstance(*templatePip, Object(), pips).SetFilled(i < filledCount);
}
