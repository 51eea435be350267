#include "ui/hud/navigation/NavigationToggle.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"

static const ComponentClass<NavigationToggle> registration;

void NavigationToggle::Describe(Description<NavigationToggle>& description) {
    description.Inherits<PanelToggle>().Field("type", &NavigationToggle::navigationToggleType);
}

void NavigationToggle::Setup(const Ref<IUIPanel>& panel) {
    Object().SetActive(static_cast<bool>(panel));
    if (panel)
        Follow(panel);
}
