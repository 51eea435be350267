#include "ui/hud/RightPanelSubCategoryToggle.h"

#include "platform/scene/Description.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/NotificationIcon.h"

static const ComponentClass<RightPanelSubCategoryToggle> registration;

void RightPanelSubCategoryToggle::Describe(Description<RightPanelSubCategoryToggle>& description) {
    description
        .Fields<&RightPanelSubCategoryToggle::toggle, &RightPanelSubCategoryToggle::notificationIcon>();
}

void RightPanelSubCategoryToggle::SetNotificationState(bool state) {
    notificationIcon->SetShowing(state);
}
