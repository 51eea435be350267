#include "map/things/CollectionItemInputHandler.h"

#include "core/GameManager.h"
#include "map/MapClick.h"
#include "map/things/CollectionItem.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/collections/CollectionItemManager.h"
#include "util/Managers.h"

static const ComponentClass<CollectionItemInputHandler> registration;

void CollectionItemInputHandler::Describe(Description<CollectionItemInputHandler>& description) {
    using Self = CollectionItemInputHandler;
    description
        .Fields<&Self::collectionItem, &Self::outlineColor, &Self::outlineWidth, &Self::highlightWidth>();
}

void CollectionItemInputHandler::OnPointerClick(const PointerEvent& event) {
    if (!MapClick::IsMeantFor(*this, event))
        return;
    collectionItem->OnCollectionItemClick();
    ToggleHighlight(false);
}

void CollectionItemInputHandler::OnPointerEnter(const PointerEvent&) {
    if (!GameManager::IsCurrentInputTouch() && !Panels::Instance()->IsCovered(*this))
        ToggleHighlight(true);
}

void CollectionItemInputHandler::OnPointerExit(const PointerEvent&) {
    ToggleHighlight(false);
}

void CollectionItemInputHandler::OnSwitchedOff() {
    ToggleHighlight(false);
}

void CollectionItemInputHandler::ToggleHighlight(bool state) {
    if (state == isHighlighted)
        return;
    isHighlighted = state;
    const Ref<CollectionItemManager> items = Managers::Instance()->CollectionItemManager();
    const Color& color = state && items
                             ? items->GetCollectionItemOutlineColor(collectionItem->GetCollectionItemType())
                             : outlineColor;
    for (MeshRenderer* part : Object().GetInChildren<MeshRenderer>()) {
        if (part->GetMaterial().Number("outlineWidth") <= 0.0f) // printed on another one
            continue;
        part->GetMaterial().SetColor("outlineColor", color);
        part->GetMaterial().SetNumber("outlineWidth", state ? highlightWidth : outlineWidth);
    }
}
