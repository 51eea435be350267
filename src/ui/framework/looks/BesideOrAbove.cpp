#include "ui/framework/looks/BesideOrAbove.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"

static const ComponentClass<BesideOrAbove> registration;

void BesideOrAbove::Describe(Description<BesideOrAbove>& description) {
    description.Fields<&BesideOrAbove::list, &BesideOrAbove::place, &BesideOrAbove::narrowest>();
}

void BesideOrAbove::OnCreated() {
    home = Object().Parent();
    homePlace = Object().SiblingIndex();
}

void BesideOrAbove::OnLateFrame() {
    if (!layout.HasChanged())
        return;
    const bool isNarrow = RectTransform::Of(*home).Width() < narrowest;
    SceneObject* parent = isNarrow ? list.Get() : home.Get();
    if (Object().Parent() != parent)
        Object().SetParent(parent, isNarrow ? place : homePlace);
}
