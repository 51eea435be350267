#include "ui/screens/NoInternetPanel.h"

#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"

static const ComponentClass<NoInternetPanel> registration;

void NoInternetPanel::Describe(Description<NoInternetPanel>& description) {
    description.Fields<&NoInternetPanel::container>();
}

void NoInternetPanel::OnFrame() {
    if (Time::Seconds() < nextLook)
        return;
    nextLook = Time::Seconds() + 1.0;
    // The others play alone.
    const bool isNeeded = CloudDevice::HasAccount() && CloudDevice::Server().IsRemote();
    container->SetActive(isNeeded && !Device::IsNetworkReachable());
}
