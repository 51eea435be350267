#include "war/ui/WarPips.h"

#include "platform/scene/Description.h"
#include "util/SContentCreator.h"
#include "war/ui/TemplateWarPip.h"

static const ComponentClass<WarPips> registration;

void WarPips::Describe(Description<WarPips>& description) {
    description.Fields<&WarPips::templatePip>();
}

void WarPips::Show(int count, int filledCount) {
    SContentCreator::SetCount(static_cast<std::size_t>(count), *templatePip, Object(), pips);
    for (int i = 0; i < count; ++i)
        pips[static_cast<std::size_t>(i)]->SetFilled(i < filledCount);
}
