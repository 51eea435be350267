#include "ui/hud/BottomLeftPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/PortraitPanel.h"

static const ComponentClass<BottomLeftPanel> registration;
static const PanelClass<BottomLeftPanel> slot;

void BottomLeftPanel::Describe(Description<BottomLeftPanel>& description) {
    using Self = BottomLeftPanel;
    description.Inherits<EdgePanel>()
        .Fields<&Self::portraitPanel, &Self::title, &Self::subtitle>()
        .Operations<&Self::OnPortraitClicked>();
}

void BottomLeftPanel::Slide(bool isIn, const AnimationSettings& settings) {
    Tween::SlideX(&Rect(), isIn ? 0.0f : -Rect().Width(), settings);
}

void BottomLeftPanel::Setup() {
    portraitPanel->Setup(ArticyDataManager::CurrentStoryPackData(), true);
    if (const auto& details = ArticyDataManager::CharacterDetailsPanelData(); !details.empty()) {
        const CharacterDetailsPanelProperties& properties = details.front()->characterDetailsPanelProperties;
        title->SetText(StringExtensions::ToVariableFormatted(properties.title));
        subtitle->SetText(StringExtensions::ToVariableFormatted(properties.subtitle));
    }
    LeaveOutOfNavigation();
}

glm::vec2 BottomLeftPanel::PlateCorner() const {
    return RectTransform::Of(*title->Object().Parent()).WorldArea().high;
}

void BottomLeftPanel::OnPortraitClicked() {
    const Ref<IUIPanel> details = RefCast<IUIPanel>(Panels::Instance()->CharacterDetailsPanel());
    if (!details)
        return;
    if (details->IsShowing())
        details->Hide();
    else
        details->Show();
}
