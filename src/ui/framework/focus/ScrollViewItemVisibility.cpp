#include "ui/framework/focus/ScrollViewItemVisibility.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/panels/PanelInterfaces.h"

static const ComponentClass<ScrollViewItemVisibility> registration;

void ScrollViewItemVisibility::Describe(Description<ScrollViewItemVisibility>& description) {
    description.Operations<&ScrollViewItemVisibility::RefreshVisibility>();
}

void ScrollViewItemVisibility::OnCreated() {
    scrollRect = Object().Get<ScrollView>();
    CollectItems();
}

void ScrollViewItemVisibility::OnSwitchedOn() {
    scrollRect->onValueChanged.Add(this, &ScrollViewItemVisibility::UpdateItemVisibility);
    UpdateItemVisibility();
}

void ScrollViewItemVisibility::OnSwitchedOff() {
    scrollRect->onValueChanged.Remove(this, &ScrollViewItemVisibility::UpdateItemVisibility);
}

void ScrollViewItemVisibility::OnLateFrame() {
    const RectTransform* content = scrollRect->Content();
    if (!content || content->Size() == lastContentSize)
        return;
    lastContentSize = content->Size();
    RefreshVisibility();
}

void ScrollViewItemVisibility::RefreshVisibility() {
    CollectItems();
    UpdateItemVisibility();
}

void ScrollViewItemVisibility::CollectItems() {
    visibilityItems.clear();
    const RectTransform* content = scrollRect->Content();
    if (!content)
        return;
    for (ITemplateComponent* row : content->Object().GetInChildren<ITemplateComponent>()) {
        const Ref<Component> component = dynamic_cast<Component*>(row);
        SceneObject& object = component->Object();
        CanvasGroup* group = object.Get<CanvasGroup>();
        visibilityItems.push_back({RefCast<ITemplateComponent>(component), &RectTransform::Of(object),
                                   group ? group : &object.Add<CanvasGroup>()});
    }
}

void ScrollViewItemVisibility::UpdateItemVisibility() {
    const Rectangle view = scrollRect->Viewport().WorldArea();
    for (const VisibilityItem& item : std::vector(visibilityItems)) {
        if (!item.rect || !item.canvasGroup || !item.rect->Object().IsActiveInTree())
            continue;
        const Rectangle row = item.rect->WorldArea();
        const bool isVisible = row.high.x > view.low.x && row.low.x < view.high.x &&
                               row.high.y > view.low.y && row.low.y < view.high.y;
        if (isVisible && item.canvasGroup->Opacity() < 1.0f)
            item.templateComponent->ReSetup();
        item.canvasGroup->SetOpacity(isVisible ? 1.0f : 0.0f);
        item.canvasGroup->SetBlocksRaycasts(isVisible);
    }
}
