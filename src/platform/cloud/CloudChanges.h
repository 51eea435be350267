#pragma once

#include "platform/cloud/CloudDevice.h"

// What one device has changed in its documents, applied to newer ones of another device.
class CloudChanges {
public:
    static void Apply(const CloudDocument& before, const CloudDocument& here, CloudDocument& newer,
                      const CloudDevice::Rules& rules);
    // Nothing that was there once is missing from the newer ones.
    static void Restore(const CloudDocument& earlier, CloudDocument& newer, const CloudDevice::Rules& rules);
    // What a guest has earned becomes the account's, too. All else stays as the account has it.
    static void Join(const CloudDocument& guest, CloudDocument& account, const CloudDevice::Rules& rules);
};
