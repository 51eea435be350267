#include "ui/hud/connections/TemplateConnectionCategoryToggle.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/RightPanelCategoryToggle.h"
#include "ui/hud/connections/ConnectionsPage.h"
#include "ui/hud/connections/ConnectionsPanel.h"

static const ComponentClass<TemplateConnectionCategoryToggle> registration;

void TemplateConnectionCategoryToggle::Describe(Description<TemplateConnectionCategoryToggle>& description) {
    description
        .Fields<&TemplateConnectionCategoryToggle::connectionsPanel,
                &TemplateConnectionCategoryToggle::images>()
        .Operations<&TemplateConnectionCategoryToggle::OnPageChosen>();
}

void TemplateConnectionCategoryToggle::Setup(int index, const ConnectionsPage& page) {
    pageIndex = index;
    Object().SetName(page.name);
    for (const Ref<Image>& image : images)
        image->SetPicturePath(StoryPicture::PathOf(page.imagePath));
    for (Text* text : Object().GetInChildren<Text>())
        text->SetText(StringExtensions::ToVariableFormatted(page.name));
}

void TemplateConnectionCategoryToggle::SetToggleState(bool state) {
    GetRightPanelCategoryToggle()->GetToggle()->SetValue(state);
}

Ref<RightPanelCategoryToggle> TemplateConnectionCategoryToggle::GetRightPanelCategoryToggle() const {
    return Object().Get<RightPanelCategoryToggle>();
}

void TemplateConnectionCategoryToggle::OnPageChosen(bool state) {
    if (state)
        connectionsPanel->OnCategoryChanged(pageIndex);
}
