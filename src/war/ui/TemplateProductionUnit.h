#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CanvasGroup;
class Text;
class Image;
class WarUnitTypeData;

// A type of unit that can be trained, or one of which units are in the field.
class TemplateProductionUnit : public Component {
public:
    enum class ProductionUnitState {
        Purchasable = 0,
        NotEnoughResources = 1,
        TrainingCapReached = 2,
        SpecialUnit = 3,
        Deployed = 4
    };

    // Why it can't be trained now.
    struct ProductionUnitStateText {
        static void Describe(Description<ProductionUnitStateText>& description);

        ProductionUnitState state = ProductionUnitState::Purchasable;
        std::string reason;
        Color textColor;
    };

    static void Describe(Description<TemplateProductionUnit>& description);

    void Setup(const Ref<WarUnitTypeData>& unitType, bool isDeployed);
    void Setup(); // as things are now
    ProductionUnitState GetProductionUnitState() const;
    // Wired to the row.
    void OnProductionUnitClicked();

private:
    void ShowState(ProductionUnitState state);

    Ref<Image> unitIcon;
    Ref<CanvasGroup> addToTrainingIcon;
    Ref<Text> unitCountText;
    Ref<Text> unitInTrainingText;
    Ref<Text> unitStateText;
    Ref<Text> unitTitleText;
    Ref<Text> unitDescriptionText;
    Ref<Text> costsText;
    std::vector<ProductionUnitStateText> productionUnitStateTexts;

    Ref<WarUnitTypeData> currentUnitTypeData;
    bool isDeployedUnit = false;
};
