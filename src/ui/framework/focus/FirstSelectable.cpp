#include "ui/framework/focus/FirstSelectable.h"

#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Selectable.h"

static const ComponentClass<FirstSelectable> registration("FirstSelectable");

void FirstSelectable::Describe(Description<FirstSelectable>& description) {
    description.Field("priority", &FirstSelectable::priority)
        .Field("checkForCanvasGroup", &FirstSelectable::checkForCanvasGroup)
        .Field("canvasGroup", &FirstSelectable::canvasGroup)
        .Field("selectable", &FirstSelectable::selectable);
}

Ref<Selectable> FirstSelectable::GetSelectable() const {
    if (selectable)
        return selectable;
    Selectable* beside = Object().Get<Selectable>();
    if (!beside)
        Console::Error("Cant find selectable on object with name: " + Object().Name());
    return beside;
}

int FirstSelectable::GetSiblingIndex() const {
    return Object().SiblingIndex();
}

bool FirstSelectable::IsCandidate() const {
    if (!Object().IsActiveInTree())
        return false;
    const Ref<Selectable> control = GetSelectable();
    return control && control->CanInteract() &&
           (!checkForCanvasGroup || !canvasGroup || canvasGroup->IsInteractable());
}
