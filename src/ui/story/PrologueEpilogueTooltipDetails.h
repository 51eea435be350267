#pragma once

#include "core/GameManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelButtons.h"

#include <vector>

class CanvasGroup;
class TemplateTooltipDetails;
class TooltipData;

// Explains all words of the text at once, for players without a pointer. A button of the gamepad opens and
// closes the list.
class PrologueEpilogueTooltipDetails : public Component {
public:
    static void Describe(Description<PrologueEpilogueTooltipDetails>& description);

    void Setup(const std::vector<Ref<TooltipData>>& tooltipData);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void Toggle();
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<SceneObject> mainContainer;
    Ref<SceneObject> noTooltipTextContainer;
    Ref<TemplateTooltipDetails> templateTooltipDetails;
    Ref<SceneObject> tooltipDetailsContainer;
    std::vector<Ref<TemplateTooltipDetails>> instantiatedTooltipDetails;
    Ref<CanvasGroup> canvasGroup;
    PanelButtons buttons;
    bool isShowing = false;
};
