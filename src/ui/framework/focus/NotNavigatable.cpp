#include "ui/framework/focus/NotNavigatable.h"

#include "platform/scene/Description.h"
#include "platform/ui/Selectable.h"

static const ComponentClass<NotNavigatable> registration;

void NotNavigatable::Describe(Description<NotNavigatable>&) {}

void NotNavigatable::OnCreated() {
    if (auto* control = Object().Get<Selectable>())
        control->SetNavigation(Selectable::NavigationMode::None);
}
