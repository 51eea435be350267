#include "ui/framework/panels/LetterPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"

void LetterPanel::Describe(Description<LetterPanel>& description) {
    description.Inherits<PopupPanel>().Fields<&LetterPanel::blocker, &LetterPanel::panelRect>();
}

void LetterPanel::Move(bool isIn) {
    PanelMotion::Fade(blocker, isIn, animationSettings);
    PanelMotion::FadeAndGrow(panelRect, canvasGroup, isIn, animationSettings);
}
