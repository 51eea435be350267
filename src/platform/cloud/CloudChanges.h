#pragma once

#include "platform/cloud/CloudDevice.h"

// What one device has changed in its documents, applied to newer ones of another device.
//
// The summed number is also kept by where it was earned: each device counts for itself in each account. So
// what comes along from another account, by whichever device and however often, counts once.
class CloudChanges {
public:
    // The newer ones get what was changed here since. Of what was earned in one place the larger number is
    // the later one, unless the player gave it up, or a copy of this device earns there, too.
    static void Apply(const CloudDocument& before, const CloudDocument& here, CloudDocument& newer,
                      const CloudDevice::Rules& rules, const std::string& sharedPlace);
    // Nothing that the others have is missing. All else stays.
    static void Complete(CloudDocument& documents, const CloudDocument& others,
                         const CloudDevice::Rules& rules);
    // What nobody has counted yet was earned there.
    static void Count(CloudDocument& documents, const std::string& place, const CloudDevice::Rules& rules);
};
