#include "map/view/PlatformEventHandler.h"

#include "platform/scene/Description.h"
#include "util/Platform.h"

static const ComponentClass<PlatformEventHandler> registration;

void PlatformEventHandler::Describe(Description<PlatformEventHandler>& description) {
    description.Events<&PlatformEventHandler::ifPC, &PlatformEventHandler::ifMobile>();
}

void PlatformEventHandler::OnSwitchedOn() {
    (Platform::IsMobile() ? ifMobile : ifPC).Raise();
}
