#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"

class ScrollView;

// Paper around a scroll view: the wheel moves it also from there.
class ScrollArea : public Component, public ScrollHandler {
public:
    static void Describe(Description<ScrollArea>& description);

    void OnScroll(const PointerEvent& event) override;

private:
    Ref<ScrollView> view;
};
