#include "ui/adapters/SafeAreaUI.h"

#include "platform/device/SafeArea.h"
#include "platform/scene/Description.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/InputBlockerPanel.h"

static const ComponentClass<SafeAreaUI> registration;

static void SetLeftMargin(RectTransform& rect, float margin) {
    glm::vec4 margins = rect.Margins();
    margins.x = margin;
    rect.SetMargins(margins);
}

void SafeAreaUI::Describe(Description<SafeAreaUI>& description) {
    description.Fields<&SafeAreaUI::fullscreenTextureRects>();
}

void SafeAreaUI::OnFirstFrame() {
    const Canvas* canvas = Canvas::RootOf(Object());
    const float margin = canvas ? SafeArea::Get().low.x / canvas->Scale() : 0.0f;
    if (margin <= 0.0f)
        return;
    SetLeftMargin(RectTransform::Of(Object()), margin);
    for (const Ref<RectTransform>& rect : fullscreenTextureRects)
        if (rect)
            SetLeftMargin(*rect, -margin);
    for (const InputBlockerPanel* blocker : Object().GetInChildren<InputBlockerPanel>())
        SetLeftMargin(RectTransform::Of(blocker->Object()), -margin);
}
