#include "online/ui/OverlayPanel.h"

#include "core/GameManager.h"
#include "online/ui/ProfilePage.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "util/Platform.h"

static const ComponentClass<OverlayPanel> registration;
static const PanelClass<OverlayPanel> slot;

void OverlayPanel::Describe(Description<OverlayPanel>& description) {
    using Self = OverlayPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::mainContainer, &Self::loadingText, &Self::noInternetContainer, &Self::profilePage>();
}

void OverlayPanel::OnCreated() {
    PopupPanel::OnCreated();
    mainContainer->SetAnchoredPosition({0.0f, mainContainer->Height()});
}

void OverlayPanel::Move(bool isIn) {
    PopupPanel::Move(isIn);
    Tween::SlideY(mainContainer, isIn ? 0.0f : mainContainer->Height(), animationSettings);
}

void OverlayPanel::OnShown() {
    DisplayCurrentPage();
}

void OverlayPanel::DisplayCurrentPage() {
    profilePage->SetShowing(false); // what was being edited is left
    if (Platform::IsMobile() || !CloudDevice::Server().IsRemote()) {
        OnConnectionChecked(true);
        return;
    }
    noInternetContainer->SetActive(false);
    loadingText->SetActive(true);
    const Ref<OverlayPanel> self = this;
    GameManager::Instance()->CheckInternetConnection([self](bool isConnected) {
        if (self)
            self->OnConnectionChecked(isConnected);
    });
}

void OverlayPanel::OnConnectionChecked(bool isConnected) {
    loadingText->SetActive(false);
    noInternetContainer->SetActive(!isConnected);
    profilePage->SetShowing(isConnected);
    if (isConnected)
        profilePage->DisplayCurrentPage();
    Focus()->OnPanelFocus(true);
}

bool OverlayPanel::CycleContent(int by) {
    if (profilePage->Object().IsActive())
        profilePage->CyclePages(by);
    Focus()->OnPanelFocus(true);
    return true;
}
