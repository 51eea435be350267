#include "ui/framework/focus/SelectHandler.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/focus/ScrollRectElementSnapHelper.h"
#include "util/Log.h"

static const ComponentClass<SelectHandler> registration;

void SelectHandler::Describe(Description<SelectHandler>& description) {
    using Self = SelectHandler;
    description
        .Fields<&Self::selected, &Self::backgrounds, &Self::icons, &Self::backgroundMaxScale,
                &Self::iconMaxScale, &Self::easeMode, &Self::containerRectTransform, &Self::scrollRect>()
        .Events<&Self::onSelectChanged>();
}

void SelectHandler::OnSwitchedOn() {
    if (selected)
        selected->SetActive(false);
}

void SelectHandler::OnSwitchedOff() {
    if (selected)
        selected->SetActive(false);
}

void SelectHandler::SetSelectedImageState(bool state) {
    if (Graphic* image = selected ? selected->Get<Graphic>() : nullptr)
        image->SetEnabled(state);
}

bool SelectHandler::Mark(bool isOn) {
    if (!selected) {
        Log::Info("No Selected rectTransform assigned to button.");
        return false;
    }
    selected->SetActive(isOn);
    Scale(backgrounds, isOn ? backgroundMaxScale : 1.0f);
    Scale(icons, isOn ? iconMaxScale : 1.0f);
    return true;
}

void SelectHandler::Scale(const std::vector<Ref<RectTransform>>& parts, float scale) const {
    for (const Ref<RectTransform>& part : parts)
        if (part)
            Tween::Scale(part, glm::vec3(scale), {0.2f, 0.0f, easeMode});
}

void SelectHandler::Raise() {
    if (containerRectTransform)
        containerRectTransform->Object().SetSiblingIndex(-1);
}

void SelectHandler::OnSelect() {
    if (!Mark(true))
        return;
    onSelectChanged.Raise(true);
    if (scrollRect && GameManager::IsCurrentInputGamepad())
        ScrollToThis();
    Raise();
}

void SelectHandler::OnDeselect() {
    if (Mark(false))
        onSelectChanged.Raise(false);
}

void SelectHandler::OnPointerEnter(const PointerEvent&) {
    if (Mark(true))
        Raise();
}

void SelectHandler::OnPointerExit(const PointerEvent&) {
    Mark(false);
}

// A list that was just filled has its rows in place one frame later.
Sequence SelectHandler::ScrollToThis() {
    co_await NextFrame();
    if (scrollRect)
        ScrollRectElementSnapHelper::SnapToSelectedElementCentered(*scrollRect, RectTransform::Of(Object()));
}
