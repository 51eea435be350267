#include "ui/menus/SocialsButtonPanel.h"

#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<SocialsButtonPanel> registration;
static const PanelClass<SocialsButtonPanel> slot;

void SocialsButtonPanel::Describe(Description<SocialsButtonPanel>& description) {
    using Self = SocialsButtonPanel;
    description
        .Fields<&Self::container, &Self::discordButton, &Self::redditButton, &Self::discordLink,
                &Self::redditLink>()
        .Operations<&Self::OnDiscordButtonClick, &Self::OnRedditButtonClick>();
}

void SocialsButtonPanel::Show() {
    isShowing = true;
    discordButton->Object().SetActive(!discordLink.empty());
    redditButton->Object().SetActive(!redditLink.empty());
    container->SetActive(!discordLink.empty() || !redditLink.empty());
}

void SocialsButtonPanel::Hide() {
    isShowing = false;
    container->SetActive(false);
}

void SocialsButtonPanel::OnDiscordButtonClick() {
    Device::OpenAddress(discordLink);
}

void SocialsButtonPanel::OnRedditButtonClick() {
    Device::OpenAddress(redditLink);
}
