#pragma once

#include "core/startup/GameManager.h"
#include "platform/scene/Component.h"

#include <memory>
#include <vector>

class CanvasGroup;
class TemplateTooltipDetails;
class TooltipData;
class VelmarchControls;

// Explains all words of the text at once, for players without a pointer. A button of the gamepad opens and
// closes the list.
class PrologueEpilogueTooltipDetails : public Component {
public:
    static void Describe(Description<PrologueEpilogueTooltipDetails>& description);
    PrologueEpilogueTooltipDetails();
    ~PrologueEpilogueTooltipDetails() override;

    void Setup(const std::vector<Ref<TooltipData>>& tooltipData);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void Toggle();
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<SceneObject> mainContainer;
    Ref<SceneObject> noTooltipTextContainer;
    Ref<TemplateTooltipDetails> templateTooltipDetails;
    Ref<SceneObject> tooltipDetailsContainer;
    std::vector<Ref<TemplateTooltipDetails>> instantiatedTooltipDetails;
    Ref<CanvasGroup> canvasGroup;
    std::unique_ptr<VelmarchControls> controls;
    bool isShowing = false;
};
