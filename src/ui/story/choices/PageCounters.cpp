#include "ui/story/choices/PageCounters.h"

#include "platform/scene/Description.h"
#include "platform/ui/Graphic.h"
#include "util/SContentCreator.h"

static const ComponentClass<PageCounters> registration;

void PageCounters::Describe(Description<PageCounters>& description) {
    description.Fields<&PageCounters::templatePageCounter>();
}

void PageCounters::Setup(int count) {
    SContentCreator::RemoveAllInstances(Object(), instantiatedPageCounters);
    for (int i = 0; i < count; ++i)
        SContentCreator::GetInstance(*templatePageCounter, Object(), instantiatedPageCounters);
    Fill(0);
}

void PageCounters::Fill(int count) {
    for (const Ref<Graphic>& counter : instantiatedPageCounters)
        counter->Object().Children().front()->SetActive(count-- > 0);
}
