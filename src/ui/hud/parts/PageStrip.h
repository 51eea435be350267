#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/tween/Tween.h"

class RectTransform;

// Pages side by side, each as large as the strip, one of them in view: the strip slides to the others.
//
// The pages are the objects below it, each with a CanvasGroup; a Mask above it hides those beside it. Only
// the page in view takes input, and once the strip has come to rest the others are switched off: neither the
// gamepad nor the list of links finds anything there.
class PageStrip : public Component {
public:
    static void Describe(Description<PageStrip>& description);

    int Page() const { return page; }
    void GoTo(int newPage);
    // For pages that were made or exchanged since.
    void PlacePages(int pageInView);
    // While nobody sees it.
    void GoToAtOnce(int newPage);

protected:
    void OnCreated() override;

private:
    RectTransform& Rect() const;
    void TakeInputAt(int newPage);
    void LeaveOthers();

    AnimationSettings animationSettings;
    int page = 0;
    Tween sliding;
};
