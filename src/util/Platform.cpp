#include "util/Platform.h"

#include "platform/device/Device.h"

bool Platform::forceEnableMobileBackend = false;

bool Platform::IsMobile() {
    return forceEnableMobileBackend || IsIPhone() || IsAndroid();
}
bool Platform::IsIPhone() {
    return Device::GetKind() == Device::Kind::IPhone;
}
bool Platform::IsAndroid() {
    return Device::GetKind() == Device::Kind::Android;
}
