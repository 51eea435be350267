#pragma once

#include "ui/framework/looks/NotificationIcon.h"

class Text;

// A badge that says how many wait. It isn't there for none.
class NewspaperNotificationIcon : public NotificationIcon {
public:
    static void Describe(Description<NewspaperNotificationIcon>& description);

    void Setup(int count);

private:
    Ref<Text> countText;
};
