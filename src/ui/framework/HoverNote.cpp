#include "ui/framework/HoverNote.h"

#include "platform/scene/Description.h"

static const ComponentClass<HoverNote> registration("HoverNote");

void HoverNote::Describe(Description<HoverNote>& description) { description.Field("note", &HoverNote::note); }

void HoverNote::OnCreated() { note->SetActive(false); }
void HoverNote::OnPointerEnter(const PointerEvent&) { note->SetActive(true); }
void HoverNote::OnPointerExit(const PointerEvent&) { note->SetActive(false); }
void HoverNote::OnSelect() { note->SetActive(true); }
void HoverNote::OnDeselect() { note->SetActive(false); }
