#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <vector>

class Graphic;
class Image;
class TemplateWarTokenUnitStats;
class Text;
class Toggle;
class WarUnitTypeData;

// A type of unit in the deployment panel. While it is on, units of it are placed.
class TemplateDeploymentUnit : public Component {
public:
    static void Describe(Description<TemplateDeploymentUnit>& description);

    // Nobody hears of its state: the panel has set it.
    void Setup(const Ref<WarUnitTypeData>& unitType, bool isSelected);
    const Ref<WarUnitTypeData>& GetWarUnitTypeData() const { return currentWarUnitTypeData; }
    const Ref<Toggle>& GetToggle() const { return toggle; }
    // Wired to the toggle.
    void OnValueChanged(bool isOn);

protected:
    void OnCreated() override;

private:
    void Recolor(bool isOn);

    Ref<Toggle> toggle;
    Ref<Image> unitIcon;
    Ref<Text> unitNameText;
    Ref<Text> alignmentText;
    Ref<Text> unitCountText;
    Ref<Text> unitTypeDescriptionText;
    Ref<TemplateWarTokenUnitStats> warTokenUnitStats;
    Ref<SceneObject> content; // what is written on the row
    Color unitToggledColor;   // for all of it

    struct Inked {
        Ref<Graphic> graphic;
        Color color; // while the row is off
    };
    std::vector<Inked> inked;
    Ref<WarUnitTypeData> currentWarUnitTypeData;
};
