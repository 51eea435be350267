#include "ui/hud/parts/NewspaperNotificationIcon.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"

#include <string>

static const ComponentClass<NewspaperNotificationIcon> registration;

void NewspaperNotificationIcon::Describe(Description<NewspaperNotificationIcon>& description) {
    description.Inherits<NotificationIcon>().Fields<&NewspaperNotificationIcon::countText>();
}

void NewspaperNotificationIcon::Setup(int count) {
    if (count > 0)
        countText->SetText(std::to_string(count));
    SetShowing(count > 0);
}
