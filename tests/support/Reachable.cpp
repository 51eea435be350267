#include "support/Reachable.h"

#include "platform/dialogue/ResponseButton.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selectable.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/story/BillPanel.h"
#include "ui/story/TemplateDecisionOptionButton.h"
#include "war/ui/TemplateWarMark.h"

bool Reachable::IsAnswer(const Selectable& control) {
    return control.Object().Get<ResponseButton>() || control.Object().Get<TemplateDecisionOptionButton>() ||
           control.Object().GetInParents<BillPanel>() || control.Object().GetInParents<ConfirmationPanel>();
}

// What keeps a press there from that object, or nothing.
static std::string ObstacleAt(const ScreenReader::Place& place) {
    const SceneObject* hit = Pointer::InterfaceAt(place.Middle());
    const bool isInterface = dynamic_cast<RectTransform*>(&place.object->Transform()) != nullptr;
    if (!hit || (!isInterface && hit->GetInParents<TemplateWarMark>()))
        return isInterface ? "nothing catches a click" : "";
    if (!hit->IsBelow(*place.object) && !place.object->IsBelow(*hit))
        return "there lies " + hit->Path();
    const Selectable* wanted = place.object->GetInParents<Selectable>();
    const Selectable* control = hit->GetInParents<Selectable>();
    if (wanted && control != wanted)
        return "it doesn't catch clicks";
    if (control && Reachable::IsAnswer(*control) && !IsWhollyVisible(control->Object()))
        return "it is still appearing";
    return control && !control->CanInteract() ? "it is switched off" : "";
}

std::optional<ScreenReader::Place> Reachable::Find(const std::string& name) {
    for (const ScreenReader::Place& place : ScreenReader::Find(name))
        if (ObstacleAt(place).empty())
            return place;
    return std::nullopt;
}

bool Reachable::IsFurtherDown(const std::string& name) {
    const std::vector<ScreenReader::Place> places = ScreenReader::Find(name);
    if (places.empty())
        return true;
    const SceneObject* hit = Pointer::InterfaceAt(places.front().Middle());
    return hit && ScreenReader::LeadsOn(*hit) && !hit->IsBelow(*places.front().object);
}

std::string Reachable::WhyNot(const std::string& name) {
    const std::vector<ScreenReader::Place> places = ScreenReader::Find(name);
    if (places.empty())
        return "to find \"" + name + "\"";
    return "to reach \"" + name + "\", but " + ObstacleAt(places.front());
}
