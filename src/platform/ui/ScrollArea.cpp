#include "platform/ui/ScrollArea.h"

#include "platform/scene/Description.h"
#include "platform/ui/ScrollView.h"

static const ComponentClass<ScrollArea> registration;

void ScrollArea::Describe(Description<ScrollArea>& description) {
    description.Fields<&ScrollArea::view>();
}

void ScrollArea::OnScroll(const PointerEvent& event) {
    view->OnScroll(event);
}
