#pragma once

#include "platform/scene/Component.h"

#include <functional>

class PagedDecisionPanelData;

// A decision of several pages.
class PagedDecisionPanel : public Component {
public:
    virtual void Setup(const Ref<PagedDecisionPanelData>& pagedDecisionPanelData,
                       std::function<void()> onFinish) = 0;
};
