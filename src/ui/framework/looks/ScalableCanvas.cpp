#include "ui/framework/looks/ScalableCanvas.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"

static const ComponentClass<ScalableCanvas> registration;

void ScalableCanvas::Describe(Description<ScalableCanvas>&) {}

Canvas* ScalableCanvas::GetCanvasScaler() const {
    return Object().Get<Canvas>();
}

void ScalableCanvas::SetCanvasReferenceScale(float x, float y) {
    if (Canvas* canvas = GetCanvasScaler())
        canvas->SetReferenceResolution({x, y});
}
