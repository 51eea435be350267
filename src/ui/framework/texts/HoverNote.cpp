#include "ui/framework/texts/HoverNote.h"

#include "platform/scene/Description.h"
#include "platform/ui/Pointer.h"

static const ComponentClass<HoverNote> registration("HoverNote");

namespace {

constexpr double secondsAfterTap = 4.0;

Ref<HoverNote> lastShown;

} // namespace

void HoverNote::Describe(Description<HoverNote>& description) {
    description.Field("note", &HoverNote::note);
}

void HoverNote::OnCreated() {
    note->SetActive(false);
}

// A finger that drags the map or a list asks nothing of what it comes across.
void HoverNote::OnPointerEnter(const PointerEvent& event) {
    if (!event.isTouch || !Pointer::IsDrag(event.pressPosition, event.position))
        Show();
}

void HoverNote::OnPointerExit(const PointerEvent& event) {
    if (event.isTouch)
        staying = HideLater();
    else if (!staying.IsRunning()) // it was asked for, and the map may move away under the pointer
        Hide();
}

void HoverNote::OnSelect() {
    Show();
}

void HoverNote::OnDeselect() {
    Hide();
}

void HoverNote::HideShown() {
    if (lastShown)
        lastShown->Hide();
}

void HoverNote::ShowForAWhile() {
    Show();
    staying = HideLater();
}

void HoverNote::Show() {
    HideShown();
    lastShown = this;
    SetShown(true);
}

void HoverNote::Hide() {
    staying.Stop();
    SetShown(false);
}

void HoverNote::SetShown(bool isShown) {
    note->SetActive(isShown);
    OnShown(isShown);
}

Sequence HoverNote::HideLater() {
    co_await Seconds(secondsAfterTap);
    SetShown(false);
}
