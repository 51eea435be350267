#pragma once

#include "platform/scene/Component.h"

#include <string>

// For development: whoever sets up an analytics service sees his first events arrive there.
//
// It stands in the debug console, once the settings have a service. That gets nothing without the player's
// consent, not even these.
class AnalyticsTest : public Component {
public:
    static void Describe(Description<AnalyticsTest>& description);

protected:
    void OnCreated() override;

private:
    // Wired to the buttons.
    void SendFirstFoundEvent();
    void SendTestAnalyticsDataWithNameInDatabase();
    void SendTestEvent();
    void SendScreenView();
    void SendButtonClick();
    void FlushEvents();
    void RequestDataDeletion();

    std::string testAnalyticsDataNameInDatabase;
};
