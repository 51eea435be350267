#include "ui/hud/navigation/PanelToggle.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/PopupPanel.h"
#include "ui/framework/texts/HoverNote.h"
#include "ui/hud/SidePanel.h"

namespace {

template <typename Base, typename Owner>
void HearIf(const Ref<IUIPanel>& panel, Owner* owner, void (Owner::*method)()) {
    if (const Ref<Base> base = RefCast<Base>(panel)) {
        base->onShow.Add(owner, method);
        base->onHide.Add(owner, method);
    }
}

} // namespace

void PanelToggle::Describe(Description<PanelToggle>& description) {
    description.Fields<&PanelToggle::notificationIcon, &PanelToggle::tooltip>();
}

void PanelToggle::OnCreated() {
    Control().onValueChanged.Add(this, &PanelToggle::OnValueChanged);
}

Toggle& PanelToggle::Control() const {
    return *Object().Get<Toggle>();
}

void PanelToggle::Follow(const Ref<IUIPanel>& followed) {
    panel = followed;
    HearIf<SidePanel>(panel, this, &PanelToggle::ShowPanelState);
    HearIf<CenterPanel>(panel, this, &PanelToggle::ShowPanelState);
    HearIf<PopupPanel>(panel, this, &PanelToggle::ShowPanelState);
    ShowPanelState();
}

void PanelToggle::ShowPanelState() {
    Control().SetValue(IsPanelOpen());
}

void PanelToggle::OnValueChanged(bool isOn) {
    notificationIcon->SetBadgeAlpha(isOn ? 0.0f : 1.0f);
    Object().Get<HoverNote>()->Hide();
    if (isOn == IsPanelOpen())
        return;
    if (isOn)
        OpenPanel();
    else
        RefCast<IFocusablePanel>(panel)->Focus()->OnCloseButtonClick();
    if (isOn != IsPanelOpen())
        Control().SetValueSilently(!isOn); // it asks first, or can't open now
}

void PanelToggle::SetToggleState(bool isOn) {
    Control().SetValue(isOn);
}
bool PanelToggle::IsOn() const {
    return Control().Value();
}

void PanelToggle::SetNotificationState(bool isNew) {
    notificationIcon->SetShowing(isNew);
}
bool PanelToggle::HasNotification() const {
    return notificationIcon->IsShowing();
}
const std::string& PanelToggle::GetTooltipText() const {
    return tooltip->GetText();
}
