#include "map/view/PlatformEventHandler.h"

#include "platform/scene/Description.h"
#include "util/Platform.h"

static const ComponentClass<PlatformEventHandler> registration("PlatformEventHandler");

void PlatformEventHandler::Describe(Description<PlatformEventHandler>& description) {
    description.Event("ifPC", &PlatformEventHandler::ifPC).Event("ifMobile", &PlatformEventHandler::ifMobile);
}

void PlatformEventHandler::OnSwitchedOn() {
    (Platform::IsMobile() ? ifMobile : ifPC).Raise();
}
