#include "ui/screens/NoInternetPanel.h"

#include "core/settings/BuildConfiguration.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"

static const ComponentClass<NoInternetPanel> registration("NoInternetPanel");

void NoInternetPanel::Describe(Description<NoInternetPanel>& description) {
    description.Field("container", &NoInternetPanel::container);
}

void NoInternetPanel::OnFrame() {
    if (Time::Seconds() < nextLook)
        return;
    nextLook = Time::Seconds() + 1.0;
    const BuildConfiguration::GameFeatures& features = BuildConfiguration::FeatureFlags();
    const bool isNeeded = features.AnonymousSignIn || features.CloudSave;
    container->SetActive(isNeeded && !Device::IsNetworkReachable());
}
