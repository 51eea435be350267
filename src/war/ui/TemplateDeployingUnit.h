#pragma once

#include "war/ui/WarEdgePanel.h"

class Image;
class Text;
class WarUnitTypeData;

// With a gamepad: the type of unit that is being placed, while the list has made room for the map.
class TemplateDeployingUnit : public WarEdgePanel {
public:
    static void Describe(Description<TemplateDeployingUnit>& description);
    void Setup(const WarUnitTypeData& unitType);

private:
    Ref<Image> unitIcon;
    Ref<Text> unitNameText;
    Ref<Text> alignmentText;
    Ref<Text> unitCountText;
};
