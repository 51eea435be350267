#include "ui/framework/focus/FirstSelectable.h"

#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Selectable.h"

static const ComponentClass<FirstSelectable> registration;

void FirstSelectable::Describe(Description<FirstSelectable>& description) {
    using Self = FirstSelectable;
    description.Fields<&Self::priority, &Self::checkForCanvasGroup, &Self::canvasGroup, &Self::selectable>();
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
