#pragma once

#include "platform/scene/Component.h"

#include <string>

// Reminds a player who has stopped playing, on phones: after three days, a week and a month.
class PushNotificationManager : public Component {
public:
    static void Describe(Description<PushNotificationManager>& description);

    void Initialize();
    // Plans the reminders anew from now on.
    void ResetNotifications();
    void OnFocusChanged(bool focus);

protected:
    void OnApplicationFocus(bool hasFocus) override;

private:
    // Who speaks.
    struct Reminder {
        static void Describe(Description<Reminder>& description);

        std::string title;
        std::string text;
        std::string largeIcon;
    };

    void EvaluateInactivityNotifications();
    const Reminder& ReminderOfStory() const;

    std::string smallIconName = "icon_small";
    Reminder kastmoorInactivity = {"Advisor Odrin", "\"Mr. President. Guide us through pressing matters.\"",
                                   "icon_inactivity_kastmoor_large"};
    Reminder vexlaInactivity = {"Vizier Faustel", "\"My King. Your absence is felt by the realm.\"",
                                "icon_inactivity_vexla_large"};
    Reminder longTermInactivity = {"Your Country Calls!", "Your people need their leader!",
                                   "icon_inactivity_longterm_large"};
};
