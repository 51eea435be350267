#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/PanelInterfaces.h"

class CollectionItem;

// Lets the model of a thing on the map be pointed at and clicked. It stands on the model: what isn't there
// catches nothing.
class CollectionItemInputHandler : public Component,
                                   public HoverHandler,
                                   public ClickHandler,
                                   public ICountryMapPart {
public:
    static void Describe(Description<CollectionItemInputHandler>& description);

    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void ToggleHighlight(bool state);

protected:
    void OnSwitchedOff() override;

private:
    Ref<CollectionItem> collectionItem;
    Color outlineColor; // at rest
    float outlineWidth = 1.5f;
    float highlightWidth = 3.0f;
    bool isHighlighted = false;
};
