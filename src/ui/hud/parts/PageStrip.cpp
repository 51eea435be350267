#include "ui/hud/parts/PageStrip.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/focus/FocusablePanelComponent.h"

#include <algorithm>

static const ComponentClass<PageStrip> registration;

void PageStrip::Describe(Description<PageStrip>& description) {
    description.Fields<&PageStrip::animationSettings>();
}

RectTransform& PageStrip::Rect() const {
    return RectTransform::Of(Object());
}

void PageStrip::OnCreated() {
    PlacePages(page);
}

void PageStrip::PlacePages(int pageInView) {
    float place = 0.0f;
    for (SceneObject* child : Object().Children()) {
        RectTransform& rect = RectTransform::Of(*child);
        rect.SetAnchors({place, 0.0f}, {place + 1.0f, 1.0f});
        rect.SetMargins(glm::vec4(0.0f));
        place += 1.0f;
    }
    GoToAtOnce(pageInView);
}

void PageStrip::GoTo(int newPage) {
    if (newPage == page)
        return;
    for (int seen = std::min(page, newPage); seen <= std::max(page, newPage); ++seen)
        Object().Children()[seen]->SetActive(true);
    TakeInputAt(newPage);
    sliding.Stop(); // at its end it would switch off what is in view by then
    sliding = Tween::SlideX(&Rect(), -static_cast<float>(page) * Rect().Width(), animationSettings);
    sliding.Then(this, &PageStrip::LeaveOthers);
    const Ref<FocusablePanelComponent> focus = Object().GetInParents<FocusablePanelComponent>();
    if (focus && focus->IsInFocus())
        focus->OnPanelFocus(true); // at the first control of this page
}

void PageStrip::GoToAtOnce(int newPage) {
    TakeInputAt(newPage);
    sliding.Stop();
    Rect().SetAnchoredPosition({-static_cast<float>(page) * Rect().Width(), Rect().AnchoredPosition().y});
    LeaveOthers();
}

void PageStrip::TakeInputAt(int newPage) {
    page = newPage;
    int place = 0;
    for (SceneObject* child : Object().Children())
        child->Get<CanvasGroup>()->SetInteractable(place++ == page);
}

void PageStrip::LeaveOthers() {
    int place = 0;
    for (SceneObject* child : Object().Children())
        child->SetActive(place++ == page);
    if (const Ref<FocusablePanelComponent> focus = Object().GetInParents<FocusablePanelComponent>())
        focus->SetScrollingForScrollRect(); // each page has its own view
}
