#include "ui/framework/focus/ScrollRectElementSnapHelper.h"

#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>

void ScrollRectElementSnapHelper::SnapToSelectedElementCentered(ScrollView& scrollView,
                                                                const RectTransform& target) {
    const RectTransform* content = scrollView.Content();
    if (!content)
        return;
    const RectTransform& view = scrollView.Viewport();
    const float hidden = content->Height() - view.Height();
    if (hidden <= 0.0f)
        return;
    const float distance = view.FromSpaceOf(target, target.Area().Center()).y - view.Area().Center().y;
    scrollView.StopMovement();
    scrollView.SetVerticalPosition(std::clamp(scrollView.VerticalPosition() + distance / hidden, 0.0f, 1.0f));
}
