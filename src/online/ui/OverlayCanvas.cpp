#include "online/ui/OverlayCanvas.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "util/Platform.h"

static const ComponentClass<OverlayCanvas> registration("OverlayCanvas");

void OverlayCanvas::Describe(Description<OverlayCanvas>& description) {
    description.Field("defaultWidth", &OverlayCanvas::defaultWidth)
        .Field("mobileWidth", &OverlayCanvas::mobileWidth);
}

void OverlayCanvas::OnCreated() {
    Canvas& canvas = *Object().Get<Canvas>();
    canvas.SetReferenceResolution(
        {canvas.ReferenceResolution().x, Platform::IsMobile() ? mobileWidth : defaultWidth});
}
