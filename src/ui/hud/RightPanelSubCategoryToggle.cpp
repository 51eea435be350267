#include "ui/hud/RightPanelSubCategoryToggle.h"

#include "platform/scene/Description.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/NotificationIcon.h"

static const ComponentClass<RightPanelSubCategoryToggle> registration("RightPanelSubCategoryToggle");

void RightPanelSubCategoryToggle::Describe(Description<RightPanelSubCategoryToggle>& description) {
    description.Field("toggle", &RightPanelSubCategoryToggle::toggle)
        .Field("notificationIcon", &RightPanelSubCategoryToggle::notificationIcon);
}

void RightPanelSubCategoryToggle::SetNotificationState(bool state) {
    notificationIcon->SetShowing(state);
}
