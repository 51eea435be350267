#include "ui/framework/BesideOrAbove.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"

static const ComponentClass<BesideOrAbove> registration("BesideOrAbove");

void BesideOrAbove::Describe(Description<BesideOrAbove>& description) {
    description.Field("list", &BesideOrAbove::list).Field("narrowest", &BesideOrAbove::narrowest);
}

void BesideOrAbove::OnCreated() {
    row = Object().Parent();
}

void BesideOrAbove::OnLateFrame() {
    if (!layout.HasChanged())
        return;
    const bool isNarrow = RectTransform::Of(*row).Width() < narrowest;
    SceneObject* place = isNarrow ? list.Get() : row.Get();
    if (Object().Parent() != place)
        Object().SetParent(place, isNarrow ? 0 : -1);
}
