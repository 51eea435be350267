#pragma once

#include "platform/scene/Component.h"

class Button;
class Image;
class WarUnitTypeData;

// A unit in the training queue. Until it is ordered it can be taken out again.
class TemplateInTrainingUnit : public Component {
public:
    static void Describe(Description<TemplateInTrainingUnit>& description);

    void Setup(const Ref<WarUnitTypeData>& unitType, bool isRecentlyAdded);
    // Wired to the button.
    void OnInTrainingUnitClicked();

private:
    Ref<Image> unitIcon;
    Ref<SceneObject> removeFromTrainingIcon;
    Ref<Button> removeFromTrainingButton;
    Ref<WarUnitTypeData> currentUnitTypeData;
};
