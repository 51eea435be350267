#include "online/ui/OverlayCanvas.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "util/Platform.h"

static const ComponentClass<OverlayCanvas> registration;

void OverlayCanvas::Describe(Description<OverlayCanvas>& description) {
    description.Fields<&OverlayCanvas::defaultWidth, &OverlayCanvas::mobileWidth>();
}

void OverlayCanvas::OnCreated() {
    Canvas& canvas = *Object().Get<Canvas>();
    canvas.SetReferenceResolution(
        {canvas.ReferenceResolution().x, Platform::IsMobile() ? mobileWidth : defaultWidth});
}
