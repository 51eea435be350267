#pragma once

#include "narrative/records/PanelTypes.h"
#include "platform/scene/Component.h"

// The nation's policies and the situations it is in, by subject.
class OverviewPanel : public Component {
public:
    enum class PageType { Policies = 0, Situations = 1 };

    virtual void GoToOverviewPage(OverviewCategoryType category, PageType type) = 0;
};
