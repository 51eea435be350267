#pragma once

#include "platform/scene/Component.h"

// The badge on what holds something new.
class NotificationIcon : public Component {
public:
    static void Describe(Description<NotificationIcon>& description);

    void Show();
    void Hide();
    void SetShowing(bool state) { state ? Show() : Hide(); }
    bool IsShowing() const { return isShowing; }
    void SetBadgeAlpha(float alpha);

private:
    void Scale(float to);

    bool isShowing = false;
};
