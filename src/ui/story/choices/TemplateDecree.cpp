#include "ui/story/choices/TemplateDecree.h"

#include "narrative/records/choices/DecreeData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/story/choices/Signing.h"

static const ComponentClass<TemplateDecree> registration;

void TemplateDecree::Describe(Description<TemplateDecree>& description) {
    using Self = TemplateDecree;
    description
        .Fields<&Self::decreeTitle, &Self::notificationIcon, &Self::unavailableIcon, &Self::enactedIcon,
                &Self::openMark, &Self::stampSettings>()
        .Operations<&Self::OnClick>();
}

void TemplateDecree::Setup(const Ref<DecreeData>& decreeData) {
    currentDecreeData = decreeData;
    decreeTitle->SetText(StringExtensions::ToVariableFormatted(decreeData->decreeProperties.title));
    enactedIcon->Object().SetActive(decreeData->IsEnacted());
    unavailableIcon->SetActive(!decreeData->IsEnacted() && !decreeData->IsValid());
    notificationIcon->SetShowing(decreeData->IsNotificationActive());
    SetOpen(false);
}

void TemplateDecree::SetOpen(bool isOpen) {
    openMark->SetActive(isOpen);
}

void TemplateDecree::Stamp() {
    Signing::Stamp(enactedIcon, stampSettings);
}

void TemplateDecree::OnClick() {
    notificationIcon->Hide();
    currentDecreeData->SetIsNotificationActive(false);
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->onIsDecreeNotificationActiveChange.Raise(currentDecreeData, false);
    onDecreeClick.Raise(currentDecreeData);
}
