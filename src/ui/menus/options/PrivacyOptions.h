#pragma once

#include "platform/scene/Component.h"

// Where players change their answer about analytics, or have sent data deleted. Without anybody who would get
// data there is nothing to ask.
class PrivacyOptions : public Component {
public:
    static void Describe(Description<PrivacyOptions>& description);

protected:
    void OnSwitchedOn() override;

private:
    void OnAnalyticsConsentClick();
    void OnRequestDataDeletionClick();

    Ref<SceneObject> container;
    Ref<SceneObject> analyticsConsentRow; // only where the scene has that dialog
};
